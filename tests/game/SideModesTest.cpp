/*
 * Feeds server messages to the profiles of five side modes and checks what those profiles then
 * answer, ask the server for or show as a dot outside. The fixture opens the modes and then
 * forgets what was sent, so a test counts the requests it caused itself. The usual path is that
 * receive() hands in a message, a getter or isLit() shows the new state, and sent() tells whether
 * a request went out. Where time matters, sleep() lets it pass, and l_profile->clear() stands for
 * a change of player. The last test goes through PracticeTest, where the state comes from entering
 * and not from messages written here.
 */
#include "GameTest.h"
#include "Player.h"
#include "PracticeTest.h"
#include "TestServer.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "engine/scene/Director.h"
#include "mvc/framework/SignalListener.h"
#include "network/battle.h"
#include "network/hero.h"
#include "profile/DailyCounter.h"
#include "profile/Profile.h"
#include "profile/Profile_BaguaZhen.h"
#include "profile/Profile_Dovran.h"
#include "profile/Profile_Escort.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Invasion.h"
#include "profile/Profile_Rebel.h"
#include "profile/Profile_Role.h"
#include "profile/RoleProperty.h"

// The trial of the five elements, the biographies, the rebels, the invasion and the convoys
struct SideModesTest : GameTest, SignalListener {
    // These references are bound once, when the fixture is built, so l_profile and its members
    // must be there by then. Tests go on using them after l_profile->clear(), which therefore has
    // to empty the profiles in place and not replace them.
    Profile_BaguaZhen& trial = *l_profile->baguazhen;
    Profile_Dovran& biographies = *l_profile->dovran;
    Profile_Rebel& rebels = *l_profile->rebel;
    Profile_Invasion& invasion = *l_profile->invasion;
    Profile_Escort& convoys = *l_profile->escort;

    SideModesTest() {
        setSwitches({kSysFuncTypeSwitch::BaGuaZhen, kSysFuncTypeSwitch::DOVRAN, kSysFuncTypeSwitch::Invasion});
        setOpenFuncs({kGameFuncType::kBaGuaZhen, kGameFuncType::kDovRanDel, kGameFuncType::kInvasion, kGameFuncType::kConvoy});
        // Comes last, so that a request sent up to here cannot answer the first sent() of a test.
        server->forget();
    }

    // The bool becomes the number the message carries: 1 for won, 0 for lost. The message names no
    // opponent, so the fight it ends is the one last set by setAtkNpcIndex() and setAtkNpcId().
    void endTrialFight(bool hasWon) {
        receive(GCBattleResultMessage{.battleSmallType = kBattleSmallType::kBaguaZhen, .victoryType = hasWon});
    }
    static int64_t now() { return Profile_Role::getClientTimeStamp(); }
};

TEST_F(SideModesTest, EachOpeningOfTheTrialAsksForItsData) {
    std::vector<int> asked;
    // The list holds a repeated 1 and a return to 1 after 0. The repeated one must stay silent,
    // while the later one asks again because the status changed in between.
    for (const int status : {0, 1, 1, 2, 0, 1}) {
        receive(GCWxbgStatusMessage{.status = status});
        // sent() must not find a request from an earlier round here, or the second 1 would be
        // noted as well.
        if (sent(CG_WXBG_OPEN{})) asked.push_back(status);
    }
    EXPECT_EQ(asked, (std::vector{1, 2, 1}));
}

TEST_F(SideModesTest, TheTrialRewardsTasksAndShowsItOutsideOneCheckpointLater) {
    // Task 1 asks for checkpoint 10.
    EXPECT_FALSE(trial.baguaCanReceiveBonus());
    receive(GCWxbgStatusMessage{.status = 1});
    receive(GCWxbgPanelInfoMessage{.maxCheckPointId = 10});
    EXPECT_TRUE(trial.baguaCanReceiveBonus());
    // With maxCheckPointId at 10 the award can be taken, yet the dot stays dark; 11 lights it. The
    // two functions differ by one on purpose, so a change to one must not be copied into the
    // other.
    EXPECT_FALSE(trial.baguaWarnFunc());
    receive(GCWxbgPanelInfoMessage{.maxCheckPointId = 11});
    EXPECT_TRUE(l_profile->isLit(kHomeFuncWarnType::kBaguazhen));
    // taskAwardReceive holds the tasks already paid. Task 1 is in it, so the same checkpoint 11 no
    // longer lights the dot.
    receive(GCWxbgPanelInfoMessage{.maxCheckPointId = 11, .taskAwardReceive = {1}});
    EXPECT_FALSE(trial.baguaWarnFunc());
    // A remaining award is a reason of its own: this message names no checkpoint, and the dot
    // lights all the same.
    receive(GCWxbgPanelInfoMessage{.remainderReceiverAwardNum = 1});
    EXPECT_TRUE(trial.baguaWarnFunc());
    receive(GCWxbgStatusMessage{.status = 2});
    EXPECT_FALSE(trial.baguaWarnFunc()) << "the trial is over";

    receive(GCWxbgRankMessage{.rankType = 1, .ownRank = {.rank = 3}});
    // The rank of type 1 is not the one asked for here, so there is still no value. A rank of -1
    // from type 2 is a value, and differs from having heard nothing.
    EXPECT_EQ(trial.getZhanquRank(), std::nullopt);
    receive(GCWxbgRankMessage{.rankType = 2, .ownRank = {.rank = -1}});
    EXPECT_EQ(trial.getZhanquRank(), -1);
}

TEST_F(SideModesTest, TheTrialKnowsWhoIsBeatenInACheckpoint) {
    // The place goes in twice, once as an index and once within the id, as in "12,3" for place 3
    // of chapter 12. Both have to be set before the result arrives.
    const auto fight = [&](int place, bool hasWon) {
        trial.setAtkNpcIndex(place);
        trial.setAtkNpcId("12," + std::to_string(place));
        endTrialFight(hasWon);
    };
    trial.setCurrentChapter(12);
    fight(3, true);
    EXPECT_TRUE(trial.getBattleResult().hasWon && trial.getBattleResult().isPending);
    fight(2, false);
    EXPECT_FALSE(trial.getBattleResult().hasWon);
    // The index is still 2 from the lost fight, so the -1 at the head of the id is what keeps this
    // win from counting for place 2.
    trial.setAtkNpcId("-1,2");
    endTrialFight(true);
    receive(GCBattleResultMessage{.battleSmallType = kBattleSmallType::kDovran, .victoryType = 1});
    // Setting the chapter that is already current must keep the list. Another chapter empties it,
    // as the end of this test shows.
    trial.setCurrentChapter(12);
    EXPECT_EQ(trial.getWingList(), std::vector{3}) << "neither the lost fight, nor that for the next difficulty, nor another mode's";

    // With place 3 from above these make four beaten. The win at place 5 completes the checkpoint,
    // and the list starts empty again.
    for (const int place : {1, 2, 4}) fight(place, true);
    EXPECT_EQ(trial.getWingList().size(), 4u);
    fight(5, true);
    EXPECT_TRUE(trial.getWingList().empty()) << "passed";
    // Puts one win into the list again, so that the change of chapter has something to remove.
    fight(1, true);
    trial.setCurrentChapter(11);
    EXPECT_TRUE(trial.getWingList().empty()) << "others stand there";
}

TEST_F(SideModesTest, TheChoiceInTheBiographiesIsThePlayersAfterTheFirstRecord) {
    // Before any record has come, the number is 2.
    EXPECT_EQ(biographies.getRefreshNums(), 2);
    // The text cannot be parsed, but the message still counts as the first record: its number 5 is
    // taken, and both indices stand at 1.
    receive(GCDovrandelInfoMessage{.dovrandelInfoJson = "nonsense", .availableNumber = 5});
    EXPECT_EQ(biographies.getHardIndex(), 1);
    EXPECT_EQ(biographies.getLevelIndex(), 1);
    // A later record moves neither the choice nor the number: the difficulty stays 1 instead of 5,
    // and the number stays 5 instead of 4.
    receive(GCDovrandelInfoMessage{.difficulty = 5, .levelTemplateId = 2, .availableNumber = 4});
    EXPECT_EQ(biographies.getHardIndex(), 1);
    EXPECT_EQ(biographies.getRefreshNums(), 5);
    // This message does move the number later on, and its 0 is taken as a real value.
    receive(GCFbAvailableNumberInfoMessage{.availableNumber = 0});
    EXPECT_EQ(biographies.getRefreshNums(), 0);
}

TEST_F(SideModesTest, ProgressInBiographiesNeverGetsLost) {
    // The outer key is the biography, 3, and the inner one an entry within it, 302. The 50 at
    // difficulty 3 is the mark that the later messages are measured against.
    receive(GCDovrandelInfoMessage{.dovrandelInfoJson = R"({"3": {"302": {"reductionDegree": 50, "maxDifficulty": 3}}})"});
    const auto hear = [this](const std::string& entry) {
        receive(GCFbCheckpointInfoMessage{R"({"3": {"302": )" + entry + "}}"});
        return biographies.getDecodeDataById(3).at(302).reductionDegree;
    };
    // At the same difficulty the higher degree wins, so 40 does not replace 50. At a higher
    // difficulty the new record wins even though its degree is lower.
    EXPECT_EQ(hear(R"({"reductionDegree": 40, "maxDifficulty": 3})"), 50);
    EXPECT_EQ(hear(R"({"reductionDegree": 40, "maxDifficulty": 4})"), 40) << "more difficult";
    EXPECT_FALSE(biographies.isShowWarMainWarn());
    EXPECT_EQ(hear(R"({"reductionDegree": 100, "maxDifficulty": 4, "clearance": 1, "isReceiveAward": 0})"), 100);
    // Brings biography 4 alone. What is known of 3 has to survive it, and asking for 5, of which
    // nothing was heard, gives false and does not fail.
    receive(GCFbCheckpointInfoMessage{R"({"4": {"401": {"reductionDegree": 10}}})"});
    EXPECT_TRUE(biographies.isShowWarnById(3) && !biographies.isShowWarnById(4) && !biographies.isShowWarnById(5));
    EXPECT_TRUE(l_profile->isLit(kHomeFuncWarnType::kDovran));

    // Marking the award as taken puts the dot out at once, without waiting for another message
    // from the server.
    biographies.setIsGetBonus(true, 302);
    EXPECT_TRUE(biographies.judgeGetBonusById(302) && !biographies.judgeGetBonusById(301));
    EXPECT_FALSE(biographies.isShowWarMainWarn());
}

TEST_F(SideModesTest, ARunThroughABiography) {
    emit(g_signal_dovran_battle_end, false);
    EXPECT_TRUE(!biographies.getBattleResult().hasWon && biographies.getBattleResult().isPending);
    // A result stays pending until setBattleEnd() is called, so whoever shows it has to call this
    // or will find it pending again.
    biographies.setBattleEnd();
    EXPECT_FALSE(biographies.getBattleResult().isPending);
    const int first = biographies.getDovranFuhuoByNum(1);
    // Each call uses up one resume: from 3, the number clear() restores, two calls leave 1. The
    // value for the same argument has grown by then.
    biographies.setResumeTimes();
    biographies.setResumeTimes();
    EXPECT_GT(biographies.getDovranFuhuoByNum(1), first);
    EXPECT_EQ(biographies.getResumeTimes(), 1);
}

TEST_F(SideModesTest, TheScreenOfRebelsHearsOfEachChangeUntilItGoes) {
    auto* screen = ui::director().runningScene()->addChild(new ui::Node);
    int lists = 0, rankings = 0;
    // The callbacks are tied to the screen node. This one stays for as long as the node does: two
    // messages with one army each add up to 2.
    rebels.getRebelList({screen, [&](auto& armies) { lists += static_cast<int>(armies.size()); }});
    // The 100 would give away a call to this callback. A total of 1 shows that the second request
    // replaced it, and that a ranking callback is used up by its first answer.
    rebels.getRebelGXRankList({screen, [&](auto&) { rankings += 100; }});
    rebels.getRebelGXRankList({screen, [&](auto&) { ++rankings; }});
    for (int i = 0; i < 2; ++i) {
        receive(GCRebelPanelInfoMsgMessage{{{.detectorId = 1}}});
        receive(GCRebelAccumulativeDamageRankingMessage{});
    }
    EXPECT_EQ(lists, 2);
    EXPECT_EQ(rankings, 1) << "the last who asked, once";
    // With the node gone, the next message must not reach the callback, which would otherwise act
    // for a screen no longer there.
    screen->removeFromParent();
    receive(GCRebelPanelInfoMsgMessage{{{.detectorId = 1}}});
    EXPECT_EQ(lists, 2);
}

TEST_F(SideModesTest, ExploitsAgainstRebelsEarnGifts) {
    // Gift n needs 2000 n² exploits; 13 is for festivals.
    receive(GCPropertyChangedStringMessage{.roleType = 1, .properties = {{RoleProperty::REBEL_ACCUMULATIVE_DAMAGE, "2328"}}});  // 9000
    // The property above is hexadecimal text: 0x2328 is 9000. That covers gift 1 at 2000 and gift
    // 2 at 8000, but not gift 3 at 18000.
    receive(GCAccumulativeDemageBonusMessage{{{1}, {2}, {3}, {13}}});
    EXPECT_TRUE(rebels.checkHasBonus());
    // Gift 7 was not among those announced, and must not turn up in the list just because it is
    // reported as taken.
    receive(GCReceiveAccumulativeDemageBonusMessage{{1, 7}});
    std::vector<std::pair<int64_t, int>> gifts;
    for (const auto& gift : rebels.getRebelGiftList()) gifts.emplace_back(gift.id, gift.state);
    // Gifts that can be taken come first, then those out of reach, then those taken. Gift 13 is
    // left out.
    EXPECT_EQ(gifts, (std::vector<std::pair<int64_t, int>>{{2, rebels.ready}, {3, rebels.outOfReach}, {1, rebels.taken}}));
    receive(GCReceiveAccumulativeDemageBonusMessage{{2}});
    EXPECT_FALSE(rebels.checkHasBonus());

    EXPECT_EQ(rebels.getRebelGXGift(3), std::vector<int64_t>{2});
    EXPECT_TRUE(rebels.getRebelSHGift(0).empty());
}

TEST_F(SideModesTest, TheInvasionsRestEndsWhileThePhoneSleeps) {
    invasion.setCDtime(5);
    sleep(2);
    EXPECT_EQ(invasion.getCDtime(), 3);
    // Replaces the 3 seconds still left and does not add to them: 30 - 29 leaves 1.
    invasion.setCDtime(30);
    sleep(29);
    EXPECT_EQ(invasion.getCDtime(), 1);
    // One second was left and nine pass. The answer stops at 0 and does not become -8.
    sleep(9);
    EXPECT_EQ(invasion.getCDtime(), 0);
}

TEST_F(SideModesTest, TheInvasionIsOpenUnlessTheServerClosesIt) {
    // Only a readable status of "close" closes the invasion; text that is not JSON leaves it open.
    // The map is walked in the order of its keys, so "{}" follows the closing text and shows that
    // the invasion opens again.
    for (const auto& [extraInfo, isOpen] :
         std::map<std::string, bool>{{R"({"status":"close"})", false}, {"{}", true}, {"close", true}, {"", true}}) {
        receive(GCInvasionGetPositionMessage{.extraInfo = extraInfo});
        EXPECT_EQ(invasion.getIsOpen(), isOpen) << extraInfo;
    }
    EXPECT_FALSE(invasion.warFunc());
    receive(GCInvasionDetailMessage{.canBuyNum = 1});
    EXPECT_TRUE(l_profile->isLit(kHomeFuncWarnType::kInvasion));
    // Task 1 is already paid and task 2 lacks one attack, so nothing is due. The message also no
    // longer offers an attack to buy, which lit the dot before.
    receive(GCInvasionDetailMessage{.gainBonusCounts = 2, .dailyIds = {1}});  // task 2 asks for 3 attacks
    EXPECT_FALSE(invasion.warFunc());
    receive(GCInvasionDetailMessage{.gainBonusCounts = 3, .dailyIds = {1}});
    EXPECT_TRUE(invasion.bonusDot());
    // The bonus is still waiting, but with the mode switched off the dot must stay dark.
    setSwitches({});
    EXPECT_FALSE(invasion.warFunc());
}

TEST_F(SideModesTest, OnlyGoodHeroesWhoAreFreeLeaveWithAConvoy) {
    const auto hero = [](int64_t id, int look, int quality, bool leader = false) {
        return HeroRecord{.heroUUID = id, .leader = leader, .heroTempID = look, .quality = static_cast<int8_t>(quality)};
    };
    // Quality 1 is too low, and the leader stays behind despite having the best quality. The
    // others are sorted by quality, highest first: 4, 3 and 2 give the heroes 3, 4 and 1.
    receive(GCHeroListMessage{5, {hero(1, 61001, 2), hero(2, 61002, 1), hero(3, 61003, 4), hero(4, 61004, 3), hero(5, 61005, 5, true)}});
    const auto free = [this] {
        std::vector<int64_t> ids;
        for (const auto& one : convoys.getCanEscortHerosList()) ids.push_back(one.heroUUID);
        return ids;
    };
    EXPECT_EQ(free(), (std::vector<int64_t>{3, 4, 1}));
    // A convoy names its hero by heroTempID and not by heroUUID: 61004 takes hero 4 out of the
    // list. City 10 has no hero and so remains an empty route.
    receive(GCConvoyCityListMessage{0, {{.cityId = 10, .status = 2}, {.cityId = 4, .status = 2, .heroId = 61004}}});
    EXPECT_EQ(free(), (std::vector<int64_t>{3, 1}));
    EXPECT_TRUE(convoys.haveEmptyTradeRoute());
}

TEST_F(SideModesTest, ACaravanThatHasArrivedLightsTheDot) {
    // seconds is the moment of arrival on the client's clock, not a duration, hence now() + 5.
    receive(GCConvoyCityListMessage{0, {{.cityId = 10, .status = 2, .heroId = 61001, .seconds = static_cast<int>(now()) + 5}}});
    // The first field tells whose cities these are. The player's own come with 0, so a list for 77
    // must not overwrite them.
    receive(GCConvoyCityListMessage{77, {{.cityId = 9}}});
    EXPECT_EQ(convoys.getCityList().at(0).cityId, 10) << "somebody else's";
    EXPECT_FALSE(convoys.checkHasBonus());
    sleep(5);
    EXPECT_TRUE(convoys.checkHasBonus());
    EXPECT_TRUE(l_profile->isLit(kHomeFuncWarnType::kBattle));

    setOpenFuncs({});
    // While convoys are closed the change is dropped, so the arrived caravan stays. The same
    // message, sent again once they are open, removes the hero and with him the bonus.
    receive(GCConvoyCityChangeMessage{{.cityId = 10, .status = 2}});
    EXPECT_TRUE(convoys.checkHasBonus()) << "convoys aren't open";
    setOpenFuncs({kGameFuncType::kConvoy});
    receive(GCConvoyCityChangeMessage{{.cityId = 10, .status = 2}});
    EXPECT_FALSE(convoys.checkHasBonus());
}

TEST_F(SideModesTest, FriendsWhoAreRobbedLightTheDotWhileThePlayerCanHelp) {
    // The count is the help still left: 1 lets the dot light, and 0 further down forbids it
    // although the friend is still robbed.
    receive(GCDailyDataInfoMessage{{{DailyCounter::CONVOY_HELP, 1, 5}}});
    std::vector<std::string> told;
    const auto note = [&](const char* who) {
        return [&told, who](bool isLit) { told.push_back(std::string(who) + (isLit ? " yes" : " no")); };
    };
    convoys.needShowWarn({nullptr, note("first")});
    EXPECT_TRUE(sent(CG_OPEN_CONVOY_FRIEND_LIST{}));
    // A request is already on its way, so none is sent. This callback takes the place of the
    // first, which is never told.
    convoys.needShowWarn({nullptr, note("second")});
    EXPECT_FALSE(sent(CG_OPEN_CONVOY_FRIEND_LIST{}));
    convoys.getEscortFriendList({nullptr, [&](auto& list) { told.push_back(std::to_string(list.friends.size())); }});
    receive(GCConvoyFriendListMessage{{{.robCount = 1}, {}}});
    receive(GCDailyDataInfoMessage{{{DailyCounter::CONVOY_HELP, 0, 5}}});
    // Answered from the list that has already come, so no further message is needed.
    convoys.needShowWarn({nullptr, note("third")});
    EXPECT_EQ(told, (std::vector<std::string>{"2", "second yes", "third no"}));

    l_profile->clear();
    convoys.needShowWarn({nullptr, note("fourth")});
    EXPECT_TRUE(sent(CG_OPEN_CONVOY_FRIEND_LIST{}));
    // The request made for the fourth will get no answer now. Without forgetting it, the fifth
    // would wait on it as the second waited on the first.
    l_profile->connectionEnded();
    convoys.needShowWarn({nullptr, note("fifth")});
    EXPECT_TRUE(sent(CG_OPEN_CONVOY_FRIEND_LIST{})) << "the connection has taken the last answer with it";
}

TEST_F(SideModesTest, TheLastCaravanToACityIsRemembered) {
    // The fields are the city, the hero, the team and the type of convoy. The city is the key:
    // asking for 8 gives hero 0 and not the caravan to 7.
    l_profile->escort->saveEscortData({7, 1001, 2, 3});
    const auto caravan = convoys.loadEscortData(7);
    EXPECT_EQ(caravan.heroId, 1001);
    EXPECT_EQ(caravan.teamId, 2);
    EXPECT_EQ(caravan.convoyTypeId, 3);
    EXPECT_EQ(convoys.loadEscortData(8).heroId, 0);
}

TEST_F(SideModesTest, TheNextPlayerStartsAnew) {
    // From here to clear() each mode but the rebels gets a state unlike its starting one, so that
    // a value left behind shows up below.
    receive(GCWxbgPanelInfoMessage{.maxCheckPointId = 9, .remainderReceiverAwardNum = 3});
    trial.setWinList(2);
    receive(
        GCDovrandelInfoMessage{.dovrandelInfoJson = R"({"3": {"302": {"reductionDegree": 100}}})", .difficulty = 5, .availableNumber = 0});
    biographies.setResumeTimes(0);
    emit(g_signal_dovran_battle_end, true);
    receive(GCInvasionDetailMessage{.canBuyNum = 3});
    invasion.setCDtime(60);
    receive(GCConvoyCityListMessage{0, {{.cityId = 10, .status = 2}}});
    convoys.needShowWarn({nullptr, [](bool) { ADD_FAILURE() << "that was the last player's"; }});
    l_profile->clear();
    // The answer to the last player's request comes only after the change. It must not reach the
    // callback above, which fails the test if called.
    receive(GCConvoyFriendListMessage{});
    EXPECT_FALSE(trial.baguaWarnFunc());
    EXPECT_TRUE(trial.getWingList().empty());
    EXPECT_EQ(biographies.getHardIndex(), 1);
    EXPECT_EQ(biographies.getRefreshNums(), 2);
    EXPECT_EQ(biographies.getResumeTimes(), 3);
    EXPECT_FALSE(biographies.getBattleResult().isPending);
    EXPECT_EQ(invasion.getAtkTimes(), 0);
    EXPECT_EQ(invasion.getCDtime(), 0);
    EXPECT_TRUE(convoys.getCityList().empty());
}

TEST_F(PracticeTest, TellsTheSideModesTheirState) {
    enter();
    EXPECT_EQ(l_profile->baguazhen->getStatus().status, Profile_BaguaZhen::running);
    // The status is there as soon as enter() returns, but the panel follows on its own, so the
    // test has to wait for it.
    EXPECT_TRUE(comes([] { return l_profile->baguazhen->getPanelInfo().maxCheckPointId == 12; }));
    EXPECT_EQ(l_profile->dovran->getRefreshNums(), 5);
    EXPECT_EQ(l_profile->rebel->getRebelGiftList().size(), 12u);
    EXPECT_EQ(l_profile->invasion->getAtkTimes(), 10);
    EXPECT_TRUE(l_profile->escort->haveEmptyTradeRoute());
    bool isAnswered = false;
    // The skills are asked for separately. Waiting for the callback first makes sure that the list
    // read afterwards has been filled.
    l_profile->escort->requestEsortSkillList({nullptr, [&] { isAnswered = true; }});
    EXPECT_TRUE(comes([&] { return isAnswered; }));
    EXPECT_FALSE(l_profile->escort->getEsortSkillList().skills.empty());
}
