#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "GL_LevelInfo.ui.h"
#include "GL_MainView.ui.h"
#include "GL_StarBox.ui.h"
#include "GL_WorldMap.ui.h"
#include "GL_quick.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "MapPlace.ui.h"
#include "PlayerLevelUp.ui.h"
#include "PracticeTest.h"
#include "Rewards.ui.h"
#include "TalkMain.ui.h"
#include "base/Services.h"
#include "mvc/instance/command/Command.h"
#include "network/campaign.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Jingying.h"
#include "profile/Profile_Raid.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Shilian.h"

struct CampaignScreens : GameTest {};

TEST_F(CampaignScreens, ANewLevelIsToldAfterTheSweep) {
    receive(GCSwipeResultMessage{{{1, {{4, 0, 500}}}}});
    EXPECT_FALSE(isOpen("GL_quick")) << "it was swept elsewhere";
    l_profile->raid->sweep(101, 2);
    receive(GCSwipeResultMessage{{{1, {{4, 0, 500}}}, {2, {{4, 0, 500}}, {{2, 31, 1}}}}});
    receive(GCLevelUpMessage{31});
    EXPECT_EQ(cells<Item>(opened<GL_quick>()).size(), 2);
    EXPECT_FALSE(isOpen("PlayerLevelUp"));
    press(opened<GL_quick>()->Btn_ok);
    advance(0.6f);
    EXPECT_TRUE(isOpen("PlayerLevelUp"));
}

TEST_F(CampaignScreens, AChapterAlsoEndsWhenTheServerTellsItAfterTheFight) {
    constexpr int normal = 1, open = 1, passed = 2;
    receive(GCRaidDataMessage{normal, {{.id = 1, .raids = {{.id = 110, .status = open}}}}});
    GameTest::open(GL_WorldMap{1});
    receive(GCChapterInfoMessage{normal, {.id = 2, .raids = {{.id = 201, .status = open}}}});
    EXPECT_FALSE(isOpen("TalkMain"));
    receive(GCRaidInfoMessage{normal, {.id = 110, .status = passed}});
    EXPECT_TRUE(isOpen("TalkMain"));
    EXPECT_EQ(opened<GL_WorldMap>()->Title->getString(), "Wet feet");
}

TEST_F(CampaignScreens, AStoryThatHadToWaitIsToldOnceAndLeavesTheMapAlone) {
    constexpr int normal = 1, open = 1, passed = 2;
    receive(GCRaidDataMessage{normal, {{.id = 1, .raids = {{.id = 110, .status = open}}}}});
    auto* map = GameTest::open(GL_WorldMap{1});
    GameTest::open(Globalyesorno{.dis = "Sure?"});
    receive(GCChapterInfoMessage{normal, {.id = 2, .raids = {{.id = 201, .status = open}}}});
    for (int star = 1; star <= 3; ++star) receive(GCRaidInfoMessage{normal, {.id = 110, .status = passed, .star = star}});
    l_command->destoryModule(Globalyesorno::module);
    advance(0.2f);
    ASSERT_TRUE(isOpen("TalkMain"));
    const ui::Weak<ui::Node> stage(cells<GL_Stage>(map).at(0));
    while (isOpen("TalkMain")) tap(opened<TalkMain>()->Panel_next);
    advance(0.5f);
    EXPECT_FALSE(isOpen("TalkMain"));
    EXPECT_TRUE(stage);
}

TEST_F(CampaignScreens, AWayLeadsAlsoToAStageThatIsStillClosed) {
    l_profile->shilian->goTo(505, "");
    EXPECT_EQ(opened<GL_WorldMap>()->Title->getString(), "Thorn and briar");
    EXPECT_EQ(opened<GL_LevelInfo>()->Text_name->getString(), "The hanging bridge");
    tap(opened<GL_LevelInfo>()->Btn_fight);
    EXPECT_EQ(floatingText(), l_lang->getText("GL_LevelInfoLogic1"));
    l_profile->shilian->goTo(200012, "");
    EXPECT_EQ(opened<EL_LevelInfo>()->Text_name->getString(), "Thinner ice");
    open("GL_WorldMap");
    EXPECT_EQ(opened<GL_WorldMap>()->Title->getString(), "The road behind the house");
}

// The campaign as it is played.
struct CampaignWays : PracticeTest {
    void win(ui::Button* button) {
        press(button);
        fight();
    }
    void fight() {
        ASSERT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
        press(opened<BattleView>()->Btn_skip);
        ASSERT_TRUE(comes([] { return isOpen("BattleResult") || isOpen("TalkMain"); })) << practice.log();
        hearStories();
        advance(0.5f);
        press(opened<BattleResult>()->Btn_ok);
        advance(0.5f);
    }
    static int hearStories() {
        int lines = 0;
        for (; isOpen("TalkMain"); ++lines) tap(opened<TalkMain>()->Panel_next);
        return lines;
    }
    void take(ui::Node* box, const std::function<bool()>& isTaken) {
        press(box);
        press(opened<GL_StarBox>()->Button_take);
        EXPECT_TRUE(comes(isTaken)) << practice.log();
        ASSERT_TRUE(comes([] { return isOpen("GlobalBonus"); }));
        l_command->destoryModule("GlobalBonus");
    }
};

TEST_F(CampaignWays, AChapterIsWonAndTheNextOneBegins) {
    enter();
    auto* campaign = GameTest::open(GL_MainView{});
    advance(0.5f);
    press(cells<GL_Chapter>(campaign).at(3)->Btn_chapter);
    EXPECT_FALSE(isOpen("GL_WorldMap")) << "it is closed";
    press(cells<GL_Chapter>(campaign).at(2)->Btn_chapter);
    auto* map = opened<GL_WorldMap>();
    ASSERT_EQ(map->Title->getString(), "Harbour lights");

    press(cells<GL_Stage>(map).at(6)->Btn_stage);
    press(opened<GL_LevelInfo>()->Btn_fight);
    EXPECT_EQ(floatingText(), l_lang->getText("GL_LevelInfoLogic1"));
    l_command->destoryModule(GL_LevelInfo::module);
    for (int stage = 6; stage <= 9; ++stage) {
        press(cells<GL_Stage>(map).at(stage - 1)->Btn_stage);
        win(opened<GL_LevelInfo>()->Btn_fight);
        ASSERT_FALSE(isOpen("GL_LevelInfo")) << "the way home leads to the map";
    }
    press(cells<GL_Stage>(map).at(9)->Item_boss->itemimg);
    press(opened<GL_LevelInfo>()->Btn_fight);
    EXPECT_EQ(hearStories(), 2) << "before the boss";
    fight();
    EXPECT_EQ(map->Title->getString(), "Up the smoke");
    EXPECT_EQ(hearStories(), 3) << "the end of a chapter, and the beginning of the next";
    EXPECT_TRUE(cells<GL_Stage>(map).at(0)->Img_glow->isVisible());
    press(map->Btn_prev);
    EXPECT_FALSE(isOpen("TalkMain")) << "they are told once";
}

TEST_F(CampaignWays, BoxesAreTakenAndStagesSwept) {
    enter();
    auto* map = GameTest::open(GL_WorldMap{1, 101});
    advance(1);
    auto* stage = opened<GL_LevelInfo>();
    ASSERT_TRUE(stage);
    press(stage->Btn_sweep);
    l_command->destoryModule(GL_LevelInfo::module);
    ASSERT_TRUE(comes([] { return isOpen("GL_quick"); })) << practice.log();
    EXPECT_EQ(opened<GL_quick>()->Text_count->getString(), "10");
    press(opened<GL_quick>()->Btn_ok);
    stage = GameTest::open(GL_LevelInfo{1, 101});
    ASSERT_TRUE(comes([&] { return stage->Btn_reset->isVisible(); }));
    press(stage->Btn_reset);
    EXPECT_TRUE(comes([&] { return stage->Text_left->getString() == "10"; })) << practice.log();
    l_command->destoryModule(GL_LevelInfo::module);

    const auto& campaign = *l_profile->raid;
    take(cells<RewardBox>(map->Bar_boxes).at(0)->Img_box, [&] { return campaign.getChapterBoxGainState(1, 1) == 1; });
    take(cells<GL_Stage>(map).at(4)->Img_box, [&] { return campaign.getRaidBoxState(1, 105) == 1; });
}

TEST_F(CampaignWays, ABeginnerWinsTheFirstChapterAloneAndGrows) {
    practice.kill();
    practice.start({"--newcomers"});
    enter();
    constexpr int normal = 1, passed = 2;
    for (int stage = 101; stage <= 110; ++stage) {
        send(CG_ATTACK_RAID{normal, stage});
        fight();
        l_command->destoryModule(PlayerLevelUp::module);
    }
    const auto* last = l_profile->raid->getSubChapterStateDataById(1, 110);
    EXPECT_TRUE(last && last->status == passed) << practice.log();
    EXPECT_GE(l_profile->role->getLevel(), 7);
}

TEST_F(CampaignWays, ASweepWhoseAnswerWasLostCounts) {
    enter();
    auto* stage = GameTest::open(GL_LevelInfo{1, 101});
    practice.obey("cut GC_SWIPE_RESULT");
    press(stage->Btn_sweep);
    ASSERT_TRUE(comes([] { return !isInGame() && isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return isInGame() && stage->Text_left->getString() == "0"; })) << practice.log();
    EXPECT_TRUE(stage->Btn_reset->isVisible());
}

TEST_F(CampaignWays, AnEliteChapterHasABoxAtItsEndAndAGuest) {
    enter();
    const auto& campaign = *l_profile->jingying;
    press(cells<GL_Chapter>(GameTest::open(EL_MainView{})).at(0)->Btn_chapter);
    auto* map = opened<EL_WorldMap>();
    take(map->Node_end->Box_end->Img_box, [&] { return campaign.checkChapterGiftState(1) == PassBox::TAKEN; });
    EXPECT_TRUE(map->Node_end->Btn_guest->Img_dot->isVisible()) << "he lights the chapter's dot";
    press(map->Node_end->Btn_guest);
    win(opened<Globalyesorno>()->Button_yes);
    EXPECT_FALSE(map->Node_end->Btn_guest->isVisible());

    press(map->Btn_next);
    press(cells<GL_Stage>(map).at(1)->Item_boss->itemimg);
    win(opened<EL_LevelInfo>()->Btn_fight);
    EXPECT_EQ(campaign.getSPassLevel(), 3) << practice.log();
}
