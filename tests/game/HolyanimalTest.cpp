#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "network/formation.h"
#include "network/item.h"
#include "network/shop.h"
#include "profile/Profile.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Holyanimal.h"

// Beasts 501 and 502 are of quality 3, 503 and 504 of 4, 601 and 602 of 5.
class HolyanimalTest : public GameTest, protected SignalListener {
protected:
    HolyanimalTest() {
        setOpenFuncs({kGameFuncType::kBeast});
        setSwitches({kSysFuncTypeSwitch::HOLY_ANIMAL});
    }
    void give(int templateId, int count) {
        receive(
            GCItemUpdateMessage{{.bagId = 13, .index = static_cast<int16_t>(templateId % 1000), .templateId = templateId, .count = count}});
    }
    void help(std::vector<int> beasts) {
        std::vector<BattleColumn> columns;
        for (const int beast : beasts)
            columns.push_back({.index = static_cast<int8_t>(columns.size() + 1), .heroUuid = 10 + beast, .assistantBeastIds = {beast}});
        receive(GCBattleColumnListMessage{columns});
    }
    const Profile_Holyanimal& store = *l_profile->holyanimal;
};

TEST_F(HolyanimalTest, EachBeastIsThereOnceAndGoesWithThePlayer) {
    int level = 0;
    on(g_signal_SET_ANIMAL_LEVEL_UP, [&](const BeastInfo& beast) { level = beast.soulForceLevel; });
    receive(GCBeastUpdateMessage{{.beastTemplateId = 501, .soulForceLevel = 9}});
    EXPECT_TRUE(store.getAnimalList().empty());
    receive(GCBeastListMessage{{{.beastTemplateId = 501, .soulForceLevel = 3}, {.beastTemplateId = 601, .soulForceLevel = 4}}});
    receive(GCBeastAddMessage{{.beastTemplateId = 501, .soulForceLevel = 5}});
    EXPECT_EQ(store.getAllSoulLevel(), 9);
    receive(GCBeastUpdateMessage{{.beastTemplateId = 501, .soulForceLevel = 6, .star = 2}});
    EXPECT_EQ(level, 6);
    EXPECT_EQ(store.getAnimalStar(501), 2);
    EXPECT_EQ(store.getAnimalByTempId(501)->quality, 3);
    EXPECT_TRUE(sent(CG_BEAST_MASTER_PANEL{}));

    receive(GCBeastRecruitInfoMessage{.extraInfo = R"({"juniorTotalCount": 5, "seniorTotalCount": "2"})"});
    receive(GCBeastRecruitResultMessage{.extraInfo = R"({"juniorTotalCount": 6})"});
    receive(GCBeastRecruitInfoMessage{});
    EXPECT_EQ(store.getTotalRecruitCount().junior, 6);
    EXPECT_EQ(store.getTotalRecruitCount().senior, 2);
    EXPECT_TRUE(sent(CG_BATTLE_SHOP_INFO{12}));

    l_profile->clear();
    EXPECT_TRUE(store.getAnimalList().empty());
    EXPECT_EQ(store.getTotalRecruitCount().junior, 0);
}

TEST_F(HolyanimalTest, PairsOfTheHandbookKeepTheirLevelWhateverComesFirst) {
    receive(GCBeastHandbookMessage{{}, {13, 42, 999}});
    receive(GCBeastListMessage{{{.beastTemplateId = 501, .star = 3}, {.beastTemplateId = 502, .star = 3}}});
    EXPECT_EQ(store.getHandBookLocal(), (std::map<int, int>{{1, 13}, {2, 21}, {3, 31}, {4, 42}}));
    EXPECT_FALSE(store.handBookCanLevelUpWarn()) << "the next level wants four stars";
    receive(GCBeastUpdateMessage{{.beastTemplateId = 501, .star = 4}});
    EXPECT_FALSE(store.handBookCanLevelUpWarn()) << "of both";
    receive(GCBeastUpdateMessage{{.beastTemplateId = 502, .star = 4}});
    EXPECT_TRUE(store.handBookCanLevelUpWarn());
    receive(GCBeastHandbookMessage{{}, {14}});
    EXPECT_FALSE(store.handBookCanLevelUpWarn());
}

TEST_F(HolyanimalTest, BeastsGrowWithFoodAndFragments) {
    // At level 10 a beast of quality 3 needs 150 points, and 501 likes clover (10 points), wild carrots (15) and hazelnuts (40).
    BeastInfo beast{.beastTemplateId = 501, .soulForceLevel = 10, .star = 1, .soulForceCurExp = 20};
    receive(GCBeastListMessage{{beast}});
    beast = store.getAnimalList()[0];
    give(63, 100);
    give(52, 5);
    give(55, 1);
    EXPECT_FALSE(store.animalLevelUpWarn(beast));
    give(55, 2);
    EXPECT_TRUE(store.animalLevelUpWarn(beast));
    beast.soulForceLevel = 100;
    give(52, 999999);
    EXPECT_FALSE(store.animalLevelUpWarn(beast)) << "there are no more levels";
    beast.soulForceLevel = Profile_Holyanimal::getBeastMaxLevelByBeastTemplateId(beast.beastTemplateId);
    EXPECT_FALSE(store.animalLevelUpWarn(beast)) << "this beast has no more";
    EXPECT_EQ(Profile_Holyanimal::getAnimalFoods(601).size(), 12);
    EXPECT_EQ(Profile_Holyanimal::getBeastMaxLevelByBeastTemplateId(601), 100);
    EXPECT_EQ(Profile_Holyanimal::getBeastMaxLevelByBeastTemplateId(501), 80);

    // The second star takes 20 fragments and 20000 silver.
    setRole(RoleProperty::SILVER, 20000);
    give(450001, 19);
    EXPECT_FALSE(store.animalStarWarn(beast));
    give(450001, 20);
    EXPECT_TRUE(store.animalStarWarn(beast));
    setRole(RoleProperty::SILVER, 19999);
    EXPECT_FALSE(store.animalStarWarn(beast));
    beast.star = 5;
    EXPECT_FALSE(store.animalStarWarn(beast));

    EXPECT_FALSE(store.isPieceWarn()) << "the player has the beast already";
    give(450002, 20);
    EXPECT_TRUE(store.isPieceWarn());
    EXPECT_TRUE(store.isHolyAnimalWarn());
    setOpenFuncs({});
    EXPECT_FALSE(store.isHolyAnimalWarn());
}

TEST_F(HolyanimalTest, ABetterBeastCanSupportOneThatHelpsAHero) {
    const TestTables tables(R"(
        create table Holyanimals_BeastHandbookTemplateVO (key);
        create table Holyanimals_BeastTemplateVO as select 1 key, 6 qualityIndex union all select 2, 5 union all select 3, 5)");
    const auto warns = [&](BeastInfo tested, BeastInfo second, BeastInfo third) {
        tested.beastTemplateId = 1, second.beastTemplateId = 2, third.beastTemplateId = 3;
        receive(GCBeastListMessage{{tested, second, third}});
        return store.animalYuanHuWarn(store.getAnimalList()[0]);
    };
    help({1, 3});
    EXPECT_TRUE(warns({}, {}, {}));
    EXPECT_FALSE(warns({}, {.helpedBeast = 9}, {})) << "one supports another already, and one helps a hero itself";
    EXPECT_TRUE(warns({}, {.darkHelpedBeast = 9}, {}));
    help({1});
    EXPECT_FALSE(warns({.equippedBeast = 2}, {.star = 3, .helpedBeast = 1}, {.star = 3}));
    EXPECT_TRUE(warns({.equippedBeast = 2}, {.star = 3, .helpedBeast = 1}, {.star = 4}));
    EXPECT_TRUE(store.allAnimalYuanHuWarn());
    EXPECT_FALSE(store.allAnimalZhuLiWarn());
    help({2});
    EXPECT_FALSE(store.allAnimalYuanHuWarn()) << "it doesn't help any more";
}

TEST_F(HolyanimalTest, AHeroIsFreedOfItsBeastAtOnce) {
    receive(GCBeastListMessage{{{.beastTemplateId = 501}, {.beastTemplateId = 502}}});
    help({501, 502});
    EXPECT_FALSE(store.isAnimalNotInFormat());
    l_profile->holyanimal->freeBestFromHero(1, 10 + 501);
    EXPECT_TRUE(sent(CG_BEAST_DOWN_ASSIST{1}));
    ASSERT_EQ(store.getCanChooseAnimalList().size(), 1);
    EXPECT_EQ(store.getCanChooseAnimalList()[0].beastTemplateId, 501);
}

TEST_F(HolyanimalTest, TheMasterTrainsWhileHeCanLearn) {
    EXPECT_FALSE(store.animalTrainWarn());
    for (const auto& [force, level, warns] : {std::tuple{1, 1, false}, {2, 29, true}, {2, 30, false}}) {
        receive(GCBeastMasterPanelMessage{.soulForceCanUse = force, .level = level});
        EXPECT_EQ(store.animalTrainWarn(), warns) << force << " " << level;
    }
    EXPECT_FALSE(store.isRececruitWarn());
    receive(GCDailyDataInfoMessage{{{62, 0, 1}, {63, 1, 1}}});
    EXPECT_TRUE(store.isRececruitWarn());
}
