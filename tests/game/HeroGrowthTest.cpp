#include "GameTest.h"
#include "GeneralGrowth.ui.h"
#include "GrowthStep.ui.h"
#include "Player.h"
#include "base/Services.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/command/Command.h"
#include "network/formation.h"
#include "network/hero.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Hero.h"

class HeroGrowthTest : public GameTest, protected SignalListener {
protected:
    using P = HeroProperty;
    static constexpr int64_t captain = 1, bram = 2, isolde = 3;

    HeroGrowthTest() {
        const auto hero = [](int64_t uuid, int templateId) {
            return HeroRecord{.heroUUID = uuid, .leader = uuid == captain, .heroTempID = templateId, .quality = 5};
        };
        receive(GCHeroListMessage{3, {hero(captain, 1001), hero(bram, 61001), hero(isolde, 61002)}});
    }
    void grow(int64_t hero, std::vector<IntKeyValue> properties) {
        receive(GCPropertyChangedNumberMessage{.roleType = 2, .roleUUID = hero, .properties = std::move(properties)});
    }
    const Profile_Hero& heroes = *l_profile->hero;
};

TEST_F(HeroGrowthTest, WhatHasGrownIsKnownAndTold) {
    std::string heard;
    on(g_signal_HERO_Dark_GOLD_UP, [&] { heard += "grown "; });
    on(g_signal_Hero_ColorGlod_Change, [&] { heard += "coloured "; });
    on(g_signal_Hero_FireGlod_Change, [&] { heard += "fire "; });
    const auto told = [&] {
        advance(0.1f);
        return std::exchange(heard, "");
    };

    grow(bram, {{P::darkGoldStar, 3}});
    EXPECT_EQ(told(), "grown ");
    grow(bram, {{P::coloredGoldLevel, 4}, {P::fireGoldLevel + 1, 2}, {P::sublimeLevel, 7}});
    EXPECT_EQ(told(), "coloured fire grown ");
    grow(bram, {{P::coloredGoldLevel, 4}});
    EXPECT_EQ(told(), "grown ") << "it is no news";
    EXPECT_EQ(heroes.getDarkStarId(bram), 3);
    EXPECT_EQ(heroes.getHeroSublimeId(bram), 7);
    EXPECT_EQ(heroes.getFeishengLevelandJingjie(bram).level, 4);
    EXPECT_EQ(heroes.getLuehuoLevelandJingjie(bram).realm, 2);
    EXPECT_EQ(heroes.getDarkStarId(99), 0);
}

TEST_F(HeroGrowthTest, StarsOfDarkGoldCostKeepsakesAndSilver) {
    setSwitches({kSysFuncTypeSwitch::DARKGOLDHERO});
    setBag(Profile_Bag::HERO_FRAGMENT, {{.templateId = 61001, .count = 40}});
    receive(
        GCBattleColumnListMessage{{{.index = 0, .heroUuid = captain}, {.index = 1, .heroUuid = bram}, {.index = 2, .heroUuid = isolde}}});
    for (const int64_t hero : {captain, bram, isolde}) grow(hero, {{P::level, 130}});
    setRole(RoleProperty::SILVER, 199'999);
    EXPECT_FALSE(heroes.darkGoldWarn(bram));
    setRole(RoleProperty::SILVER, 200'000);
    EXPECT_TRUE(heroes.darkGoldWarn(bram));
    EXPECT_FALSE(heroes.darkGoldWarn(isolde)) << "she has no such form";
    ASSERT_EQ(heroes.homeDarkGoldWarn().size(), 1);
    EXPECT_EQ(heroes.homeDarkGoldWarn()[0].herouuid, bram);
    grow(bram, {{P::level, 129}});
    EXPECT_TRUE(heroes.homeDarkGoldWarn().empty());
    grow(bram, {{P::darkGoldStar, 5}});
    EXPECT_FALSE(heroes.darkGoldWarn(bram));
    EXPECT_EQ(heroes.getDarkGoldAttrs(heroes.getInitialId(bram) + 5).at(0).valuestr(), "+20%");
}

TEST_F(HeroGrowthTest, OneTapPaysForOneStar) {
    setSwitches({kSysFuncTypeSwitch::DARKGOLDHERO});
    setBag(Profile_Bag::HERO_FRAGMENT, {{.templateId = 61001, .count = 999}});
    setRole(RoleProperty::SILVER, 999'999);
    const CG_HERO_DARK_GOLD_UPGRADE_STAR raise{bram};
    const auto tapsAgain = [&] {
        l_command->destoryModule("GeneralGrowth");
        press(GameTest::open(GeneralGrowth{bram})->Node_step->Button_raise);
        return bool(sent(raise));
    };
    EXPECT_TRUE(tapsAgain());
    receive(GCPropertyChangedNumberMessage{.roleType = 1, .properties = {{RoleProperty::FOOD, 77}}});
    EXPECT_FALSE(tapsAgain()) << "that was food which comes back by itself";
    setRole(RoleProperty::SILVER, 799'999);
    setBag(Profile_Bag::HERO_FRAGMENT, {{.templateId = 61001, .count = 959}});
    EXPECT_TRUE(tapsAgain());
}

TEST_F(HeroGrowthTest, CollectedSoulsArePaidWithWhatThePlayerChooses) {
    using Cost = KDarkOneKeyCostType;
    Profile_Hero& store = *l_profile->hero;
    EXPECT_FALSE(heroes.soulWarn(bram));
    setRole(RoleProperty::HERO_SOUL, 12);
    setBag(Profile_Bag::HERO_FRAGMENT, {{.templateId = 61002, .count = 4, .quality = 4},
                                        {.templateId = 61001, .count = 6, .quality = 5},
                                        {.templateId = 62002, .count = 90, .quality = 5},
                                        {.templateId = 61005, .count = 90, .quality = 3}});
    std::string materials;
    for (const auto& material : heroes.getbagList(bram)) materials += std::to_string(material.templateId) + " ";
    EXPECT_EQ(materials, "13 61001 61002 ");
    EXPECT_TRUE(heroes.soulWarn(bram));

    const struct {
        Cost cost;
        int worth;
    } cases[] = {{Cost::ORANGE, 35}, {Cost::RED, 35 + 100}, {Cost::ALL, 35 + 100 + 3}, {{true, false, false}, 3}};
    for (const auto& [cost, worth] : cases) {
        store.setCostType(cost);
        EXPECT_TRUE(heroes.checkOwnOrnamentsEnhanceExpEnough(bram, worth)) << worth;
        EXPECT_FALSE(heroes.checkOwnOrnamentsEnhanceExpEnough(bram, worth + 1)) << worth;
    }
    store.setCostType({false, false, false});
    EXPECT_FALSE(heroes.checkOwnOrnamentsEnhanceExpEnough(bram, 0));

    store.setCostType(Cost::ALL);
    EXPECT_EQ(heroes.getCanUpMaxLevel(bram), 0) << "the first level needs 200";
    grow(bram, {{P::darkSoulExp, 70}});
    EXPECT_EQ(heroes.getCanUpMaxLevel(bram), 1);
    EXPECT_EQ(heroes.getOrnamentsEnhanceJustNeedExp(bram, 2), 200 + 300 - 70);
    EXPECT_TRUE(heroes.isCanUpLevel(bram));
    grow(bram, {{P::darkSoulLevel, 9}});
    EXPECT_FALSE(heroes.isCanUpLevel(bram)) << "the tenth needs a star";
    grow(bram, {{P::darkSoulLevel, 50}});
    EXPECT_EQ(heroes.getCanUpMaxLevel(bram), 0);
    EXPECT_FALSE(heroes.soulWarn(bram)) << "there is no next level";

    store.askDarkGoldSoulOneKey(bram, 3, Cost::ORANGE);
    EXPECT_TRUE(sent(CG_HERO_DARK_GOLD_ONE_KEY_SOUL_COLLECT{bram, 3, false, false, R"({"useOrange":true})"}));
}

TEST_F(HeroGrowthTest, SublimationEndsEarlierForOthersThanTheLeader) {
    setBag(Profile_Bag::PRIM, {{.templateId = 94, .count = 1000}});
    const struct {
        int64_t hero;
        int level, last;
    } cases[] = {{captain, 20, 21}, {bram, 15, 16}};
    for (const auto& [hero, level, last] : cases) {
        grow(hero, {{P::level, 200}, {P::sublimeLevel, level}});
        EXPECT_TRUE(heroes.setSublimeWarn(hero));
        grow(hero, {{P::sublimeLevel, last}});
        EXPECT_FALSE(heroes.setSublimeWarn(hero));
        EXPECT_EQ(heroes.getIconList(hero).size(), last - 1);
    }
}

TEST_F(HeroGrowthTest, SkillsOfNirvanaFollowEachOther) {
    const auto canLearn = [&](int tickets, std::vector<int> held) {
        setBag(Profile_Bag::PRIM, {{.templateId = 70, .count = tickets}});
        receive(GCHeroUpdateMessage{{.heroUUID = bram, .heroTempID = 61001, .heroNirvanaSkills = std::move(held)}});
        return heroes.getCanUpHeroNirvana(bram);
    };
    EXPECT_FALSE(canLearn(4, {}));
    EXPECT_TRUE(canLearn(5, {}));
    EXPECT_FALSE(canLearn(9, {1011})) << "its second level costs 10";
    EXPECT_TRUE(canLearn(10, {1011}));
    EXPECT_TRUE(canLearn(6, {1011, 1012, 1013, 1014, 1015})) << "the next skill";
    EXPECT_TRUE(canLearn(6, {1015}));
    EXPECT_FALSE(canLearn(5, {1015}));
    EXPECT_FALSE(canLearn(10, {1015, 1021})) << "it is learned, and its second level costs 11";
    EXPECT_FALSE(canLearn(999, {1221}));
}

TEST_F(HeroGrowthTest, RanksHaveFormsAndSkills) {
    EXPECT_EQ(heroes.getFeishengId(bram), 61001);
    receive(GCHeroUpdateMessage{{.heroUUID = bram, .heroTempID = 61001, .quality = 8}});
    EXPECT_EQ(heroes.getGuizhenId(bram), 181001);
    EXPECT_EQ(heroes.getFeishengId(bram), 61001);
    ASSERT_EQ(heroes.getSkillsByUuid(171001).size(), 3);
    EXPECT_EQ(heroes.getSkillsByUuid(171001)[1].flyState, 2);
    EXPECT_TRUE(heroes.getSkillsByUuidNingyuan(171001).empty());
}
