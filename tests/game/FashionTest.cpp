#include "GameTest.h"
#include "Hero.tables.h"
#include "Player.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "network/hero.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Fashion.h"
#include "profile/Profile_Hero.h"

// Fashions 1 and 2 are made after heroes of quality 3.
class FashionTest : public GameTest, protected SignalListener {
protected:
    FashionTest() { wear(0); }
    void wear(int id) {
        receive(GCHeroListMessage{
            1, {{.heroUUID = 1, .leader = true, .heroTempID = 61001, .intProperties = {{HeroProperty::transformid, id}}}}});
    }
    Profile_Fashion& fashions = *l_profile->fashion;
};

TEST_F(FashionTest, TheLeaderLooksLikeTheHeroOfItsFashion) {
    const auto& heroes = hero_HeroTemplateVO;
    EXPECT_EQ(fashions.getFashionBodyIconId(61001), heroes.getBodyId(61001));
    wear(3);
    EXPECT_EQ(fashions.getFashionHeroId(61001), 62001);
    EXPECT_EQ(fashions.getFashionHeadIconId(61001), heroes.getHeadId(62001));
    EXPECT_EQ(fashions.getFashionModelsIconId(61001).horseId, heroes.getRideModelId(62001));
    wear(999);
    EXPECT_EQ(fashions.getFashionHeroId(61001), 61001);
}

TEST_F(FashionTest, TheRedDotShowsWhatIsBetter) {
    setOpenFuncs({kGameFuncType::fashion});
    setSwitches({kSysFuncTypeSwitch::FASHION});
    EXPECT_FALSE(fashions.isShowFashionWarn());
    receive(GCTransformListMessage{{{.id = 2, .level = 4, .attachLevelId = 3}, {.id = 1, .attachLevelId = 1}, {.id = 99}}});
    EXPECT_EQ(fashions.getFashionList().size(), 8);
    EXPECT_EQ(fashions.getFashionDataById(3)->attachLevelId, 1);
    EXPECT_EQ(fashions.getColourFashionList().size(), 2);
    EXPECT_TRUE(fashions.isShowFashionWarn()) << "the leader could wear one";
    wear(2);
    EXPECT_FALSE(fashions.isShowFashionWarn());

    // Level 5 costs 7 spirits and 7500 silver.
    setBag(Profile_Bag::PRIM, {{.templateId = 36, .count = 7}});
    EXPECT_FALSE(fashions.isShowFashionWarn());
    setRole(RoleProperty::SILVER, 7500);
    EXPECT_TRUE(fashions.isShowFashionWarn());
    receive(GCTransformInfoMessage{{.id = 2, .level = 50, .attachLevelId = INT_MAX}});
    EXPECT_FALSE(fashions.isShowFashionWarn()) << "there is no higher level";
    receive(GCTransformInfoMessage{{.id = 3}});
    EXPECT_TRUE(fashions.isShowFashionWarn());
    setSwitches({});
    EXPECT_FALSE(fashions.isShowFashionWarn());

    l_profile->clear();
    EXPECT_FALSE(fashions.checkHasFashionInfo()) << "they were another player's";
}

TEST_F(FashionTest, ARebirthReturnsWhatWasPaid) {
    receive(GCTransformListMessage{{{.id = 1, .level = 3, .attachLevelId = 3}}});
    const auto returned = fashions.getFashionChongShengBonus(1);
    EXPECT_EQ(returned.spirit, 1 + 3 + 4);
    EXPECT_EQ(returned.silver, 1500 * 6);
    EXPECT_EQ(returned.attach, 20 + 40);
    EXPECT_EQ(fashions.getFashionFuLingCost(1), 60);
    EXPECT_EQ(fashions.getFashionChongShengBonus(99).attach, 0);
}

TEST_F(FashionTest, ManyChangesAskForTheRedDotOnce) {
    int asked = 0;
    on(g_signal_update_fashion_warn, [&] { ++asked; });
    receive(GCTransformInfoMessage{{.id = 1}});
    advance(0.4f);
    receive(GCItemUpdateMessage{{.bagId = 1, .index = 1, .templateId = 36}});
    advance(0.4f);
    EXPECT_EQ(asked, 0);
    setRole(RoleProperty::SILVER, 5);
    advance(0.6f);
    EXPECT_EQ(asked, 1);
    advance(1);
    EXPECT_EQ(asked, 1);
}
