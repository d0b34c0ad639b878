#include "AllianceCaveBonus.ui.h"
#include "AllianceCaveDaily.ui.h"
#include "AllianceCaveEnemyInfo.ui.h"
#include "AllianceCaveMain.ui.h"
#include "AllianceCaveRank.ui.h"
#include "AllianceCaveScore.ui.h"
#include "BattleView.ui.h"
#include "GL_StarBox.ui.h"
#include "GlobalCount.ui.h"
#include "GlobalTab.ui.h"
#include "Globalbuycishu.ui.h"
#include "Globalyesorno.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "Price.ui.h"
#include "QuestRow.ui.h"
#include "RankPages.ui.h"
#include "RankRow.ui.h"
#include "Rewards.ui.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "mvc/instance/command/Command.h"
#include "network/battle.h"
#include "network/guild.h"
#include "network/guildCave.h"
#include "network/rankHall.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCave.h"
#include "profile/Profile_Character.h"

namespace {

class CaveScreensTest : public GameTest {
protected:
    void tellStatus(int day, int status) { receive(GCGuildCaveStatusMessage{day, status}); }
    void tellDays(std::vector<int> process) {
        GCGuildCavePanelMessage panel{.guildScore = 820};
        for (const int reached : process) panel.levels.push_back({static_cast<int>(panel.levels.size()) + 1, {7, 6, 5, 4, 3, 2}, reached});
        receive(panel);
    }
    void tellAttacks(int left, int purchases = 0) {
        receive(GCDailyDataInfoMessage{
            {{DailyCounter::GUILD_CAVE_ATTACK_TIMES, left, 10}, {DailyCounter::GUILD_CAVE_BUY_TIMES, purchases, 9}}});
    }
    static int mark(int day) { return Profile_AllianceCave::getPassMark(day); }
};

TEST_F(CaveScreensTest, ADayOpensWhenItHasComeAndTheOneBeforeIsDone) {
    tellStatus(3, 1);
    tellDays({mark(1), mark(2) - 1});
    auto* cave = open(AllianceCaveMain{2, 2});
    EXPECT_TRUE(sent(CG_GUILD_CAVE_PANEL{}));
    press(cave->btn_day[2]->Button_1);
    EXPECT_EQ(floatingText(), l_lang->getText("AllianceCaveMainLogic0"));
    tellDays({mark(1), mark(2) + 5});
    EXPECT_EQ(cave->Text_bar->getString(), formatText("%d/%d", {mark(2), mark(2)}));
    tap(cave->btn_day[2]->Button_1);
    EXPECT_EQ(cave->Text_bar->getString(), formatText("0/%d", {mark(3)})) << "nobody has fought there yet";
    tellDays({mark(1), mark(2), mark(3)});
    tap(cave->btn_day[3]->Button_1);
    EXPECT_EQ(floatingText(), l_lang->getText("AllianceCaveMainLogic1"));
    tap(cave->btn_day[0]->Button_1);
    EXPECT_EQ(cave->npc[5]->Text_count->getString(), "2");
}

TEST_F(CaveScreensTest, TheBoxOfADayIsTakenOnce) {
    tellStatus(2, 1);
    tellDays({mark(1), mark(2)});
    auto* cave = open(AllianceCaveMain{2, 2});
    receive(GCGuildCaveSelfInfoMessage{.processBonus = 1 << 1});
    tap(cave->Button_passBox->Img_box);
    tap(opened<GL_StarBox>()->Button_take);
    EXPECT_TRUE(sent(CG_GUILD_CAVE_PROCESS_BONUS{2}));
    receive(GCGuildCaveSelfInfoMessage{.processBonus = 1 << 1 | 1 << 2});
    tap(cave->Button_passBox->Img_box);
    EXPECT_FALSE(opened<GL_StarBox>()->Button_take->isVisible());
}

TEST_F(CaveScreensTest, WhenTheCaveClosesItTellsTheRanksAndWhenItOpensTheMonsters) {
    tellStatus(7, 1);
    tellDays({mark(1)});
    receive(GCGuildDetailPanelMessage{{.id = 9, .name = "Night Market"}});
    auto* cave = open(AllianceCaveMain{2, 1});
    EXPECT_FALSE(sent(CG_CROSS_GROUP_RANK_LIST{2}));
    tellStatus(7, 0);
    EXPECT_TRUE(sent(CG_CROSS_GROUP_GUILD_RANK_LIST{1}));
    EXPECT_TRUE(sent(CG_CROSS_GROUP_RANK_LIST{2}));
    EXPECT_TRUE(cave->Node_over->isVisible());
    EXPECT_FALSE(cave->Node_1->isVisible() || cave->Node_count->isVisible());
    EXPECT_EQ(cave->Row_guild->Text_note->getString(), l_lang->getText("AllianceRankLogic1"));
    receive(GCCrossGuildRankListMessage{.guilds = {{.guildId = 5, .rank = 1}, {.guildId = 9, .rank = 2}}});
    EXPECT_EQ(cave->Row_guild->Text_note->getString(), "");
    press(cave->btn_day[1]->Button_1);
    EXPECT_FALSE(cave->btn_day[0]->Button_1->isEnabled()) << "the guild never got to day 2";
    receive(GCGuildCavePanelMessage{.guildScore = 820});
    EXPECT_EQ(cave->Row_guild->Text_note->getString(), l_lang->getText("AllianceRankLogic1")) << "it took no part at all";
    tellStatus(1, 1);
    EXPECT_TRUE(cave->Node_1->isVisible() && cave->Node_count->isVisible());
    EXPECT_FALSE(cave->Node_over->isVisible());
}

TEST_F(CaveScreensTest, AMonsterIsFoughtWhileThereAreAttacks) {
    tellStatus(4, 1);
    tellAttacks(1, 3);
    auto* monster = open(AllianceCaveEnemyInfo{406});
    tap(monster->Btn_start_Copy_Copy);
    EXPECT_TRUE(sent(CG_GUILD_CAVE_ATTACK{4, 5, 0}));
    tellAttacks(0, 3);
    EXPECT_EQ(monster->Text_count->getString(), "0");
    press(monster->Btn_start_Copy_Copy);
    EXPECT_FALSE(sent(CG_GUILD_CAVE_ATTACK{4, 5, 0}));
    EXPECT_TRUE(isOpen("Globalbuycishu"));
    receive(GCBattleVsInfoMessage{});
    EXPECT_FALSE(isOpen("AllianceCaveEnemyInfo"));
    takeErrors();
}

TEST_F(CaveScreensTest, AttacksAreBoughtAsLongAsThePlayerMay) {
    tellAttacks(0, 2);
    setRole(RoleProperty::GOLDOFGIFT, 1000);
    auto* monster = open(AllianceCaveEnemyInfo{401});
    tap(monster->Button_addCount);
    tap(opened<Globalbuycishu>()->Node_count->Button_add10);
    tap(opened<Globalbuycishu>()->Button_yes);
    EXPECT_TRUE(sent(CG_BUY_GUILD_CAVE_ATTACK_TIME{2}));
    tellAttacks(2, 0);
    for (const auto& [vip, hint] :
         std::map<int, std::string>{{5, "VIP 6: 14 a day"}, {6, "VIP 12: 19 a day"}, {12, "You can't buy any more today."}}) {
        setRole(RoleProperty::VIP_LEVEL, vip);
        press(monster->Button_addCount);
        EXPECT_EQ(floatingText(), hint);
    }
    EXPECT_FALSE(isOpen("Globalbuycishu"));
}

TEST_F(CaveScreensTest, AQuickAttackNeedsAMonsterThatWasBeaten) {
    tellAttacks(7);
    auto* quick = open(AllianceCaveff{406});
    EXPECT_EQ(quick->Node_count->Text_num->getString(), "7");
    tap(quick->Button_yes);
    EXPECT_EQ(floatingText(), l_lang->getText("AllianceCaveffLogic1"));
    receive(GCGuildCaveSelfInfoMessage{.attackMask = {0, 0, 0, 32}});
    tap(quick->Node_count->Button_sub1);
    press(quick->Button_yes);
    EXPECT_TRUE(sent(CG_GUILD_CAVE_ATTACK{4, 5, 6}));
    EXPECT_EQ(quick->Node_count->Text_num->getString(), "1");
    receive(GCGuildCaveQuickAttackResultMessage{4, 406, 3});
    EXPECT_EQ(cells<AllianceCaveffshowCell>(opened<AllianceCaveffshow>()).size(), 3);
    tap(opened<AllianceCaveffshow>()->Button_3);
    receive(GCGuildCaveQuickAttackResultMessage{4, 406, 2'000'000'000});
    tap(opened<AllianceCaveffshow>()->Button_3);  // the game goes on
    tellAttacks(0);
    press(quick->Button_yes);
    EXPECT_EQ(floatingText(), l_lang->getText("AllianceCaveEnemyInfoLogic2"));
}

TEST_F(CaveScreensTest, DaysThatAreDoneLeadToTheirRewards) {
    tellStatus(4, 1);
    tellDays({mark(1), mark(2), mark(3), 10});
    auto* rewards = open(AllianceCaveBonus{});
    EXPECT_TRUE(sent(CG_GUILD_CAVE_VIEW_PRAY{3}));
    EXPECT_FALSE(sent(CG_GUILD_CAVE_VIEW_PRAY{6}));
    const auto& cave = *l_profile->allianceCave;
    EXPECT_TRUE(cave.isDayWarn(1));
    EXPECT_FALSE(cave.isDayWarn(3) || cave.isDayWarn(4));
    receive(GCGuildCaveViewPrayMessage{3, 0, 0});
    EXPECT_TRUE(cave.isDayWarn(3)) << "the first prayer is free";
    EXPECT_EQ(rewards->Panel_[2]->Text_state->getString(), l_lang->getText("BreachReadyLogic0"));
    receive(GCGuildCaveViewPrayMessage{3, 0, 1});
    EXPECT_FALSE(cave.isDayWarn(3));
    EXPECT_EQ(rewards->Panel_[2]->Text_state->getString(), l_lang->getText("AllianceCaveBonusCell1Logic4"));
    receive(GCGuildRedPointInfoMessage{{11}});
    EXPECT_FALSE(cave.isDayWarn(3)) << "that is day 6";
    receive(GCGuildRedPointInfoMessage{{10}});
    EXPECT_TRUE(cave.isDayWarn(3));
    tap(rewards->Panel_[3]->Image_btn);
    EXPECT_EQ(floatingText(), l_lang->getText("AllianceCaveBonusCell1Logic1"));
    tap(rewards->Panel_[2]->Image_btn);
    EXPECT_TRUE(isOpen("AllianceCaveBonusBless"));
}

TEST_F(CaveScreensTest, PrayersCostGoldAfterTheFirst) {
    tellStatus(4, 1);
    receive(GCSysConstMessage{.intConstants = std::vector<int>(80, 3)});
    setRole(RoleProperty::GOLDOFGIFT, 19);
    auto* prayers = open(AllianceCaveBonusBless{3});
    EXPECT_FALSE(prayers->Node_pray->isVisible());
    receive(GCGuildCaveViewPrayMessage{3, 2000, 0});
    tap(prayers->Button_Buy);
    EXPECT_TRUE(sent(CG_GUILD_CAVE_PRAY{3, 1}));
    receive(GCDailyDataInfoMessage{});
    l_command->destoryModule("AllianceCaveBonusBless");  // its button rests
    prayers = open(AllianceCaveBonusBless{3});
    press(prayers->Button_Buy);
    EXPECT_FALSE(sent(CG_GUILD_CAVE_PRAY{3, 1})) << "the second one costs gold";
    receive(GCGuildCaveViewPrayMessage{3, 2100, 1});
    receive(GCGuildCaveViewPrayMessage{6, 0, 3});
    EXPECT_EQ(prayers->Text_Num->getString(), "2");
    press(prayers->Button_Buy);
    EXPECT_FALSE(sent(CG_GUILD_CAVE_PRAY{3, 1}));
    tap(opened<Globalyesorno>()->Button_no);
    setRole(RoleProperty::GOLDOFGIFT, 20);
    press(prayers->Button_Buy);
    EXPECT_TRUE(sent(CG_GUILD_CAVE_PRAY{3, 1}));
    receive(GCGuildCaveViewPrayMessage{3, 2300, 3});
    press(prayers->Button_Buy);
    EXPECT_EQ(floatingText(), l_lang->getText("AllianceCaveBonusBlessLogic2"));
    tap(cells<RewardBox>(prayers).at(1)->Img_box);
    tap(opened<GL_StarBox>()->Button_take);
    EXPECT_TRUE(sent(CG_GUILD_CAVE_PRAY_BONUS{3, 1}));
}

TEST_F(CaveScreensTest, OneOfTenThingsIsChosenForGood) {
    auto* choice = open(AllianceCaveBonusBox{2});
    EXPECT_TRUE(sent(CG_GUILD_CAVE_VIEW_CHOOSE_BONUS{2}));
    GCGuildCaveViewChooseBonusMessage offer{2, {}, 255};
    for (int bonus = 2001; bonus <= 2010; ++bonus) offer.bonuses.push_back(bonus);
    receive(offer);
    tap(choice->Node_[3]->Button_1);
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_GUILD_CAVE_CHOOSE_BONUS{2, 3}));
    offer.chooseIndex = 3;
    receive(offer);
    for (int place = 0; place < 10; ++place) {
        EXPECT_FALSE(choice->Node_[place]->Button_1->isVisible());
        EXPECT_EQ(choice->Node_[place]->Image_98->isVisible(), place == 3);
    }
}

TEST_F(CaveScreensTest, WhoIsListedHasTheRankOfHisPlace) {
    receive(GCGuildDetailPanelMessage{{.id = 9, .name = "Night Market"}});
    auto* ranks = open(AllianceCaveRank{30, 820});
    EXPECT_TRUE(sent(CG_CROSS_GROUP_GUILD_RANK_LIST{1}));
    receive(GCCrossGuildRankListMessage{.guilds = {{.guildId = 5}, {.guildId = 9, .rank = 7}}});
    EXPECT_EQ(ranks->Node_ranks->Text_rank->getString(), "2");
    EXPECT_EQ(ranks->Node_ranks->Text_score->getString(), "820");
    tap(cells<GlobalTab>(ranks).at(2)->Button_1);
    EXPECT_EQ(cells<RankBand>(ranks).size(), 6);
    receive(GCCrossGuildRankListMessage{.guilds = {{.guildId = 9}}});
    EXPECT_EQ(cells<RankBand>(ranks).size(), 6) << "an answer that comes late leaves the page alone";
    EXPECT_TRUE(sent(CG_CROSS_GROUP_RANK_LIST{2}));
}

TEST_F(CaveScreensTest, QuestsThatAreDoneAreTakenOneByOneOrAllAtOnce) {
    auto* quests = open(AllianceCaveDaily{});
    EXPECT_TRUE(sent(CG_GUILD_CAVE_QUEST{}));
    EXPECT_FALSE(quests->Button_2->isEnabled());
    receive(GCGuildCaveQuestMessage{9, {1}});
    EXPECT_EQ(cells<QuestRow>(quests).back()->Img_taken->isVisible(), true) << "what is taken stands last";
    tap(cells<QuestRow>(quests).front()->Button_get);
    EXPECT_TRUE(sent(CG_GET_GUILD_CAVE_QUEST{2}));
    press(quests->Button_2);
    EXPECT_TRUE(sent(CG_GET_GUILD_CAVE_QUEST{-1}));
    receive(GCGuildCaveQuestMessage{9, {1, 2}});
    EXPECT_FALSE(quests->Button_2->isEnabled());
}

TEST_F(CaveScreensTest, MembersAreListedAsTheServerSendsThem) {
    auto* scores = open(AllianceCaveScore{});
    EXPECT_TRUE(sent(CG_GUILD_CAVE_MEMBER_SCORE{}));
    receive(GCGuildCaveMemberScoreMessage{{{{.charId = 5, .name = "Nell"}, 300, 9}, {{.charId = 6, .name = "Tom"}, 400, 2}}});
    EXPECT_EQ(cells<RankRow>(scores).at(0)->Text_name->getString(), "Nell");
    EXPECT_EQ(scores->Text_fight->getString(), "0");
}

// With the practice server: a fight is begun and ended, and all that it brings is there.
class CavePracticeTest : public PracticeTest {
protected:
    using GameTest::open;
    const Profile_AllianceCave& state = *l_profile->allianceCave;

    // The tap is answered, but the player hears of it only after he is back.
    void tapAndLose(ui::Node* button, const std::string& answer) {
        ASSERT_TRUE(comes([] { return !l_loadingView->isLoading(); }));
        practice.obey("cut " + answer);
        tap(button);
        ASSERT_TRUE(comes([] { return !isInGame() && isOpen("Globalyesorno"); })) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);
        ASSERT_TRUE(comes([] { return isInGame() && !l_loadingView->isLoading(); })) << practice.log();
        comes([] { return false; }, 1);
        l_command->destoryModule("GlobalBonus");  // what was won all the same
    }
};

TEST_F(CavePracticeTest, AFightFinishesTheDay) {
    enter();
    auto* cave = open(AllianceCaveMain{2, 4});
    ASSERT_TRUE(comes([&] { return state.getPanelInfo().size() == 4; }));
    EXPECT_FALSE(state.isReached(4));
    tap(cave->npc[5]->Image_row);
    tap(opened<AllianceCaveEnemyInfo>()->Btn_start_Copy_Copy);
    ASSERT_TRUE(comes([] { return isOpen("BattleView"); }));
    ASSERT_TRUE(comes([&] { return state.isReached(4); }, 240));
    EXPECT_TRUE(state.canQuickAttack(406));
}

TEST_F(CavePracticeTest, WhatAnAnswerWasToTellIsAskedAgain) {
    enter();
    auto* cave = open(AllianceCaveMain{2, 4});
    ASSERT_TRUE(comes([&] { return state.getPanelInfo().size() == 4; }));

    auto* prayers = open(AllianceCaveBonusBless{3});
    ASSERT_TRUE(comes([&] { return prayers->Node_pray->isVisible(); }));
    tapAndLose(prayers->Button_Buy, "GC_GUILD_CAVE_VIEW_PRAY");
    EXPECT_TRUE(comes([&] { return prayers->Text_Num->getString() == "2"; })) << practice.log();
    EXPECT_TRUE(prayers->Node_price->isVisible()) << "the next one isn't free";
    l_command->destoryModule("AllianceCaveBonusBless");

    auto* choice = open(AllianceCaveBonusBox{2});
    ASSERT_TRUE(comes([&] { return choice->Node_all->isVisible(); }));
    tap(choice->Node_[4]->Button_1);
    tapAndLose(opened<Globalyesorno>()->Button_yes, "GC_GUILD_CAVE_VIEW_CHOOSE_BONUS");
    EXPECT_TRUE(comes([&] { return choice->Node_[4]->Image_98->isVisible(); })) << practice.log();
    l_command->destoryModule("AllianceCaveBonusBox");

    tap(cave->Button_addCount);
    tapAndLose(opened<Globalbuycishu>()->Button_yes, "GC_DAILY_DATA_INFO");
    EXPECT_TRUE(comes([&] { return cave->Text_count->getString() == "11"; })) << practice.log();
}

TEST_F(CavePracticeTest, QuickAttacksAndQuestsSurviveALostConnection) {
    enter();
    auto* cave = open(AllianceCaveMain{2, 4});
    ASSERT_TRUE(comes([&] { return state.getPanelInfo().size() == 4; }));
    tap(cave->npc[0]->Image_row);
    tap(opened<AllianceCaveEnemyInfo>()->Btn_start_Copy_Copy);
    ASSERT_TRUE(comes([] { return isOpen("BattleView"); }));
    practice.obey("cut GC_BATTLE_RESULT");
    tap(opened<BattleView>()->Btn_skip);
    ASSERT_TRUE(comes([] { return !isInGame() && isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    ASSERT_TRUE(comes([&] { return isInGame() && !isOpen("BattleView") && state.canQuickAttack(401); })) << practice.log();
    advance(1);

    open(AllianceCaveEnemyInfo{401});
    tap(opened<AllianceCaveEnemyInfo>()->Btn_start_Copy);
    tapAndLose(opened<AllianceCaveff>()->Button_yes, "GC_GUILD_CAVE_QUICK_ATTACK_RESULT");
    EXPECT_EQ(opened<AllianceCaveff>()->Text_LevelNum->getString(), "0");
    l_command->destoryModule("AllianceCaveff");
    l_command->destoryModule("AllianceCaveEnemyInfo");

    auto* quests = open(AllianceCaveDaily{});
    ASSERT_TRUE(comes([&] { return quests->Button_2->isEnabled(); }));
    tapAndLose(quests->Button_2, "GC_GUILD_CAVE_QUEST");
    EXPECT_TRUE(comes([&] { return !quests->Button_2->isEnabled(); })) << practice.log();
}

}  // namespace
