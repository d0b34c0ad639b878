#include "AlertTxt.ui.h"
#include "GameTest.h"
#include "TestTables.h"
#include "base/Services.h"
#include "mvc/framework/SignalListener.h"
#include "network/item.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Ornaments.h"
#include "profile/Profile_Role.h"

class OrnamentsTest : public GameTest, protected SignalListener {
protected:
    OrnamentsTest() {
        on(g_signal_Ornaments_choose, [this] { ++changes; });
    }
    std::string chosen() const {
        std::string text;
        for (const auto& uuid : ornaments.chosen) text += uuid + ",";
        return text;
    }

    Profile_Ornaments& ornaments = *l_profile->ornaments;
    int changes = 0;
};

TEST_F(OrnamentsTest, ExperienceLeadsToALevel) {
    const TestTables tables(R"(
        create table Item_TreasureEnhanceCostTemplateVO as
            select 1 key, 4 quality, 1 level, 100 levelExp union all select 2, 4, 2, 150 union all select 3, 4, 3, 200;
        create table Item_TreasureRefineCostTemplateVO as select 1 key, 7 treasureItemId, 9 treasureLevel union all select 2, 7, 10;
        create table Hero_HeroLevelUpTemplateVO as select 0 key, 2 jewelryEnhanceLevel, 5 jewelryRefineLevel)");
    EXPECT_EQ(ornaments.getTreasureEnhanceAllExp(4, 3, 5), 255);
    const struct {
        int level;
        int64_t exp, more;
        int reached;
    } cases[] = {{1, 30, 70, 1}, {1, 30, 71, 2}, {1, 0, 10000, 3}, {3, 0, 1LL << 60, 3}, {0, 0, 0, 0}, {0, 0, 1, 1}, {99, 0, 500, 99}};
    for (const auto& [level, exp, more, reached] : cases) EXPECT_EQ(ornaments.getCanArriveLevel(4, level, exp, more), reached) << more;
    EXPECT_EQ(ornaments.getCanArriveLevel(5, 1, 0, 1000), 1) << "no ornament is as good as that";

    EXPECT_EQ(ornaments.getOrnamentsEnhanceMaxLevel(4), 2);
    EXPECT_EQ(ornaments.getOrnamentsRefineMaxLevel(), 5);
    EXPECT_EQ(ornaments.getOrnamentsRefineMaxLevel(7), 10);
    EXPECT_EQ(ornaments.getOrnamentsRefineMaxLevel(8), 0);
}

TEST_F(OrnamentsTest, FiveCanBeChosen) {
    for (const char* uuid : {"a", "b", "c", "b", "d", ""}) EXPECT_FALSE(ornaments.chooseOrnaments(uuid));
    EXPECT_EQ(chosen(), "a,d,c,,,") << "a new one takes the first free slot";
    EXPECT_EQ(ornaments.chosenList, (std::vector<std::string>{"a", "c", "d"}));
    for (const char* uuid : {"e", "f"}) EXPECT_FALSE(ornaments.chooseOrnaments(uuid));
    EXPECT_EQ(changes, 7);
    EXPECT_TRUE(ornaments.chooseOrnaments("g"));
    EXPECT_EQ(changes, 7);
    EXPECT_FALSE(ornaments.chooseOrnaments("e"));
    l_profile->clear();
    EXPECT_EQ(chosen(), ",,,,,");
}

TEST_F(OrnamentsTest, WhatIsOfLeastUseIsChosenFirst) {
    showScene();
    ornaments.autoChooseOrnaments({.uuid = "target"});
    EXPECT_TRUE(isOpen("AlertTxt"));
    EXPECT_EQ(changes, 1);

    constexpr int tinRing = 30151, copperRing = 30251, silverRing = 30351;  // the first can't be enhanced
    receive(GCBagUpdateMessage{Profile_Bag::TREASURE,
                               50,
                               {{.uuid = "target", .index = 1, .templateId = copperRing, .quality = 2},
                                {.uuid = "good", .index = 2, .templateId = silverRing, .quality = 3},
                                {.uuid = "grown", .index = 3, .templateId = copperRing, .enhanceLevel = 4, .quality = 2},
                                {.uuid = "plain", .index = 4, .templateId = copperRing, .quality = 2},
                                {.uuid = "tin", .index = 5, .templateId = tinRing, .quality = 1},
                                {.uuid = "worn", .index = 6, .templateId = tinRing, .quality = 1, .weared = true},
                                {.uuid = "refined", .index = 7, .templateId = tinRing, .refineExp = 1, .quality = 1}}});
    ornaments.chooseOrnaments("good");
    ornaments.autoChooseOrnaments({.uuid = "target"});
    EXPECT_EQ(chosen(), "tin,plain,grown,,,");
}
