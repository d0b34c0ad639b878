/*
 * Checks the rules of the city map: who holds a city, where a player may attack, how scores and
 * rankings are kept, and when the map closes. Most tests feed server messages into Profile_World
 * and look at its answers or at what was sent back. The last ones open the map windows too, or
 * move a rider through time with advance. Current city, chosen city and guild are shared state, so
 * they must be set before an attack is asked for.
 */
#include "AlertTxt.ui.h"
#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "Player.h"
#include "WorldMainView.ui.h"
#include "WorldPlaces.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/global/model/HeroView.h"
#include "engine/scene/Director.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/command/Command.h"
#include "network/guild.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_World.h"

// Cities 1, 6 and 2 lie on one road; 13 is far away.
struct WorldMapTest : GameTest, SignalListener {
    Profile_World& world = *l_profile->world;
    static constexpr int64_t ownGuild = 0xA2B3C4D5E6F708, otherGuild = 77;

    // The guild arrives as hexadecimal text in a role property, while city messages carry it as a
    // number. "A2B3C4D5E6F708" is therefore ownGuild, but "77" would be 119 and not otherGuild.
    // The role comes first, then its guild.
    void enterAs(int64_t role, const char* guild) {
        receive(GCCharacterDetailInfoMessage{{.roleUUID = role}});
        receive(GCPropertyChangedStringMessage{.roleType = 1, .properties = {{RoleProperty::GUILD_ID, guild}}});
    }
    std::vector<int> ownCities() {
        std::vector<int> ids;
        for (const auto& city : world.getCityForGuid()) ids.push_back(city.id);
        return ids;
    }
    // The guild is always called Owls, whatever its id, so ownership can only be told by the id.
    void capture(int city, int64_t guild) { receive(GCUpdateZhuLuCityNameMessage{{.id = city, .guildName = "Owls", .guildId = guild}}); }
};

TEST_F(WorldMapTest, CitiesBelongToTheGuildThatTookThemLast) {
    std::string notices;
    on(g_signal_SHOW_NEW_CITY_NOTICE, [&](auto& city) { notices += city.guild + " " + city.city + "; "; });
    enterAs(5, "A2B3C4D5E6F708");
    receive(GCEnterZhuLuMapMessage{.citys = {{.id = 1, .guildId = ownGuild}, {.id = 2, .guildId = otherGuild}}});
    capture(2, ownGuild);
    EXPECT_EQ(ownCities(), (std::vector{1, 2}));
    capture(1, otherGuild);
    EXPECT_EQ(ownCities(), std::vector{2});
    EXPECT_EQ(world.getCityGuildId(1), otherGuild);
    // Guild 0 means that the city is free: it leaves the player's list, and no notice is given.
    capture(2, 0);
    EXPECT_EQ(notices, "Owls Northmoor; Owls Brimgate; ") << "nobody holds it now";
    enterAs(5, "0");
    // A player without a guild has id 0 as well, just like a free city. The two must not match, or
    // all free cities would be his.
    receive(GCEnterZhuLuMapMessage{.citys = {{.id = 1, .guildId = 0}}});
    EXPECT_TRUE(ownCities().empty());
}

TEST_F(WorldMapTest, ThePlayerAttacksOneRoadAway) {
    // Makes position 2 of city 13 the bounty. Only because of this is the distant city allowed,
    // and the attack is sent with true once the player has confirmed.
    receive(GCOpenZhuLuOfferRewardMessage{.cityId = 13, .positionIndex = 2});
    world.setCurCityId(1);
    world.setChooseCityId(13);
    world.askAttack(13, 2);
    EXPECT_FALSE(sent(CG_ATTACK_ZHU_LU_POSITION{13, 2, true}));
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_ATTACK_ZHU_LU_POSITION{13, 2, true})) << "the bounty may be anywhere";

    struct {
        int from, chosen;
        // A neighbour, the same city, and any city for a player who stands nowhere yet are
        // allowed; 2 is two roads away from 1. This case comes last, since nothing in the loop
        // closes the alert that it opens.
        bool sends;
    } const cases[] = {{1, 6, true}, {1, 1, true}, {0, 13, true}, {1, 2, false}};
    for (const auto& [from, chosen, sends] : cases) {
        SCOPED_TRACE(chosen);
        receive(GCLogicOperateFailMessage{});
        world.setCurCityId(from);
        world.setChooseCityId(chosen);
        world.askAttack(chosen, 1);
        EXPECT_EQ(bool(sent(CG_ATTACK_ZHU_LU_POSITION{chosen, 1, false})), sends);
        EXPECT_EQ(isOpen("AlertTxt"), !sends);
    }
}

TEST_F(WorldMapTest, RoadsGoOneWayAndHavePoints) {
    EXPECT_EQ(Profile_World::getAPathToCityId(1, 6), 106);
    // 0 stands for no road: the cities aren't neighbours, are the same, or the start is no city.
    for (const auto& [from, to] : {std::pair{1, 2}, {5, 5}, {0, 6}}) EXPECT_EQ(Profile_World::getAPathToCityId(from, to), 0) << from;
    const auto road = Profile_World::getPlayerPath(1, 6);
    ASSERT_EQ(road.size(), 3u);
    EXPECT_EQ(road[2].x, 340);
    world.setCurCityId(4);
    EXPECT_EQ(world.getNearCity(), (std::vector{7, 9, 11, 13}));
}

TEST_F(WorldMapTest, OccupiedPositionsCountForGuilds) {
    // Each position that isn't 0 takes the next character in order: position 1 the first, 3 the
    // second, 4 the third. Position 5 is marked too, but no character is left for it, so it adds
    // no score.
    receive(GCOpenZhuLuCityMessage{
        {.id = 10,
         .playerPositions = {1, 0, 3, 1, 1},
         .characters = {
             {.guildName = "Owls", .serverId = 1}, {.guildName = "Owls", .serverId = 2}, {.guildName = "Owls", .serverId = 1}}}});
    const auto scores = world.getGityScore();
    ASSERT_EQ(scores.size(), 2u) << "guilds of one name on two servers";
    EXPECT_EQ(scores[0].score, 50) << "positions 1 and 4";
    EXPECT_EQ(scores[1].score, 20) << "position 3";
    world.setChooseCityId(10);
    world.setAttackIndex(5);
    EXPECT_EQ(world.getIndexScore(), 10);
    EXPECT_EQ(Profile_World::getRankBonuses(2).size(), 3u);
    EXPECT_TRUE(Profile_World::getRankBonuses(5000).empty());
}

TEST_F(WorldMapTest, OnlyItsOwnRankingsCount) {
    const std::vector<GeneralRankPlayerInfo> players(2);
    receive(GCLocalGeneralRankListMessage{5, players});
    // Lists of another type are empty here. If they were taken by mistake, the two players from
    // before would be gone.
    receive(GCLocalGeneralRankListMessage{3, {}});
    receive(GCCrossGroupRankListMessage{4, players});
    receive(GCCrossGroupRankListMessage{1, {}});
    EXPECT_EQ(world.getWorldRankLocal().size(), 2u);
    EXPECT_EQ(world.getWorldRankCross().size(), 2u);
    // This list is accepted only after the player has asked for it. The sizes 3 and 2 differ, so
    // the later check can't be met by the first message.
    receive(GCCrossGuildRankListMessage{1, std::vector<CrossGuildRankInfo>(3)});
    EXPECT_TRUE(world.getWorldRankGuild().empty()) << "others have asked for it";
    world.askCrossGuildRankList();
    receive(GCCrossGuildRankListMessage{1, std::vector<CrossGuildRankInfo>(2)});
    EXPECT_EQ(world.getWorldRankGuild().size(), 2u);
}

TEST_F(WorldMapTest, WhoHasLostRestsForFiveMinutesAtMost) {
    enterAs(5, "");
    const auto now = TimeUtil::getNowTimeStamp();
    receive(GCChallengeFailedCdTimeMessage{now + 100});
    EXPECT_EQ(world.getFailCdTime(), now + 100);
    receive(GCChallengeFailedCdTimeMessage{now + 1000});
    // The server's time is capped at 5 * 60 = 300 seconds from now, however late it lies.
    EXPECT_EQ(world.getFailCdTime(), now + 300);
    l_profile->clear();
    enterAs(6, "");
    // The rest belongs to the role: role 6 has none, and role 5 finds its own again although the
    // profile was cleared twice in between.
    EXPECT_EQ(world.getFailCdTime(), 0);
    l_profile->clear();
    enterAs(5, "");
    EXPECT_EQ(world.getFailCdTime(), now + 300);
}

TEST_F(WorldMapTest, TheBountyIsForMembersOfGuildsWhileTheMapIsOpen) {
    setSwitches({kSysFuncTypeSwitch::ZHULU});
    setOpenFuncs({kGameFuncType::kWorld});
    receive(GCZhuLuStatusMessage{.status = 1});
    world.askOfficeReward();
    // Switch, function and status are all in order, so the missing guild alone holds the request
    // back.
    EXPECT_FALSE(sent(CG_OPEN_ZHU_LU_OFFER_REWARD{0}));
    enterAs(5, "A2B3C4D5E6F708");
    world.askOfficeReward();
    EXPECT_TRUE(sent(CG_OPEN_ZHU_LU_OFFER_REWARD{0}));
    receive(GCZhuLuStatusMessage{.status = 2});
    EXPECT_FALSE(world.isWorldOpen());
}

TEST_F(WorldMapTest, ARiderLooksAheadAndVanishesAtTheEnd) {
    auto* node = ui::director().runningScene()->addChild(new ui::Node);
    Profile_World::playerAction({.node = node, .path = {{300, 0}, {100, 0}, {200, 0}}, .scale = 0.5f});
    // A plain pointer to a child that the node owns. It is valid only until the rider is removed,
    // so the last checks count the children instead.
    const auto* rider = node->getChildren().at(0).get();
    advance(0.25f);
    EXPECT_NEAR(rider->getPosition().x, 200, 10);
    EXPECT_EQ(rider->getScale().x, 0.5f);
    advance(0.5f);
    // The rider now goes right, from 100 to 200, and is mirrored by a negative scale; on the way
    // left the scale was positive.
    EXPECT_EQ(rider->getScale().x, -0.5f);
    advance(0.5f);
    EXPECT_EQ(node->getChildren().size(), 1u);
    advance(0.5f);
    EXPECT_TRUE(node->getChildren().empty());
}

TEST_F(WorldMapTest, TheMapClosesWhenAllIsOverAlsoDuringAFight) {
    for (const bool isFighting : {false, true}) {
        receive(GCZhuLuStatusMessage{Profile_World::running});
        GameTest::open(WorldMainView{});
        GameTest::open(WorldPlaces{2});
        // The same status once more must leave the open map alone.
        receive(GCZhuLuStatusMessage{Profile_World::running});
        EXPECT_TRUE(isOpen("WorldMainView"));
        // A scene on top stands for the fight, so the end is announced while the map isn't the
        // running scene. The windows must still be gone after the return.
        if (isFighting) ui::director().pushScene(new ui::Scene);
        advance(0.1f);
        receive(GCZhuLuStatusMessage{Profile_World::over});
        if (isFighting) ui::director().popScene();
        advance(1);
        EXPECT_FALSE(isOpen("WorldMainView") || isOpen("WorldPlaces"));
        EXPECT_TRUE(isOpen("WorldEnd"));
        // Without this the second round would find the window of the first and prove nothing.
        l_command->destoryModule("WorldEnd");
    }
}

TEST_F(WorldMapTest, WhoHasLostRestsBeforeTheNextAttack) {
    enterAs(5, "77");
    auto* city = GameTest::open(WorldPlaces{2});
    receive(GCChallengeFailedCdTimeMessage{TimeUtil::getNowTimeStamp() + 20});
    press(city->Place_[0]->Img_row);
    EXPECT_FALSE(sent(CG_ATTACK_ZHU_LU_POSITION{2, 1}));
    EXPECT_NE(floatingText().find("00:20"), std::string::npos) << floatingText();
    // After 20 seconds the rest is over, and the same press now sends city 2, position 1.
    sleep(20);
    press(city->Place_[0]->Img_row);
    EXPECT_TRUE(sent(CG_ATTACK_ZHU_LU_POSITION{2, 1}));
}
