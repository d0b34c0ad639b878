#include "AllianceBonus.ui.h"
#include "Globalyesornomark.ui.h"
#include "GoodsCard.ui.h"
#include "PracticeTest.h"
#include "Shopmain.ui.h"

namespace {

struct MallWays : PracticeTest {};

TEST_F(MallWays, WhatIsBoughtCountsForTheDay) {
    enter();
    auto* mall = GameTest::open(Shopmain{});
    const auto bread = [&] { return cells<GoodsCard>(mall).at(0); };
    ASSERT_EQ(bread()->Text_note->getString(), "Left: 12");
    press(bread()->Button_buy);
    if (auto* sure = opened<Globalyesornomark>()) press(sure->Button_yes);
    EXPECT_TRUE(comes([&] { return bread()->Text_note->getString() == "Left: 11"; })) << practice.log();
}

TEST_F(MallWays, APresentOfTheGuildIsTakenOnce) {
    enter();
    auto* presents = GameTest::open(AllianceBonus{});
    ASSERT_TRUE(comes([&] { return !cells<RedPacketRow>(presents).empty(); })) << practice.log();
    press(cells<RedPacketRow>(presents).at(0)->Button_take);
    EXPECT_TRUE(comes([&] { return !cells<RedPacketRow>(presents).at(0)->Button_take->isEnabled(); })) << practice.log();
    EXPECT_EQ(presents->Text_left->getString(), "4");
}

}  // namespace
