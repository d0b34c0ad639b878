#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "Player.h"
#include "base/Services.h"
#include "brimvale/alliancecity/model/BuildingCityExtFunc.h"
#include "brimvale/alliancecity/model/CampCosts.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/command/Command.h"
#include "network/formation.h"
#include "network/hero.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_AllianceCityExt.h"

class CampBuildingTest : public GameTest, protected SignalListener {
protected:
    static constexpr int mainHall = 1, woodYard = 2, heroes = 5, beasts = 6, banquets = 8;
    static constexpr int64_t self = 77, friendly = 78;

    CampBuildingTest() {
        setOpenFuncs({kGameFuncType::kGuild, kGameFuncType::kBeast});
        setSwitches({kSysFuncTypeSwitch::ALLIANCE_CITY_EXT});
        receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = self}});
        receive(GCPropertyChangedStringMessage{.roleType = 1, .properties = {{RoleProperty::GUILD_ID, "1"}}});
        setRole(RoleProperty::LEVEL, 60);
    }
    void build(std::vector<CampBuilding> list) { receive(GCOpenCampBuildingPanelMessage{std::move(list)}); }
    void own(int stone, int wood, int opened = 99, int joined = 99) {
        receive(GCBuildingUpdateNumberDataMessage{0, stone, wood, opened, joined});
    }
    void sitDown(std::vector<int64_t> guests, int seats, int seconds) {
        DinnerDetail table{.deskId = 4, .dinnerType = 1, .guestPostion = seats, .leftTime = seconds, .addBonusPres = {5, 10}};
        for (const auto guest : guests) table.guests.push_back({.charId = guest});
        receive(GCBuildingDinnerDetailInfoMessage{table});
    }
    Profile_AllianceCityExt& camp = *l_profile->alliancecityext;
};

TEST_F(CampBuildingTest, BuildingsRiseWhenAllIsThere) {
    EXPECT_FALSE(camp.canBuildAddLevel(mainHall));
    build({{mainHall, 1}, {woodYard, 1}, {3, 0}, {beasts, 0}});
    own(350, 429);
    l_profile->allianceCity->setCampTempLateId(20);  // level 2
    EXPECT_FALSE(camp.canBuildAddLevel(woodYard)) << "a piece of wood is missing";
    own(350, 430);
    EXPECT_TRUE(camp.canBuildAddLevel(woodYard));
    EXPECT_FALSE(camp.canBuildAddLevel(mainHall)) << "the stone yard is too small";
    EXPECT_FALSE(camp.canBuildAddLevel(beasts)) << "nobody has beasts yet";
    l_profile->allianceCity->setCampTempLateId(13);
    EXPECT_FALSE(camp.canBuildAddLevel(woodYard));

    const auto needs = camp.needsOf(woodYard);
    ASSERT_EQ(needs.size(), 2);
    EXPECT_EQ(needs[0].text, "Main building at level 1");
    EXPECT_TRUE(needs[0].isMet);
    EXPECT_EQ(needs[1].text, "Camp: Tent");
    EXPECT_FALSE(needs[1].isMet);
    EXPECT_EQ(nextLevelCosts(woodYard).at(1).count, 430);

    receive(GCUpdateCampBuildingInfoMessage{{woodYard, 10, true}});
    receive(GCUpdateCampBuildingInfoMessage{{9, 1}});
    EXPECT_FALSE(camp.canBuildAddLevel(woodYard)) << "it is at its highest level";
    EXPECT_EQ(camp.getLevel(9), 0) << "a building that isn't there";
    camp.receiveBuildingProduct(woodYard);
    EXPECT_TRUE(sent(CG_ERCEIVE_BUILDING_PRODUCT{woodYard}));
    camp.receiveBuildingProduct(mainHall);
    EXPECT_EQ(floatingText(), "Nothing to collect yet");
    l_profile->clear();
    EXPECT_EQ(camp.getLevel(woodYard), 0);
}

TEST_F(CampBuildingTest, StationsHavePositions) {
    build({{heroes, 3}});
    receive(GCOpenBuildingPositionPanelMessage{heroes, {11, 12, -1}});
    EXPECT_FALSE(camp.checkIsHasEmptyPos(heroes)) << "the third isn't open yet";
    receive(GCOpenBuildingPositionPanelMessage{heroes, {11, -1}});
    EXPECT_TRUE(camp.checkIsHasEmptyPos(heroes));
    EXPECT_TRUE(camp.redShow());
    receive(GCUpdateCampBuildingInfoMessage{{heroes, 5}});
    EXPECT_TRUE(sent(CG_OPEN_BUILDING_POSITION_PANEL{heroes})) << "it has a new position";

    camp.setNowOpenBuildingId(heroes);
    EXPECT_EQ(camp.checkIsOnPlatform(11), 1);
    EXPECT_EQ(camp.checkIsOnPlatform(99), std::nullopt);
    EXPECT_EQ(camp.getMaxPosiotnCountAndCurCount(heroes).now, 3);
    EXPECT_EQ(camp.curPosNeedOpenLevel(3), 5);
    EXPECT_EQ(camp.curPosNeedOpenLevel(99), 0);
    EXPECT_EQ(camp.getAttributeStr(false, true).at(0).valuestr(), "+240");
    camp.exchangeBuildingPosition(2, 13);
    EXPECT_TRUE(sent(CG_EXCHANGE_BUILIDING_POSITION{heroes, 1, 13}));

    receive(GCHeroListMessage{1, {{.heroUUID = 2, .heroTempID = 61001}}});
    receive(GCBattleColumnListMessage{{{.index = 1, .heroUuid = 2, .assistantBeastIds = {501}}}});
    EXPECT_EQ(Profile_AllianceCityExt::getNameByType(beasts, 501), "Bram Thorne");
    EXPECT_EQ(Profile_AllianceCityExt::getNameByType(beasts, 502), "");
}

TEST_F(CampBuildingTest, WhatRedDotsNeedIsAskedForOnce) {
    camp.requestredallmsg();
    EXPECT_TRUE(sent(CG_OPEN_CAMP_BUILDING_PANEL{}));
    EXPECT_TRUE(sent(CG_OPEN_BUILDING_POSITION_PANEL{heroes}));
    EXPECT_FALSE(sent(CG_OPEN_BUILDING_POSITION_PANEL{beasts}));
    EXPECT_TRUE(sent(CG_BUILDING_OPEN_DINNER_PANEL{}));
    camp.requestredallmsg();
    EXPECT_FALSE(sent(CG_OPEN_CAMP_BUILDING_PANEL{}));
    camp.connectionEnded();
    camp.requestredallmsg();
    EXPECT_TRUE(sent(CG_OPEN_CAMP_BUILDING_PANEL{})) << "the first answers won't come any more";
    l_profile->clear();
    camp.requestredallmsg();
    EXPECT_TRUE(sent(CG_OPEN_CAMP_BUILDING_PANEL{}));
}

TEST_F(CampBuildingTest, TheShopAndTheRankingAreKnown) {
    receive(GCShopInfoMessage{.shopType = 8, .shopItems = {{0, 1, 501}, {1, 1, 502}}});
    receive(GCShopInfoMessage{.shopType = 1, .shopItems = {{0, 1, 7}}});
    receive(GCShopPositionUpdateMessage{8, {1, 0, 502}});
    receive(GCShopPositionUpdateMessage{8, {5, 1, 503}});
    EXPECT_EQ(camp.getChangeShopItems(1).goodsId, 501);
    EXPECT_EQ(camp.getChangeShopItems(2).itemState, 0);
    EXPECT_EQ(camp.getChangeShopItems(6).goodsId, 0);
    receive(GCCrossGroupRankListMessage{5, {{.charId = 1}}});
    receive(GCCrossGroupRankListMessage{1, {}});
    EXPECT_EQ(camp.getProsperityRank().size(), 1);
}

TEST_F(CampBuildingTest, WhoLooksAtATableDoesntSitThere) {
    build({{banquets, 4}});
    own(0, 0, 0, 0);
    camp.setIsHouseMaster(false);
    sitDown({5, 6, 7}, 0b10011, 30);
    EXPECT_FALSE(camp.checkIsJoinDinner());
    EXPECT_EQ(camp.getMsgBuildingDinnerDetailInfo().guests.at(5).charId, 7);
    camp.buildJoinDinner(3);
    EXPECT_TRUE(sent(CG_BUILDING_JOIN_DINNER{4, 5, 2, {5, 10}}));
    EXPECT_EQ(camp.getAddDinnerBonus(), 15);
    sitDown({5, 6, self, 7}, 0b10111, 30);
    EXPECT_TRUE(camp.checkIsJoinDinner());
    EXPECT_EQ(floatingText(), "You are already at a table");
    camp.resetBuildingDinnerDetailInfo();
    EXPECT_FALSE(camp.getIsJoinDinner());
}

TEST_F(CampBuildingTest, ABanquetMayEndWithoutAPlayerWhoLostHisConnection) {
    sitDown({self}, 0b1, 30);
    camp.openDinnerPanel();
    EXPECT_TRUE(camp.getIsJoinDinner());
    camp.connectionEnded();
    EXPECT_TRUE(camp.getIsJoinDinner()) << "most come back soon";
    camp.openDinnerPanel();
    EXPECT_FALSE(camp.getIsJoinDinner()) << "the server will tell";
}

TEST_F(CampBuildingTest, TheHostMayBeginWhenTimeIsUpOrAllAreThere) {
    build({{banquets, 4}});  // two seats
    sitDown({self}, 0b1, 30);
    EXPECT_FALSE(camp.canOpenDinner());
    int told = 0;
    on(g_signal_alliancecityext_reddot, [&] { ++told; });
    sleep(29);
    EXPECT_EQ(camp.getMsgBuildingDinnerDetailInfo().leftTime, 1);
    sleep(1);
    EXPECT_TRUE(camp.canOpenDinner()) << "also after the phone has slept";
    advance(1.1f);
    EXPECT_EQ(told, 1);
    sitDown({self, friendly}, 0b11, 30);
    EXPECT_TRUE(camp.canOpenDinner());

    l_profile->clear();
    told = 0;
    sleep(60);
    advance(2);
    EXPECT_EQ(told, 0) << "the next player waits for nobody";
    EXPECT_FALSE(camp.isTimeDown());
}

TEST_F(CampBuildingTest, BanquetsArePaidAndCounted) {
    build({{banquets, 4}});
    own(0, 0, 2, 0);
    camp.setBanquetLevel(1);
    EXPECT_EQ(floatingText(), "You have given enough banquets for today");
    EXPECT_TRUE(camp.openedAndjoinedDinnerCount()) << "others still invite";
    own(0, 0, 2, 3);
    EXPECT_FALSE(camp.openedAndjoinedDinnerCount());
    EXPECT_FALSE(camp.iscanjoinbanquet());

    own(0, 0, 0, 0);
    camp.setBanquetLevel(1);
    const std::string question = "Shall the guests come? You give them this: Simple banquet.";
    EXPECT_EQ(opened<Globalyesorno>()->Text_1->getString(), question) << "the first is free";
    l_command->destoryModule("Globalyesorno");
    own(0, 0, 1, 0);
    camp.setBanquetLevel(1);
    EXPECT_NE(opened<Globalyesorno>()->Text_1->getString(), question) << "for the second there is no gold";
    camp.buildingOpenDinner();
    EXPECT_TRUE(sent(CG_BUILDING_OPEN_DINNER{1, 2}));
    setRole(RoleProperty::LEVEL, 49);
    EXPECT_FALSE(camp.openedAndjoinedDinnerCount());
}

TEST_F(CampBuildingTest, InvitationsComeAndGo) {
    receive(GCAddBuildingInvitationMessage{.deskId = 4});
    receive(GCAddBuildingInvitationMessage{.deskId = 5});
    EXPECT_TRUE(camp.mailRedDot());
    receive(GCRemoveDinnerInvitationMessage{4});
    EXPECT_EQ(camp.getBuildInvitation().size(), 1);
    l_profile->clear();
    EXPECT_FALSE(camp.mailRedDot());
}
