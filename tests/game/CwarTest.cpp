#include "CwarCity.ui.h"
#include "CwarMainView.ui.h"
#include "CwarQuestMain.ui.h"
#include "DayQuests.ui.h"
#include "GL_StarBox.ui.h"
#include "Globalyesorno.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "Rewards.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kChatScope.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/command/Command.h"
#include "network/MessageService.h"
#include "network/login.h"
#include "profile/Profile.h"
#include "profile/Profile_Cwar.h"
#include "profile/Profile_DailyTask.h"

// The war of the countries. The player stands in city 5, for country 2.
struct CwarTest : GameTest, SignalListener {
    Profile_Cwar& war = *l_profile->cwar;
    const int now = static_cast<int>(TimeUtil::getNowTimeStamp());

    void enter() {
        receive(GCCharacterWorldInfoMessage{.cityId = 5, .country = 2, .actionPoints = 3});
        receive(
            GCWorldInfoListMessage{false, {{.country = 3}, {.country = 2, .king = "Ann"}}, {{.cityId = 9}, {.cityId = 5, .country = 2}}});
    }
    using Round = GCWorldQuestDetailMessage::Rounds;
    using Targets = std::vector<Round::Targets>;
    void tellQuest(int type, std::vector<Round> rounds) {
        for (size_t place = 0; place < rounds.size(); ++place) rounds[place].round = static_cast<int>(place) + 1;
        receive(GCWorldQuestDetailMessage{.questType = type, .maxRound = 6, .rounds = std::move(rounds)});
    }
};

TEST_F(CwarTest, NothingIsKnownOfThePlayerBeforeTheMap) {
    receive(GCCharacterWorldInfoMessage{.cityId = 5, .country = 2});
    EXPECT_EQ(war.getCharacterWorldInfo(), nullptr);
    EXPECT_EQ(war.getCharacterNowCity(), 0);
    EXPECT_FALSE(war.isKing());
    receive(GCWorldInfoListMessage{true, {}, {{.cityId = 1}}});
    EXPECT_EQ(war.getCountry(), 0) << "that was the last day";
    EXPECT_FALSE(war.isInCwar());
    enter();
    EXPECT_EQ(war.getCountry(), 2);
    EXPECT_EQ(war.getCityStatusById(9)->cityId, 9) << "whatever place it has in the list";
    EXPECT_EQ(war.getCityStatusById(2), nullptr);
    receive(GCPropertyChangedStringMessage{.roleType = 1, .properties = {{RoleProperty::NAME, "Ann"}}});
    EXPECT_TRUE(war.isKing());
    receive(GCWorldCountryInfoMessage{{.country = 2, .king = "Ben", .dead = true}});
    EXPECT_TRUE(war.getCountryStatueByid(2)->dead && war.isKing());
}

TEST_F(CwarTest, EachRequestIsAnsweredOnce) {
    std::string heard;
    on(g_signal_onCityDetailInfo, [&](auto&) { heard += "all "; });
    enter();
    const auto add = [&](const char* text) { return [&heard, text](auto&) { heard += text; }; };
    war.requireCityDetail({5}, {nullptr, add("first ")});
    war.requireCityDetail({9}, {nullptr, add("second ")});
    receive(GCWorldCityDetailMessage{});
    receive(GCWorldCityDetailMessage{});
    EXPECT_EQ(heard, "second all ");

    int city = -1;
    const auto keep = [&](auto& move) { city = move.canMove ? move.targetCityId : 0; };
    war.sendStartMove({9}, {nullptr, keep});
    receive(GCStartMoveMessage{5, 9});
    EXPECT_EQ(city, 9);
    EXPECT_EQ(war.getCharacterNowCity(), 9);
    war.sendStartMove({5}, {nullptr, keep});
    receive(GCStopMoveMessage{9});
    EXPECT_EQ(city, 0);
}

TEST_F(CwarTest, WhoHasGoneBackIsntTakenToTheWar) {
    const auto leave = [this] {
        l_command->destoryModule("CwarMainView");
        EXPECT_TRUE(sent(CG_LEAVE_WORLD{}));
        for (const bool hasCountry : {true, true, false}) {  // he may have come and gone twice before the server answers
            hasCountry ? enter() : receive(GCChooseCountryMessage{});
            EXPECT_FALSE(isOpen("CwarMainView") || isOpen("CwarChoose"));
            EXPECT_FALSE(war.isInCwar());
        }
    };
    GameTest::open("CwarMainView");
    leave();
    GameTest::open("CwarMainView");
    enter();
    EXPECT_TRUE(war.isInCwar());
    leave();

    GameTest::open("CwarMainView");
    enter();
    l_profile->connectionEnded();
    receive(GCLoginNoticFinishedMessage{});
    EXPECT_TRUE(war.isInCwar()) << "he comes back to it";
    leave();
}

TEST_F(CwarTest, WhoLosesTheConnectionEntersTheWarAgain) {
    receive(GCLoginNoticFinishedMessage{});
    EXPECT_FALSE(sent(CG_ENTER_WORLD{})) << "he wasn't there";
    enter();
    receive(GCMineStatusMessage{.status = 1});
    war.requestDuel({5, 7});
    receive(GCLoginNoticFinishedMessage{});
    EXPECT_TRUE(sent(CG_ENTER_WORLD{}));
    EXPECT_FALSE(war.CWAR_IS_IN_DUEL);
    EXPECT_EQ(war.getAllCityCount(), 0u);
    EXPECT_EQ(war.getMineStatus(), 1) << "it is told only once";
    EXPECT_TRUE(war.isInCwar());
    l_command->destoryModule("CwarMainView");
    receive(GCLoginNoticFinishedMessage{});
    EXPECT_FALSE(sent(CG_ENTER_WORLD{}));
}

TEST_F(CwarTest, TheChatFollowsThePlayerToTheWar) {
    std::vector<int> scopes;
    on(g_signal_ChangeScope, [&](int scope) { scopes.push_back(scope); });
    GameTest::open(CwarMainView::module);
    enter();
    enter();
    l_command->destoryModule("CwarMainView");
    EXPECT_EQ(scopes, (std::vector<int>{kChatScope::COUNTRY, kChatScope::EVERYBODY}));
}

TEST_F(CwarTest, ACityShowsTheNewestOfWhatIsTold) {
    enter();
    receive(GCCityDetectListMessage{{{5, 60, 300}}});
    auto* city = GameTest::open(CwarCity{5});
    EXPECT_EQ(city->Text_note->getString(), "You know 20 % of this city.");
    press(city->Button_silver);
    EXPECT_TRUE(sent(CG_ADD_CITY_DEFPOINT{5, 1}));
    for (const int points : {100, 200}) receive(GCWorldCityDetailMessage{.city = {.cityId = 5, .defPoints = points, .maxDefPoints = 900}});
    EXPECT_EQ(city->Text_defence->getString(), "200 of 900");

    press(city->Button_gold);
    EXPECT_FALSE(sent(CG_ADD_CITY_DEFPOINT{5, 2})) << "gold isn't spent unasked";
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_ADD_CITY_DEFPOINT{5, 2}));
}

TEST_F(CwarTest, TheMapTellsWhenPeaceComesUntilItIsThere) {
    enter();
    const auto* end = opened<CwarMainView>()->Text_end;
    EXPECT_FALSE(end->isShown());
    receive(GCWorldActCountdownMessage{now + 60});
    EXPECT_TRUE(end->isShown());
    sleep(60);
    advance(1.1f);
    EXPECT_FALSE(end->isShown());
}

TEST_F(CwarTest, ABoatGoesOutAgainWhenItIsBack) {
    enter();
    receive(GCWorldQuestStatusMessage{.questStatus = 1});
    auto* quest = GameTest::open(CwarQuestMain{});
    receive(GCWorldQuestDetailMessage{.questType = 9});
    EXPECT_EQ(quest->Text_what->getString(), "There is no quest now.") << "none that we know";
    receive(GCWorldQuestDetailMessage{.questType = Profile_Cwar::arrows, .extraInfo = R"({"boatcd": )" + std::to_string(now + 60) + "}"});
    setRole(RoleProperty::FOOD, 100);
    press(quest->Boat_[0]->Button_go);
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_WORLD_QUEST_OPER{Profile_Cwar::arrows, 2, 1})) << "it is called back";
    sleep(60);
    advance(1.1f);
    press(quest->Boat_[0]->Button_go);
    EXPECT_TRUE(sent(CG_WORLD_QUEST_OPER{Profile_Cwar::arrows, 1, 1}));
}

TEST_F(CwarTest, AKingsOrderIsFollowedOrRefused) {
    enter();
    receive(GCKingsorderListMessage{{{1, 9, 9, now + 100}}});
    auto* city = GameTest::open(CwarCity{9});
    press(city->Button_refuse);
    EXPECT_TRUE(sent(CG_KINGSORDER_OPERATION{1, 2}));
    press(city->Button_obey);
    EXPECT_TRUE(sent(CG_KINGSORDER_OPERATION{1, 1}));
}

TEST_F(CwarTest, WhatTheDaysQuestsEarnIsTakenOnTheMap) {
    setOpenFuncs({kGameFuncType::kWorldWar});
    setSwitches({kSysFuncTypeSwitch::WORLD_WAR});
    enter();
    receive(GCWorldWarDailyQuestListMessage{{{4001, Profile_DailyTask::reached, 5}}, {{4101, Profile_DailyTask::reached, 20}}});
    EXPECT_TRUE(l_profile->isLit(kHomeFuncWarnType::kCwar));
    press(opened<CwarMainView>()->Button_today);
    advance(0.5f);
    auto* today = opened<DayQuests>();
    press(cells<QuestRow>(today).at(0)->Button_get);
    EXPECT_TRUE(sent(CG_GET_QUEST_BONUS{4001}));
    press(cells<RewardBox>(today).at(0)->Img_box);
    advance(0.5f);
    press(opened<GL_StarBox>()->Button_take);
    EXPECT_TRUE(sent(CG_GET_QUEST_BONUS{4101}));
}

TEST_F(CwarTest, WhoHasFallenIsHealedForGold) {
    enter();
    receive(GCCharacterWorldInfoMessage{.cityId = 5, .country = 2, .curHp = 0});
    press(opened<CwarMainView>()->Button_revive);
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_WORLD_REVIVE{2}));
}

TEST_F(CwarTest, ActionPointsComeBackOneTimeAfterAnother) {
    receive(GCSysConstMessage{.intConstants = std::vector<int>(35, 5)});
    const auto tell = [this](std::vector<int> types) {
        GCDailyDataInfoMessage counters;
        for (const int type : types) counters.dailyDatas.push_back({.dailyDataType = type});
        receive(counters);
    };
    tell({23});
    enter();
    tell({1, 23});
    tell({});
    EXPECT_EQ(war.getCharacterWorldInfo()->actionPoints, 3);
    tell({23});
    EXPECT_EQ(war.getCharacterWorldInfo()->actionPoints, 8);
}

TEST_F(CwarTest, TheKingsOrdersLapse) {
    receive(GCKingsorderListMessage{{{1, 5, 7, now + 10}, {2, 5, 8, now + 100}, {3, 5, 9, now + 100}, {4, 5, 6, now}}});
    EXPECT_TRUE(war.cityHasBeenTarget(7) && war.sendMaxOrder());
    EXPECT_FALSE(war.cityHasBeenTarget(6));
    sleep(10);
    EXPECT_FALSE(war.cityHasBeenTarget(7) || war.sendMaxOrder());
}

// Who can take a reward: of each round, when it ends, whether its reward was taken, and how the own country did in it.
TEST_F(CwarTest, RewardsWaitForRoundsThatAreOver) {
    enter();
    const auto round = [this](int end, bool taken, int own, int winner = 0) {
        return Round{.roundFinishTime = now + end, .bonusGet = taken, .roundParams = {0, 0, winner}, .targets = {{}, {.status = own}, {}}};
    };
    enum { over = 0, runs = 100, won = 1, lost = 2 };
    const auto rounds = [&](int count, int end, bool taken) { return std::vector<Round>(count, round(end, taken, won)); };
    const struct {
        int type;
        std::vector<Round> rounds;
        bool canGet;
        int reward;  // -1: none
    } cases[] = {
        {1, {round(over, true, won), round(over, false, lost), round(runs, false, won)}, false, 2},
        {1, {round(over, false, won), round(runs, false, won)}, true, 1},
        {1, rounds(3, over, true), false, -1},
        {2, rounds(4, over, false), true, 4},
        {2, rounds(4, runs, false), false, 4},
        {2, rounds(4, over, true), false, 0},
        {3, rounds(6, over, false), true, 6},
        {3, rounds(5, over, false), false, 6},
        {4, {round(over, false, won, 1), round(over, false, won, 2)}, true, 2},
        {4, {round(over, false, won, 1)}, false, -1},
        {7, rounds(6, over, false), false, -1},
    };
    int number = 0;
    for (const auto& [type, list, canGet, reward] : cases) {
        SCOPED_TRACE(++number);
        tellQuest(type, list);
        EXPECT_EQ(war.canGetReward(), canGet);
        const auto first = war.getFirstCanGetReward();
        EXPECT_EQ(first ? first->rewardRound : -1, reward);
    }
    receive(GCWorldActCountdownMessage{now});
    tellQuest(2, rounds(5, runs, false));
    EXPECT_TRUE(war.canGetReward()) << "the war is over for today";
}

TEST_F(CwarTest, WhatCountsDependsOnTheQuest) {
    enter();
    const auto targets = [](std::vector<int> first, std::vector<int> own, std::vector<int> third) {
        return Targets{{.targetParams = std::move(first)}, {.targetParams = std::move(own)}, {.targetParams = std::move(third)}};
    };
    const int later = now + 100;
    tellQuest(Profile_Cwar::cities, {{.roundFinishTime = now, .targets = targets({1, 2}, {3, 4}, {5, 6})}});
    EXPECT_EQ(war.getMission1CityCount(), (std::array{2, 4, 6}));
    EXPECT_EQ(war.getTarget(3, 2), 3) << "the last one stands for those that are still to come";

    tellQuest(Profile_Cwar::barbarians, {{.roundFinishTime = later, .targets = targets({}, {1, 2, 3, 4, 11, 12, 13, 14}, {})}});
    EXPECT_EQ(war.getBarbarianCityInfo(2).cityId, 11);
    EXPECT_EQ(war.getBarbarianCityInfo(2).curHp, 14);
    EXPECT_EQ(war.getBarbarianCityInfo(4).cityId, 0);

    tellQuest(Profile_Cwar::mine,
              {{.roundFinishTime = now}, {.roundFinishTime = later, .roundParams = {7, 0, 3, 900, 50}, .targets = targets({5}, {9}, {7})}});
    EXPECT_EQ(war.getRound().round, 2);
    EXPECT_EQ(war.getMineNowAndTarget(3), (std::pair{7, 9}));
    EXPECT_EQ(war.getMineNowAndTarget(4), (std::pair{0, 0}));
    EXPECT_EQ(war.getBossCurHpAndMaxHp(), (std::pair{50, 900}));
    sleep(100);
    EXPECT_EQ(war.getRound().round, 0);
    EXPECT_EQ(war.getMineStatusEndTime(), 0);

    receive(GCWorldQuestDetailMessage{.extraInfo = R"({"boatcd": 30})"});
    EXPECT_EQ(war.getArrowCD(), 30);
    receive(GCWorldQuestDetailMessage{.extraInfo = "nonsense"});
    EXPECT_EQ(war.getArrowCD(), 0);
    EXPECT_EQ(war.getArrowNowAndTarget(), (std::pair{0, 0}));
}

TEST_F(PracticeTest, ThePlayerGoesToWarAndStaysInIt) {
    enter();
    auto& war = *l_profile->cwar;
    send(CG_ENTER_WORLD{});
    ASSERT_TRUE(comes([&] { return war.getCountry() == 1; }));
    war.sendRequestMove({13, {2}});
    EXPECT_TRUE(comes([&] { return war.getCharacterNowCity() == 13; }));

    l_messageService->disconnect();
    login();
    EXPECT_TRUE(comes([&] { return isInGame() && war.getAllCityCount() == 13; })) << practice.log();
    EXPECT_EQ(war.getCharacterNowCity(), 13);
    bool hasDetail = false;
    war.requireWorldQuestDetail({nullptr, [&] { hasDetail = true; }});
    EXPECT_TRUE(comes([&] { return hasDetail; }));
    EXPECT_GE(war.getRound().round, 1);
}
