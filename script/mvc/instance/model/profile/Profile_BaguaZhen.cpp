#include "profile/Profile_BaguaZhen.h"

#include "Property.tables.h"
#include "base/Services.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/battle.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"
#include "profile/ReachedRewards.h"

Profile_BaguaZhen::Profile_BaguaZhen() {
    lights(kHomeFuncWarnType::kBaguazhen, [this] { return baguaWarnFunc(); });
    on(GC_WXBG_STATUS, [this](auto& change) { hear(change); });
    on(GC_WXBG_PANEL_INFO, [this](auto& info) {
        panel = info;
        isPanelKnown = true;
        emit(g_signal_five_properties_databack);
        emit(g_signal_Property_change_number);  // its points are money
        refreshWarn(kHomeFuncWarnType::kBattle);
    });
    on(GC_WXBG_BUYGOOD_OPEN_RESPOND, [this](auto& shop) {
        goods = shop;
        emit(g_signal_bagauzhen_shopdata_back);
    });
    on(GC_WXBG_RANK, [this](auto& list) {
        constexpr int ofTheZone = 2;
        if (list.rankType != ofTheZone) return;
        zoneRank = list.ownRank.rank;
        emit(g_signal_zhanqu_Rank_update);
    });
    on(GC_BATTLE_RESULT, [this](auto& fight) { hear(fight); });
    on(g_signal_baguazhen_battle_end, [this](bool hasWon) { handleBattleResult(hasWon); });
}

void Profile_BaguaZhen::clear() {
    Store::clear();
    attacked = 0;
    beaten = {};
}

bool Profile_BaguaZhen::isFuncOpen() {
    const auto& common = *l_profile->common;
    return common.isGameFuncOpen(kGameFuncType::kBaGuaZhen) && common.checkSysFuncIsOpen(kSysFuncTypeSwitch::BaGuaZhen);
}

void Profile_BaguaZhen::hear(const GCWxbgStatusMessage& change) {
    if (change.status != closed && change.status != status.status) send(CG_WXBG_OPEN{});
    status = change;
}

int Profile_BaguaZhen::getBaGuaZhenBuyCostByNum(int count) {
    constexpr int prices = 114;
    return Profile_Character::getBuyNextCountCost(prices, l_profile->character->getBaGuaZhenHadBuyTimes(), count);
}

// Checkpoints

void Profile_BaguaZhen::setCurrentChapter(int checkpoint) {
    if (shownChapter != 0 && shownChapter != checkpoint) clearWinlist();
    currentChapter = shownChapter = checkpoint;
}

void Profile_BaguaZhen::setCurrentChapter() {
    if (isPanelKnown) currentChapter = panel.maxCheckPointId;
}

void Profile_BaguaZhen::hear(const GCBattleResultMessage& fight) {
    if (fight.battleSmallType != kBattleSmallType::kBaguaZhen) return;
    constexpr size_t opponents = 5;
    const bool hasWon = fight.victoryType != 0, isGuardian = atkNpcId.starts_with('-');
    if (hasWon && !isGuardian && attacked != 0) setWinList(attacked);
    if (getWingList().size() == opponents) clearWinlist();  // the checkpoint is passed, and they are there again
    emit(g_signal_baguazhen_battle_end, hasWon);
}

// Red dots

bool Profile_BaguaZhen::canReceive() const { return isFuncOpen() && status.status != settlement && isPanelKnown; }

bool Profile_BaguaZhen::hasTask(int64_t passed) const {
    const auto& tasks = property_WxbgTaskTemplateVO;
    return ReachedRewards::isOneReady(tasks, panel.taskAwardReceive, passed, [&](int64_t task) { return tasks.getTaskRequireId(task); });
}

bool Profile_BaguaZhen::baguaCanReceiveBonus() const { return canReceive() && hasTask(panel.maxCheckPointId); }

bool Profile_BaguaZhen::baguaWarnFunc() const {
    return canReceive() && (panel.remainderReceiverAwardNum > 0 || hasTask(int64_t{panel.maxCheckPointId} - 1));
}
