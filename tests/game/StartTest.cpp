/*
 * Checks how the client starts: when the login scene appears, how an account named in the options
 * logs in at once, how the signal bus passes on leaving and returning, and how the list of
 * checksums is read. The fixture swaps the SDK for a store that reports ready when the test says
 * so, and the safe for one that keeps nothing. Scenes change in frames, so the tests turn the
 * director by hand between steps.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "GameClient.h"
#include "Options.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "engine/platform/Files.h"
#include "engine/platform/SecretStore.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Framework.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/framework/init.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/BattleChecksums.h"
#include "network/MessageService.h"
#include "sdk/SdkManager.h"
#include "tests/LocalServer.h"

using ui::director;
using AppEvent = ui::Director::AppEvent;

struct StartTest : testing::Test {
    struct Store : SdkManager {
        // Held back here, so that a test can look at the time before the store is ready.
        std::function<void()> ready;
        void initSDK(std::function<void()> done) override { ready = std::move(done); }
    } store;
    struct NoSafe : SecretStore {
        void read(const std::string&, Receiver done) override { done(""); }
        void write(const std::string&, const std::string&) override {}
    } noSafe;
    // Puts the store in place while the members are built and keeps the former one for the
    // destructor. store must be declared before it.
    SdkManager* const desktop = std::exchange(l_sdk, &store);

    StartTest() { useSecretStore(&noSafe); }
    ~StartTest() override {
        useSecretStore(nullptr);
        l_sdk = desktop;
    }
};

TEST_F(StartTest, TheLoginSceneOpensOnceTheStoreIsReady) {
    // The width has to be set before the start, which derives the margins: 960 are shown around
    // the 720, so 120 go to each side, from -120 to 840.
    director().screen.width = 720;
    GameClient::start({.open = {"AnnounceMain"}, .agree = true});
    EXPECT_EQ(director().screen.minX, -120);
    EXPECT_EQ(director().screen.maxX, 840);
    director().frame(0);
    // A frame alone opens nothing as long as the store isn't ready.
    EXPECT_FALSE(director().runningScene());
    store.ready();
    director().frame(0);
    ASSERT_TRUE(director().runningScene());
    EXPECT_EQ(director().runningScene()->getName(), "LoginScene");
    // The scene came with the last frame; the module named in the options takes one more.
    director().frame(0);
    EXPECT_TRUE(l_command->getModuleByName("AnnounceMain"));
    l_command->destoryModuleAll();
}

TEST_F(StartTest, WhoIsNamedAtTheStartLogsInAtOnce) {
    // The server turns frames while it waits, or the client in the same thread would never get to
    // connect.
    LocalServer gameServer([] { director().frame(1 / 30.f); });
    gameServer.listen();
    // The host and port named in the options must win over this list.
    hostConfig.AREA_LIST_URL = "http://" + gameServer.host + ":1/areas";  // which would have other servers
    GameClient::start({.host = gameServer.host, .port = gameServer.port, .account = "Ann", .agree = true});
    store.ready();
    gameServer.accept();
    EXPECT_EQ(settings().text("uname"), "Ann");
    l_messageService->disconnect();
    l_command->destoryModuleAll();
}

TEST_F(StartTest, TheBusTellsWhenTheApplicationLeavesAndReturns) {
    std::string heard;
    SignalListener listener;
    listener.on(g_signal_ENTER_BACKGROUND_EVENT, [&] { heard += "left "; });
    listener.on(g_signal_ENTER_FOREGROUND_EVENT, [&] { heard += "back "; });
    director().sendAppEvent(AppEvent::background);
    EXPECT_EQ(heard, "left ");
    director().sendAppEvent(AppEvent::foreground);
    EXPECT_EQ(heard, "left back ");
}

TEST_F(StartTest, AMissingListOfChecksumsHoldsNobodyUp) {
    // The process number keeps runs at the same time out of each other's folders.
    hostConfig.DOWNLOAD_PATH = testing::TempDir() + "checksums" + std::to_string(getpid()) + "/";
    ASSERT_TRUE(Files::write(hostConfig.DOWNLOAD_PATH + "list", "config/a.txt 0f_3\nconfig/b.txt 1e_4\n"));
    int calls = 0;
    readRemoteMd5File("list", [&] { ++calls; });
    EXPECT_EQ(CDN_BATTLE_CONFIG_MD5S, (std::map<std::string, std::string>{{"config/a.txt", "0f_3"}, {"config/b.txt", "1e_4"}}));
    // A list that can't be read empties the map, so no old checksums stay behind, and still calls
    // back, so that the caller goes on.
    readRemoteMd5File("missing", [&] { ++calls; });
    EXPECT_TRUE(CDN_BATTLE_CONFIG_MD5S.empty());
    EXPECT_EQ(calls, 2);
    std::filesystem::remove_all(hostConfig.DOWNLOAD_PATH);
}
