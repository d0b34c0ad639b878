/*
 * Checks the store of soul powers: what a panel message replaces, which attributes the powers add
 * up to, and when a red dot shows that one can open or rise. Tests send whole panels and then
 * query the store, with the bag supplying the price. The last one puts its own rows into the
 * tables to see how attributes of value 0 are treated.
 */
#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Soul.h"

class SoulPowerTest : public GameTest {
protected:
    Profile_Soul& souls = *l_profile->soul;
};

TEST_F(SoulPowerTest, ThePanelIsTheWholeTruth) {
    // A power is given as number, level and whether it is open; a talent as id, power and index.
    receive(GCSoulPowerPanelMessage{{{1, 5, true}, {2, 1, true}, {3, 0, false}}, {{101, 1, 2, true}}});
    EXPECT_EQ(souls.getSoulDataByPowAndIndex(1, 2)->id, 101);
    EXPECT_EQ(souls.getSoulDataByPowAndIndex(1, 1), nullptr);
    EXPECT_EQ(souls.dataBase(), (CommonUtil::Attributes{{"301+", 50}, {"303+", 400}, {"304+", 20}, {"305+", 20}}))
        << "a power gives something from its second level on, and what its level says";
    // The talent isn't in the new panel, so it is gone: nothing is merged with the old one.
    receive(GCSoulPowerPanelMessage{{{1, 5, true}}});
    EXPECT_EQ(souls.getSoulDataByPowAndIndex(1, 2), nullptr);
    receive(GCSoulPowerPanelMessage{{}, {{101, 1, 2, true}}});
    l_profile->clear();
    EXPECT_EQ(souls.getSoulDataByPowAndIndex(1, 2), nullptr) << "they were another player's";
}

TEST_F(SoulPowerTest, RedDotsShowWhatCanOpenOrRise) {
    const auto warns = [&](std::vector<Profile_Soul::SoulPower> powers) {
        receive(GCSoulPowerPanelMessage{std::move(powers)});
        return souls.getsoulWarn();
    };
    EXPECT_FALSE(warns({{1, 1, true}})) << "a level costs something";
    setBag(Profile_Bag::PRIM, {{.templateId = 94, .count = 10}});
    EXPECT_TRUE(warns({{1, 1, true}}));
    // Level 50 is the last, so the 10 items don't help.
    EXPECT_FALSE(warns({{1, 50, true}}));
    EXPECT_FALSE(warns({{1, 0, false}})) << "there is none before it";

    // The third opens when the second has level 15, for 10 souls.
    receive(GCSoulPowerPanelMessage{{{2, 14, true}, {3, 0, false}}});
    EXPECT_FALSE(souls.levelUpWarn(3, 0));
    EXPECT_FALSE(souls.levelUpWarn(4, 0));
    setBag(Profile_Bag::PRIM, {{.templateId = 94, .count = 9}});
    // The second power stands at its last level and can't light the dot itself, which leaves the
    // opening of the third: 9 souls are too few, 10 are enough.
    EXPECT_FALSE(warns({{2, 50, true}, {3, 0, false}}));
    setBag(Profile_Bag::PRIM, {{.templateId = 94, .count = 10}});
    EXPECT_TRUE(warns({{2, 50, true}, {3, 0, false}}));
}

TEST_F(SoulPowerTest, OnlyLevelsListWhatGivesNothing) {
    const TestTables tables(R"(
        create table Soulpower_SoulPowerLevelUpTemplateVO as select 3012 key, '301+' rewardList_amendKey0, '0' rewardList_amendValue0;
        create table Soulpower_SoulPowerTalentTemplateVO as select 7 key, '301+' rewardList_amendKey0, '0' rewardList_amendValue0,
            '303+' rewardList_amendKey1, '5' rewardList_amendValue1)");
    // The id is 3 * 1000 + 12 = 3012, the row above. A level keeps its attribute of 0, while the
    // talent drops it and lists the 5 alone.
    EXPECT_EQ(Profile_Soul::getSoulAttrs(Profile_Soul::buildSoulID(3, 12)).size(), 1);
    ASSERT_EQ(Profile_Soul::getTianFuAttrs(7).size(), 1);
    EXPECT_EQ(Profile_Soul::getTianFuAttrs(7)[0].value, 5);
}
