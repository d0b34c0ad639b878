/*
 * Keeps the server's last records of the prize wheels in a reactive table, where screens bind to a
 * path and are told of changes. The latest spin and the jackpots are also held as plain structs,
 * for getters that need no binding. Questions about ranks and about which games are open are
 * passed on to Profile_Fuguoqiangbing.
 */
#include "profile/Profile_Zhuanpan.h"

#include <algorithm>

#include "base/Services.h"
#include "brimvale/Rich/model/WheelGame.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "network/Layout.h"
#include "profile/Profile.h"
#include "profile/Profile_Fuguoqiangbing.h"

Profile_Zhuanpan::Profile_Zhuanpan() {
    lights(kHomeFuncWarnType::kZhuanpan, [] { return isShowWarn("ZhuanpanMain"); });
    lights(kHomeFuncWarnType::kFlameWheel, [] { return isShowWarn("ZhuanpanGold"); });
    lights(kHomeFuncWarnType::kNightWheel, [] { return isShowWarn("ZhuanpanAnjin"); });
    lights(kHomeFuncWarnType::kPaintedWheel, [] { return isShowWarn("Zhuanpancolour"); });
    on(GC_RICH_BASE_INFO, [this](auto& info) { reactiveTable.set("baseInfo", toValue(info)); });
    on(GC_RICH_RANK_PANEL, [this](auto& ranking) { reactiveTable.set("rankInfo", toValue(ranking)); });
    on(GC_RICH_ACT_STATUS, [this](auto& game) {
        // Another wheel still gets its entry under allActStatus, keyed by its number, but leaves
        // actStatusInfo as it was.
        const bool isOwn = game.funcType == kFuGuoQiangBingType::MAIN_WHEEL || game.funcType == kFuGuoQiangBingType::GOLD_WHEEL;
        if (isOwn) reactiveTable.set("actStatusInfo", toValue(game));
        reactiveTable.set("allActStatus." + std::to_string(game.funcType), toValue(game));
    });
    on(GC_RICH_ROULETTE_RESULT, [this](auto& spins) {
        // Stored before the table is set, so that whoever the table tells can already read the
        // same spin through getonRollResult().
        result = spins;
        reactiveTable.set("rollInfo", toValue(spins));
    });
    on(GC_RICH_ROULETTE_INFO, [this](auto& jackpots) {
        pool = jackpots;
        reactiveTable.set("pool", toValue(jackpots));
    });
}

ReactiveTable::Binding Profile_Zhuanpan::bindRankChange(Callback callback) {
    return reactiveTable.bindValueChange("baseInfo.rank", std::move(callback));
}

ReactiveTable::Binding Profile_Zhuanpan::bindScoreChange(Callback callback) {
    return reactiveTable.bindValueChange("baseInfo.currentScore", std::move(callback));
}

ReactiveTable::Binding Profile_Zhuanpan::bindOnRankMessage(Callback callback) {
    // false leaves out the record that is already there; the two bindings above keep the default.
    return reactiveTable.bindValueChange("rankInfo", std::move(callback), false);
}

const std::vector<RichRankRow>& Profile_Zhuanpan::getRanks() { return l_profile->fuguoqiangbing->getRankList(); }
const RichRankRow* Profile_Zhuanpan::getRankData(int rank) { return findBy(getRanks(), &RichRankRow::rank, rank); }
std::vector<RichRankRow> Profile_Zhuanpan::getEliteRanks() { return l_profile->fuguoqiangbing->getEliteRankList(); }
int Profile_Zhuanpan::getMyRank() { return l_profile->fuguoqiangbing->getOwnRank(); }

bool Profile_Zhuanpan::isEliteRank(int rank) {
    const auto* row = getRankData(rank);
    // A rank without a row isn't elite, and the limit itself counts: if 500 is needed, 500 passes
    // and 499 doesn't.
    return row && row->score >= l_profile->fuguoqiangbing->getEliteScore();
}

// Each game counts by its own status, not by the one that was told last.
bool Profile_Zhuanpan::isShowWarn(std::string_view screen) {
    const WheelGame& game = WheelGame::of(screen);
    // A game that isn't played gives no warning, whatever its wheels hold; otherwise one wheel
    // with one free spin is enough.
    return l_profile->fuguoqiangbing->isPlayed(game.game) &&
           std::ranges::any_of(game.wheels, [](auto& wheel) { return wheel.freeSpins() > 0; });
}

bool Profile_Zhuanpan::isRichOpen() { return l_profile->fuguoqiangbing->isOpen(); }
