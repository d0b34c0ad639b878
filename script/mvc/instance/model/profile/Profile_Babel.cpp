/*
 * Keeps what the server tells about the tower and decides from it whether the red dot is lit. Some
 * messages are stored as they come; hear passes the player's record on through the setters, so
 * that their signals reach the screens. Until isKnown is set, isShowShortCur judges by starting
 * values, and the light stays off. checkDot asks for the record, and hear runs the callback left
 * there once the new values are in place.
 */
#include "profile/Profile_Babel.h"

#include <algorithm>
#include <utility>

#include "Babel.tables.h"
#include "BabelJNMJ.ui.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Turns.h"
#include "profile/Jump.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_ZZJZGrp.h"

static constexpr int ranksHere = 4, ranksEverywhere = 5;  // kinds of ranking

Profile_Babel::Profile_Babel() {
    lights(kHomeFuncWarnType::kBattle, [this] {
        // The one request isn't spent while the tower is closed, because isShowShortCur is tested
        // before exchange sets hasAsked. The answer reaches hear, which refreshes the light, and
        // this runs again with isKnown true.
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
    isKnown = true;
    setCanBuyChallengeCount(info.leftTimes);
    setNowCurrentLevel(info.currentLevel);
    setPassScore(info.score);
    setIsSurvival(info.finish);
    setBabelItem(info.items);
    setHasGetBonusList(info.getBonuses);
    setChooseNPCID(info.currentChoose);
    setCurrentFinish(info.currentFinish);
    setCurrentLevelTimes(info.currentLevelTimes);
    setPlayerStatusBuff(info.buffs);
    setNPCBuff(info.enemyBuffs);
    setBabelCurRank(info.curRank);
    // Comes after the setters, since the callback reads their values. It is taken out before it
    // runs, so that it runs once and may itself leave a new one through checkDot.
    if (const auto callback = std::exchange(dotCallback, nullptr)) guarded(callback);
    refreshWarn(kHomeFuncWarnType::kBattle);
}

void Profile_Babel::setNowCurrentLevel(int level) {
    self.currentLevel = level;
    emit(g_signal_UPDATE_BABEL_NOWPASSLEVEL);
}

void Profile_Babel::setPassScore(int score) {
    self.score = score;
    emit(g_signal_UPDATE_BABEL_SCORE);
}

void Profile_Babel::setCurrentLevelTimes(int tries) {
    self.currentLevelTimes = tries;
    emit(g_signal_UPDATE_BABEL_TRYCOUNT);
}

void Profile_Babel::setNPCBuff(const std::vector<TowerBuff>& buffs) {
    self.enemyBuffs = buffs;
    emit(g_signal_UPDATE_BABEL_ENEMYBUFFS);
}

void Profile_Babel::setPlayerStatusBuff(const std::vector<TowerBuff>& buffs) {
    self.buffs = buffs;
    emit(g_signal_UPDATE_BABEL_SELFBUFFS);
}

std::vector<TowerBuff> Profile_Babel::getPlayerStatusBuff() const {
    auto buffs = self.buffs;
    buffs.insert(buffs.end(), self.enemyBuffs.begin(), self.enemyBuffs.end());
    return buffs;
}

void Profile_Babel::setHasGetBonusList(const std::vector<int>& floors) {
    self.getBonuses = floors;
    emit(g_signal_UPDATE_BABEL_GETBONUSLIST);
}

void Profile_Babel::setBabelItem(const std::vector<TowerItem>& items) {
    self.items = items;
    emit(g_signal_UPDATE_BABEL_BAGITEM);
}

// Closes the screens of a choice that is made. The message may float by at once: it lies over whatever comes.
void Profile_Babel::setIsSurvival(int isOut) {
    self.finish = isOut;
    const bool isOver = !getIsSurvival();
    // Tells whether the screen was open, so that a message appears only when one was really
    // closed.
    const auto closeOpen = [](const char* module) {
        const bool isOpen = l_command->isOpen({module});
        if (isOpen) close(module);
        return isOpen;
    };
    if (closeOpen("Babel01question")) alert(isOver ? "Profile_Babel1" : "Profile_Babel0");
    closeOpen("Babel02NPC");
    // isOver is tested first, so that BabelPass stays open while the run goes on.
    if (isOver && closeOpen("BabelPass")) alert("Profile_Babel2");
}

void Profile_Babel::hear(const GCTowerLevelInfoMessage& level) {
    // The new record is stored before setNowCurrentLevel emits, so that whoever listens finds it.
    const auto before = std::exchange(levelRecord, level).spys;
    setNowCurrentLevel(level.level);

    if (l_command->isOpen({"BabelJNMJ"})) return;  // which shows a spy that has come, not one that has gone
    const auto& spies = level.spys;
    // Compares place by place and reports the first newcomer only, with places counted from 1:
    // from {0, 0, 5} to {0, 7, 5} it opens BabelJNMJ{2, 7}. An empty earlier list gives no rounds,
    // so nothing is reported then.
    for (size_t i = 0; i < std::min(before.size(), spies.size()); ++i)
        if (spies[i] != 0 && spies[i] != before[i])
            return inTurn([report = BabelJNMJ{static_cast<int>(i) + 1, spies[i]}] { open(report); });
}

std::map<int, int> Profile_Babel::getBabelItem() const {
    std::map<int, int> items;
    for (const auto& item : self.items) items[item.id] = item.count;
    return items;
}

void Profile_Babel::GBRBuyBonusTimes() { l_profile->zzjzgrp->GBRBuyBonusTimes(); }

// Red dots

void Profile_Babel::checkDot(std::function<void()> callback) {
    // There is room for one callback: a new one replaces one still waiting. With the main screen
    // open nothing is sent here, and the callback waits for the next GC_TOWER_SELF_INFO.
    dotCallback = std::move(callback);
    if (!mainOpen) send(CG_OPEN_TOWER_PANEL{});
}

int Profile_Babel::getPassChallengeCount() { return l_profile->character->getBABELOpenCount(); }

static bool isFuncOpen() { return l_profile->common->isGameFuncOpen(kGameFuncType::kBabel); }

void Profile_Babel::isShowHomeRedDot(const std::function<void(bool)>& callback) {
    if (!isOpenCheck() || !isFuncOpen()) return callback(false);
    if (isKnown) return callback(isShowShortCur());
    // Copies the callback, because the reference may be gone when the answer comes.
    checkDot([this, callback] { callback(isShowShortCur()); });
}

bool Profile_Babel::isShowShortCur() const {
    if (!isOpenCheck() || !isFuncOpen() || !l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::BABEL)) return false;
    // Each row holds the floors that its day adds, so the open floors are the sum up to the
    // current day. With rows of 5, 5 and 5, day 2 gives 10, and a player on floor 10 is done once
    // that floor is finished.
    double floorsOpen = 0;
    for (const auto day : babel_TowerDayTemplateVO.getKeyList())
        if (day <= status.currentDay) floorsOpen += babel_TowerDayTemplateVO.getLevel(day);
    const bool isDayDone = self.currentLevel >= floorsOpen && getCurrentFinish();
    return (!isDayDone && (getIsSurvival() || getPassChallengeCount() > 0)) || bonusDot();
}

// The current floor counts as reached only when it is finished: on floor 5, unfinished, rewards up
// to floor 4 can wait.
bool Profile_Babel::bonusDot() const {
    return std::ranges::any_of(babel_TowerQuestTemplateVO.getKeyList(), [this](int64_t quest) {
        const double floor = babel_TowerQuestTemplateVO.getLevel(quest);
        const bool isReached = floor < self.currentLevel || (floor == self.currentLevel && getCurrentFinish());
        return isReached && !std::ranges::count(self.getBonuses, floor);
    });
}
