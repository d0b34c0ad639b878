/*
 * Checks how long the stores of a profile remember things: through a lost connection, through a
 * logout, and for each player apart. play() switches the player, and the tests then tell the
 * stores something and ask whether they still know it. What the server told is dropped at the
 * logout, while some choices of a player come back with that player. Two further tests watch the
 * requests: a pending one is forgotten with its connection, and looking at red dots again asks
 * nothing new.
 */
#include <numeric>

#include "GameTest.h"
#include "Player.h"
#include "TestServer.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "network/MessageService.h"
#include "network/countryContest.h"
#include "network/fiefCity.h"
#include "network/friend.h"
#include "network/guildCamp.h"
#include "network/hero.h"
#include "network/login.h"
#include "network/mail.h"
#include "network/martial.h"
#include "network/melee.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_ASG.h"
#include "profile/Profile_ASGP.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_BaguaZhen.h"
#include "profile/Profile_BattleField.h"
#include "profile/Profile_Breach.h"
#include "profile/Profile_Confer.h"
#include "profile/Profile_Cwar.h"
#include "profile/Profile_Dovran.h"
#include "profile/Profile_Escort.h"
#include "profile/Profile_Friend.h"
#include "profile/Profile_GSWS.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Invasion.h"
#include "profile/Profile_King.h"
#include "profile/Profile_KingHall.h"
#include "profile/Profile_Luanshi.h"
#include "profile/Profile_Mails.h"
#include "profile/Profile_Martial.h"
#include "profile/Profile_Match.h"
#include "profile/Profile_MixBattle.h"
#include "profile/Profile_Rebel.h"
#include "profile/Profile_Talk.h"
#include "profile/Profile_Tomb.h"
#include "profile/Profile_Weapon.h"
#include "profile/Profile_World.h"
#include "profile/Profile_ZZJZGrp.h"

// How long stores remember things. What each holds is tested with its feature.
struct StoreTest : GameTest {
    // A logout followed by a login. The clearing comes first, so that it falls to the player who
    // leaves, before the new role is known.
    void play(int64_t role) {
        l_profile->clear();
        receive(GCCharacterDetailInfoMessage{{.roleUUID = role}});
    }
};

// A line for each store: what the server tells it, and whether it knows that.
TEST_F(StoreTest, WhatConcernsAPlayerOutlivesTheConnectionButNotTheLogout) {
    // A new store needs one row: a name for the failure message, a message from the server, and a
    // question that is answered with no before it and yes after it.
    const struct {
        const char* store;
        std::function<void()> tell;
        std::function<bool()> isKnown;
    } stores[] = {
        {"hero",
         [&] {
             receive(GCHeroListMessage{1, {{.heroUUID = 1}}});
         },
         [] { return l_profile->hero->getHeroDataByUUID(1) != nullptr; }},
        {"confer", [&] { receive(GCCityKnapsackInfoMessage{{{.cityTemplateId = 301}}}); },
         [] { return l_profile->confer->getIsHaveCityInBag(301); }},
        {"martial",
         [&] {
             // The level is in the last digits: 1005 is art 1 at level 5.
             receive(GCUpdateMartialMessage{1, 1, 1005});
         },
         [] { return l_profile->martial->getArtLevel(1) == 5; }},
        {"asgp", [&] { receive(GCTeamInfoMessage{.team = {.teamers = {{.name = "Ann"}}}}); },
         [] { return !l_profile->asgp->getTeamInfor().empty(); }},
        {"allianceCity", [&] { receive(GCOpenGuildCampPanelMessage{.words = "Hello"}); },
         [] { return l_profile->allianceCity->getGuildCampInfo().words == "Hello"; }},
        {"skills of allianceCity",
         [&] {
             receive(GCOpenedSkillTreeMessage{{{1, {{101, 4}}}}});
         },
         [] { return l_profile->allianceCity->getSkillTreeInfo(101) == 4; }},
        {"alliancecityext", [&] { receive(GCOpenCampBuildingPanelMessage{{{.id = 1, .currLevel = 3}}}); },
         [] { return l_profile->alliancecityext->getLevel(1) == 3; }},
        {"banquets of alliancecityext", [&] { receive(GCAddBuildingInvitationMessage{}); },
         [] { return l_profile->alliancecityext->mailRedDot(); }},
        {"battlefield", [&] { receive(GCUpdatePlayerInfoMessage{{.charId = 5}}); },
         [] { return l_profile->battlefield->getSelfData().charId == 5; }},
        {"mixBattle", [&] { receive(GCCrossBigRangeBattleStatusMessage{1}); }, [] { return l_profile->mixBattle->getActionStatus() == 1; }},
        {"world", [&] { receive(GCEnterZhuLuMapMessage{.citys = {{.id = 1}}}); }, [] { return !l_profile->world->getCitysInfo().empty(); }},
        {"cwar", [&] { receive(GCWorldInfoListMessage{.citys = {{}}}); }, [] { return l_profile->cwar->getAllCityCount() > 0; }},
        {"king", [&] { receive(GCKingcraftOpenPanelMessage{.score = 7}); }, [] { return l_profile->king->getKingSore() == 7; }},
        {"kinghall", [&] { receive(GCOpenRankGuessPanelMessage{.leftTime = 60}); }, [] { return l_profile->kinghall->setHomeWarn(); }},
        {"tomb", [&] { receive(GCTombRaiderBeInventMessage{}); }, [] { return l_profile->tomb->getIsInvite(); }},
        {"gsws", [&] { receive(GCCountryUnparalleledPanelMessage{.dan = 2}); }, [] { return l_profile->gsws->getPanelData().dan == 2; }},
        {"Match", [&] { receive(GCLeitaiPanelMessage{.extraInfo = R"({"myStage": 2})"}); },
         [] { return l_profile->Match->getLeiTaiId() == 2; }},
        {"luanshi", [&] { receive(GCLuanshiPanelMessage{.score = 7}); },
         [] { return l_profile->luanshi->getLuanShiPanelData().score == 7; }},
        {"breach", [&] { receive(GCBreachTeamInfoMessage{.teamers = {{}}}); }, [] { return !l_profile->breach->getTeamInfor().empty(); }},
        {"zzjzgrp", [&] { receive(GCTeamInfoMessage{.team = {.teamers = {{}}}, .teamType = 2}); },
         [] { return l_profile->zzjzgrp->isCanCreate(); }},
        {"baguazhen", [&] { receive(GCWxbgPanelInfoMessage{.maxCheckPointId = 7}); },
         [] { return l_profile->baguazhen->getPanelInfo().maxCheckPointId == 7; }},
        {"dovran", [&] { receive(GCDovrandelInfoMessage{.difficulty = 3}); }, [] { return l_profile->dovran->getHardIndex() == 3; }},
        {"rebel", [&] { receive(GCAccumulativeDemageBonusMessage{{{.templateId = 1}}}); },
         [] { return !l_profile->rebel->getRebelGiftList().empty(); }},
        {"invasion", [&] { receive(GCInvasionDetailMessage{.canBuyNum = 2}); }, [] { return l_profile->invasion->getAtkTimes() == 2; }},
        {"escort", [&] { receive(GCConvoyCityListMessage{.cities = {{}}}); }, [] { return !l_profile->escort->getCityList().empty(); }},
    };
    const auto expectKnown = [&](bool isKnown, const char* when) {
        for (const auto& store : stores) EXPECT_EQ(store.isKnown(), isKnown) << store.store << " " << when;
    };
    play(5);
    expectKnown(false, "at first");
    // All are told before one is asked, so a message that wipes the contents of another store
    // would be noticed.
    for (const auto& store : stores) store.tell();
    expectKnown(true, "when it was told");
    l_messageService->disconnect();
    // Losing the connection isn't a logout.
    expectKnown(true, "without a connection");
    play(6);
    expectKnown(false, "as another player");
    // Nothing was kept aside for the first player either: the stores are empty until the server
    // tells them again.
    play(5);
    expectKnown(false, "when the first comes back");
}

TEST_F(StoreTest, WhatWasAskedForIsAskedAgainOnTheNextConnection) {
    bool called = false;
    receive(GCFriendListInfoMessage{{{.charId = 9}}});
    // Stands for a request that is under way. If it stayed set after the connection is gone, its
    // answer would be awaited in vain.
    l_profile->mails->SEND_OPEN_MAIL = true;
    // The callback waits for an answer that can't come on this connection.
    l_profile->friend_->requestFriendList([&] { called = true; });
    l_messageService->disconnect();
    EXPECT_FALSE(l_profile->mails->SEND_OPEN_MAIL);
    // Data differs from requests: the list that was received stays.
    EXPECT_TRUE(l_profile->friend_->isMyFriend(9)) << "who loses the connection goes on playing";

    l_messageService->reconnect();
    advance(0.5f);
    // This answer belongs to the new connection and must not wake the callback of the old one.
    receive(GCFriendListInfoMessage{});
    EXPECT_FALSE(called);
}

// Where a dot is in sight, its rule is asked twice a second.
TEST_F(StoreTest, RedDotsAskTheServerNoMoreThanOnce) {
    // Opens the functions and switches 0 to 299, so that rules aren't cut short by a closed
    // feature before they would ask the server.
    std::vector<int> everything(300);
    std::iota(everything.begin(), everything.end(), 0);
    setOpenFuncs(everything);
    setSwitches(everything);
    const auto lookAtAll = [] {
        // An enum has no ++, so it goes through int. The loop includes kPresents and relies on the
        // values between being consecutive.
        for (auto kind = kHomeFuncWarnType::kAlliance; kind <= kHomeFuncWarnType::kPresents; kind = kHomeFuncWarnType(int(kind) + 1))
            l_profile->isLit(kind);
    };
    lookAtAll();
    // The first look may ask. Forgetting that leaves just the requests of the second look, of
    // which there must be none.
    server->forget();
    lookAtAll();
    EXPECT_FALSE(server->wasAskedAnything());
}

TEST_F(StoreTest, WhatPlayersChoseAndSawIsKeptForEachOfThem) {
    const int ann = 5, ben = 6;
    // A reference to the pointer, not to what it points to, so it stays right if a change of
    // player puts another object there.
    auto& refining = l_profile->weapon->refining;
    auto& stories = *l_profile->talk;
    play(ann);
    refining->weapon_toggle_02 = false;
    // The first question says no and is itself remembered: Ann gets a yes below, though nothing
    // else was set. Ben's first question is a no again.
    EXPECT_FALSE(stories.HasValue(3));
    receive(GCContendIntationLetterMessage{{.value = 8}});
    play(ben);
    EXPECT_TRUE(refining->weapon_toggle_02);
    EXPECT_FALSE(stories.HasValue(3));
    // Ann's rank 8 must not show for Ben, who starts with 0.
    EXPECT_EQ(l_profile->asg->getInviteRank(), 0);
    play(ann);
    // Ann finds her own values again, although play() has cleared the profile twice since she set
    // them.
    EXPECT_FALSE(refining->weapon_toggle_02);
    EXPECT_TRUE(stories.HasValue(3));
    EXPECT_EQ(l_profile->asg->getInviteRank(), 8);
}
