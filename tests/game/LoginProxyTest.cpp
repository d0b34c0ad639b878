#include <map>

#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "base/GlobalConfig.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/model/profile/Profile_Login.h"
#include "network/LoginProxy.h"
#include "network/MessageService.h"
#include "profile/Profile.h"
#include "tests/LocalServer.h"

namespace {

// The web service has one area for each list of servers that is given to it.
struct LoginProxyTest : GameTest {
    LocalServer web{[] { advance(0); }};
    const std::string address = "http://127.0.0.1:" + std::to_string(web.port) + "/";
    SignalListener listener;
    int loaded = 0;
    std::string more;  // in each area

    LoginProxyTest() {
        hostConfig.AREA_LIST_URL = address + "areas";
        hostConfig.resourceServerIP1 = address;
        listener.on(g_signal_Load_ServerList_Finish, [this] { ++loaded; });
        web.listen();
    }
    void answerOne(const std::map<std::string, std::string>& pages) {
        web.accept();
        std::string request;
        while (!request.ends_with("\r\n\r\n")) request += web.read(1);
        const std::string path = request.substr(5, request.find(' ', 5) - 5), page = pages.at(path);
        web.write("HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " + std::to_string(page.size()) + "\r\n\r\n" + page);
        web.hangUp();
    }
    std::string load(const std::vector<std::string>& lists) {
        std::map<std::string, std::string> pages;
        std::string areas;
        for (size_t i = 0; i < lists.size(); ++i) {
            const std::string name = std::to_string(i);
            pages[name] = "<servers>" + lists[i] + "</servers>";
            areas += "<area id='" + name + "' name='Area " + name + "' default='" + (i == 1 ? "1" : "0") + "'><serverlist>" + address +
                     name + "</serverlist>" + more + "</area>";
        }
        pages["areas"] = "<?xml version='1.0'?><areas><!-- all -->" + areas + "</areas>";
        LoginProxy::requestAreaList();
        loaded = 0;
        for (size_t i = 0; i <= lists.size(); ++i) answerOne(pages);
        for (int tries = 0; loaded < static_cast<int>(lists.size()) && tries < 100000; ++tries, usleep(500)) advance(0);
        return chosen();
    }
    static std::string chosen() { return l_global->server.currentArea + ": " + l_global->server.name; }
};

const std::string oak = "<s id='1' name='Oak' url='http://oak.example' status='0' default='0' port='7001'/>";
const std::string elm = "<s id='2' name='Elm' url='http://elm.example' status='2' default='1'/>";
const std::string ash = "<s id='3' name='Ash' url='http://ash.example' status='0' default='1' port='7003'/>";

TEST_F(LoginProxyTest, ChoosesThePlayersServerElseTheDefaultOneElseTheFirst) {
    EXPECT_EQ(load({oak}), "Area 0: Oak");
    EXPECT_EQ(load({elm, oak + ash}), "Area 1: Ash");
    EXPECT_EQ(l_global->server.httpServer, "http://ash.example/");
    EXPECT_EQ(l_global->server.serverIp, "ash.example");
    EXPECT_EQ(l_global->server.port, 7003);
    EXPECT_EQ(l_global->server.serverIndex, "3");

    settings().setText("serverId", "2");
    EXPECT_EQ(load({elm, oak + ash}), "Area 0: Elm");
    EXPECT_EQ(l_global->server.status, 2);
    EXPECT_EQ(l_global->server.port, 7003);  // Elm names none
    LoginProxy::changeServer(LoginProxy::getAreaData()->servers[0]);
    EXPECT_EQ(chosen(), "Area 1: Oak");
    EXPECT_EQ(LoginProxy::getSelectServer().server->id, "1");
    EXPECT_EQ(load({elm, ash}), "Area 1: Oak") << "he may be playing there";
}

TEST_F(LoginProxyTest, ThePlayerGetsTheServerHeHasChosen) {
    const std::string twin = "<s id='2' name='Yew' url='http://yew.example' status='0' default='0' port='7004,7005'/>";
    load({elm, twin});
    const auto chosenOne = LoginProxy::AREA_DATA[1].servers[0];
    LoginProxy::changeServer(chosenOne);
    EXPECT_EQ(chosen(), "Area 1: Yew") << "another area has a server of the same number";
    EXPECT_EQ(l_global->server.ports, (std::vector{7004, 7005}));
    EXPECT_EQ(load({elm, twin}), "Area 1: Yew");
    settings().setText("serverId", "77");
    EXPECT_FALSE(LoginProxy::getSelectServer().server);
}

TEST_F(LoginProxyTest, AnAreaBringsItsSwitches) {
    more = "<GO_MARKET_SWITCH>1</GO_MARKET_SWITCH><GAMENNOTICEURL>https://www.example.com/news</GAMENNOTICEURL>";
    load({oak});
    EXPECT_EQ(GO_MARKET_SWITCH, Switch::on);
    EXPECT_EQ(GAMENNOTICEURL, "https://www.example.com/news");
}

TEST_F(LoginProxyTest, LeavesOutWhatIsIncomplete) {
    EXPECT_EQ(load({"<s id='9'/>" + elm, "</broken>"}), "Area 0: Elm");
    EXPECT_EQ(LoginProxy::AREA_DATA[0].servers.size(), 1u);
    load({});
    for (int tries = 0; tries < 100; ++tries, usleep(500)) advance(0);
    EXPECT_EQ(LoginProxy::AREA_DATA.size(), 2u) << "an empty answer takes nothing away";
}

TEST_F(LoginProxyTest, TellsWhichVersionThereIs) {
    std::string versions;
    const auto ask = [&](const std::string& config) {
        versions.clear();
        LoginProxy::requestNetResConfig([&](const std::string& version, const std::string& files) { versions = version + "," + files; });
        answerOne({{"config.xml", config}});
        for (int tries = 0; versions.empty() && tries < 100000; ++tries, usleep(500)) advance(0);
        return versions;
    };
    EXPECT_EQ(ask("<c><android><v version='9'/></android><ios><v version='1.2' resource_version='34'/><v version='1'/></ios></c>"),
              "1.2,34");
    EXPECT_EQ(ask("<c/>"), ",");
}

TEST_F(LoginProxyTest, WhoOpensTheGameOfflineGetsInAsSoonAsThereIsAList) {
    settings().setText("isreadprivacy", "true");
    l_messageService->disconnect();
    l_profile->login->login();
    answerOne({{"areas", "<areas/>"}});
    advance(6);
    ASSERT_TRUE(isOpen("Globalyesorno"));
    EXPECT_EQ(l_messageService->getHost(), "") << "nobody gets the password before it is known who";

    tap(opened<Globalyesorno>()->Button_yes);
    answerOne({{"areas", "<areas><area id='1' name='A' default='1'><serverlist>" + address + "1</serverlist></area></areas>"}});
    answerOne({{"1", "<servers>" + oak + "</servers>"}});
    for (int tries = 0; !loaded && tries < 100000; ++tries, usleep(500)) ui::director().frame(0);
    if (auto* question = opened<Globalyesorno>()) tap(question->Button_yes);  // on a busy machine the list comes late
    EXPECT_EQ(l_messageService->getHost(), "oak.example");
}

}  // namespace
