#include "AllianceMainViewout.ui.h"
#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "FightRow.ui.h"
#include "GlobalTab.ui.h"
#include "Item.ui.h"
#include "Person.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "RankRow.ui.h"
#include "Rewards.ui.h"
#include "RiotingBattleSet.ui.h"
#include "RiotingBattleSign.ui.h"
#include "RiotingCankan.ui.h"
#include "RiotingScore.ui.h"
#include "Riotinglist.ui.h"
#include "Riotinglog.ui.h"
#include "Stars.ui.h"
#include "mvc/framework/NodeSearch.h"
#include "mvc/instance/command/Command.h"
#include "network/battle.h"
#include "network/guild.h"
#include "network/melee.h"
#include "profile/HeroProperty.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_MixBattle.h"

namespace {

using Members = GCCrossBigRangeBattleRankListMessage;

struct MeleeTest : GameTest {
    void beMember(int office) {
        receive(GCGuildMemberPanelMessage{
            .guildMembers = {
                {.characters = {{.charId = l_profile->role->getRoleCharacterId(), .name = "Ann", .firstAtk = 10}}, .privilege = office},
                {.characters = {{.charId = 9, .name = "Bob", .firstAtk = 30}}}}});
    }
    void tell(int sign, int always) {
        receive(GCCrossBigRangeBattlePanelMessage{.status = 1, .signStatus = sign, .autoEnterStatus = always});
    }
    void tellMembers(Members melee = {}) {
        melee.defMemberList = {{.roleId = 7, .roleName = "Nell", .icon = 61001, .maxStars = 1, .rank = 7},
                               {.roleId = 3, .roleName = "Hob", .icon = 61001, .rank = 3}};
        melee.atkMemberList = {{.roleId = 9, .roleName = "Bob", .icon = 61001, .rank = 1}};
        receive(melee);
    }
};

TEST_F(MeleeTest, OnlyOfficersSignUp) {
    beMember(0);
    auto* sign = open(RiotingBattleSign{});
    tell(0, 0);
    EXPECT_FALSE(sign->Button_sign->isEnabled());
    EXPECT_FALSE(sign->CheckBox_1->isVisible());

    beMember(1);
    tell(0, 0);
    press(sign->CheckBox_1);
    EXPECT_TRUE(sent(CG_CROSS_BIG_RANGE_BATTLE_ENTER{1, 0}));
    advance(0.4f);
    EXPECT_TRUE(sent(CG_CROSS_BIG_RANGE_BATTLE_PANEL{}));
    tell(1, 1);
    EXPECT_FALSE(sign->Button_sign->isEnabled());
    EXPECT_EQ(sign->Button_sign->getString(), l_lang->getText("AllianceBattleSignLogic0"));
    receive(GCCrossBigRangeBattleStatusMessage{2});
    EXPECT_FALSE(isOpen("RiotingBattleSign"));
}

TEST_F(MeleeTest, DefendersStandInOrderAndAreAttackedTwice) {
    auto* melee = open(RiotingBattleSet{});
    tellMembers({.surplusBattleNum = 1, .roleAtkId1 = 7, .roleAtkStar1 = 1});
    auto cards = cells<RiotingBattleSetCard>(melee);
    EXPECT_EQ(cards.at(0)->Node_person->Text_name->getString(), "Hob");
    press(cards.at(1)->Node_person);
    EXPECT_FALSE(opened<RiotingCankan2>()->Button_27->isEnabled()) << "he was beaten";
    l_command->destoryModule("RiotingCankan2");
    press(cards.at(0)->Node_person);
    press(opened<RiotingCankan2>()->Button_27);
    EXPECT_TRUE(sent(CG_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE{3}));

    tellMembers({.surplusBattleNum = 0});
    press(cells<RiotingBattleSetCard>(melee).at(0)->Node_person);
    press(opened<RiotingCankan2>()->Button_27);
    EXPECT_EQ(floatingText(), l_lang->getText("RiotingCankan2Logic1"));
    EXPECT_TRUE(isOpen("RiotingCankan2"));
    l_command->destoryModule("RiotingCankan2");

    press(melee->Button_4);
    press(cells<RiotingBattleSetCard>(melee).at(0)->Node_person);
    EXPECT_TRUE(isOpen("RiotingChak"));
}

TEST_F(MeleeTest, ItEndsForThoseWhoFightToo) {
    receive(GCCrossBigRangeBattlePanelMessage{.status = 2});
    open(RiotingBattleSet{});
    receive(GCBattleVsInfoMessage{});
    advance(0.1f);
    receive(GCCrossBigRangeBattleStatusMessage{0});
    EXPECT_TRUE(isOpen("RiotingBattleSet"));
    Profile_Battle::destoryModule();
    advance(0.2f);
    EXPECT_FALSE(isOpen("RiotingBattleSet"));
}

TEST_F(MeleeTest, TheBestFightWithStarsIsPaid) {
    auto* score = open(RiotingScore{});
    tellMembers();
    EXPECT_FALSE(score->Node_bonus->isVisible());
    const auto first = [&](RewardsControl* row) { return cells<Item>(row).at(0)->Text_num->getString(); };
    tellMembers({.roleAtkId1 = 3, .roleAtkId2 = 7, .roleAtkStar2 = 2});
    EXPECT_EQ(cells<RiotingScoreCell>(score).size(), 2);
    EXPECT_EQ(first(score->Row_win), "330") << "for rank 7: nothing was taken from rank 3";
    EXPECT_EQ(first(score->Row_fail), "99");
    tellMembers({.roleAtkId1 = 3, .roleAtkStar1 = 1});
    EXPECT_EQ(first(score->Row_draw), "259") << "of 370";
}

TEST_F(MeleeTest, ALineUpBeginsWithItsLeader) {
    auto* view = open(RiotingChak{9})->ProjectNode_3;
    EXPECT_TRUE(sent(CG_CROSS_BIG_RANGE_BATTLE_RANK_DETAIL{9}));
    const auto level = [](int value) { return std::vector<IntProperty>{{HeroProperty::level, value}}; };
    GCCrossWatchHeroListMessage lineUp{
        .heros = {{.battleIndex = 2, .heroTempID = 62003, .quality = 3, .intProperties = level(70)},
                  {.leader = true, .battleIndex = 1, .heroTempID = 61001, .quality = 3, .giftLevel = 3, .intProperties = level(80)}},
        .bags = {{1, 20411, 5, 2}, {2, 20412, 1, 0}, {1, 0}}};
    lineUp.extraInfo = R"({"name":"Bob"})";
    receive(lineUp);
    EXPECT_EQ(view->Text_39->getString(), "Bob");
    EXPECT_EQ(view->Text_level_now->getString(), "Level 80");
    EXPECT_EQ(view->Text_name->getString().substr(view->Text_name->getString().size() - 2), "+3");
    EXPECT_TRUE(view->node_equip[0]->isVisible());
    EXPECT_FALSE(view->node_equip[1]->isVisible()) << "that is the other one's";
    press(view->Panel_hero[1]->itemimg);
    EXPECT_EQ(view->Text_level_now->getString(), "Level 70, leader 80");
    EXPECT_FALSE(view->node_equip[0]->isVisible());
    press(view->soldier);
    EXPECT_TRUE(isOpen("GlobalDetailBg"));
}

TEST_F(MeleeTest, ListsAreInOrder) {
    auto* members = open(Riotinglist{});
    beMember(0);
    EXPECT_EQ(cells<RankRow>(members).at(0)->Text_name->getString(), "Bob") << "he is stronger";
    auto* log = open(Riotinglog{});
    EXPECT_TRUE(sent(CG_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE_LOG{0}));
    press(cells<GlobalTab>(log).at(1)->Button_1);
    EXPECT_TRUE(sent(CG_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE_LOG{1}));
    receive(GCCrossBigRangeBattleRankBattleLogMessage{{{1000, 0, "Ann", "Hob", false}, {90'000'000'000, 3, "Ann", "Nell", true}}});
    EXPECT_EQ(cells<FightRow>(log).at(0)->Text_what->getString(), "Ann attacked Nell");
}

struct MeleeWays : PracticeTest {};

TEST_F(MeleeWays, AGuildSignsUpAndTakesStars) {
    enter();
    send(CG_GUILD_MEMBER_PANEL{});
    ASSERT_TRUE(comes([] { return l_profile->alliance->getGuildMemberList().size() >= 30; })) << practice.log();
    auto* outside = GameTest::open(AllianceMainViewout{});
    press(seekNodeByName(outside, "Button_kfzz"));
    ASSERT_TRUE(comes([] { return isOpen("RiotingBattleSign"); })) << practice.log();
    press(opened<RiotingBattleSign>()->Button_sign);
    ASSERT_TRUE(comes([] { return l_profile->mixBattle->getPanelData().signStatus == 1; })) << practice.log();
    practice.pass(100);
    ASSERT_TRUE(comes([] { return !isOpen("RiotingBattleSign"); })) << "the fight begins";
    ASSERT_TRUE(comes([] { return l_profile->mixBattle->getPanelData().enterStatus == 1; }));

    advance(0.5f);
    press(seekNodeByName(outside, "Button_kfzz"));
    ASSERT_TRUE(comes([] { return isOpen("RiotingBattleSet"); })) << practice.log();
    auto* melee = opened<RiotingBattleSet>();
    ASSERT_TRUE(comes([&] { return cells<RiotingBattleSetCard>(melee).size() == 10; }));
    melee->ListView_1->jumpToRight();  // where the weakest stands
    press(cells<RiotingBattleSetCard>(melee).back()->Node_person);
    auto* defender = opened<RiotingCankan2>();
    ASSERT_TRUE(comes([&] { return defender->ProjectNode_12->node_equip[0]->isVisible(); })) << practice.log();
    press(defender->Button_27);
    ASSERT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
    press(opened<BattleView>()->Btn_skip);
    ASSERT_TRUE(comes([] { return isOpen("BattleResult"); }));
    advance(0.5f);
    press(opened<BattleResult>()->Btn_ok);
    EXPECT_TRUE(comes([&] { return melee->Text_reward->getString() == "3" && melee->Text_count->getString() == "1"; })) << practice.log();
}

}  // namespace
