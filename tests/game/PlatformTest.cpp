#include "BattleResult.ui.h"
#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "Mat_LVMain.ui.h"
#include "Mat_main.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "base/util/TimeUtil.h"
#include "brimvale/Match/model/StageState.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/item.h"
#include "network/player.h"
#include "profile/DailyCounter.h"
#include "profile/Profile.h"
#include "profile/Profile_Match.h"

namespace {

constexpr int own = 9, rival = 5, first = 101, second = 102;

struct PlatformTest : GameTest {
    Profile_Match& match = *l_profile->Match;

    PlatformTest() { receive(GCCharacterDetailInfoMessage{{.roleUUID = own}}); }
    void tellPanel(int pause = 0) {
        receive(GCLeitaiPanelMessage{{{first, true}, {second, false}}, (TimeUtil::getNowTimeStamp() + pause) * 1000});
    }
    void tell(int stage, int holder, int16_t state = StageState::race, int seconds = 60) {
        GCResponseLeitaiInfoMessage record{.stageInfo = {.templateId = stage, .raceState = state, .ownerId = holder}};
        record.stageInfo.endTime = (TimeUtil::getNowTimeStamp() + seconds) * 1000;
        if (holder) record.roleInfo = {.roleUUID = holder, .name = "Nell", .quality = 3};
        receive(record);
    }
};

TEST_F(PlatformTest, EachChapterShowsItsPlatforms) {
    auto* screen = open(Mat_main{});
    EXPECT_TRUE(sent(CG_LEITAI_PANEL{}));
    tellPanel();
    EXPECT_TRUE(sent(CG_REQUEST_LEITAI_INFO{first}));
    const auto chapters = cells<Mat_chapter>(screen);
    ASSERT_EQ(chapters.size(), 4u);
    EXPECT_FALSE(chapters[0]->Image_bg->isTouchEnabled());
    press(chapters[1]->Image_bg);
    EXPECT_TRUE(sent(CG_REQUEST_LEITAI_INFO{201}));
    EXPECT_TRUE(chapters[0]->Image_bg->isTouchEnabled());
    EXPECT_EQ(match.getChapter(), 2);
}

TEST_F(PlatformTest, APlatformRestsBetweenTwoContests) {
    auto* screen = open(Mat_main{});
    tellPanel();
    auto* platform = screen->ProjectNode_1;
    EXPECT_FALSE(platform->Button_3->isTouchEnabled()) << "nothing is known yet";
    tell(first, own, StageState::rest);
    EXPECT_TRUE(platform->Text_time->isVisible() && platform->Image_39->isVisible());
    EXPECT_FALSE(platform->Button_3->isTouchEnabled());
    EXPECT_EQ(match.getLeiTaiId(), 0) << "he can go elsewhere";
    tell(first, own, StageState::rest, -1);
    EXPECT_TRUE(platform->Button_3->isTouchEnabled());
    EXPECT_FALSE(platform->Text_time->isVisible());
}

TEST_F(PlatformTest, WhoStandsOnAPlatformGoesToNoOther) {
    auto* screen = open(Mat_main{});
    tellPanel();
    const auto hasDot = [](const Mat_levelControl* platform) { return platform->Button_3->getChildren().back()->isVisible(); };
    setSwitches({kSysFuncTypeSwitch::LEITAI});
    setOpenFuncs({kGameFuncType::kLeiTai});
    receive(GCDailyDataInfoMessage{{{DailyCounter::LEI_TAI_CHALLENGE_TIMES, 1, 5}}});
    tell(first, rival);
    advance(1);
    EXPECT_TRUE(hasDot(screen->ProjectNode_1));
    tell(first, rival, StageState::rest);
    advance(1);
    EXPECT_FALSE(hasDot(screen->ProjectNode_1)) << "it is closed";
    tell(first, own);
    tell(second, rival);
    advance(1);
    EXPECT_FALSE(hasDot(screen->ProjectNode_1) || hasDot(screen->ProjectNode_2)) << "there is nothing to do for him";
    press(screen->ProjectNode_2->Button_3);
    EXPECT_EQ(floatingText(), l_lang->getText("Mat_levelLogic0"));
    tell(first, rival);
    press(screen->ProjectNode_2->Button_3);
    EXPECT_TRUE(isOpen("Mat_yes")) << "he has lost it, and the guardian waits";
}

TEST_F(PlatformTest, TheGuardianIsFoughtOnlyForRewardsThatAreLeft) {
    open(Mat_main{});
    tellPanel();
    auto* question = open(Mat_yes{second, 1});
    press(question->Button_yes);
    EXPECT_EQ(floatingText(), l_lang->getText("Mat_yesLogic3"));
    receive(GCDailyDataInfoMessage{{{DailyCounter::LEI_TAI_CHALLENGE_TIMES, 1, 5}}});
    press(question->Button_yes);
    EXPECT_TRUE(sent(CG_VS_STAGE_OWNER{1, second}));

    open(Mat_yes{first, 1});
    advance(0.1f);
    EXPECT_TRUE(isOpen("Mat_LVMain")) << "the guardian is beaten";
    EXPECT_FALSE(isOpen("Mat_yes"));

    open(Mat_yes{second, 1});
    receive(GCLeitaiPanelMessage{{{second, true}}});
    advance(0.1f);
    EXPECT_FALSE(isOpen("Mat_yes")) << "the news has come after the fight";
}

TEST_F(PlatformTest, AFreePlatformIsTakenAndAnOwnerFoughtAfterAPause) {
    auto* platform = open(Mat_LVMain{first});
    tell(first, 0);
    press(platform->Button_match);
    EXPECT_TRUE(sent(CG_GET_STAGE_OWNER{first}));
    tell(first, own);
    EXPECT_FALSE(platform->Button_match->isVisible() || platform->Button_fight->isVisible());
    tell(first, rival);
    tellPanel(60);
    EXPECT_FALSE(platform->Button_fight->isTouchEnabled());
    tellPanel();
    press(platform->Button_fight);
    EXPECT_TRUE(sent(CG_VS_STAGE_OWNER{2, first}));
}

TEST_F(PlatformTest, TheEndOfAContestNamesTheLastOwnerOnce) {
    open(Mat_LVMain{first});
    tell(first, rival);
    tell(first, 0, StageState::rest);
    auto* end = opened<Mat_end>();
    ASSERT_TRUE(end);
    EXPECT_EQ(end->Text_Lvc_Copy->getString(), "Nell");
    advance(1.2f);
    EXPECT_FALSE(isOpen("Mat_end") || isOpen("Mat_LVMain"));
    open(Mat_LVMain{first});
    tell(first, 0, StageState::rest);
    EXPECT_FALSE(isOpen("Mat_end") || isOpen("Mat_LVMain"));
}

TEST_F(PlatformTest, NewOwnersAreToldOneAfterAnother) {
    auto* screen = open(Mat_main{});
    for (const char* name : {"Nell", "Hob"}) receive(GCGetStageOwnerMessage{name, first, 2});
    const auto count = [&] { return cells<Mat_info>(screen).size(); };
    EXPECT_EQ(count(), 2u);
    advance(2.7f);
    EXPECT_EQ(count(), 1u);
    advance(0.7f);
    EXPECT_EQ(count(), 0u);
}

TEST_F(PracticeTest, WhoBeatsAGuardianCanStandOnItsPlatform) {
    enter();
    auto* screen = GameTest::open(Mat_main{});
    auto* platform = screen->ProjectNode_1;
    ASSERT_TRUE(comes([&] { return platform->Button_3->isTouchEnabled(); }));
    press(platform->Button_3);
    press(opened<Mat_yes>()->Button_yes);
    ASSERT_TRUE(comes([] { return isOpen("BattleResult"); }, 120));
    press(opened<BattleResult>()->Btn_ok);
    ASSERT_TRUE(comes([] { return isOpen("Mat_LVMain"); }));
    auto* owner = opened<Mat_LVMain>();
    ASSERT_TRUE(comes([&] { return owner->Button_match->isVisible(); }));
    practice.obey("cut GC_GET_STAGE_OWNER");
    press(owner->Button_match);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); }));
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([] { return l_profile->Match->getLeiTaiId() == first; }));
    EXPECT_FALSE(owner->Button_match->isVisible()) << "he stands there";
    EXPECT_TRUE(comes([&] { return platform->Image_39->isVisible(); }));
}

}  // namespace
