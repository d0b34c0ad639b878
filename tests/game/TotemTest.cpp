#include "GameTest.h"
#include "Player.h"
#include "mvc/framework/SignalListener.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Totem.h"

// Slots of totem 1 take patterns of the kinds 89 and 90 (boars and badgers, 91001 to 92012), those of totem 2 also 91.
class TotemTest : public GameTest, protected SignalListener {
protected:
    Profile_Totem& totems = *l_profile->totem;
};

TEST_F(TotemTest, APatternCountsTwiceInASlotOfItsKind) {
    int told = 0;
    on(g_signal_SET_TOTEM_PANEL, [&] { ++told; });
    receive(GCSingleTotemUpdateMessage{1, {92003}});
    receive(GCTotemPanleMessage{{{1, {91002, -1}}}});
    EXPECT_EQ(totems.setAttributeInfo(), (CommonUtil::Attributes{{"301+", 60}}));
    receive(GCSingleTotemUpdateMessage{2, {0, 91001, 92001, 91001, 91001}});  // more than it has slots
    receive(GCSingleTotemUpdateMessage{1, {92001, 92001}});
    EXPECT_EQ(totems.setAttributeInfo(), (CommonUtil::Attributes{{"301+", 15}, {"304+", 8 + 16 + 8}}));
    EXPECT_EQ(told, 4);
    EXPECT_EQ(Profile_Totem::setSlotsVacancy(2, 91), 1);
    EXPECT_EQ(Profile_Totem::setSlotsVacancy(1, 91), std::nullopt);
    EXPECT_EQ(Profile_Totem::setSlotsVacancy(1, 0), std::nullopt);

    l_profile->clear();
    EXPECT_TRUE(totems.getTotemMesgInfo().empty());
    EXPECT_TRUE(totems.setAttributeInfo().empty());
}

TEST_F(TotemTest, TalentsNeedEnoughPatternsOfALevel) {
    // The first talent needs one pattern of level 3, the next two of level 6.
    const auto working = [&](std::vector<int> set) {
        receive(GCTotemPanleMessage{{{1, std::move(set)}}});
        return totems.getTalentId(1).size();
    };
    EXPECT_EQ(working({}), 0);
    EXPECT_EQ(working({91002, -1}), 0);
    EXPECT_EQ(working({91003, 92001}), 1);
    EXPECT_EQ(totems.showTFinfo(1), 0) << "the lower one is not of that level";
    EXPECT_EQ(totems.setTFAttribute(), (CommonUtil::Attributes{{"301+", 40}, {"303+", 300}}));
    EXPECT_EQ(working({91006, 92006}), 2);
    EXPECT_EQ(totems.showTFinfo(1), 2);
    EXPECT_EQ(totems.setTFAttribute(), (CommonUtil::Attributes{{"301+", 120}, {"303+", 900}}));
    EXPECT_TRUE(totems.getTalentId(99).empty());
    EXPECT_FALSE(totems.showInterface(2001)) << "its totem is not open";
}

TEST_F(TotemTest, RedDotsShowWhatCanBeDone) {
    receive(GCTotemPanleMessage{{{1, {91012, 0}}, {2, {91001, -1}}}});
    EXPECT_FALSE(totems.setPatternsWarn());
    EXPECT_FALSE(totems.battlePatternWarn()) << "there is nothing to set";

    setBag(Profile_Bag::PRIM, {{.templateId = 81, .count = 9999}});
    setBag(Profile_Bag::TOTEMPATTERN, {{.templateId = 92002, .count = 1}});
    EXPECT_TRUE(totems.setPatternsWarn());
    EXPECT_TRUE(totems.setPatternsWarn(2));
    EXPECT_FALSE(totems.setPatternsWarn(1)) << "of the highest level already";
    EXPECT_FALSE(totems.battlePatternWarn(1));
    EXPECT_TRUE(totems.battlePatternWarn(2));
    EXPECT_TRUE(Profile_Totem::totemCanEquipment(91001));
    EXPECT_FALSE(Profile_Totem::totemCanEquipment(91002));
    for (const int unknown : {0, -1, 11}) EXPECT_FALSE(Profile_Totem::totemStrengWarn(unknown));
}

TEST_F(TotemTest, PatternsAreListedAndDecomposedByClass) {
    receive(GCSingleTotemUpdateMessage{2, {-1, 94001}});
    receive(GCSingleTotemUpdateMessage{1, {91000}});
    setBag(Profile_Bag::TOTEMPATTERN, {{.templateId = 92002}, {.templateId = 91000}, {.templateId = 91001}, {.templateId = 91000}});
    const auto all = totems.getAllNoEquip();
    ASSERT_EQ(all.size(), 6);
    EXPECT_EQ(all[0].totemId, 1);
    EXPECT_EQ(all[1].totemId, 2);
    EXPECT_EQ(all[1].slotIndex, 1);
    EXPECT_EQ(all[1].item.quality, 4);
    EXPECT_EQ(all[2].totemId, 0);

    EXPECT_TRUE(totems.getBagIndex().empty());
    for (const int patternClass : {89, 88, 95, -2}) totems.setfenjieData(patternClass, true);
    EXPECT_EQ(totems.getBagIndex(), (std::vector{2, 4}));
    totems.allTotemDecompose(totems.getBagIndex());
    EXPECT_TRUE(sent(CG_BATCH_BATTLE_PATTERN_DECOMPOSE{{2, 4}}));
    totems.TakeOffTotem(2, 1);
    EXPECT_TRUE(sent(CG_EQUIP_BATTLE_PATTERN{2, 1, -1}));

    totems.setIgNoreSoul(false);
    l_profile->clear();
    EXPECT_FALSE(totems.getfenjieData(89));
    EXPECT_FALSE(totems.isIgNoreSoul());
}
