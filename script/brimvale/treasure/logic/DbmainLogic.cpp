#include "CounsellorListNone.ui.h"
#include "Dbmain.ui.h"
#include "Item.tables.h"
#include "Rewards.ui.h"
#include "Robtreasure.tables.h"
#include "base/util/Records.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"
#include "profile/Profile_TreasurePiece.h"

// The server may know more treasures than this client.
template <class Table>
static bool isKnown(const Table& table, int key) {
    return !table.getRowData(key).isEmpty();
}

class DbmainLogic : public DbmainBase {
    Profile_TreasurePiece& treasures = *l_profile->treasurePiece;

    void setView() override {
        on({GC_TREASURE_PIECES_LIST, GC_TREASURE_FORMULA, g_signal_UPDATE_GRAB_TREASURE_MAIN_PANEL}, [this] { updateView(); });
        on(g_signal_UPDATE_ROB_TIME_AVOID, [this] { showPeace(); });
    }
    void updateView() override {
        auto formulas = treasures.getPieceList();
        std::erase_if(formulas, [](auto& formula) { return !isKnown(robtreasure_TreasureFormulaTemplateVO, formula.formulaId); });
        std::ranges::stable_partition(formulas, [](auto& formula) { return Profile_TreasurePiece::checkFull(formula.pieces); });
        view->Node_none->setVisible(formulas.empty());
        asynLoadListView(view->ListView_1, formulas, [](auto& formula) { return create(DbTreasure{formula.formulaId}); });
        showPeace();
    }
    void showPeace() {
        view->Row_peace->setVisible(treasures.getRobTime() > TimeUtil::getNowTimeStamp());
        TimeUtil::countdown(view->Text_time, treasures.getRobTime(), [this] { showPeace(); });
    }
    void onButton_helpClick() override { help({"DbmainLogic0", "DbmainLogic1", "DbmainLogic2"}); }
};
LOGIC(Dbmain)

class DbTreasureLogic : public DbTreasureBase {
    void setView() override {
        dot(view->Btn_make, [] { return true; });  // it only shows when all pieces are there
    }
    void updateView() override {
        const double treasure = robtreasure_TreasureFormulaTemplateVO.getTargetItem(arg.formula);
        view->Item_treasure->update({.type = TagEnum::ITEM, .id = static_cast<int>(treasure)});
        view->Text_name->setString(item_ItemTemplateVO.getName(treasure));
        const auto* formula = findBy(l_profile->treasurePiece->getPieceList(), &Profile_TreasurePiece::Formula::formulaId, arg.formula);
        if (!formula) return;
        view->Btn_make->setVisible(Profile_TreasurePiece::checkFull(formula->pieces));
        Items pieces;
        for (const auto& piece : formula->pieces)
            if (isKnown(robtreasure_TreasurePieceTemplateVO, piece.pieceId))
                pieces.push_back({.type = TagEnum::TREASURE_PIECE,
                                  .id = piece.pieceId,
                                  .count = piece.count,
                                  .tag = piece.count == 0 ? "0" : "",
                                  .callback = [id = piece.pieceId] { open(DbRivals{id}); }});
        view->Row_pieces->update({pieces});
    }
    void onBtn_makeClick() override {
        payNow({}, {GC_CREATE_TREASURE_SUCC, view->Btn_make}, [this] { send(CG_CREATE_TREASURE{arg.formula, 1}); });
    }
};
LOGIC(DbTreasure)
