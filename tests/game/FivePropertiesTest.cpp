#include "AlertTxt.ui.h"
#include "BattleResult.ui.h"
#include "CShopBuyConfirmView.ui.h"
#include "FivePropertiesHead.ui.h"
#include "FivePropertiesMainView.ui.h"
#include "FivePropertiesRankView.ui.h"
#include "FivePropertiesguanqia.ui.h"
#include "FivePropertiesguanqia2.ui.h"
#include "FivePropertiesjiangli.ui.h"
#include "FivePropertiesshop.ui.h"
#include "GlobalCount.ui.h"
#include "GlobalTab.ui.h"
#include "Globalbuycishu.ui.h"
#include "Globalyesorno.ui.h"
#include "IcoCapita.ui.h"
#include "Item.tables.h"
#include "LineUp.ui.h"
#include "MapPlace.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "Property.tables.h"
#include "QuestRow.ui.h"
#include "RankRow.ui.h"
#include "Rewards.ui.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "mvc/instance/command/Command.h"
#include "network/battle.h"
#include "profile/Profile_BaguaZhen.h"
#include "profile/Profile_Character.h"
#include "profile/RoleProperty.h"

namespace {

struct FivePropertiesTest : GameTest {
    Profile_BaguaZhen& trial = *l_profile->baguazhen;

    void tell(int difficulty, int passed, int status = Profile_BaguaZhen::running) {
        receive(GCWxbgStatusMessage{.settlementTime = (l_profile->role->getClientTimeStamp() + 90) * 1000, .status = status});
        receive(GCWxbgPanelInfoMessage{
            .difficulty = difficulty, .maxCheckPointId = passed, .remainderReceiverAwardNum = 3, .integral = 40, .taskAwardReceive = {1}});
    }
    void endFight(bool hasWon) {
        advance(20.5f);  // the button rests until the fight begins, which it doesn't here
        receive(GCBattleResultMessage{.battleSmallType = kBattleSmallType::kBaguaZhen, .victoryType = hasWon});
        l_command->destoryModule(BattleResult::module);
    }
};

TEST_F(FivePropertiesTest, AGuardianStandsBeforeTheNextDifficulty) {
    auto* map = open(FivePropertiesMainView{});
    EXPECT_TRUE(sent(CG_WXBG_OPEN{}) && sent(CG_WXBG_RANK{2}));
    tell(2, 57);
    press(map->Place_[2]);
    EXPECT_EQ(floatingText(), l_lang->getText("FivePropertiesMainViewLogic0"));
    press(map->Button_boss);
    EXPECT_TRUE(sent(CG_WXBG_START_BATTLE{-1, 3}));
    EXPECT_EQ(trial.getAtkNpcId(), "-1,3");
    press(map->Place_[0]);
    EXPECT_EQ(opened<FivePropertiesguanqia2>()->Title->getString(), "Wood");
    l_command->destoryModule(FivePropertiesguanqia2::module);
    tell(6, 300);
    EXPECT_FALSE(map->Panel_boss->isVisible());
}

TEST_F(FivePropertiesTest, NobodyFightsOrBuysWhileTheTrialIsCounted) {
    auto* map = open(FivePropertiesMainView{});
    tell(1, 5, Profile_BaguaZhen::settlement);
    for (ui::Node* way : std::initializer_list<ui::Node*>{map->Place_[0], map->Button_boss, map->Node_1->Button_16}) {
        press(way);
        EXPECT_EQ(floatingText(), l_lang->getText("HomeMainViewLogic0"));
    }
    EXPECT_FALSE(isOpen("FivePropertiesguanqia2") || isOpen("Globalbuycishu") || sent(CG_WXBG_START_BATTLE{-1, 2}));
}

TEST_F(FivePropertiesTest, WhoWantsMoreThanADaysRewardsIsToldUnlessHeKnows) {
    tell(1, 5);
    receive(GCDailyDataInfoMessage{{{DailyCounter::FIVE_BAGUAZHEN_BUY_TIMES, 3, 5}}});
    auto* map = open(FivePropertiesMainView{});
    press(map->Node_1->Button_16);
    auto* count = opened<Globalbuycishu>()->Node_count;
    const auto isTold = [this](ui::Button* step) {
        advance(5);  // until the last message has floated by
        press(step);
        return floatingText() == l_lang->getText("GlobalbuycishuLogic0");
    };
    EXPECT_TRUE(isTold(count->Button_add10));
    EXPECT_EQ(count->Text_num->getString(), "3");
    EXPECT_FALSE(isTold(count->Button_add1)) << "four are more than are left, but not more than a day has";
    setRole(RoleProperty::VIP_LEVEL, 12);
    EXPECT_FALSE(isTold(count->Button_add10));
}

TEST_F(FivePropertiesTest, TheNextStageIsOpenAndThoseBehindItAreLocked) {
    tell(2, 57);
    auto* stages = open(FivePropertiesguanqia2{2});
    const auto cards = cells<FivePropertiesguanqiacell>(stages);
    ASSERT_EQ(cards.size(), 50u);
    EXPECT_FALSE(cards[7]->Image_suo->isVisible());
    EXPECT_TRUE(cards[8]->Image_suo->isVisible()) << "stage 59";
    press(cards[6]->Panel_1);  // the list begins with the last that was passed
    EXPECT_TRUE(sent(CG_WXBG_WANT_RECEIVE_AWARD{57, 0}));
    EXPECT_TRUE(isOpen("FivePropertiesguanqia"));
}

TEST_F(FivePropertiesTest, TheRewardIsAskedForOnceAndOnlyWhenItIsWanted) {
    tell(1, 0);
    auto* stages = open(FivePropertiesguanqia2{1});
    press(stages->CheckBox_1);
    press(cells<FivePropertiesguanqiacell>(stages).at(0)->Panel_1);
    EXPECT_TRUE(sent(CG_WXBG_WANT_RECEIVE_AWARD{1, 1}));
    auto* stage = opened<FivePropertiesguanqia>();
    receive(GCWxbgWantReceiveAwardMessage{true});
    EXPECT_EQ(stage->Node_players->Text_note->getString(), l_lang->getText("FivePropertiesguanqiaLogic1"));
    stage->update({1});
    EXPECT_FALSE(sent(CG_WXBG_WANT_RECEIVE_AWARD{1, 1})) << "it was entered once";
}

TEST_F(FivePropertiesTest, AStageIsLeftWhenAllFiveAreBeaten) {
    tell(1, 11);
    auto* stage = open(FivePropertiesguanqia{12});
    for (const int place : {3, 1, 2, 5, 4}) {
        ASSERT_TRUE(isOpen("FivePropertiesguanqia"));
        press(stage->Node_players->Rival_[place - 1]->Image_card);
        press(stage->Node_players->Btn_fight);
        EXPECT_TRUE(sent(CG_WXBG_START_BATTLE{place - 1, 12}));
        EXPECT_EQ(trial.getAtkNpcId(), "12," + std::to_string(place));
        endFight(false);
        stage->update({12});
        press(stage->Node_players->Btn_fight);
        endFight(true);
        stage->update({12});
    }
    advance(0.1f);
    EXPECT_FALSE(isOpen("FivePropertiesguanqia"));
}

TEST_F(FivePropertiesTest, AStageIsLeftWhenTheServerSaysThatItIsPassed) {
    tell(1, 11);
    open(FivePropertiesguanqia{12});
    tell(1, 12);  // others were beaten before the game was started
    advance(0.1f);
    EXPECT_FALSE(isOpen("FivePropertiesguanqia"));
    open(FivePropertiesguanqia{12});
    tell(1, 12);
    advance(0.1f);
    EXPECT_TRUE(isOpen("FivePropertiesguanqia")) << "it is fought once more";
}

TEST_F(FivePropertiesTest, EachRankingShowsWhatItsRanksEarn) {
    tell(1, 12);
    auto* ranks = open(FivePropertiesRankView{});
    EXPECT_TRUE(sent(CG_WXBG_RANK{1}));
    const auto hear = [&](int type) {
        receive(GCWxbgRankMessage{
            .rankType = static_cast<int8_t>(type), .ownRank = {.rank = -1}, .ranks = {{.rank = 4, .rankValue = 77, .name = "Nell"}}});
    };
    const auto earns = [&] { return cells<RankRow>(ranks).at(0)->Row_rewards->isVisible(); };
    hear(1);
    EXPECT_FALSE(earns());
    press(cells<GlobalTab>(ranks).at(1)->Button_1);
    EXPECT_TRUE(sent(CG_WXBG_RANK{2}));
    hear(1);  // somebody else asked
    EXPECT_FALSE(earns());
    hear(2);
    EXPECT_TRUE(earns());
    EXPECT_EQ(ranks->Text_rank_num->getString(), l_lang->getText("AllianceRankLogic1"));
    press(cells<GlobalTab>(ranks).at(2)->Button_1);
    hear(3);
    EXPECT_EQ(ranks->Text_rank_num_Copy_Copy_0->getString(), "12");
    EXPECT_EQ(cells<RankRow>(ranks).at(0)->Text_note->getString(), item_ItemTemplateVO.getName(341)) << "the title that this rank earns";
}

TEST_F(FivePropertiesTest, TheShopSellsNoMoreThanItsLimit) {
    tell(1, 12);
    auto* shop = open(FivePropertiesshop{});
    receive(GCWxbgPanelInfoMessage{.difficulty = 1, .fiveElementPoint = 100});
    EXPECT_EQ(shop->Text_8->Text_num->getString(), "100") << "the trial tells them, not the role";
    receive(GCWxbgBuygoodOpenRespondMessage{.itemUseInfo = {{31, 10}}});
    EXPECT_FALSE(cells<FivePropertiesshopitem>(shop).at(0)->Button_select->isEnabled()) << "a single kind of goods was bought";
    receive(GCWxbgBuygoodOpenRespondMessage{.itemUseInfo = {{31, 10}, {301, 1}}});
    const auto goods = cells<FivePropertiesshopitem>(shop);
    EXPECT_FALSE(goods.at(0)->Button_select->isEnabled());
    EXPECT_FALSE(goods.at(0)->Text_num2->isVisible()) << "it always cost that";
    EXPECT_EQ(goods.at(1)->Text_num2->getString(), "Was 20");
    press(goods.at(3)->Button_select);
    press(opened<CShopBuyConfirmView>()->Node_count->Button_add10);
    press(opened<CShopBuyConfirmView>()->Button_yes);
    EXPECT_TRUE(sent(CG_WXBG_BUYGOOD{104, 2}));
}

TEST_F(FivePropertiesTest, TasksAreThoseOfTheTable) {
    tell(1, 10);
    auto* tasks = open(FivePropertiesjiangli{});
    const size_t all = property_WxbgTaskTemplateVO.getKeyList().size();
    EXPECT_EQ(cells<QuestRow>(tasks).size(), all);
    receive(GCWxbgPanelInfoMessage{.difficulty = 1, .maxCheckPointId = 10, .taskAwardReceive = {1, 999999}});
    EXPECT_EQ(cells<QuestRow>(tasks).size(), all);
}

struct FivePropertiesWays : PracticeTest {
    void win(ui::Button* fight) {
        l_command->destoryModule("GlobalBonus");  // what the task has brought is shown at any time
        ASSERT_TRUE(comes([&] { return fight->isShown(); }));
        press(fight);
        fightOut();
    }
};

TEST_F(FivePropertiesWays, AStageIsFoughtAndATaskIsRewarded) {
    enter();
    auto* map = GameTest::open(FivePropertiesMainView{});
    ASSERT_TRUE(comes([&] { return map->Node_1->Text_28num->getString() != l_lang->getText("AllianceRankLogic1"); })) << practice.log();
    press(map->Node_1->Button_16);
    practice.obey("cut GC_WXBG_PANEL_INFO");
    press(opened<Globalbuycishu>()->Button_yes);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return map->Node_1->Text_zongcishu->getString() == "11"; })) << practice.log();
    ASSERT_TRUE(comes(isInGame));

    press(map->Node_ways->Button_15);
    press(cells<QuestRow>(opened<FivePropertiesjiangli>()).at(0)->Button_get);
    EXPECT_TRUE(comes([] { return !l_profile->baguazhen->baguaCanReceiveBonus(); })) << practice.log();
    EXPECT_TRUE(comes([] { return isOpen("GlobalBonus"); }));
    l_command->destoryModule("GlobalBonus");
    l_command->destoryModule(FivePropertiesjiangli::module);
    advance(0.6f);
    l_command->destoryModule("GlobalBonus");

    press(map->Place_[0]);
    press(cells<FivePropertiesguanqiacell>(opened<FivePropertiesguanqia2>()).at(12)->Panel_1);
    auto* stage = opened<FivePropertiesguanqia>();
    win(stage->Node_players->Btn_fight);
    EXPECT_TRUE(stage->Node_players->Rival_[0]->Img_beaten->isVisible()) << practice.log();
    for (int i = 1; i < 5; ++i) win(stage->Node_players->Btn_fight);
    EXPECT_FALSE(isOpen("FivePropertiesguanqia")) << "the stage is passed";
    advance(1);
    EXPECT_FALSE(cells<FivePropertiesguanqiacell>(opened<FivePropertiesguanqia2>()).at(13)->Image_suo->isVisible());

    l_command->destoryModule(FivePropertiesguanqia2::module);
    win(map->Button_boss);
    EXPECT_TRUE(comes([] { return l_profile->baguazhen->getPanelInfo().difficulty == 2; })) << practice.log();
    press(map->Place_[1]);
    EXPECT_TRUE(isOpen("FivePropertiesguanqia2"));
}

}  // namespace
