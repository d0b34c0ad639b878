#include "profile/Profile_TreasurePiece.h"

#include <algorithm>
#include <tuple>

#include "Item.tables.h"
#include "Robtreasure.tables.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"

using Formula = Profile_TreasurePiece::Formula;

// A single formula tells more of its pieces than the list does, but nothing that anybody asks for.
static Formula asInList(const GCTreasureFormulaMessage::Formula& told) {
    Formula formula{.quality = told.quality, .formulaId = told.formulaId, .extraInfo = told.extraInfo};
    for (const auto& piece : told.pieces)
        formula.pieces.push_back({.pieceId = piece.pieceId, .count = piece.count, .extraInfo = piece.extraInfo});
    return formula;
}

Profile_TreasurePiece::Profile_TreasurePiece() {
    lights(kHomeFuncWarnType::kTreasureHunt, [this] { return isShowRedWarn(); });
    on(GC_TREASURE_PIECES_LIST, [this](auto& list) { formulas = list.formulas; });
    on(GC_TREASURE_FORMULA, [this](auto& told) { putBy(formulas, &Formula::formulaId, asInList(told.formula)); });

    on(GC_CANT_ROB_TIME, [this](auto& protection) {
        robTime = protection.time;
        emit(g_signal_UPDATE_ROB_TIME_AVOID);
    });

    on(GC_REMOVE_TREASURE_FORMULA, [this](auto& gone) {
        removeBy(formulas, &Formula::formulaId, gone.formulaId);
        emit(g_signal_UPDATE_GRAB_TREASURE_MAIN_PANEL);
    });
    on(GC_NEW_TREASURE_PIECE, [] { emit(g_signal_UPDATE_GRAB_TREASURE_MAIN_PANEL); });
    on(GC_CREATE_TREASURE_SUCC, [] {
        emit(g_signal_UPDATE_GRAB_TREASURE_MAIN_PANEL);
        refreshWarn(kHomeFuncWarnType::kBattle);
    });
}

void Profile_TreasurePiece::pieceListSort() {
    const auto place = [](const Formula& formula) {
        const double treasure = robtreasure_TreasureFormulaTemplateVO.getTargetItem(formula.formulaId);
        return std::tuple(item_ItemTemplateVO.getQuality(treasure), checkFull(formula.pieces), formula.formulaId);
    };
    std::ranges::sort(formulas, std::greater(), place);
}

int Profile_TreasurePiece::getPieceCnt(int pieceId) const {
    for (const auto& formula : formulas)
        if (const auto* piece = findBy(formula.pieces, &Pieces::value_type::pieceId, pieceId)) return piece->count;
    return 0;
}

bool Profile_TreasurePiece::checkFull(const Pieces& pieces) { return !findBy(pieces, &Pieces::value_type::count, 0); }

bool Profile_TreasurePiece::isShowRedWarn() const {
    return std::ranges::any_of(formulas, [](const Formula& formula) { return checkFull(formula.pieces); });
}
