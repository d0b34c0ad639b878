/*
 * Plays guild raids from the map of chapters down to a stage, its fight and its boxes.
 * GuildRaidTest sets hours, chapters and damage by message and checks what may be entered, sent or
 * collected. GuildRaidWays fights and opens boxes against the practice server. Chapters are
 * counted from 1 but cells from 0, so cell 1 is chapter 2. Both the hours and the guild's progress
 * can change while a window is open, and the windows have to follow.
 */
#include "AR_LevelBoxList.ui.h"
#include "AR_LevelMain.ui.h"
#include "AR_LevelReward.ui.h"
#include "AR_Main.ui.h"
#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "Globalyesorno.ui.h"
#include "Guildraid.tables.h"
#include "MapPlace.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "RankRow.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/allianceRaid/model/RaidHours.h"
#include "network/guild.h"
#include "network/system.h"
#include "profile/Profile_GuildRaid.h"
#include "profile/Profile_Role.h"

namespace {

struct GuildRaidTest : GameTest {
    // Opens the raid for the whole day, so the tests don't depend on the hour at which they run.
    GuildRaidTest() { setHours("0,24"); }
    void setHours(const std::string& hours) { receive(GCSysConstMessage{.strConstants = {hours}}); }
    // Chooses hours that don't contain the present one. At 9 o'clock the raid is open from 23 to
    // 24, at 15 o'clock from 0 to 1, so it counts as closed whenever the test runs.
    static const char* night() { return CommonUtil::getServerHour(Profile_Role::getClientTimeStamp()) < 12 ? "23,24" : "0,1"; }
    // The given chapter is both the next one and the one under way. Chapters that can be entered
    // and those with boxes to open are lists of their own.
    void tellMap(int chapter, std::vector<int> open = {}, std::vector<int> boxes = {}) {
        receive(GCOpenGuildRaidPanelMessage{.chapterIds = std::move(open),
                                            .nextChapterId = chapter,
                                            .currBattleChapter = {chapter, 50},
                                            .receiveChapterTeamBonusId = std::move(boxes)});
    }
    static int64_t health(int stage) { return static_cast<int64_t>(guildraid_GuildRaidSessionTemplateVO.getTotalHp(stage)); }
};

TEST_F(GuildRaidTest, OnlyOpenChaptersAreEnteredAndOnlyByDay) {
    auto* map = open(AR_Main{});
    // Chapters 2 and 3 are open. Cell 0 is chapter 1 and cell 3 is chapter 4, so both taps must do
    // nothing.
    tellMap(3, {3, 2});
    press(cells<AR_LevelCity>(map).at(0)->Img_City);
    press(cells<AR_LevelCity>(map).at(3)->Img_City);
    EXPECT_FALSE(isOpen("AR_LevelMain")) << "one is behind the guild, one before it";
    setHours(night());
    press(cells<AR_LevelCity>(map).at(1)->Img_City);
    EXPECT_FALSE(isOpen("AR_LevelMain")) << "it is night";
    setHours("36000,79200");  // no hours of a day: then it is open from 10 to 22
    EXPECT_EQ(RaidHours::get().last, 22);
    setHours("0,24");
    press(cells<AR_LevelCity>(map).at(1)->Img_City);
    EXPECT_TRUE(sent(CG_OPEN_CHAPTER_PANEL{2}));
}

TEST_F(GuildRaidTest, TheMapTurnsToTheChapterUnderWay) {
    const int chapters = static_cast<int>(guildraid_GuildRaidChapterTemplateVO.getKeyList().size());
    auto* map = open(AR_Main{});
    advance(1);
    // A page holds six chapters and the last one may be partly filled, so the division rounds up:
    // 13 chapters need 18 / 6 = 3 pages. Chapter 13 is then on page index 12 / 6 = 2.
    ASSERT_EQ(map->PageView_1->getPageCount(), (chapters + 5) / 6);
    tellMap(chapters);
    advance(1);
    EXPECT_EQ(map->PageView_1->getCurPageIndex(), (chapters - 1) / 6);
    EXPECT_FALSE(map->Btn_GoRight->isVisible());
    EXPECT_EQ(map->Btn_GoLeft->isVisible(), chapters > 6);
    press(map->Btn_GoLeft);
    // The same news comes again after the player has turned the page himself. It must not pull him
    // back to the chapter under way.
    tellMap(chapters);
    advance(1);
    EXPECT_EQ(map->PageView_1->getCurPageIndex(), (chapters - 1) / 6 - 1) << "he looks at another one";
    press(map->Btn_GoRight);
    setHours(night());
    advance(1);
    EXPECT_FALSE(map->Node_foot->Node_challenges->Button_buycishu->isVisible()) << "nothing is sold at night";
}

TEST_F(GuildRaidTest, AWonStageIsLeftAlone) {
    auto* chapter = open(AR_LevelMain{1});
    setRole(Profile_Role::GUILD_RAID_CHALLENGE_COUNT, 1);
    // The first list is the damage done to each stage. 101 has taken all its health and is won;
    // 102 is one point short and can still be fought.
    receive(GCOpenChapterPanelMessage{{health(101), health(102) - 1}, {1, 0}});
    EXPECT_TRUE(chapter->ProjectNode_guanqia[0]->Img_Pass->isVisible());
    EXPECT_FALSE(chapter->ProjectNode_guanqia[1]->Img_Pass->isVisible());
    press(chapter->ProjectNode_guanqia[1]->Panel_Level);
    auto* stage = opened<AR_LevelInfo>();
    press(stage->Btn_start);
    // The button is locked at once, so a second tap can't start another fight; the request has
    // gone out by the end of the following wait.
    EXPECT_FALSE(stage->Btn_start->isEnabled());
    advance(1.5f);
    EXPECT_TRUE(sent(CG_START_CHALLENGE{102}));
    // No fight opens after this answer, so the button has to be usable again.
    receive(GCStartChallengeMessage{1, 1});
    press(stage->Btn_start);
    advance(1.5f);
    EXPECT_TRUE(sent(CG_START_CHALLENGE{102})) << "a server may decide such a fight by itself";
    // Others fight the same stages. Once the damage to 102 reaches its full health, the open
    // window has nothing left to start and closes.
    receive(GCOpenChapterPanelMessage{{0, health(102)}, {}});
    advance(0.1f);
    EXPECT_FALSE(isOpen("AR_LevelInfo")) << "somebody has won it";
}

TEST_F(GuildRaidTest, EachMemberOpensOneBox) {
    auto* boxes = open(AR_LevelBoxList{1, 101});
    EXPECT_TRUE(sent(CG_OPEN_TEAM_BOX_PANEL{101}));
    // The flag tells whether the player has already opened a box here; the list says which boxes
    // are gone and to whom. Nell's box is number 2, counted from 0.
    receive(GCOpenTeamBoxPanelMessage{false, {{2, 3, "Nell"}}});
    EXPECT_EQ(cells<AR_LevelBox>(boxes).at(2)->PlayerName->getString(), "Nell");
    press(cells<AR_LevelBox>(boxes).at(0)->Box);
    EXPECT_EQ(floatingText(), l_lang->getText("AR_LevelBoxLogic1")) << "the chapter isn't won";
    // The guild has moved on to chapter 2 and chapter 1 is listed among those with boxes, so the
    // same tap now sends a request.
    tellMap(2, {}, {1});
    press(cells<AR_LevelBox>(boxes).at(0)->Box);
    EXPECT_TRUE(sent(CG_RECEIVE_TEAM_BOX_BONUS{101, 0}));
    // The flag is set now, so box 1 is refused although nobody has opened it.
    receive(GCOpenTeamBoxPanelMessage{true, {{0, 1, "Ann"}}});
    press(cells<AR_LevelBox>(boxes).at(1)->Box);
    EXPECT_EQ(floatingText(), l_lang->getText("AR_LevelBoxLogic0"));
}

TEST_F(GuildRaidTest, FirstVictoriesThatWaitStandFirst) {
    auto* rewards = open(AR_LevelReward{});
    // These are the states of chapters 1 to 5. State 1 waits to be collected, so chapters 2 and 4
    // move to the top and the first button asks for chapter 2. The unknown state 4 gets no button.
    receive(GCOpenFinishChapterPanelMessage{{3, 1, 2, 1, 4}});
    const auto rows = cells<QuestRow>(rewards);
    ASSERT_EQ(rows.size(), 5u);
    EXPECT_FALSE(rows[3]->Button_get->isVisible()) << "nobody knows this state";
    press(rows.at(0)->Button_get);
    EXPECT_TRUE(sent(CG_RECEIVE_FIRST_PASS_CHAPTER{2}));
    EXPECT_TRUE(rows.at(4)->Img_taken->isVisible());
}

TEST_F(GuildRaidTest, OfficersChooseTomorrowsStart) {
    tellMap(1);
    auto* start = open(AR_Restart{});
    press(start->Image_3);
    EXPECT_EQ(floatingText(), l_lang->getText("AR_RestartLogic0"));
    // Privilege 1 is enough to choose. The refusal now has another reason: no chapter lies two
    // before chapter 1.
    receive(GCGuildDetailPanelMessage{.privilege = 1});
    press(start->Image_3);
    EXPECT_EQ(floatingText(), l_lang->getText("AR_RestartLogic1")) << "there is none before the first";
    // From chapter 81, Image_3 goes back two chapters to 79 and Image_2 one to 80.
    tellMap(81);
    press(start->Image_3);
    EXPECT_TRUE(sent(CG_RESET_CHAPTER{79}));
    press(start->Image_2);
    EXPECT_TRUE(sent(CG_RESET_CHAPTER{80}));
    // The answer names 80 as the next start while 81 is still under way. The mark has to follow
    // the next chapter, not the present one.
    receive(GCOpenGuildRaidPanelMessage{.nextChapterId = 80, .currBattleChapter = {81, 0}});
    EXPECT_TRUE(start->Image_xuanzhong1->isVisible()) << "it is still what was chosen";
}

struct GuildRaidWays : PracticeTest {};

TEST_F(GuildRaidWays, AnEnemyKeepsHisWounds) {
    enter();
    auto* map = GameTest::open(AR_Main{});
    ASSERT_TRUE(comes([] { return l_profile->guildRaid->getCurChapter().id == 2; })) << practice.log();
    press(cells<AR_LevelCity>(map).at(1)->Img_City);
    auto* chapter = opened<AR_LevelMain>();
    ASSERT_TRUE(chapter);
    ASSERT_TRUE(comes([&] { return chapter->ProjectNode_guanqia[2]->isVisible(); })) << practice.log();
    press(chapter->ProjectNode_guanqia[2]->Panel_Level);
    press(opened<AR_LevelInfo>()->Btn_start);
    ASSERT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
    press(opened<BattleView>()->Btn_skip);
    ASSERT_TRUE(comes([] { return isOpen("BattleResult"); }));
    // ProjectNode_guanqia counts stages from 0 and getBattleHps from 1, so this is the stage that
    // was just fought.
    EXPECT_TRUE(comes([] { return l_profile->guildRaid->getBattleHps(3) > 0; })) << practice.log();
    EXPECT_EQ(l_profile->role->getGuildRaidChagCnt(), 4);
    const auto* foot = chapter->Node_foot;
    // The profile already knows the new damage, but the foot keeps the old value while the result
    // is open. It moves on after Btn_ok, so the outcome isn't given away early.
    EXPECT_EQ(foot->Txt_Bar->getString(), "50%");
    press(opened<BattleResult>()->Btn_ok);
    EXPECT_TRUE(comes([&] { return foot->Txt_Bar->getString() != "50%" && foot->Node_challenges->Node_next->isVisible(); }));
}

TEST_F(GuildRaidWays, ABoxIsOpenedOnceAlsoWhenTheConnectionIsLost) {
    enter();
    auto* map = GameTest::open(AR_Main{});
    ASSERT_TRUE(comes([] { return l_profile->guildRaid->getCurChapter().id == 2; })) << practice.log();
    press(cells<AR_LevelCity>(map).at(0)->Img_City);
    auto* chapter = opened<AR_LevelMain>();
    ASSERT_TRUE(comes([&] { return chapter->ProjectNode_guanqia[0]->isVisible(); })) << practice.log();
    press(chapter->ProjectNode_guanqia[0]->Btn_Box);
    auto* boxes = opened<AR_LevelBoxList>();
    ASSERT_TRUE(comes([&] { return !cells<AR_LevelBox>(boxes).empty(); })) << practice.log();
    // The connection breaks at the answer: the box has been requested, but the client isn't told.
    practice.obey("cut GC_OPEN_TEAM_BOX_PANEL");
    press(cells<AR_LevelBox>(boxes).at(3)->Box);
    ASSERT_TRUE(comes([] { return opened<Globalyesorno>(); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    ASSERT_TRUE(comes(isInGame)) << practice.log();
    // After the new login the list has to show the box as opened without another tap on it.
    EXPECT_TRUE(comes([&] { return !cells<AR_LevelBox>(boxes).at(3)->Box->isVisible(); })) << practice.log();
}

}  // namespace
