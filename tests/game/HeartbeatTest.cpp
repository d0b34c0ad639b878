#include "GameTest.h"
#include "base/util/TimeUtil.h"
#include "mvc/framework/SignalListener.h"
#include "network/MessageService.h"
#include "network/Session.h"
#include "network/player.h"
#include "network/system.h"

struct HeartbeatTest : GameTest, SignalListener {
    HeartbeatTest() {
        on(g_signal_device_network_close, [this] { ++deaths; });
        receive(GCCharacterDetailInfoMessage{});  // the role has entered
        session.state = Session::inGame;
        EXPECT_EQ(pings(), 1);
    }
    int pings() {
        int count = 0;
        while (sent(CG_PING{device().time()})) ++count;
        return count;
    }
    int deaths = 0;
};

TEST_F(HeartbeatTest, AsksEveryTwentySecondsHoweverOftenTheServerSpeaks) {
    advance(60);
    EXPECT_EQ(pings(), 0);  // the first answer starts it
    receive(GCPingMessage{});
    for (int minute = 0; minute < 3; ++minute) {
        for (int part = 0; part < 12; ++part) {
            advance(5);
            receive(GCPingMessage{});
        }
        EXPECT_EQ(pings(), 3);
    }
    EXPECT_EQ(deaths, 0);
}

TEST_F(HeartbeatTest, ASilentConnectionIsReportedOnce) {
    receive(GCPingMessage{});
    advance(59);
    EXPECT_EQ(deaths, 0);
    advance(120);
    EXPECT_EQ(deaths, 1);
    EXPECT_EQ(pings(), 3);
}

TEST_F(HeartbeatTest, TheServersClockGoesOnWhileTheDeviceSleeps) {
    const int serverTime = 1700000000;
    receive(GCPingMessage{.serverTimestamp = serverTime});
    sleep(3600);
    EXPECT_EQ(TimeUtil::getNowTimeStamp(), serverTime + 3600);
    advance(1.1f);
    EXPECT_EQ(pings(), 1);  // at once
    receive(GCPingMessage{.serverTimestamp = serverTime + 3000});
    EXPECT_EQ(TimeUtil::getNowTimeStamp(), serverTime + 3000);
}
