#include "PracticeServer.h"

#include "GameTest.h"
#include "base/Services.h"
#include "engine/platform/Settings.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/model/signal/Signal.h"
#include "network/MessageService.h"
#include "network/item.h"
#include "network/login.h"
#include "network/system.h"

// The client's messages and the practice server's were written apart, so each finds the other's faults.
class PracticeTest : public GameTest, protected SignalListener {
protected:
    PracticeTest() : unused(std::exchange(l_messageService, &connection)) {}
    ~PracticeTest() override { l_messageService = unused; }

    void enter() {
        on(g_signal_Socket_Connected, [] { send(CG_HANDSHAKE{}); });
        on(GC_HANDSHAKE, [] { send(CG_PLAYER_LOGIN{.account = "anna", .password = "secret", .deviceType = 1, .gameId = 1, .serverId = 1}); });
        on(GC_ROLE_LIST, [](const GCRoleListMessage& list) {
            if (list.roleList.empty())
                send(CG_CREATE_ROLE{1, 2, "Anna"});
            else
                send(CG_ROLE_ENTER{list.roleList[0].roleUUID});
        });
        on(GC_LOGIN_NOTIC_FINISHED, [this] { done = true; });
        settings().setText("isreadprivacy", "true");
        l_messageService->init(server.host, server.port);
        for (int i = 0; i < 500 && !done; ++i) {
            advance(0.02f);
            usleep(10000);
        }
        EXPECT_TRUE(done) << server.log();
    }

    PracticeServer server;
    MessageService connection, *unused;
    bool done = false;
};

TEST_F(PracticeTest, EntersTheGame) { enter(); }

TEST_F(PracticeTest, EntersTheGameByteByByte) {
    server.obey("crumbs");
    enter();
}
