#include "GameTest.h"
#include "TestServer.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/util/TimeUtil.h"
#include "engine/scene/Director.h"
#include "mvc/framework/SignalListener.h"
#include "network/MessageService.h"
#include "network/Session.h"
#include "network/chat.h"
#include "network/countryContest.h"
#include "network/godBook.h"
#include "network/guild.h"
#include "network/login.h"
#include "network/player.h"
#include "network/shop.h"
#include "network/system.h"

namespace {

struct GateTest : GameTest, SignalListener {
    template <class Request>
    int countSent(const Request& request, int times) {
        int count = 0;
        for (; times > 0; --times) {
            send(request);
            count += bool(sent(request));
        }
        return count;
    }
};

TEST_F(GateTest, FromTheRolesEntryOnRequestsWaitForTheEndOfTheLogin) {
    std::string order;
    on(GC_LOGIN_NOTIC_FINISHED, [&] { order += sent(CG_OPEN_SHOP{1, 0}) ? "sent before" : "not sent"; });
    send(CG_ROLE_ENTER{7});
    send(CG_OPEN_SHOP{1, 0});
    send(CG_REFRESH_SHOP{1});
    send(CG_PING{1});
    send(CG_ENTER_GAME{});
    for (const RequestRecord& request : {RequestRecord(CG_ROLE_ENTER{7}), {CG_PING{1}}, {CG_ENTER_GAME{}}}) EXPECT_TRUE(sent(request));
    receive(GCPingMessage{});
    EXPECT_FALSE(sent(CG_OPEN_SHOP{1, 0}));
    receive(GCLoginNoticFinishedMessage{});
    EXPECT_EQ(order, "sent before");
    EXPECT_TRUE(sent(CG_REFRESH_SHOP{1}));
}

TEST_F(GateTest, ALoginThatWasCutOffHoldsNothingBackLater) {
    send(CG_ROLE_ENTER{7});
    send(CG_REFRESH_SHOP{1});
    l_messageService->disconnect();
    l_messageService->reconnect();
    advance(0.1f);
    send(CG_REFRESH_SHOP{2});
    EXPECT_TRUE(sent(CG_REFRESH_SHOP{2}));
    EXPECT_FALSE(sent(CG_REFRESH_SHOP{1}));
}

TEST_F(GateTest, WhatThePlayerAsksForWithoutAConnectionFollowsTheNextLogin) {
    receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = 7}});
    l_messageService->disconnect();
    send(CG_REFRESH_SHOP{1});
    send(CG_PING{1});
    l_messageService->reconnect();
    advance(0.1f);
    EXPECT_TRUE(sent(CG_HANDSHAKE{}));
    send(CG_ROLE_ENTER{7});
    EXPECT_FALSE(sent(CG_REFRESH_SHOP{1}));
    receive(GCLoginNoticFinishedMessage{});
    EXPECT_TRUE(sent(CG_REFRESH_SHOP{1}));
    EXPECT_FALSE(sent(CG_PING{1}));
}

TEST_F(GateTest, AnOpponentIsAskedForOnceUntilTheServerAnswers) {
    const CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT request{3};
    EXPECT_EQ(countSent(request, 2), 1);
    EXPECT_EQ(floatingText(), "We still wait for an answer");
    receive(GCPingMessage{});
    EXPECT_EQ(countSent(request, 1), 0);
    receive(GCLevelUpMessage{});
    EXPECT_EQ(countSent(request, 1), 1);
}

TEST_F(GateTest, AnIncompleteRequestStaysAloneAtHome) {
    EXPECT_EQ(countSent(CG_REFRESH_SHOP{}, 1), 0);
    EXPECT_NE(takeErrors().find("shopType"), std::string::npos);
    EXPECT_EQ(countSent(CG_REFRESH_SHOP{1}, 1), 1);
}

TEST_F(GateTest, SomeRequestsAreCountedByTheDay) {
    EXPECT_EQ(countSent(CG_REFRESH_SHOP{8}, 21), 20);
    EXPECT_EQ(floatingText(), "No more of this today");
    EXPECT_EQ(countSent(CG_REFRESH_SHOP{3}, 1), 1) << "another shop has a count of its own";
    EXPECT_EQ(countSent(CG_OPEN_SHOP{8, 0}, 30), 30);

    EXPECT_EQ(countSent(CG_GOD_HERO_BOOK_RECRUIT{0}, 2) + countSent(CG_GOD_HERO_BOOK_RECRUIT{1}, 4), 5);
    EXPECT_EQ(floatingText(), "Left today: 3 times");

    receive(GCCharacterDetailInfoMessage{.extraInfo = R"({"characterId": 5})"});
    EXPECT_EQ(countSent(CG_REFRESH_SHOP{8}, 21), 20);
    TimeUtil::serverAhead = 24 * 60 * 60;
    EXPECT_EQ(countSent(CG_REFRESH_SHOP{8}, 21), 20);
    CLOSE_REFRESH_SWITCH = Switch::on;
    EXPECT_EQ(countSent(CG_REFRESH_SHOP{8}, 21), 21);
}

TEST_F(GateTest, AFloodOfEventsIsSpreadOverSeveralPictures) {
    std::string heard;
    on(GC_SYSTEM_NOTICE, [&](const GCSystemNoticeMessage& notice) {
        heard += notice.extraInfo[0];
        send(CG_PING{notice.color});
    });
    on(GC_PROPERTY_CHANGED_NUMBER, [&] { heard += "."; });
    const auto say = [this](char name, size_t size) {
        const GCSystemNoticeMessage notice{.color = name, .extraInfo = std::string(size, name)};
        server->say(notice.layout, &notice);
    };
    const GCPropertyChangedNumberMessage change{.extraInfo = std::string(500, ' ')};
    for (int i = 0; i < 50; ++i) server->say(change.layout, &change);
    say('a', 5000);
    say('b', 5000);
    say('c', 100);
    advance(1 / 30.f);
    EXPECT_EQ(heard, std::string(50, '.') + "ab");
    advance(1 / 30.f);
    EXPECT_EQ(heard, std::string(50, '.') + "abc");
    advance(0.1f);
    for (const char name : {'a', 'b', 'c'}) EXPECT_TRUE(sent(CG_PING{name}));
}

TEST_F(GateTest, ThePlayerWaitsForAnswersThatMatter) {
    const auto waits = [] { return !ui::director().runningScene()->getChildByTag(TagEnum::loadingTag)->getChildren().empty(); };
    receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = 7}});
    session.state = Session::inGame;
    send(CG_PING{1});
    EXPECT_FALSE(waits());
    const GCChatMsgMessage own{.fromRole = {.charId = 7}}, others{.fromRole = {.charId = 8}};
    send(CG_REFRESH_SHOP{1});
    receive(GCSystemNoticeMessage{});
    receive(others);
    EXPECT_TRUE(waits());
    receive(own);
    EXPECT_FALSE(waits());
    send(CG_REFRESH_SHOP{2});
    EXPECT_TRUE(waits());
    receive(GCPingMessage{});
    EXPECT_FALSE(waits());
    send(CG_REFRESH_SHOP{3});
    advance(3.1f);
    EXPECT_TRUE(waits());
    receive(others);
    EXPECT_FALSE(waits()) << "some requests have no answer";
}

TEST_F(GateTest, ASilentServerBehindADeadNetworkIsTold) {
    int told = 0;
    on(g_signal_device_network_close, [&] { ++told; });
    advance(5.1f);
    EXPECT_EQ(told, 0) << "the network is well";
    server->reachable = false;
    advance(4.8f);
    EXPECT_EQ(told, 0);
    advance(0.3f);
    EXPECT_EQ(told, 1);
}

}  // namespace
