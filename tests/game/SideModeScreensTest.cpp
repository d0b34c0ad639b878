// Rebels, famous heroes and the treasure hunt, as a player finds them on the practice server; and the end of an expedition.
#include "BS_9zBoss_MianView.ui.h"
#include "BackpackSell.ui.h"
#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "Dbmain.ui.h"
#include "Famous_MainView.ui.h"
#include "GL_StarBox.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "RankRow.ui.h"
#include "RebelMain.ui.h"
#include "Rebelgongxunjiangli.ui.h"
#include "Rewards.ui.h"
#include "base/Services.h"
#include "network/expedition.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_TreasurePiece.h"

namespace {

struct SideModeWays : PracticeTest {
    SideModeWays() { enter(); }

    void win(ui::Node* screen) {
        ASSERT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
        tap(opened<BattleView>()->Btn_skip);
        ASSERT_TRUE(comes([] { return isOpen("BattleResult"); })) << practice.log();
        advance(0.5f);
        tap(opened<BattleResult>()->Btn_ok);
        ASSERT_TRUE(comes([&] { return screen->isShown(); }));
        advance(0.5f);
    }
    bool wins() {
        if (!comes([] { return isOpen("GlobalBonus"); })) return false;
        SignalListener::close("GlobalBonus");
        advance(0.5f);
        return true;
    }
};

TEST_F(SideModeWays, RebelsAreFoughtForExploitsAndGifts) {
    auto* hunt = GameTest::open(RebelMain{});
    const auto army = [&] { return cells<RebelArmy>(hunt).at(0); };
    ASSERT_TRUE(comes([&] { return !cells<RebelArmy>(hunt).empty(); })) << practice.log();
    tap(army()->Btn_share);
    EXPECT_TRUE(comes([&] { return !army()->Btn_share->isVisible(); })) << practice.log();

    const auto food = l_profile->role->getConsumeNumById(4);
    const std::string health = army()->Text_health->getString();
    tap(army()->Btn_attack);
    advance(0.5f);
    tap(cells<RebelAttackCell>(opened<RebelAttack>()).at(1)->Btn_fight);
    win(hunt);
    EXPECT_FALSE(isOpen("RebelAttack"));
    EXPECT_TRUE(comes([&] { return army()->Text_health->getString() != health; })) << practice.log();
    EXPECT_EQ(l_profile->role->getConsumeNumById(4), food - 10);
    EXPECT_NE(hunt->Text_sum->getString(), "0");

    tap(cells<GlobalTab>(hunt).at(1)->Button_1);
    EXPECT_TRUE(comes([&] { return !cells<RankRow>(hunt).empty(); })) << practice.log();
    EXPECT_NE(hunt->Text_rank->getString(), "None");

    tap(hunt->Button_gift);
    advance(0.5f);
    tap(cells<QuestRow>(opened<Rebelgongxunjiangli>()).at(0)->Button_get);
    EXPECT_TRUE(wins()) << practice.log();
}

TEST_F(SideModeWays, FourFamousHeroesAreBeatenForAPrize) {
    auto* chapter = GameTest::open(Famous_MainView{});
    advance(0.5f);
    tap(chapter->Node_stage[2]->Panel_hero);
    EXPECT_EQ(floatingText(), "Beat the one before him first.");
    for (auto* stage : chapter->Node_stage) {
        EXPECT_FALSE(stage->Img_pass->isVisible());
        tap(stage->Panel_hero);
        win(chapter);
        EXPECT_TRUE(comes([&] { return stage->Img_pass->isVisible(); })) << practice.log();
    }
    EXPECT_EQ(chapter->Text_left->getString(), "1");
    tap(chapter->Btn_box);
    tap(opened<GL_StarBox>()->Button_take);
    EXPECT_TRUE(wins()) << practice.log();
    tap(chapter->Btn_box);
    EXPECT_FALSE(opened<GL_StarBox>()->Button_take->isVisible());
    SignalListener::close("GL_StarBox");

    tap(chapter->Btn_right);
    EXPECT_EQ(chapter->Title->getString(), "The Bridge Duels");
    EXPECT_FALSE(chapter->Btn_right->isVisible());
    tap(chapter->Node_stage[0]->Panel_hero);
    win(chapter);
    tap(chapter->Node_stage[0]->Panel_hero);
    EXPECT_EQ(floatingText(), "That was all for today.");
}

TEST_F(SideModeWays, ATreasureIsMadeOfWhatWasRobbed) {
    constexpr int charm = 30261, lacking = 302612;
    auto* hunt = GameTest::open(Dbmain{});
    advance(0.5f);
    EXPECT_TRUE(hunt->Row_peace->isVisible());
    const auto row = [&] { return cells<DbTreasure>(hunt).back(); };
    ASSERT_EQ(row()->Text_name->getString(), "Wooden charm");
    hunt->ListView_1->jumpToBottom();
    EXPECT_FALSE(row()->Btn_make->isVisible());

    tap(cells<Item>(row()->Row_pieces).at(1)->itemimg);
    ASSERT_TRUE(comes([] { return opened<DbRivals>() && !cells<DbRival>(opened<DbRivals>()).empty(); })) << practice.log();
    advance(0.5f);
    tap(cells<DbRival>(opened<DbRivals>()).at(0)->Btn_rob);
    win(hunt);
    EXPECT_FALSE(isOpen("DbRivals"));
    EXPECT_EQ(l_profile->treasurePiece->getPieceCnt(lacking), 1);

    const auto made = l_profile->bag->getItemCount(charm);
    const auto makes = [&]() -> DbTreasureControl* {
        for (auto* each : cells<DbTreasure>(hunt))
            if (each->Text_name->getString() == "Wooden charm" && each->Btn_make->isVisible()) return each;
        return nullptr;
    };
    ASSERT_TRUE(comes([&] { return makes() != nullptr; }));
    hunt->ListView_1->jumpToTop();  // where stands what can be made
    tap(makes()->Btn_make);
    EXPECT_TRUE(wins()) << practice.log();
    EXPECT_EQ(l_profile->bag->getItemCount(charm), made + 1);
    EXPECT_TRUE(comes([&] { return makes() == nullptr; }));

    SignalListener::close("GlobalBonus");
    press(GameTest::open(BackpackSell{*l_profile->bag->getItemById(charm)})->Button_yes);
    EXPECT_TRUE(comes([&] { return l_profile->bag->getItemCount(charm) == made; })) << "a collector has bought it; " << practice.log();
}

TEST_F(SideModeWays, WhatALostConnectionWasToBringComesLater) {
    const auto comeBack = [&] {
        ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);
        ASSERT_TRUE(comes(isInGame)) << practice.log();
        advance(0.5f);
    };
    practice.obey("cut GC_REBEL_PANEL_INFO_MSG");
    auto* rebels = GameTest::open(RebelMain{});
    comeBack();
    ASSERT_TRUE(comes([&] { return !cells<RebelArmy>(rebels).empty(); })) << practice.log();

    practice.obey("cut GC_ROB_TREASURE_LIST");
    auto* rivals = GameTest::open(DbRivals{302612});
    comeBack();
    EXPECT_TRUE(comes([&] { return !cells<DbRival>(rivals).empty(); })) << practice.log();
    SignalListener::close("DbRivals");

    constexpr int copperRing = 302511;
    auto* hunt = GameTest::open(Dbmain{});
    advance(0.5f);
    const int pieces = l_profile->treasurePiece->getPieceCnt(copperRing);
    practice.obey("cut GC_CREATE_TREASURE_SUCC");
    for (auto* each : cells<DbTreasure>(hunt))
        if (each->Btn_make->isVisible()) tap(each->Btn_make);
    comeBack();
    EXPECT_EQ(l_profile->treasurePiece->getPieceCnt(copperRing), pieces - 1) << "it was made once";
    for (auto* each : cells<DbTreasure>(hunt)) EXPECT_FALSE(each->Btn_make->isVisible()) << "and the screen knows it";
}

TEST_F(GameTest, TheEndOfAnExpeditionIsTold) {
    constexpr int anyText = 2000000001;
    receive(GCAttackZhengZhanBossMessage{.win = false, .desc = {.langs = {anyText, 1}, .extraInfo = R"({"1":"He was not alone."})"}});
    const auto* end = opened<BS_9zBoss_MianView>();
    ASSERT_TRUE(end);
    EXPECT_EQ(end->Text_desc->getString(), "He was not alone.");
    EXPECT_FALSE(end->Rays->isVisible());
    tap(end->Btn_ok);
    EXPECT_FALSE(isOpen("BS_9zBoss_MianView"));
}

}  // namespace
