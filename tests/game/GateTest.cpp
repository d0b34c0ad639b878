#include "GameTest.h"
#include "TestServer.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/platform/Settings.h"
#include "mvc/framework/Session.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/model/signal/Signal.h"
#include "network/countryContest.h"
#include "network/login.h"
#include "network/shop.h"
#include "network/system.h"

namespace {

struct GateTest : GameTest, SignalListener {
    std::string getListenerName() const override { return "GateTest"; }
};

TEST_F(GateTest, AnEventReachesItsListeners) {
    int time = 0;
    on(GC_PING, [&](const GCPingMessage& ping) { time = ping.serverTimestamp; });
    receive(GCPingMessage{.serverTimestamp = 1700000000});
    EXPECT_EQ(time, 1700000000);
    send(CG_PING{5});
    EXPECT_TRUE(sent(CG_PING{5}));
    EXPECT_FALSE(sent(CG_PING{5})) << "it was asked for before";
}

}  // namespace
