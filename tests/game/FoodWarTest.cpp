#include "AllianceGranaryDaily.ui.h"
#include "AllianceGranaryMain.ui.h"
#include "AllianceGranaryMyGranary.ui.h"
#include "AllianceGranaryPersonal.ui.h"
#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "GlobalTab.ui.h"
#include "Globalbuycishu.ui.h"
#include "Globalyesorno.ui.h"
#include "MapPlace.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "base/util/TimeUtil.h"
#include "profile/Profile_GuildGranary.h"

namespace {

struct FoodWarTest : GameTest {
    void turnTo(int status, int seconds = 500) {
        receive(GCFoodWarActStatusMessage{status, static_cast<int>(TimeUtil::getNowTimeStamp()) + seconds});
    }
    void tell(int food, int attacks = 1, int revenges = 1) {
        receive(GCFoodWarSelfInfoMessage{.selfFood = food, .guildFood = 9000, .attackTimes = attacks, .revengeCount = revenges});
    }
};

TEST_F(FoodWarTest, GuildsStandByTheirFoodAndScoutsNeedARest) {
    turnTo(1);
    auto* war = open(AllianceGranaryMain{});
    EXPECT_TRUE(sent(CG_FOOD_WAR_GUILDS{}));
    receive(GCFoodWarGuildsMessage{{{1, "Poor", 10, 1, 1}, {2, "Rich", 900, 1, 1}}});
    EXPECT_EQ(war->Node_guild[0]->Panel_btn->Text_name->getString(), "Rich");
    EXPECT_FALSE(war->Node_guild[2]->isVisible());
    press(war->Button_Refresh);
    EXPECT_FALSE(sent(CG_FOOD_WAR_GUILDS{}));
    sleep(5);
    press(war->Button_Refresh);
    EXPECT_TRUE(sent(CG_FOOD_WAR_GUILDS{}));
    press(war->Node_guild[0]->Panel_btn);
    EXPECT_TRUE(sent(CG_FOOD_WAR_GUILD_DETAIL{2}));
}

TEST_F(FoodWarTest, TheEndReplacesTheWarAndEndsItself) {
    turnTo(1, 2);
    open(AllianceGranaryMain{});
    open(AllianceGranaryDaily{});
    sleep(3);
    advance(0.5f);
    EXPECT_FALSE(isOpen("AllianceGranaryMain"));
    EXPECT_FALSE(isOpen("AllianceGranaryDaily"));
    turnTo(2, 60);
    advance(1.5f);
    EXPECT_TRUE(isOpen("AllianceGranaryEnd")) << "the server has said by now that the war is over";
    turnTo(0);
    EXPECT_FALSE(isOpen("AllianceGranaryEnd"));
}

TEST_F(FoodWarTest, TheWarThatEndedDuringAFightIsLeft) {
    turnTo(2);
    open(AllianceGranaryMain{});
    advance(0.5f);
    EXPECT_FALSE(isOpen("AllianceGranaryMain"));
    EXPECT_TRUE(isOpen("AllianceGranaryEnd"));
}

TEST_F(FoodWarTest, BehindTheWarItsQuestsStillCall) {
    turnTo(2);
    GameTest::open("AllianceGranaryEnd");
    EXPECT_TRUE(sent(CG_FOOD_WAR_QUEST{})) << "some may have a reward left";
}

TEST_F(FoodWarTest, NobodyAttacksWithoutAttacksLeft) {
    auto* granaries = open(AllianceGranaryPersonal{5});
    tell(100, 0);
    receive(GCFoodWarGuildDetailMessage{{.guildId = 5,
                                         .guildMembers = {{{.charId = 7, .name = "Nell", .icon = 61001}, 30, "null"},
                                                          {{.charId = 8, .name = "Hob", .icon = 61001}, 90, "Ha!"}}}});
    const auto richest = [&] { return cells<AllianceGranaryPersonalCell>(granaries).at(0)->Panel_btn; };
    press(richest());
    EXPECT_EQ(floatingText(), l_lang->getText("AllianceGranaryPersonalCellLogic0"));
    tell(100);
    press(richest());
    EXPECT_TRUE(sent(CG_FOOD_WAR_ATTACK{5, 8, 0, 0}));
}

TEST_F(FoodWarTest, RobbersAndFriendsTakeTurns) {
    auto* granary = open(AllianceGranaryMyGranary{});
    tell(100, 1, 0);
    const auto robber = [](int64_t id) { return RoleBriefWithServer{.charId = id, .icon = 61001}; };
    receive(GCMyFoodWarMessage{.sharedRecords = {{robber(1), 5, 31, 9, "Ann"}, {robber(2), 50, 32, 9, "Ann"}},
                               .selfRecords = {{robber(3), 10, 9}}});
    const auto rows = cells<AllianceGranaryMyGranaryCell>(granary);
    ASSERT_EQ(rows.size(), 3);
    EXPECT_EQ(rows[0]->Text_food->getString(), "50");
    EXPECT_TRUE(rows[1]->Button_help->isVisible());
    EXPECT_FALSE(rows[2]->Button_help->isVisible());
    press(rows[1]->Button_attack);
    EXPECT_FALSE(isOpen("AllianceCaveRevenge")) << "no revenge is left";

    tell(100);
    setRole(Profile_Role::GOLDOFGIFT, 100);
    press(rows[1]->Button_help);
    EXPECT_FALSE(sent(CG_FOOD_WAR_REQUEST_HELP{3})) << "only who knows the price";
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_FOOD_WAR_REQUEST_HELP{3}));

    receive(GCFoodWarSelfInfoMessage{.helpCount = 1});
    press(rows[0]->Button_attack);
    press(opened<AllianceCaveRevenge>()->Button_yes);
    EXPECT_TRUE(sent(CG_FOOD_WAR_ATTACK{9, 2, 2, 32}));
}

TEST_F(FoodWarTest, FoodEarnsRewardsOnce) {
    auto* quests = open(AllianceGranaryDaily{});
    receive(GCFoodWarQuestMessage{300, 100, {101}});
    EXPECT_TRUE(cells<QuestRow>(quests).back()->Img_taken->isVisible());
    press(cells<QuestRow>(quests).at(0)->Button_get);
    EXPECT_TRUE(sent(CG_GET_FOOD_WAR_QUEST{102}));
    press(cells<GlobalTab>(quests).at(1)->Button_1);
    EXPECT_FALSE(quests->Button_12->isEnabled()) << "the guild has too little";
}

struct FoodWarWays : PracticeTest {};

TEST_F(FoodWarWays, AnAttackIsPaidOnceAndUsed) {
    enter();
    auto* war = GameTest::open(AllianceGranaryMain{});
    ASSERT_TRUE(comes([&] { return war->Node_guild[0]->isVisible(); })) << practice.log();
    press(war->Node_guild[0]->Panel_btn);
    auto* granaries = opened<AllianceGranaryPersonal>();
    ASSERT_TRUE(comes([&] { return !cells<AllianceGranaryPersonalCell>(granaries).empty(); })) << practice.log();

    const auto& granary = *l_profile->guildGranary;
    const int attacks = granary.getAttackTimes();
    const int64_t gold = l_profile->role->getGold();
    press(granaries->Node_8->Button_add);
    practice.obey("cut GC_FOOD_WAR_SELF_INFO");
    tap(opened<Globalbuycishu>()->Button_yes);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    ASSERT_TRUE(comes([&] { return isInGame() && granary.getAttackTimes() == attacks + 1; }))
        << "it is paid, and is there " << practice.log();
    EXPECT_EQ(l_profile->role->getGold(), gold - 20);
    advance(0.5f);
    ASSERT_TRUE(comes([&] { return !cells<AllianceGranaryPersonalCell>(granaries).empty(); }));

    press(cells<AllianceGranaryPersonalCell>(granaries).back()->Panel_btn);
    ASSERT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
    press(opened<BattleView>()->Btn_skip);
    ASSERT_TRUE(comes([] { return isOpen("BattleResult"); }));
    EXPECT_EQ(granary.getAttackTimes(), attacks);
}

}  // namespace
