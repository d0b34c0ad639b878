#include <dlfcn.h>
#include <netdb.h>

#include <atomic>

#include "GameTest.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/platform/Settings.h"
#include "mvc/framework/SignalListener.h"
#include "network/ByteArray.h"
#include "network/MessageService.h"
#include "network/login.h"
#include "network/player.h"
#include "network/system.h"
#include "tests/LocalServer.h"

// A name server for these tests: it takes its time, and knows two addresses of the host "two.test".
static std::atomic<bool> isAnswering = true;
static std::string portsOfTwo[2];

extern "C" int getaddrinfo(const char* host, const char* port, const addrinfo* wanted, addrinfo** found) {
    static const auto usual = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    while (!isAnswering) usleep(1000);
    if (std::string_view(host) != "two.test") return usual(host, port, wanted, found);
    if (const int error = usual("127.0.0.1", portsOfTwo[0].c_str(), wanted, found)) return error;
    return usual("127.0.0.1", portsOfTwo[1].c_str(), wanted, &(*found)->ai_next);
}

namespace {

// The client on a real connection to a real server.
struct ConnectionTest : GameTest, SignalListener {
    LocalServer server{[] { advance(1 / 30.f); }};
    MessageService& service = replaceService();
    std::string heard;

    static MessageService& replaceService() {
        delete std::exchange(l_messageService, new MessageService);
        session = {};
        return *l_messageService;
    }
    ConnectionTest() {
        settings().setText("isreadprivacy", "true");
        on(g_signal_Socket_Connected, [this] { heard += "connected "; });
        on(g_signal_Socket_Closed, [this] { heard += "closed "; });
        on(g_signal_Socket_Failure, [this] { heard += "failed "; });
        on(GC_PING, [this](const GCPingMessage& ping) { heard += std::to_string(ping.serverTimestamp) + " "; });
    }

    void connect() {
        server.listen();
        service.init(server.host, server.port);
        server.accept();
        hear("connected ");
    }
    void hear(const std::string& expected) {
        server.waitUntil([&] { return heard.size() >= expected.size(); });
        EXPECT_EQ(std::exchange(heard, {}), expected);
    }
    static std::string ping(int time) {
        ByteArray out;
        for (const int n : {14, 507}) out.writeShort(n);
        for (const int n : {0, time}) out.writeInt(n);
        out.writeString("");
        return out.bytes;
    }
    // The next request's number and fields.
    std::string readRequest() {
        const std::string length = server.read(2), rest = server.read(ByteWindow(length).readShort() - 2);
        return std::to_string(ByteWindow(rest.substr(3)).readInt()) + ": " + rest.substr(7);
    }
};

TEST_F(ConnectionTest, WaitsForThePlayersConsent) {
    settings().setText("isreadprivacy", "false");
    service.init(server.host, server.port);
    EXPECT_TRUE(isOpen("AlertTxt"));
    settings().setText("isreadprivacy", "true");
    connect();
}

TEST_F(ConnectionTest, EventsArriveHoweverTheNetworkCutsThem) {
    connect();
    for (const char byte : ping(1)) {
        server.write({&byte, 1});
        server.meanwhile();
    }
    hear("1 ");
    server.write(ping(2) + ping(3) + ping(4).substr(0, 5));
    hear("2 3 ");
    server.write(ping(4).substr(5));
    hear("4 ");
}

TEST_F(ConnectionTest, ALostConnectionIsToldAndCanBeTakenUpAgain) {
    connect();
    server.write(ping(1) + ping(2).substr(0, 9));
    server.hangUp();
    hear("1 closed ");
    service.reconnect();
    server.accept();
    hear("connected ");
    server.write(ping(3));
    hear("3 ");
    server.write({"\0\3?", 3});  // no frame is so short
    hear("closed ");
}

TEST_F(ConnectionTest, WhoHasLeftHearsNothingMore) {
    connect();
    SignalListener leaving;
    leaving.on(GC_PING, [this] { service.disconnect(); });
    server.write(ping(1) + ping(2));
    hear("1 ");
    advance(0.1f);
    EXPECT_EQ(heard, "");
}

TEST_F(ConnectionTest, AfterAFailureTheNextPortIsTried) {
    LocalServer next(server.meanwhile);
    on(g_signal_Socket_Failure, [&] { service.init(next.host, next.port); });
    service.init(server.host, server.port);  // refuses
    advance(2.9f);
    EXPECT_EQ(heard, "");
    hear("failed ");
    next.listen();
    next.accept();
    hear("connected ");
}

TEST_F(ConnectionTest, GivesUpWhenNobodyAnswers) {
    server.ignore();
    service.init(server.host, server.port);
    advance(2.9f);
    EXPECT_EQ(heard, "");
    hear("failed ");
    advance(10);
    EXPECT_EQ(heard, "");
}

TEST_F(ConnectionTest, WaitsForASlowNameServer) {
    isAnswering = false;
    server.listen();
    service.init(server.host, server.port);
    advance(10);
    EXPECT_EQ(heard, "");
    isAnswering = true;
    server.accept();
    hear("connected ");
}

TEST_F(ConnectionTest, AHostsSecondAddressIsTriedWhenTheFirstIsSilent) {
    LocalServer second(server.meanwhile);
    portsOfTwo[0] = std::to_string(server.port);
    portsOfTwo[1] = std::to_string(second.port);
    server.ignore();
    second.listen();
    service.init("two.test", 1);
    hear("failed ");
    service.reconnect();
    second.accept();
    hear("connected ");
}

TEST_F(ConnectionTest, AnEventThatNobodyKnowsAnswersNothing) {
    connect();
    server.read(2);
    session.state = Session::inGame;
    send(CG_CHANGE_ROLE_NAME{});
    ASSERT_TRUE(l_loadingView->isLoading());
    server.write({"\0\4\x7f\1", 4});
    advance(0.2f);
    EXPECT_TRUE(l_loadingView->isLoading());
    server.write(ping(1));
    hear("1 ");
    EXPECT_FALSE(l_loadingView->isLoading());
}

TEST_F(ConnectionTest, WhatHasComeIsHeardAlsoBehindTheEnd) {
    connect();
    session.state = Session::inGame;
    std::string flood;
    for (int time = 1; time < 2000; ++time) flood += ping(time);
    server.write(flood);
    server.hangUp();
    EXPECT_TRUE(server.waitUntil([&] { return heard.find(" 1999 ") != heard.npos; }));
}

TEST_F(ConnectionTest, MayTryAgainLaterButNotForEver) {
    QNSocketTCP socket;
    const auto retriesAfter = [&](float seconds) {
        socket.reconnect(false);
        int polls = 0;
        while (socket.poll() == Socket::State::closed && polls < 200) ++polls;
        EXPECT_NEAR(polls / 30.f, seconds, 0.1f);
        socket.close();
    };
    socket.connect(server.host, server.port);
    socket.close();
    for (int retry = 0; retry < 3; ++retry) retriesAfter(5);
    EXPECT_EQ(heard, "");
    socket.reconnect(false);
    EXPECT_EQ(heard, "closed ");
    retriesAfter(5);
}

TEST_F(ConnectionTest, EachConnectionNumbersItsRequestsAndBeginsWithTheHandshake) {
    connect();
    for (int time = 1; time < 4; ++time) send(CG_PING{time});
    EXPECT_EQ(readRequest(), "0: ");
    for (int time = 1; time < 4; ++time) EXPECT_EQ(readRequest(), std::to_string(time) + ": " + RequestRecord(CG_PING{time}).fields);
    service.disconnect();
    send(CG_PING{8});
    service.reconnect();
    server.accept();
    hear("connected ");
    send(CG_PING{9});
    EXPECT_EQ(readRequest(), "0: ");
    EXPECT_EQ(readRequest(), "1: " + RequestRecord(CG_PING{9}).fields);
}

}  // namespace
