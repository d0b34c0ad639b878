#include "KingHall.tables.h"
#include "Player.h"
#include "PracticeTest.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/ByteArray.h"
#include "network/EventRecord.h"
#include "network/arena.h"
#include "network/blacksmith.h"
#include "network/countryContest.h"
#include "network/foodWar.h"
#include "network/guild.h"
#include "network/guildWar.h"
#include "network/kingcraft.h"
#include "network/rebel.h"
#include "network/system.h"
#include "network/zhuLu.h"
#include "profile/Profile.h"
#include "profile/Profile_KingHall.h"

struct KingHallTest : GameTest, SignalListener {
    Profile_KingHall& hall = *l_profile->kinghall;
    int rankings = 0;
    static constexpr int64_t self = 9, ownGuild = 77;

    KingHallTest() {
        on(g_signal_OPEN_All_RANK, [this] { ++rankings; });
        receive(GCCharacterDetailInfoMessage{{.roleUUID = self}});
    }
    void ask(int kind, int page) {
        hall.setFuncId(kind);
        hall.setIndex(page);
        if (page == 1) hall.sendPage1Meg();
        if (page == 2) hall.sendPage2Meg();
        if (page == 3) hall.sendPage3Meg();
    }
    const RankHallRow& row(int place) { return hall.getBreachRankList().at(place); }
};

TEST_F(KingHallTest, TheServersClockMaySayAnything) {
    for (const int time : {-400'000, INT32_MIN, INT32_MAX}) {  // 32 bits say that it is 1901 from 2038 on
        receive(GCPingMessage{.serverTimestamp = time});
        EXPECT_NE(Profile_KingHall::getShowDay(), "");
    }
}

TEST_F(KingHallTest, EachKindHasTitlesForItsPages) {
    EXPECT_TRUE(hall.getRankTile().empty() && hall.getrankPlayeTile().empty());
    EXPECT_EQ(hall.getPageNum(), 0);
    size_t pages = 0, values = 0;
    for (const auto kind : kingHall_GuessRankTemplateVO.getKeyList()) {
        hall.setFuncId(static_cast<int>(kind));
        pages += hall.getRankTile().size();
        values += hall.getrankPlayeTile().size();
        EXPECT_EQ(hall.getRankTile().size(), static_cast<size_t>(hall.getPageNum()));
    }
    EXPECT_EQ(pages, 38u);
    EXPECT_EQ(values, 29u);
    setRole(RoleProperty::LEVEL, 40);
    EXPECT_TRUE(Profile_KingHall::checkCanVisible(6));
    EXPECT_FALSE(Profile_KingHall::checkCanVisible(11));
    EXPECT_TRUE(Profile_KingHall::checkCanVisible(26)) << "no row hides it";
}

TEST_F(KingHallTest, OnlyTheRankingThatWasAskedForIsShown) {
    const std::vector<GeneralRankPlayerInfo> players{{.charId = 5, .rank = 1, .rankValue = 70}, {.charId = self, .rank = 2, .serverId = 3}};
    ask(8, 1);
    EXPECT_TRUE(sent(CG_LOCAL_GENERAL_RANK_LIST{2}));
    receive(GCLocalGeneralRankListMessage{5, players});
    receive(GCCrossGeneralRankListMessage{2, players});
    EXPECT_EQ(rankings, 0) << "others have asked for these";
    receive(GCLocalGeneralRankListMessage{2, players});
    EXPECT_EQ(row(0).rankValue, "70");
    EXPECT_EQ(row(0).myRank, 2);
    EXPECT_EQ(row(1).serverId, 3);

    hall.sendPage3Meg();
    EXPECT_FALSE(sent(CG_LOCAL_GENERAL_RANK_LIST{2})) << "there is no third page";
    hall.setFuncId(25);
    receive(GCGuessStarRankMessage{1, {.rank = 40}, players});
    EXPECT_EQ(row(0).myRank, 40) << "the screen asks for the first page by itself";
}

TEST_F(KingHallTest, GuildsAreRankedOnceWhateverTheAnswerCallsItself) {
    receive(GCGuildDetailPanelMessage{{.id = ownGuild, .level = 3}});
    const GCCrossGuildRankListMessage list{9, {{.guildId = ownGuild, .guildName = "Owls", .value = 8, .rank = 4, .leaderName = "Ann"}}};
    receive(list);
    ask(10, 2);
    EXPECT_TRUE(sent(CG_CROSS_GROUP_GUILD_RANK_LIST{1}));
    receive(list);
    receive(GCCrossGuildRankListMessage{2, {}});
    ASSERT_EQ(hall.getBreachRankList().size(), 1u);
    EXPECT_TRUE(row(0).isGuild);
    EXPECT_EQ(row(0).myRank, 4);
    EXPECT_EQ(row(0).page, 2);
}

// Of rankings that differ from the usual: who is first, what it goes by, and the player's rank.
TEST_F(KingHallTest, AllRecordsBecomeTheSameRows) {
    setSwitches({kSysFuncTypeSwitch::TARN_GM_OPEN, kSysFuncTypeSwitch::KING_CRAFT});
    setRole(RoleProperty::REBEL_ACCUMULATIVE_DAMAGE_RANKING, 6);
    receive(GCKingcraftOpenPanelMessage{.localServerRank = 3, .crossServerRank = 30});
    receive(GCArenaInfoMessage{.selfRankInfo = {.rank = 12}});
    const RoleBrief ann{.charId = 5, .name = "Ann"}, own{.charId = self, .name = "Me"};
    const GCKingcraftRankListMessage kings{{{.rankValue = 1, .name = "Cyn"}}, {{.rankValue = 2, .name = "Lou"}}};
    const auto expect = [this](int kind, int page, const auto& answer, const char* name, const char* value, int myRank) {
        SCOPED_TRACE(kind);
        ask(kind, page);
        receive(answer);
        ASSERT_EQ(hall.getBreachRankList().size(), 1u);
        EXPECT_EQ(row(0).name, name);
        EXPECT_EQ(row(0).rankValue, value);
        EXPECT_EQ(row(0).myRank, myRank);
    };
    expect(1, 1, GCBlacksmithRankMessage{1, {.rank = 8}, {{.rank = 1, .character = ann, .value = 7}}}, "Ann", "7", 8);
    expect(3, 1, GCGuessCrossTeamRankListMessage{1, -1, {{.name = "Ben"}}}, "Ben", "0", 0);
    expect(5, 1, kings, "Lou", "2", 3);
    expect(5, 2, kings, "Cyn", "1", 30);
    expect(17, 1, GCRespGuildLevelRankMessage{2, {{.name = "Owls", .level = 9}}}, "Owls", "9", 2);
    expect(18, 1, GCRespGuildRaidRankMessage{2, {{.name = "Owls", .level = 9}}}, "Owls", "", 2);
    expect(19, 2, GCGuildWarGuildRankMessage{{{.guildName = "Owls", .totalScore = 4}}}, "Owls", "4", 0);
    expect(20, 1, GCRebelAccumulativeDamageRankingMessage{{{.name = "Dan", .accumulateDamager = 250000}}}, "Dan", "250K", 6);
    expect(22, 1, GCTopRankListMessage{{{.name = "Eve", .rank = 1}}}, "Eve", "1", 12);
    expect(24, 1, GCPlayerRankMessage{2, {.rank = 5}, {{.character = ann, .value = 1ll << 40}}}, "Ann", "1099511627776", 5);

    ask(19, 2);
    receive(GCGuildWarMemberRankMessage{{{.character = ann}, {.character = own}}});
    EXPECT_EQ(row(0).name, "Ann") << "that isn't the page of the guilds";
}

TEST_F(KingHallTest, TheAnswerToAGuessIsNoRanking) {
    receive(GCCrossRankTop3PlayersMessage{{{.name = "Ann"}, {.name = "Ben"}}});
    const std::string guess("\1\2\0\0\0", 5);  // under the same number: the ranking, the place, not rewarded yet
    l_msgSender->receiveMessage(*readEvent(GC_CROSS_RANK_TOP_3_PLAYERS, ByteWindow(guess)));
    EXPECT_EQ(hall.getTopPlayer().size(), 2u);
    receive(GCCrossRankTop3PlayersMessage{});
    EXPECT_TRUE(hall.getTopPlayer().empty());
}

TEST_F(KingHallTest, ContestsThatAreClosedHaveNoFirstPage) {
    using Switch = kSysFuncTypeSwitch;
    const struct {
        int kind, needed;
        std::function<void()> begin;
        RequestRecord request;
    } cases[] = {
        {1, Switch::TARN_GM_OPEN, [] {}, CG_BLACKSMITH_RANK{1}},
        {7, Switch::ZHULU, [this] { receive(GCZhuLuStatusMessage{.status = 2}); }, CG_LOCAL_GENERAL_RANK_LIST{5}},
        {9, Switch::ASG, [this] { receive(GCContendActInfoMessage{.haveChampionship = true, .phase = 3}); },
         CG_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST{}},
        {11, Switch::ALLIANCE_GRANARY, [this] { receive(GCFoodWarActStatusMessage{.status = 1}); }, CG_LOCAL_GENERAL_RANK_LIST{3}},
    };
    for (const auto& [kind, needed, begin, request] : cases) {
        SCOPED_TRACE(kind);
        setSwitches({});
        begin();
        ask(kind, 1);
        EXPECT_FALSE(sent(request));
        EXPECT_EQ(floatingText(), "This isn't open yet");
        setSwitches({needed});
        hall.sendPage1Meg();
        EXPECT_TRUE(sent(request));
    }
}

TEST_F(KingHallTest, WhoIsNewInAGuildDoesNotSeeItsWar) {
    const auto join = [this](int daysAgo) {
        const int now = static_cast<int>(TimeUtil::getNowTimeStamp());
        receive(GCGuildMemberPanelMessage{{{.characters = {{.charId = self}}, .joinTimeSecond = now - daysAgo * 86400}}});
    };
    const auto ask = [this] {
        hall.sendPage1Meg();
        return bool(sent(CG_GUILD_WAR_MEMBER_RANK{}));
    };
    hall.setFuncId(19);
    EXPECT_FALSE(ask());
    EXPECT_EQ(floatingText(), "Not open yet");
    receive(GCPropertyChangedStringMessage{.roleType = 1, .properties = {{RoleProperty::GUILD_ID, "4D"}}});
    join(1);
    receive(GCGuildWarActStatusMessage{.actStatus = 2, .guildStatus = 1});
    EXPECT_FALSE(ask());
    receive(GCGuildWarActStatusMessage{.actStatus = 3, .guildStatus = 1});
    EXPECT_TRUE(ask());
    join(0);
    EXPECT_FALSE(ask());
    EXPECT_EQ(floatingText(), "You can see this from the day after you have joined your guild");
}

TEST_F(KingHallTest, AGuessCanBeMadeLostWonAndRewarded) {
    const auto isLit = [] { return l_profile->isLit(kHomeFuncWarnType::kKingHall); };
    EXPECT_FALSE(isLit());
    EXPECT_EQ(hall.getActivityName(), "");
    const struct {
        GCOpenRankGuessPanelMessage panel;
        bool isLit;
    } cases[] = {{{.rankGuessType = 4, .leftTime = 90}, true},
                 {{.rankGuessType = 4}, false},
                 {{.rankGuessType = 4, .guessRank = 2, .leftTime = 90}, false},
                 {{.rankGuessType = 4, .guessRank = 2}, false},
                 {{.rankGuessType = 4, .guessRank = 2, .guessSuccess = true}, true},
                 {{.rankGuessType = 4, .guessRank = 2, .guessSuccess = true, .receiveWinGuessBonus = true}, false}};
    int number = 0;
    for (const auto& [panel, expected] : cases) {
        receive(panel);
        EXPECT_EQ(isLit(), expected) << ++number;
    }
    EXPECT_EQ(hall.getActivityName(), "King craft");
    receive(GCOpenRankGuessPanelMessage{.rankGuessType = 9, .leftTime = 125});
    EXPECT_EQ(hall.getActivityName(), "");
    sleep(5);
    EXPECT_EQ(hall.getKingPanelInfo().leftTime, 120);
    sleep(500);
    EXPECT_EQ(hall.getKingPanelInfo().leftTime, 0);
}

TEST_F(KingHallTest, AWeekHasThreeGuesses) {
    std::map<std::string, int> days;
    for (int day = 0; day < 7; ++day, sleep(86400)) ++days[Profile_KingHall::getShowDay()];
    EXPECT_EQ(days, (std::map<std::string, int>{{"Monday and Tuesday", 2}, {"Wednesday and Thursday", 2}, {"Friday to Sunday", 3}}));
}

TEST_F(PracticeTest, EachRankingOfTheHallComes) {
    enter();
    auto& hall = *l_profile->kinghall;
    bool hasCome = false;
    on(g_signal_OPEN_All_RANK, [&] { hasCome = true; });
    for (int kind = 1; kind <= 25; ++kind) {
        hall.setFuncId(kind);
        const bool isClosed = kind == 7 || kind == 9 || kind == 11 || kind == 19;  // the first page, while nobody fights
        for (int page = isClosed ? 2 : 1; page <= hall.getPageNum(); ++page) {
            hasCome = false;
            if (page == 1) hall.sendPage1Meg();
            if (page == 2) hall.sendPage2Meg();
            if (page == 3) hall.sendPage3Meg();
            EXPECT_TRUE(comes([&] { return hasCome; })) << kind << ", page " << page;
            EXPECT_FALSE(hall.getBreachRankList().empty()) << kind << ", page " << page;
        }
    }
}
