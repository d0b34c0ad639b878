#include "profile/Profile_Babel.h"

#include <algorithm>
#include <utility>

#include "Babel.tables.h"
#include "BabelJNMJ.ui.h"
#include "GlobalVipCount.ui.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/Command.h"
#include "profile/Jump.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"

static constexpr int ranksHere = 4, ranksEverywhere = 5;  // kinds of ranking

Profile_Babel::Profile_Babel() {
    lights(kHomeFuncWarnType::kBattle, [this] {
        if (!isKnown && isShowShortCur() && !std::exchange(hasAsked, true)) checkDot(nullptr);
        return isKnown && isShowShortCur();
    });
    on(GC_TOWER_STATUS, [this](auto& now) { status = now; });
    on(GC_TOWER_SELF_INFO, [this](auto& info) { hear(info); });
    on(GC_TOWER_REQUEST_HELP_LIST, [this](auto& list) { helpList = list.helps; });
    on(GC_TOWER_LEVEL_INFO, [this](auto& level) { hear(level); });
    on(GC_TOWER_CHOOSE_INFO, [this](auto& info) { chooseInfo = info; });

    on(GC_LOCAL_GENERAL_RANK_LIST, [this](auto& list) {
        if (list.rankOfFunctionType != ranksHere) return;
        localRank = list.generalRankPlayerInfo;
        emit(g_signal_UPDATE_BABEL_RANK);
    });
    on(GC_CROSS_GENERAL_RANK_LIST, [this](auto& list) {
        if (list.rankOfFunctionType != ranksEverywhere) return;
        crossRank = list.generalRankPlayerInfo;
        emit(g_signal_UPDATE_BABEL_ALLSERVER_RANK);
    });
}

void Profile_Babel::hear(const GCTowerSelfInfoMessage& info) {
    self = info;
    isKnown = true;
    closeRun(!getIsSurvival());
    for (const auto signal : {g_signal_UPDATE_BABEL_NOWPASSLEVEL, g_signal_UPDATE_BABEL_SCORE, g_signal_UPDATE_BABEL_BAGITEM,
                              g_signal_UPDATE_BABEL_GETBONUSLIST, g_signal_UPDATE_BABEL_TRYCOUNT, g_signal_UPDATE_BABEL_SELFBUFFS,
                              g_signal_UPDATE_BABEL_ENEMYBUFFS})
        emit(signal);
    if (const auto callback = std::exchange(dotCallback, nullptr)) guarded(callback);
    refreshWarn(kHomeFuncWarnType::kBattle);
}

// Closes the screens of a choice that is made.
void Profile_Babel::closeRun(bool isOver) {
    const auto closeOpen = [](const char* module) {
        const bool isOpen = l_command->isOpen({module});
        if (isOpen) close(module);
        return isOpen;
    };
    if (closeOpen("Babel01question")) alert(isOver ? "Profile_Babel1" : "Profile_Babel0");
    closeOpen("Babel02NPC");
    if (isOver && closeOpen("BabelPass")) alert("Profile_Babel2");
}

void Profile_Babel::hear(const GCTowerLevelInfoMessage& level) {
    const auto before = std::exchange(levelRecord, level).spys;
    self.currentLevel = level.level;
    emit(g_signal_UPDATE_BABEL_NOWPASSLEVEL);

    if (l_command->isOpen({"BabelJNMJ"})) return;
    const auto& spies = level.spys;
    for (size_t i = 0; i < std::min(before.size(), spies.size()); ++i)
        if (spies[i] != 0 && spies[i] != before[i]) return open(BabelJNMJ{static_cast<int>(i) + 1, spies[i]});
}

std::map<int, int> Profile_Babel::getBabelItem() const {
    std::map<int, int> items;
    for (const auto& item : self.items) items[item.id] = item.count;
    return items;
}

void Profile_Babel::GBRBuyBonusTimes() {
    if (l_profile->character->getGBRCanBuyCount() > 0)
        open("GBRBuyTimes");
    else
        open(GlobalVipCount{2, DailyCounter::GBR_BONUS_BUY_TIMES});
}

// Red dots

void Profile_Babel::checkDot(std::function<void()> callback) {
    dotCallback = std::move(callback);
    if (!mainOpen) send(CG_OPEN_TOWER_PANEL{});
}

static bool isFuncOpen() { return l_profile->common->isGameFuncOpen(kGameFuncType::kBabel); }

void Profile_Babel::isShowHomeRedDot(const std::function<void(bool)>& callback) {
    if (!isOpenCheck() || !isFuncOpen()) return callback(false);
    if (isKnown) return callback(isShowShortCur());
    checkDot([this, callback] { callback(isShowShortCur()); });
}

bool Profile_Babel::isShowShortCur() const {
    if (!isOpenCheck() || !isFuncOpen() || !l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::BABEL)) return false;
    double floorsOpen = 0;
    for (const auto day : babel_TowerDayTemplateVO.getKeyList())
        if (day <= status.currentDay) floorsOpen += babel_TowerDayTemplateVO.getLevel(day);
    const bool isDayDone = self.currentLevel >= floorsOpen && self.currentFinish == 1;
    return (!isDayDone && (getIsSurvival() || l_profile->character->getBABELOpenCount() > 0)) || bonusDot();
}

bool Profile_Babel::bonusDot() const {
    return std::ranges::any_of(babel_TowerQuestTemplateVO.getKeyList(), [this](int64_t quest) {
        const double floor = babel_TowerQuestTemplateVO.getLevel(quest);
        const bool isReached = floor < self.currentLevel || (floor == self.currentLevel && self.currentFinish == 1);
        return isReached && !std::ranges::count(self.getBonuses, floor);
    });
}
