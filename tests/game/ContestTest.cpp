/*
 * Tests the state behind the contest's screens, Profile_ASG, without opening a screen. Messages
 * from receive() change the profile, and its getters, warnings and callbacks are checked after
 * each step, so the steps of a test build on one another. A second fixture adds a local web server
 * for the names of game servers: the test itself answers the requests, one connection at a time,
 * and lets the game run on until the callbacks have come.
 */
#include "GameTest.h"
#include "Player.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "mvc/framework/SignalListener.h"
#include "network/countryContest.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_ASG.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"
#include "tests/LocalServer.h"

struct ContestTest : GameTest {
    // Refers to the profile's own object, which must stay in place for the whole test, even
    // through clear().
    Profile_ASG& contest = *l_profile->asg;

    void setPhase(int phase) { receive(GCContendActInfoMessage{.haveChampionship = true, .phase = phase - 1}); }
    void setCounter(int type, int left) { receive(GCDailyDataInfoMessage{{{type, left, 10}}}); }
};

TEST_F(ContestTest, TellsWhetherTheOpponentsAreOthers) {
    // The order matters, since each list is compared with the one before. The first has none
    // before it and counts as unchanged, and a shorter list counts as changed.
    const std::pair<std::vector<int>, bool> cases[] = {
        {{1, 2, 3}, false}, {{1, 2, 3}, false}, {{1, 2, 4}, true}, {{1, 2}, true}, {{1, 2}, false}};
    for (const auto& [ids, areOthers] : cases) {
        GCContendScoreMatchOpponentInfoMessage info;
        for (const int id : ids) info.opponets.push_back({.charId = id});
        receive(info);
        EXPECT_EQ(contest.needRefresh(), areOthers) << testing::PrintToString(ids);
    }
}

TEST_F(ContestTest, RedDots) {
    setPhase(Profile_ASG::SCORE_MATCH);
    setCounter(DailyCounter::CROSS_CONTEND_SCORE_MATCH_ATK_COUNT, 2);
    EXPECT_FALSE(contest.canShowScoreWarn()) << "the function is closed";
    setOpenFuncs({kGameFuncType::kCountryContest});
    EXPECT_TRUE(contest.canShowScoreWarn());
    // Ten fights a day with 2 left make 8 that are used.
    EXPECT_EQ(contest.getScoreMatchAttackCurCount(), 8);

    setPhase(Profile_ASG::CHAMPIONSHIP);
    setCounter(DailyCounter::CONTEND_CHAMPTIONSHIP_ATC_COUNT, 1);
    // A fight in the championship is left, but without a letter it earns no dot; the score match's
    // two fights no longer count in this phase.
    EXPECT_FALSE(contest.canShowScoreWarn() || contest.canShowChampionWarn() || contest.canShowPrizeWarn()) << "nobody has invited him";
    receive(GCContendIntationLetterMessage{});
    EXPECT_TRUE(contest.canShowChampionWarn());
    setCounter(DailyCounter::CONTEND_SCORE_MATCH_WIN_COUNT_TODAY, 4);
    // Four wins reach the prizes for 1 and 3 wins. A waiting prize also lights the dot of the
    // score match, though its phase is over.
    EXPECT_TRUE(contest.canShowScoreWarn() && contest.canShowPrizeWarn()) << "two prizes wait";
    // Prize 2 is taken before prize 1, so the dot must stay until both are.
    receive(GCContendReceivedWinCountBonusIdsMessage{{2}});
    EXPECT_TRUE(contest.canShowPrizeWarn());
    receive(GCContendReceivedWinCountBonusIdsMessage{{2, 1}});
    EXPECT_FALSE(contest.canShowScoreWarn() || contest.canShowPrizeWarn());
}

TEST_F(ContestTest, AWinIsWorthMoreAgainstTheStrong) {
    // No power and power below zero are worth nothing. Growth slows down: from 10000 to 20000 the
    // score rises by 9, from 44 to 53.
    for (const auto& [power, score] : std::map<int, int>{{0, 0}, {5000, 36}, {10000, 44}, {20000, 53}, {100000, 83}, {-1, 0}})
        EXPECT_EQ(contest.getWinScore(power), score) << power;
}

TEST_F(ContestTest, ACountryIsChosenAndItsBestStandInOrder) {
    SignalListener listener;
    int chosen = 0;
    listener.on(g_signal_onChosenCountry, [&] { ++chosen; });
    EXPECT_EQ(contest.getCountryName(), "None");
    // Setting the property to 0 is no choice and must not raise the signal.
    setRole(RoleProperty::CONTEND_COUNTRY, 0);
    EXPECT_EQ(chosen, 0);
    setRole(RoleProperty::CONTEND_COUNTRY, 2);
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(contest.getCountryName(), "Highmere");

    receive(GCContendScoreMatchCountryTopOneMessage{{{.charId = 5, .country = 3}, {.charId = 6, .country = 1}}});
    // Country 1 was sent last but stands first, so the list is sorted by country.
    EXPECT_EQ(contest.getScoreMatchTop1s()[0].charId, 6);
    EXPECT_EQ(contest.getTopDataByCountry(3)->charId, 5);
    // A country without a best player gives a null pointer, which callers have to check for.
    EXPECT_EQ(contest.getTopDataByCountry(2), nullptr);
}

TEST_F(ContestTest, TheChampionshipOpensOnce) {
    std::string opened;
    contest.requestOpenChampionMatch([&] { opened += "first "; });
    // Replaces the first callback, which is never called. It reads the rank while it runs, so the
    // 9 shows that the answer is stored before the callback.
    contest.requestOpenChampionMatch([&] { opened += "second" + std::to_string(contest.getChampionRank()); });
    receive(GCContendEnterChimpionshipInfoMessage{.selfRank = 9, .challengeList = {{.rank = 4, .charId = 5}}});
    // The top list moves the newest rank to 3 but leaves the rank of the challenge at 9.
    receive(GCContendChampionshipTopRankListMessage{{{.rank = 3, .charId = l_profile->role->getRoleCharacterId()}}});
    EXPECT_EQ(contest.getChampionRank(), 9) << "a challenge names the rank that its opponents were chosen for";
    EXPECT_EQ(contest.getNewestChampionRank(), 3);
    // A second answer must not call the callback again.
    receive(GCContendEnterChimpionshipInfoMessage{});
    EXPECT_EQ(opened, "second9");
}

TEST_F(ContestTest, AnInvitationCountsUntilTheChampionshipEnds) {
    setPhase(Profile_ASG::CHAMPIONSHIP);
    EXPECT_FALSE(contest.isInvited());
    receive(GCContendIntationLetterMessage{{.invationFromType = 1, .value = 8}});
    EXPECT_TRUE(contest.isInvited());
    receive(GCContendBuyAttackCountSuccessMessage{2});
    EXPECT_EQ(contest.getInvitePlace() + std::to_string(contest.getInviteRank()), "Score match8") << "more fights are no letter";
    for (const int phase : {Profile_ASG::SCORE_MATCH, Profile_ASG::OVER}) {
        setPhase(phase);
        EXPECT_FALSE(contest.isInvited()) << phase;
    }
}

TEST_F(ContestTest, TheNextPlayerFindsNothingOfThisOne) {
    receive(GCContendReceivedWinCountBonusIdsMessage{{1}});
    l_profile->clear();
    EXPECT_FALSE(contest.haveGottenPrize(1));
}

struct ServerNamesTest : ContestTest {
    // The function given here runs a frame of the game, so that the client can go on while the
    // server waits for it.
    LocalServer web{[] { advance(1 / 60.f); }};
    std::string names;

    ServerNamesTest() {
        web.listen();
        const std::string address = "http://127.0.0.1:" + std::to_string(web.port);
        // Both hosts are the same server; the paths /one and /two tell which of them was asked.
        hostConfig.HOSTS = {address + "/one", address + "/two"};
    }

    void ask(int serverId) {
        contest.getServerName([this](const std::string& name) { names += name + ";"; }, serverId);
    }
    std::string answer(const std::string& status, const std::string& body) {
        web.accept();
        // Read byte by byte up to the empty line that ends the request, since reading on would
        // wait for bytes that never come.
        std::string request;
        while (!request.ends_with("\r\n\r\n")) request += web.read(1);
        web.write("HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body);
        web.hangUp();
        // Cuts the request off before "/server", which leaves the method and the host's path, such
        // as "GET /one".
        return request.substr(0, request.find("/server"));
    }
    void await(size_t length) {
        // The number of tries is limited, so a missing answer ends in a failed comparison and not
        // in an endless wait.
        for (int tries = 0; names.size() < length && tries < 100000; ++tries, usleep(500)) advance(1 / 60.f);
    }
};

TEST_F(ServerNamesTest, AreFetchedOnceFromTheFirstHostThatHasThem) {
    // Server 0 gets an empty name at once, without a request.
    ask(0);
    EXPECT_EQ(names, ";");
    // Three questions before the first answer share one request, and the second host is asked only
    // because the first fails.
    for (const int server : {3, 4, 5}) ask(server);
    EXPECT_EQ(answer("404 Not Found", ""), "GET /one");
    EXPECT_EQ(answer("200 OK", "<all><s index='3' name='Oak'/><s index='5' name='Elm'/></all>"), "GET /two");
    // The length of the whole expected string: 1 + 4 + 9 + 4 characters. Server 4 is missing from
    // the answer and gets its number as a name.
    await(18);
    EXPECT_EQ(names, ";Oak;Server 4;Elm;");
    // No answer is given this time, so the name has to come from memory.
    ask(5);
    EXPECT_EQ(names, ";Oak;Server 4;Elm;Elm;");
}

TEST_F(ServerNamesTest, FallBackToTheNumber) {
    ask(3);
    for (int host = 0; host < 2; ++host) answer("500 Error", "");
    await(9);
    // After both hosts have failed, another server gets its fallback at once, without a new round
    // of requests.
    ask(4);
    EXPECT_EQ(names, "Server 3;Server 4;");
}
