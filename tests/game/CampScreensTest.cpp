#include "A_buildGeneral.ui.h"
#include "A_buildList.ui.h"
#include "A_buildMain.ui.h"
#include "A_buildMainView.ui.h"
#include "A_buildRank.ui.h"
#include "A_buildShop.ui.h"
#include "A_buildUp.ui.h"
#include "GameTest.h"
#include "Globalyesornomark.ui.h"
#include "Player.h"
#include "RankRow.ui.h"
#include "TestTables.h"
#include "TownStreet.ui.h"
#include "base/ServerSwitches.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/Command.h"
#include "network/campBuilding.h"
#include "network/formation.h"
#include "network/hero.h"
#include "network/pet.h"
#include "network/rankHall.h"
#include "profile/DailyCounter.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_AllianceCityExt.h"

// The player's camp and its buildings.
class CampScreensTest : public GameTest {
protected:
    enum { mainHall = 1, woodYard, stoneYard, heroes = 5, beasts, advisors, shop = 9 };

    CampScreensTest() {
        setOpenFuncs({kGameFuncType::kGuild});
        setSwitches({kSysFuncTypeSwitch::ALLIANCE_CITY_EXT});
        setRole(RoleProperty::LEVEL, 60);
        l_profile->allianceCity->setCampTempLateId(40);
        std::vector<CampBuilding> buildings;
        for (int id = mainHall; id <= shop; ++id) buildings.push_back({id, 3, id == woodYard});
        receive(GCOpenCampBuildingPanelMessage{std::move(buildings)});
        own(5000, 5000);
    }
    void own(int stone, int wood) { receive(GCBuildingUpdateNumberDataMessage{.prosperity = 900, .stoneCount = stone, .woodCount = wood}); }
};

TEST_F(CampScreensTest, TheMapLeadsIntoBuildingsAndBringsWhatTheyMake) {
    auto* map = open(A_buildMainView{});
    EXPECT_EQ(map->Text_fn->getString(), "900");
    advance(0.6f);
    EXPECT_TRUE(map->Button_get1->isVisible());
    EXPECT_FALSE(map->Button_get2->isVisible());
    press(map->Button_get1);
    EXPECT_TRUE(sent(CG_ERCEIVE_BUILDING_PRODUCT{woodYard}));
    receive(GCUpdateCampBuildingInfoMessage{{woodYard, 3, false}});
    advance(0.6f);
    EXPECT_FALSE(map->Button_get1->isVisible());

    press(map->Node_6->Btn_site);
    EXPECT_EQ(floatingText(), "This isn't open yet");
    press(map->Node_2->Btn_site);
    EXPECT_TRUE(isOpen("A_buildWood"));
    EXPECT_EQ(l_profile->alliancecityext->getNowOpenBuildingId(), woodYard);
}

TEST_F(CampScreensTest, ABuildingRisesOnceAllIsThere) {
    auto* yard = open("A_buildStone");
    own(5000, 10);
    press(dynamic_cast<A_buildMainControl*>(yard)->Button_upgrade);
    auto* panel = opened<A_buildUp>();
    press(panel->Button_up);
    EXPECT_FALSE(sent(CG_LEVEL_UP_BUILDING{stoneYard}));
    own(5000, 5000);
    press(panel->Button_up);
    EXPECT_TRUE(sent(CG_LEVEL_UP_BUILDING{stoneYard}));
    receive(GCUpdateCampBuildingInfoMessage{{stoneYard, 10, false}});
    EXPECT_FALSE(panel->Button_up->isVisible()) << "there is no higher level";
    EXPECT_TRUE(panel->Text_MaxLv->isVisible());
}

TEST_F(CampScreensTest, AHeroGetsAPlaceAndLeavesIt) {
    receive(GCHeroListMessage{
        1, {{.heroUUID = 2, .battleState = 1, .heroTempID = 61001}, {.heroUUID = 3, .battleState = 1, .heroTempID = 61002}}});
    receive(GCBattleColumnListMessage{{{.index = 1, .heroUuid = 2}, {.index = 2, .heroUuid = 3}}});
    auto* hall = dynamic_cast<A_buildGeneralControl*>(open("A_buildGeneral"));
    receive(GCOpenBuildingPositionPanelMessage{heroes, {3, -1, 0, 0, 0}});
    auto places = cells<CampPlace>(hall);
    ASSERT_EQ(places.size(), 5);
    EXPECT_TRUE(places[0]->Image_hero->isVisible());
    EXPECT_TRUE(places[2]->Image_lock->isVisible());
    press(places[1]->Button_add);
    auto units = cells<A_buildListCell>(opened<A_buildList>());
    ASSERT_EQ(units.size(), 2);
    EXPECT_FALSE(units[1]->Button_select->isEnabled()) << "he has another place";
    press(units[0]->Button_select);
    EXPECT_TRUE(sent(CG_EXCHANGE_BUILIDING_POSITION{heroes, 1, 2}));
    EXPECT_FALSE(isOpen("A_buildList"));

    receive(GCOpenBuildingPositionPanelMessage{heroes, {3, 2, 0, 0, 0}});
    press(cells<CampPlace>(hall)[1]->Image_hero);
    press(cells<A_buildListCell>(opened<A_buildList>())[0]->Button_down);
    EXPECT_TRUE(sent(CG_EXCHANGE_BUILIDING_POSITION{heroes, -1, 2}));
    EXPECT_TRUE(isOpen("A_buildList")) << "another one can have the place";
}

TEST_F(CampScreensTest, WhoHasLeftTheTeamKeepsHisPlace) {
    setOpenFuncs({kGameFuncType::kGuild, kGameFuncType::kBeast, kGameFuncType::kCamp});
    setSwitches({kSysFuncTypeSwitch::ALLIANCE_CITY_EXT, kSysFuncTypeSwitch::HOLY_ANIMAL, kSysFuncTypeSwitch::PET_GOLD});
    receive(GCPetListMessage{{{.petUUID = 7, .battleState = 3, .petTempID = 1}}});
    const auto isThere = [&](const char* module, int building, int64_t who) {
        auto* hall = dynamic_cast<A_buildGeneralControl*>(open(module));
        receive(GCOpenBuildingPositionPanelMessage{building, {who, -1, 0, 0, 0}});
        return cells<CampPlace>(hall).at(0)->Image_hero->isVisible() && !cells<CampPlace>(hall).at(1)->Image_hero->isVisible();
    };
    EXPECT_TRUE(isThere("A_buildanimals", beasts, 501));
    EXPECT_TRUE(isThere("A_buildJunshi", advisors, 7));
    receive(GCHeroListMessage{1, {{.heroUUID = 2, .heroTempID = 61001}}});
    EXPECT_TRUE(isThere("A_buildGeneral", heroes, 2));
}

TEST_F(CampScreensTest, ThePlayerFindsHimselfAmongTheMostProsperous) {
    receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = 77}});
    auto* best = open(A_buildRank{});
    EXPECT_TRUE(sent(CG_CROSS_GROUP_RANK_LIST{5}));
    receive(GCCrossGroupRankListMessage{5, {{.charId = 5, .rank = 1}, {.charId = 77, .rank = 2}}});
    EXPECT_EQ(best->Text_rank_num->getString(), "2");
    EXPECT_TRUE(ranked(GeneralRankPlayerInfo{.charId = 77}, {}).isOwn);
    receive(GCCrossGroupRankListMessage{5, {{.charId = 5, .rank = 1}}});
    EXPECT_NE(best->Text_rank_num->getString(), "2");
    EXPECT_EQ(cells<RankRow>(best).size(), 1);
}

TEST_F(CampScreensTest, TheShopSellsWhatItsLevelOpens) {
    auto* market = open(A_buildShop{});
    receive(GCShopInfoMessage{.shopType = 8, .shopItems = {{0, 1, 803}, {1, 0, 804}, {2, 1, 805}, {3, 1, 806}}});
    advance(0.1f);
    EXPECT_TRUE(market->Item1->Button_3->isVisible());
    EXPECT_TRUE(market->Item2->Image_ygm->isVisible()) << "it is sold";
    EXPECT_TRUE(market->Item4->Node_lock->isVisible());
    setRole(RoleProperty::ZHU_BI, 399);
    press(market->Item1->Button_3);
    EXPECT_FALSE(sent(CG_BUY_SHOP_ITEM{8, 0}));
    l_command->destoryModule("Globalsuoyin");
    setRole(RoleProperty::ZHU_BI, 400);
    press(market->Item1->Button_3);
    EXPECT_TRUE(sent(CG_BUY_SHOP_ITEM{8, 0}));
}

TEST_F(CampScreensTest, ADoubleTapChangesTheShopsGoodsOnce) {
    receive(GCDailyDataInfoMessage{{{DailyCounter::GUILD_BUILDING_SHOP_FREE_COUNT, 5, 5}}});
    auto* market = open(A_buildShop{});
    press(market->Button_Refresh);
    EXPECT_TRUE(sent(CG_REFRESH_SHOP{8}));
    receive(GCShopInfoMessage{.shopType = 8, .shopItems = {{0, 1, 804}}});
    tapThere(market->Button_Refresh);
    EXPECT_FALSE(sent(CG_REFRESH_SHOP{8}));
}

TEST_F(CampScreensTest, WhatTheShopSellsForGoldIsBoughtOrNothing) {
    GOLD_COST_CONFIRM = Switch::on;
    setRole(RoleProperty::GOLDOFGIFT, 1000);
    auto* market = open(A_buildShop{});
    for (const int later : {804, 803}) {
        receive(GCShopInfoMessage{.shopType = 8, .shopItems = {{0, 1, 803}}});
        {
            const TestTables tables(
                "create table Shop_WorldWarShopItemTemplateVO as select 803 key, 1 costCurrencys_key0, 50 costCurrencys_value0");
            press(market->Item1->Button_3);
        }
        receive(GCShopInfoMessage{.shopType = 8, .shopItems = {{0, 1, later}}});
        press(opened<Globalyesornomark>()->Button_yes);
        EXPECT_EQ(sent(CG_BUY_SHOP_ITEM{8, 0}), later == 803);
    }
}
