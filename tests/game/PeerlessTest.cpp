#include "AttributeList.ui.h"
#include "GameTest.h"
#include "GlobalVipCount.ui.h"
#include "Globalyesornomark.ui.h"
#include "Item.ui.h"
#include "Kingdom.tables.h"
#include "PeerlessAttributeScene.ui.h"
#include "PeerlessBuyItem.ui.h"
#include "PeerlessEliteMain.ui.h"
#include "PeerlessGetBox.ui.h"
#include "PeerlessMainScene.ui.h"
#include "PeerlessPlusScene.ui.h"
#include "PeerlessRank.ui.h"
#include "PeerlessThreeStar.ui.h"
#include "Player.h"
#include "Rewards.ui.h"
#include "Stars.ui.h"
#include "brimvale/Peerless/model/ChapterBox.h"
#include "brimvale/Peerless/model/PeerlessLocalData.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Kingdom.h"
#include "profile/RoleProperty.h"

namespace {

using Run = Profile_Kingdom;

struct PeerlessTest : GameTest {
    using GameTest::open;

    void tell(GCKingdomInfoMessage run) {
        receive(run);
        advance(0.3f);
    }
    static GCKingdomInfoMessage at(int passed, int status) {
        GCKingdomInfoMessage run{
            .maxRaidId = passed, .curStar = 9, .maxStar = 12, .useableStar = 6, .status = static_cast<uint8_t>(status)};
        for (int stage = 1; stage <= passed; ++stage) run.curRaids.push_back({stage, 2});
        if (status == Run::CHOICE) run.chooseProps = {{3, 2}, {1, 0}, {2, 1}};
        return run;
    }
    static PeerlessMainSceneCellControl* stage(PeerlessMainSceneControl* main, int place) {
        return std::array{main->ProjectNode_1guan, main->ProjectNode_2guan, main->ProjectNode_3guan}.at(place - 1);
    }
};

TEST_F(PeerlessTest, AChapterIsFoughtStageByStage) {
    tell(at(4, Run::FIGHT));
    auto* main = open(PeerlessMainScene{});
    advance(0.5f);
    EXPECT_EQ(stage(main, 1)->Text_num->getString(), "Stage 4");
    EXPECT_TRUE(stage(main, 1)->Node_Pass->isVisible());
    EXPECT_FALSE(stage(main, 2)->Node_Pass->isVisible());
    press(stage(main, 3)->Panel_hero);
    EXPECT_EQ(floatingText(), "Win the stage before it first.");
    tap(stage(main, 2)->Panel_hero);

    auto* picker = opened<PeerlessAttributeScene>();
    ASSERT_TRUE(picker);
    const int power = static_cast<int>(kingdom_KingdomRaidTemplateVO.getBattlesNeedForce(5, 1));
    EXPECT_EQ(picker->ProjectNode_putong->Text_zhanlishu->getString(), std::to_string(power));
    tap(picker->ProjectNode_putong->Button_tiaozhan);
    EXPECT_TRUE(sent(CG_ATTACK_KINGDOM{5, 2}));
    EXPECT_FALSE(isOpen("PeerlessAttributeScene"));
}

TEST_F(PeerlessTest, TheBoxStaysUntilItIsTaken) {
    open(PeerlessMainScene{});
    tell(at(3, Run::BOX));
    auto* box = opened<PeerlessGetBox>();
    ASSERT_TRUE(box);
    EXPECT_EQ(box->Text_5->getString(), "For 6 stars in this chapter");
    tap(box->Btn_Get);
    EXPECT_TRUE(sent(CG_GET_CHAPTER_BONUS{}));
    receive(GCChooseExtraPropsMessage{at(3, Run::CHOICE).chooseProps});
    EXPECT_EQ(opened<PeerlessGetBox>(), box) << "the status is still the box's";
    receive(GCUpdateStatusMessage{Run::CHOICE});
    advance(0.3f);
    EXPECT_FALSE(isOpen("PeerlessGetBox"));
    EXPECT_TRUE(isOpen("PeerlessPlusScene"));

    auto untold = at(3, Run::BOX);
    untold.curRaids.clear();
    tell(untold);
    EXPECT_FALSE(opened<PeerlessGetBox>()->ListItem->isVisible()) << "nobody knows which box it is";
    EXPECT_EQ(ChapterBox::earnedBy(5), ChapterBox::least);
    EXPECT_EQ(ChapterBox::earnedBy(8), ChapterBox::more);
    EXPECT_EQ(ChapterBox::earnedBy(9), ChapterBox::most);
}

TEST_F(PeerlessTest, APropertyIsChosenOnceAndPaidWithStars) {
    open(PeerlessMainScene{});
    tell(at(3, Run::CHOICE));
    auto* choice = opened<PeerlessPlusScene>();
    ASSERT_TRUE(choice);
    const auto cell = cells<PeerlessPlusCell>(choice);
    EXPECT_EQ(cell.at(0)->Text_shuxing->getString(), "Attack");
    EXPECT_EQ(cell.at(1)->Text_shuxingjuti->getString(), "+5%");
    EXPECT_EQ(cell.at(2)->Text_shuliang->getString(), "9");
    tap(cell.at(2)->Image_diban);
    EXPECT_EQ(floatingText(), "You have too few stars for this.");
    tap(cell.at(1)->Image_diban);
    EXPECT_TRUE(sent(CG_CHOOSE_EXTRA_PROPS{2}));
    l_loadingView->removeLoading();
    tap(cell.at(0)->Image_diban);
    EXPECT_FALSE(sent(CG_CHOOSE_EXTRA_PROPS{1})) << "a moment ago another one was chosen";

    receive(GCAllKingdomPropsMessage{0, {{2, 1}, {2, 0}}});
    EXPECT_EQ(opened<PeerlessPlusScene>(), choice);
    EXPECT_TRUE(cell.at(1)->Image_duihao->isVisible()) << "the offers are the same";
    EXPECT_EQ(cells<AttributeListCell>(choice).at(0)->Text_now->getString(), "+7%");
    receive(GCUpdateStatusMessage{Run::FIGHT});
    EXPECT_FALSE(isOpen("PeerlessPlusScene"));
    EXPECT_EQ(l_profile->kingdom->getInfo().chooseProps[0].starIndex, 2) << "the store keeps its order";
}

TEST_F(PeerlessTest, ARunThatIsOverSellsSomethingAndBeginsAnew) {
    auto* main = open(PeerlessMainScene{});
    auto run = at(7, Run::FINISH_BONUS);
    run.finishBonus = {.bonusType = 2, .bonusId = 32, .bonusCount = 3};
    run.realPrice = 30;
    setRole(RoleProperty::GOLDOFGIFT, 500);
    tell(run);
    auto* offer = opened<PeerlessBuyItem>();
    ASSERT_TRUE(offer);
    EXPECT_EQ(main->ProjectNode_end->Text1->getString(), "Stages passed: 7");
    EXPECT_FALSE(main->Image_baoxiang->isVisible());
    tap(offer->Btn_buy);
    if (auto* asks = opened<Globalyesornomark>()) tap(asks->Button_yes);
    EXPECT_TRUE(sent(CG_BUY_FINISH_BONUS{}));
    receive(GCUpdateStatusMessage{Run::FINISHED});
    advance(0.5f);
    EXPECT_FALSE(isOpen("PeerlessBuyItem"));

    setRole(RoleProperty::VIP_LEVEL, 7);
    receive(GCDailyDataInfoMessage{{{DailyCounter::KINGDOM_RESET, 0, 5}}});
    tap(main->Button_chongzhi);
    EXPECT_TRUE(isOpen("GlobalVipCount"));
    l_command->destoryModule("GlobalVipCount");
    receive(GCDailyDataInfoMessage{{{DailyCounter::KINGDOM_RESET, 5, 5}}});
    tap(main->Button_chongzhi);
    EXPECT_TRUE(sent(CG_RESET_KINGDOM{})) << "the first one is free";
}

TEST_F(PeerlessTest, ARefusedSweepDoesNotHoldTheRunUp) {
    setOpenFuncs({kGameFuncType::kKingDomAutoThreeStar, kGameFuncType::kSanxingsaodang});
    setSwitches({kSysFuncTypeSwitch::BATCH_OPER});
    tell(at(0, Run::FIGHT));
    auto* main = open(PeerlessMainScene{});
    advance(0.5f);
    EXPECT_FALSE(main->Button_rush->isEnabled()) << "nothing was ever passed with three stars";
    press(main->Button_yijiansanxing);
    EXPECT_TRUE(sent(CG_SWIPE_KINGDOM{}));
    tell(at(3, Run::BOX));
    EXPECT_FALSE(isOpen("PeerlessGetBox")) << "first comes what the sweep has won";
    receive(GCFailedMsgMessage{});
    EXPECT_TRUE(isOpen("PeerlessGetBox"));

    l_command->destoryModule("PeerlessGetBox");
    press(main->Button_yijiansanxing);
    receive(GCNotifyExceptionMessage{});
    EXPECT_TRUE(isOpen("PeerlessGetBox"));
}

TEST_F(PeerlessTest, AfterTheLastStageThereIsNoneToShow) {
    tell(at(30, Run::BOX));
    auto* main = open(PeerlessMainScene{});
    advance(0.5f);
    EXPECT_FALSE(main->Image_baoxiang->isVisible());
    EXPECT_FALSE(stage(main, 1)->isShown());
    EXPECT_TRUE(isOpen("PeerlessGetBox"));
    tell(at(30, Run::CHOICE));
    EXPECT_FALSE(isOpen("PeerlessPlusScene"));
}

TEST_F(PeerlessTest, TheReplayOfASweepComesBeforeWhatIsNext) {
    tell(at(0, Run::FIGHT));
    auto* main = open(PeerlessMainScene{});
    const std::vector<BonusEntry> won = {{1, 3, 8000, R"({"luck":0})"}, {1, 6, 110, R"({"luck":3})"}};
    receive(GCSwipeKingdomResultMessage{{}, won, won, {{1, 3, 3000}}});
    tell(at(3, Run::CHOICE));
    auto* replay = opened<PeerlessThreeStar>();
    ASSERT_TRUE(replay);
    EXPECT_FALSE(isOpen("PeerlessPlusScene"));
    const auto rows = [&] { return cells<PeerlessThreeStarBattle>(replay); };
    EXPECT_EQ(rows().size(), 1);
    advance(2.5f);
    ASSERT_EQ(rows().size(), 2);
    EXPECT_FALSE(rows()[0]->Luck1->isVisible());
    EXPECT_EQ(rows()[0]->Luck2->getString(), "Luck: x2");
    EXPECT_EQ(cells<PeerlessThreeStarBox>(replay).size(), 1);
    tap(replay->Button_end);
    EXPECT_TRUE(isOpen("PeerlessPlusScene"));
    EXPECT_TRUE(main->isRunning());
}

TEST_F(PeerlessTest, ARushAddsUpWhatItWon) {
    open(PeerlessMainScene{});
    for (int times = 0; times < 2; ++times) {
        receive(GCStartThreeKingdomSweepMessage{{{1, 3, 100}, {2, 31, 1}, {1, 3, 50}, {1, 6, 20}, {2, 31, 2}}});
        auto* total = opened<PeerlessThreeStarTotal>();
        EXPECT_EQ(total->Text_cost3Num->getString(), "150");
        EXPECT_EQ(total->Text_cost6Num->getString(), "20");
        EXPECT_EQ(cells<Item>(total->ListView_total).size(), 1);
    }
}

TEST_F(PeerlessTest, AnOfferWaitsUntilThePlayerHasSeenWhatHeWon) {
    open(PeerlessMainScene{});
    receive(GCStartThreeKingdomSweepMessage{{{1, 3, 100}}});
    tell(at(30, Run::FINISH_BONUS));
    EXPECT_FALSE(isOpen("PeerlessBuyItem"));
    tap(opened<PeerlessThreeStarTotal>()->Button_yes);
    advance(0.3f);
    EXPECT_TRUE(isOpen("PeerlessBuyItem"));
}

TEST_F(PeerlessTest, TheBestAreListedByRank) {
    tell(at(3, Run::FIGHT));
    auto* best = open(PeerlessRank{});
    EXPECT_TRUE(sent(CG_REQUEST_STAR_RANK{3}));
    receive(GCStarRankListMessage{.ranks = {{3, "Nan", 20}, {1, "Hob", 80}}});
    EXPECT_EQ(best->Text_paiming->getString(), "You have no rank yet");
    EXPECT_EQ(best->Node_xingshu->getString(), "12");
    EXPECT_EQ(cells<PeerlessRankCell>(best).at(0)->Text_1->getString(), "Hob");
}

TEST_F(PeerlessTest, EliteLevelsOpenOneAfterAnother) {
    setRole(RoleProperty::KINGDOM_MAX_RAID_ID, 7);
    setRole(RoleProperty::KINGDOM_ELITE_LEVEL, 1);
    tell(at(0, Run::FIGHT));
    auto* elite = open(PeerlessEliteMain{});
    const auto level = [&](int number) { return cells<PeerlessEliteHeadCell>(elite).at(number - 1); };
    EXPECT_TRUE(level(2)->Image_bgselect->isVisible());
    EXPECT_EQ(level(3)->Text_1_Copy->getString(), "Pass stage 9 first.");
    tap(elite->Button_fight);
    EXPECT_EQ(floatingText(), "You have no tries left today.");
    receive(GCDailyDataInfoMessage{{{DailyCounter::KINGDOM_ELITE_COUNT, 2, 5}, {DailyCounter::KINGDOM_ELITE_BUY_COUNT, 5, 5}}});
    tap(elite->Button_fight);
    EXPECT_TRUE(sent(CG_KINGDOM_ELITE_CHALLENGE{2}));
    l_loadingView->removeLoading();

    setRole(RoleProperty::KINGDOM_MAX_RAID_ID, 9);
    setRole(RoleProperty::KINGDOM_ELITE_LEVEL, 2);
    EXPECT_TRUE(level(3)->Image_bgselect->isVisible()) << "the win was told after the counters";
    EXPECT_FALSE(level(3)->Text_1_Copy->isVisible());
    tap(level(1)->Button_1);
    EXPECT_TRUE(elite->Image_YiLingQu->isVisible());
    setRole(RoleProperty::GOLDOFGIFT, 500);
    tap(elite->Button_Add);
    if (auto* asks = opened<Globalyesornomark>()) tap(asks->Button_yes);
    EXPECT_TRUE(sent(CG_KINGDOM_ELITE_BUY_CHALLENGE_COUNT{}));
}

TEST_F(PeerlessTest, EliteLevelsHaveTheirHeroes) {
    EXPECT_EQ(PeerlessLocalData::getLevelList().size(), 10);
    EXPECT_EQ(PeerlessLocalData::getLevelHeroHeadIdByLevel(2)->hero, 62007);
    EXPECT_FALSE(PeerlessLocalData::getLevelHeroHeadIdByLevel(99));
    EXPECT_NE(takeErrors(), "");
}

}  // namespace
