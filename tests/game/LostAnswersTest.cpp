// The server does what it is asked, but the connection breaks before it can say so. Who is back sees what has become of it.
#include "AllianceInfoMain.ui.h"
#include "AlliancePlayerListView.ui.h"
#include "AllianceSacrificeMainView.ui.h"
#include "AllianceSkill.ui.h"
#include "Fyj_main.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "LTB_BuyView.ui.h"
#include "LTB_Main.ui.h"
#include "NS_main.ui.h"
#include "PracticeTest.h"
#include "Rewards.ui.h"
#include "SixDoorItemShowUpInside.ui.h"
#include "SixDoorMainView.ui.h"
#include "SpiritualUp.ui.h"
#include "Spiritualinfo.ui.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_CangBaoGe.h"
#include "profile/Profile_Role.h"

namespace {

struct LostAnswersTest : PracticeTest {
    static constexpr int contribution = 7;

    void tapAndLose(const char* answer, ui::Node* button) {
        practice.obey(std::string("cut ") + answer);
        tap(button);
        if (isOpen("Globalyesorno")) tap(opened<Globalyesorno>()->Button_yes);  // pays
        ASSERT_TRUE(comes([] { return !isInGame() && isOpen("Globalyesorno"); })) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);  // connects again
        ASSERT_TRUE(comes(isInGame)) << practice.log();
        advance(0.5f);
    }
};

TEST_F(LostAnswersTest, InTheGuild) {
    enter();
    auto* altars = GameTest::open(AllianceSacrificeMainView{});
    ASSERT_TRUE(comes([&] { return altars->Bar_boxes->isVisible(); }));
    tapAndLose("GC_GUILD_PRAY_SUCCESS", altars->ProjectNode_zm->Button_1);
    EXPECT_TRUE(altars->ProjectNode_zm->Image_done->isVisible());

    showScene();
    auto* skills = GameTest::open(AllianceSkill{});
    const auto level = [&] { return cells<AllianceSkillCell>(skills).at(0)->Num_dqsx_Copy->getString(); };
    ASSERT_TRUE(comes([&] { return !cells<AllianceSkillCell>(skills).empty(); }));
    const int64_t before = l_profile->role->getConsumeNumById(contribution);
    tapAndLose("GC_GUILD_SKILL_UPDATE", cells<AllianceSkillCell>(skills).at(0)->Button_shenqing);
    EXPECT_TRUE(comes([&] { return level() == "1/3"; })) << level();
    EXPECT_EQ(l_profile->role->getConsumeNumById(contribution), before - 50);

    showScene();
    auto* hall = GameTest::open(AllianceInfoMain{});
    tap(cells<GlobalTab>(hall).at(1)->Button_1);
    ASSERT_TRUE(comes([&] { return cells<AlliancePlayerListCell>(hall).size() > 3; })) << practice.log();
    const int vices = l_profile->alliance->getViceChairmanNum();
    tap(cells<AlliancePlayerListCell>(hall).at(vices + 1)->Button_Guanli);
    tapAndLose("GC_GUILD_PRIVILGE_CHANGE", opened<Alliancezhuanrang>()->Button_renming);
    EXPECT_TRUE(comes([&] { return l_profile->alliance->getViceChairmanNum() == vices + 1; })) << practice.log();
}

TEST_F(LostAnswersTest, InTheTreasureHallAndTheLibrary) {
    enter();
    constexpr int clock = 102;
    const char* told = "GC_UPDATE_SIX_DOOR_TREASURE_INFO";
    auto* hall = GameTest::open(SixDoorMainView{});
    ASSERT_TRUE(comes([&] { return !cells<SixDoorItemCell>(hall).empty() && !l_loadingView->isLoading(); }));
    tapAndLose(told, cells<SixDoorItemCell>(hall).at(0)->Image_40);
    EXPECT_TRUE(comes([&] { return hall->Text_477->getString() == "Yours: 1 of 2"; })) << practice.log();

    showScene();
    tapAndLose(told, GameTest::open(SixDoorItemShowUpInside{clock})->Button_yes);
    EXPECT_TRUE(comes([] { return l_profile->cangbaoge->getSixdoorInfoByTemplateId(clock)->star == 1; })) << practice.log();

    showScene();
    auto* book = GameTest::open(Spiritualinfo{1});
    ASSERT_TRUE(comes([&] { return book->Button_5->isEnabled(); }));
    tapAndLose("GC_RARE_BOOK_LEVEL_INFO", book->Button_5);
    ASSERT_TRUE(comes([&] { return book->Button_5->getTitle().getString() == "Speed up" && !l_loadingView->isLoading(); }))
        << practice.log();
    tap(book->Button_5);
    tapAndLose("GC_RARE_BOOK_PANEL", opened<SpiritualUp>()->Item_stone[0]->itemimg);
    EXPECT_TRUE(comes([&] { return book->Text_name1->getString() == "Level 1"; })) << practice.log();
    EXPECT_FALSE(isOpen("SpiritualUp"));
}

TEST_F(LostAnswersTest, InTheSaleTheChronicleAndTheCalendar) {
    enter();
    auto* sale = GameTest::open(LTB_Main{});
    ASSERT_TRUE(comes([&] { return !cells<LTB_ShopItem>(sale).empty(); }));
    tapAndLose("GC_LIMIT_BUY", cells<LTB_ShopItem>(sale).at(0)->Btn_buy);
    EXPECT_TRUE(comes([&] { return cells<LTB_ShopItem>(sale).at(0)->Img_meile->isVisible(); })) << practice.log();

    showScene();
    auto* chronicle = GameTest::open(Fyj_main{});
    tapAndLose("GC_FENGYUN_QUEST", chronicle->Button_get);
    EXPECT_TRUE(comes([&] { return chronicle->Image_65->isVisible(); })) << practice.log();

    showScene();
    auto* calendar = GameTest::open(NS_main{});
    constexpr int today = 12;
    const auto day = [&] { return cells<NS_mainCell>(calendar).at(today - 1); };
    ASSERT_TRUE(comes([&] { return !cells<NS_mainCell>(calendar).empty(); }));
    tapAndLose("GC_EXPEDITION_REGIST_PANEL", day()->Panel_btn);
    EXPECT_TRUE(comes([&] { return day()->Image_ok->isVisible(); })) << practice.log();
}

}  // namespace
