#include <algorithm>

#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "Login.ui.h"
#include "TestServer.h"
#include "base/GlobalConfig.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kServerShowAlertBox.h"
#include "brimvale/enum/kServerStatus.h"
#include "brimvale/enum/kTipsWeight.h"
#include "brimvale/guide/model/GuideModel.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/login/model/AntiAddictionInfo.h"
#include "brimvale/scene/LoginScene.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "engine/text/Text.h"
#include "engine/widget/ListView.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/framework/Tips.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"
#include "network/MessageService.h"
#include "network/Session.h"
#include "network/battle.h"
#include "network/guide.h"
#include "network/login.h"
#include "network/payment.h"
#include "network/player.h"
#include "network/shop.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_Role.h"
#include "profile/RoleProperty.h"

namespace {

const LangBuilder text{.langs = {2000000001, 1}};  // the one with the key 1 in the extraInfo

struct LoginTest : GameTest, SignalListener {
    using GameTest::open;
    Profile_Login& login = *l_profile->login;

    LoginTest() {
        session.state = Session::greeting;
        settings().setText("isreadprivacy", "true");
        login.pUserName = "anna";
        login.pPassword = "geheim";
    }

    static Globalyesorno::Control* question() { return dynamic_cast<Globalyesorno::Control*>(l_command->getModuleByName("Globalyesorno")); }
    void finishLogin() {
        receive(GCCharacterDetailInfoMessage{{.roleUUID = 5, .name = "Anna"}});
        receive(GCLoginNoticFinishedMessage{});
    }
};

TEST_F(LoginTest, TheAccountIsSentAndItsPasswordKeptOnlyInTheSafe) {
    hostConfig.AppVersion = "1.2";
    hostConfig.PQAPPID = "app";
    l_global->server.serverId = 7;
    l_global->server.serverIndex = "s7";
    receive(GCHandshakeMessage{});
    EXPECT_TRUE(sent(CG_PLAYER_LOGIN{
        .account = "anna",
        .password = "geheim",
        .cookieValue = "",
        .deviceType = 1,
        .deviceModel = device().model(),
        .deviceOSVersion = device().systemVersion(),
        .deviceUUID = "",
        .appversion = "1.2",
        .localeType = "zh_CN",
        .gameId = 0,
        .serverId = 7,
        .extraInfo = R"({"platform":20,"channelId":"","appId":"app","loginServerId":"s7","mac":"","imei":"","coopid":"","bundleid":""})",
    }));
    EXPECT_TRUE(secrets.empty());  // it may be wrong
    receive(GCRoleListMessage{{{.roleUUID = 5}}});
    EXPECT_TRUE(sent(CG_ROLE_ENTER{5}));
    EXPECT_EQ(settings().text("uname"), "anna");
    EXPECT_EQ(settings().text("serverId"), "7");
    EXPECT_EQ(settings().text("password"), "");
    ASSERT_EQ(secrets.size(), 1);
    EXPECT_EQ(secrets.begin()->second, "geheim");

    login.pUserName = login.pPassword = "";
    login.loadAccount([] {});
    EXPECT_EQ(login.pUserName + " " + login.pPassword, "anna geheim");
    login.forgetAccount();
    EXPECT_EQ(secrets.begin()->second, "");
    settings().setText("password", "alt");  // of an earlier version
    login.loadAccount([] {});
    EXPECT_EQ(login.pPassword + settings().text("password"), "alt");
    login.forgetAccount();
    login.loadAccount([] {});
    EXPECT_EQ(login.pUserName + login.pPassword + settings().text("uname") + secrets.begin()->second, "");
}

TEST_F(LoginTest, ANewAccountNeedsANameAndAPassword) {
    settings().setText("uname", "anna");
    auto* screen = open(Login{});
    const auto play = [&](const std::string& account, const std::string& password) {
        screen->TextField_account->setString(account);
        screen->TextField_password->setString(password);
        press(screen->Button_play);
        return login.pUserName == account;
    };
    EXPECT_FALSE(play("", "geheim"));
    EXPECT_FALSE(play("  ", "geheim"));
    EXPECT_FALSE(play("bert", ""));
    EXPECT_EQ(ui::TextField::focused(), screen->TextField_password);
    EXPECT_TRUE(play("bert", "geheim"));
    screen->TextField_password->type("geheimer");
    press(screen->Button_play);
    screen->TextField_password->type("am geheimsten");
    EXPECT_EQ(screen->TextField_password->getString(), "am geheimsten") << "that one was refused";
}

TEST_F(LoginTest, TheKeptPasswordGoesToNoNewServerUnasked) {
    receive(GCHandshakeMessage{});
    l_global->server.serverIp = "evil.example";  // as the list says that comes during the login
    receive(GCRoleListMessage{{{.roleUUID = 5}}});
    login.showLoginScene();
    l_global->server.serverIp = "";
    login.login();
    EXPECT_FALSE(question());
    l_messageService->disconnect();
    l_global->server.serverIp = "evil.example";
    login.login();
    ASSERT_TRUE(question());
    EXPECT_FALSE(l_messageService->isConnected());
    tap(question()->Button_no);
    login.pUserName = "Anna";  // on the login screen, which fills in the password
    login.pPassword = "geheim";
    login.login();
    ASSERT_TRUE(question());
    tap(question()->Button_yes);
    advance(0.1f);
    EXPECT_TRUE(sent(CG_HANDSHAKE{}));

    l_messageService->disconnect();
    l_global->server.serverIp = "other.example";
    login.pPassword = "typed anew";
    login.login();
    EXPECT_FALSE(question());
}

TEST_F(LoginTest, ThePlayerChoosesAmongRolesOnlyOnce) {
    const GCRoleListMessage two{{{.roleUUID = 5}, {.roleUUID = 0x17}}};
    receive(GCHandshakeMessage{});
    receive(two);
    EXPECT_FALSE(sent(CG_ROLE_ENTER{5}));
    receive(GCCharacterDetailInfoMessage{{.roleUUID = 0x17}});
    receive(two);
    EXPECT_TRUE(sent(CG_ROLE_ENTER{0x17}));
    l_profile->clear();
    l_messageService->disconnect();
    l_messageService->reconnect();
    advance(0.1f);
    receive(GCHandshakeMessage{});
    hostConfig.RECORD_LOGIN_UUID = "17";
    receive(two);
    EXPECT_TRUE(sent(CG_ROLE_ENTER{0x17}));
}

TEST_F(LoginTest, ThePlayerMayTakeHisTimeToChooseAndTheServerToAnswer) {
    receive(GCHandshakeMessage{});
    receive(GCRoleListMessage{});
    advance(300);
    EXPECT_FALSE(question());
    send(CG_LOGIN_GET_NAME{1});
    EXPECT_TRUE(sent(CG_LOGIN_GET_NAME{1}));

    receive(GCRoleListMessage{{{.roleUUID = 5}}});  // the new one
    advance(62);
    ASSERT_TRUE(question());
    tap(question()->Button_yes);
    advance(50);
    EXPECT_FALSE(question());
    advance(12);
    ASSERT_TRUE(question());
    finishLogin();
    advance(1.1f);
    EXPECT_FALSE(question()) << "he is in the game";
    EXPECT_TRUE(l_messageService->isConnected());
}

TEST_F(LoginTest, StepsThatComeTwiceAreHeardOnce) {
    receive(GCHandshakeMessage{});
    receive(GCRoleListMessage{{{.roleUUID = 5}}});
    server->forget();
    receive(GCRoleListMessage{{{.roleUUID = 5}}});
    finishLogin();
    receive(GCHandshakeMessage{});
    receive(GCRoleListMessage{{{.roleUUID = 5}}});
    EXPECT_FALSE(sent(CG_ROLE_ENTER{5}));
    EXPECT_TRUE(session.isServerDataSyncDone());
}

TEST_F(LoginTest, WhoLosesTheConnectionWhileHeMakesARoleGoesOn) {
    receive(GCHandshakeMessage{});
    receive(GCRoleListMessage{});
    ASSERT_TRUE(isOpen("CreateMain"));
    emit(g_signal_Socket_Closed);
    tap(question()->Button_yes);
    advance(0.1f);
    receive(GCHandshakeMessage{});
    receive(GCRoleListMessage{});
    EXPECT_FALSE(l_loadingView->isLoading());
}

TEST_F(LoginTest, TheServersLastWordIsRead) {
    finishLogin();
    receive(GCAlertBoxMessage{.content = {text}, .mainButtontText = 2000000002, .extraInfo = R"({"1":"Closed until noon."})"});
    emit(g_signal_Socket_Closed);
    EXPECT_EQ(question()->Text_1->getString(), "The connection was lost. Connect again?\nClosed until noon.");
    open(Globalyesorno{"Spend 100 gold?"});  // takes the question's place
    advance(2);
    tap(question()->Button_no);
    advance(1.1f);
    ASSERT_TRUE(question());
    EXPECT_EQ(question()->Text_1->getString(), "The connection was lost. Connect again?");
    tap(question()->Button_yes);
    advance(1.1f);
    EXPECT_FALSE(question());
}

TEST_F(LoginTest, HoweverMuchTheServerSaysItCanBeClosed) {
    const auto tell = [this](const std::string& words) {
        receive(GCAlertBoxMessage{.content = {text}, .mainButtontText = 2000000002, .extraInfo = R"({"1":")" + words + R"("})"});
        EXPECT_GT(question()->Button_yes->convertToScreen({}).y, 0) << "its button is in sight";
        EXPECT_EQ(question()->Text_1->getString().find(words), 0) << "the newest stands first";
    };
    finishLogin();
    for (int minutes = 15; minutes > 0; --minutes)
        for (int time = 0; time < 2; ++time)
            tell(std::to_string(minutes) + " minutes until the server closes for maintenance. Please finish your fights.");
    EXPECT_EQ(std::ranges::count(question()->Text_1->getString(), '\n'), 14) << "each stands there once";
    tell("2 minutes");
    question()->ListView_1->jumpToBottom();
    emit(g_signal_Socket_Closed);
    EXPECT_EQ(question()->Text_1->getString().find("The connection was lost."), 0);
    EXPECT_EQ(question()->ListView_1->getContentOffset().y,
              question()->ListView_1->getContentSize().height - question()->ListView_1->getInnerContainerSize().height);
    EXPECT_GT(question()->Button_yes->convertToScreen({}).y, 0);
    tap(question()->Button_yes);

    std::string letter;
    while (letter.size() < 3000) letter += "Dear players, there is news. ";
    tell(letter);
}

// The scene changes at the end of the login, and what is told in the same moment mustn't go with the old one.
TEST_F(LoginTest, WhatTheServerSaysRightBehindTheLoginIsRead) {
    const GCAlertBoxMessage alert{.content = {text}, .mainButtontText = 2000000002, .extraInfo = R"({"1":"Nothing is kept."})"};
    const GCLoginNoticFinishedMessage end;
    for (const bool isConnectionLost : {false, true}) {
        SCOPED_TRACE(isConnectionLost);
        ui::director().replaceScene(new LoginScene);
        advance(0.1f);
        receive(GCCharacterDetailInfoMessage{{.roleUUID = 5, .name = "Anna"}});
        server->say(GCLoginNoticFinishedMessage::layout, &end);
        server->say(GCAlertBoxMessage::layout, &alert);
        advance(1 / 30.f);
        if (isConnectionLost) emit(g_signal_Socket_Closed);
        advance(0.5f);
        EXPECT_TRUE(isOpen("HomeMainView"));
        ASSERT_TRUE(question());
        EXPECT_NE(question()->Text_1->getString().find("Nothing is kept."), std::string::npos);
        tap(question()->Button_yes);
        advance(1.1f);
        EXPECT_EQ(question() != nullptr, isConnectionLost);
    }
}

TEST_F(LoginTest, AFullServerTakesNobodyNew) {
    l_global->server.status = kServerStatus::kFull;
    receive(GCHandshakeMessage{});
    receive(GCRoleListMessage{{{.roleUUID = 5}}});
    EXPECT_TRUE(sent(CG_ROLE_ENTER{5}));
    session.state = Session::choosing;
    receive(GCRoleListMessage{});
    EXPECT_EQ(floatingText(), "This server is full. Please choose another one.");
    EXPECT_FALSE(l_messageService->isConnected());
}

TEST_F(LoginTest, ANewPlayerMaySkipTheTutorialsBattle) {
    l_guideModel->guideOpen = true;
    SHOW_GUIDE_BATTLE = Switch::on;
    receive(GCHandshakeMessage{});
    receive(GCRoleListMessage{});
    EXPECT_FALSE(isOpen("CreateMain"));
    tap(opened<Globalyesorno>()->Button_no);
    EXPECT_TRUE(isOpen("CreateMain"));
    EXPECT_EQ(l_guideModel->guideInfo, (std::vector{6, 1}));
}

TEST_F(LoginTest, TheNextPortIsTriedAfterAFailureAndWithoutAHandshake) {
    GlobalConfig::Server& server = l_global->server;
    const struct {
        std::vector<int> ports;
        int port, next;
        bool asks;
    } cases[] = {{{1, 2, 3}, 2, 3, false}, {{1, 2, 3}, 3, 1, true}, {{1, 2, 3}, 9, 1, true},
                 {{1, 2, 1}, 1, 1, true},  {{1}, 1, 1, true},       {{}, 4, 4, true}};
    for (const auto& c : cases) {
        server.ports = c.ports;
        server.port = c.port;
        emit(g_signal_Socket_Failure);
        EXPECT_EQ(server.port, c.next);
        EXPECT_EQ(isOpen("Globalyesorno"), c.asks);
        l_command->destoryModule("Globalyesorno");

        server.port = c.port;
        login.login();
        advance(61);
        EXPECT_EQ(server.port, c.next);
        EXPECT_EQ(isOpen("Globalyesorno"), c.ports.size() < 2);  // else it goes round
        l_command->destoryModule("Globalyesorno");
    }
}

TEST_F(LoginTest, WithoutInternetThePlayerIsAskedWhateverElseIsOpen) {
    finishLogin();
    open(Globalyesorno{"Spend 100 gold?"});
    server->reachable = false;
    advance(5.1f);
    ASSERT_TRUE(question());
    EXPECT_EQ(question()->Text_1->getString(), "The device has lost the internet. Connect again?");
    server->reachable = true;
    tap(question()->Button_yes);
    advance(0.1f);
    EXPECT_TRUE(l_messageService->isConnected());
}

TEST_F(LoginTest, ALostConnectionEndsAFight) {
    const ModuleTable table = moduleConfig();
    for (const char* fight : {"GBRLevel", "GBRTeam", "Biography_PlayeMain"}) {
        moduleConfig()[fight] = {.name = fight, .control = [](const std::string& name) { return new BaseControl(name); }};
        open(fight);
    }
    finishLogin();
    for (int i = 0; i < 2; ++i) emit(g_signal_Socket_Closed);
    ASSERT_TRUE(question());
    tap(question()->Button_yes);
    advance(0.5f);
    finishLogin();
    tap(opened<BiographyRecovery>()->Button_yes);
    advance(0.5f);
    EXPECT_FALSE(isOpen("Biography_PlayeMain"));
    EXPECT_TRUE(isOpen("GBRLevel"));
    tap(opened<GBRBoss>()->Button_yes);
    EXPECT_FALSE(isOpen("GBRLevel") || isOpen("GBRTeam") || isOpen("GBRBoss"));
    moduleConfig() = table;
}

TEST_F(LoginTest, WhoLosesAFightWithTheConnectionIsTold) {
    const ModuleTable table = moduleConfig();
    moduleConfig()["BattleView"] = {.name = "BattleView", .control = [](const std::string& name) { return new BaseControl(name); }};
    finishLogin();
    open("BattleView");
    emit(g_signal_Socket_Closed);
    EXPECT_EQ(question()->Text_1->getString(), "The connection was lost, and the fight with it. Connect again?");
    tap(question()->Button_yes);
    advance(0.5f);
    finishLogin();
    open("BattleView");
    receive(GCBattleResultMessage{});
    emit(g_signal_Socket_Closed);
    EXPECT_EQ(question()->Text_1->getString(), "The connection was lost. Connect again?");
    moduleConfig() = table;
}

TEST_F(LoginTest, AnswersOnTheLoginScreensAreToldAndKept) {
    std::string heard;
    on(g_signal_Receive_Login_Back, [&] { heard += std::to_string(login.getLoginResult()) + " "; });
    on(g_signal_Role_Check_RoleName_Result, [&] { heard += std::to_string(login.getCheckRoleNameType()) + " "; });
    on(g_signal_GC_SEND_TAG, [&] { heard += login.getTag() + " "; });
    on(g_signal_GC_ICON_FLASHING, [&] { heard += std::to_string(login.getIconFlashing().size()) + " "; });
    on(g_signal_GC_RES_SERVER_TIME, [&] { heard += std::to_string(login.getResServerTime()); });
    login.setLoginResult(4);
    login.receiveCheckRoleNameSendMessage(5);
    login.receiveSendTagStrMessage("new");
    login.receiveGetIconFlashingSendMessage({7, 8});
    login.setResServerTime(99);
    login.updateServerTime(100);
    EXPECT_EQ(heard, "4 5 new 2 99");
    EXPECT_EQ(login.getResServerTime(), 100);
}

TEST_F(LoginTest, AServerThatDoesntLetThePlayerBackInIsGivenUp) {
    finishLogin();
    l_messageService->disconnect();
    l_messageService->reconnect();
    advance(0.1f);
    receive(GCHandshakeMessage{});
    advance(61);
    EXPECT_TRUE(question());
}

TEST_F(LoginTest, ChoosingARoleMayTakeAsLongAsItLikes) {
    login.login();
    advance(0.1f);
    receive(GCHandshakeMessage{});
    receive(GCRoleListMessage{{{.roleUUID = 5}, {.roleUUID = 6}}});
    advance(61);
    EXPECT_TRUE(isOpen("LoginRoles") && !question());
}

TEST_F(LoginTest, TheServersAlertsAreShownAndSomeEndTheLogin) {
    finishLogin();
    GCAlertBoxMessage alert{.content = {text}, .mainButtontText = 2000000002, .extraInfo = R"({"1":"A storm comes."})"};
    receive(alert);
    ASSERT_TRUE(question());
    EXPECT_EQ(question()->Text_1->getString(), "A storm comes.");
    tap(question()->Button_yes);
    EXPECT_TRUE(l_messageService->isConnected());

    alert.alertType = kServerShowAlertBox::kLoginAlert;
    receive(alert);
    EXPECT_FALSE(l_messageService->isConnected());
    tap(question()->Button_yes);
    advance(0.1f);
    EXPECT_TRUE(l_messageService->isConnected());

    l_guideModel->guideOpen = true;
    l_guideModel->guideId = 7;
    receive(alert);
    EXPECT_FALSE(question());
    advance(1.1f);
    EXPECT_TRUE(l_messageService->isConnected());

    alert.extraInfo = R"({"1":"Somebody else is you.","extra":"kicked"})";
    receive(alert);
    advance(0.1f);
    EXPECT_EQ(ui::director().runningScene()->getName(), "LoginScene");
    EXPECT_EQ(login.pUserName + login.pPassword, "");
    advance(0.5f);
    EXPECT_EQ(floatingText(), "Somebody else is you.");
}

TEST_F(LoginTest, TheEndOfTheLoginAsksForTheRest) {
    receive(GCPropertyChangedNumberMessage{.roleType = 1, .properties = {{RoleProperty::LEVEL, 7}}});
    l_guideModel->guideInfo = {2000, 3};
    finishLogin();
    EXPECT_TRUE(session.isServerDataSyncDone());
    EXPECT_TRUE(
        sent(CG_CLIENT_GUIDE_INFO{"1,2,3,4,5,6,7,8,9,10,11,12,13,14,16,17,18,19,20,21,22,23,24,25,26,27,28,29,30,1007,1011,1012,1013,"
                                  "1016,1017,1018,1019,1020,1021,1022,1023,1024,1025,1026,1027,1028,1029,1030,2000"}));
    login.isConfigDataErro = true;
    finishLogin();
    EXPECT_TRUE(sent(CG_CLIENT_TABLE_ERROR{true}));
}

TEST_F(LoginTest, NoticesMessagesAndTipsWaitForTheirTurn) {
    int told = 0;
    on(g_signal_GC_SYS_NOTICE, [&] { ++told; });
    for (int i = 0; i < 101; ++i)
        receive(GCSystemNoticeMessage{.content = {text}, .color = 0xff0000, .extraInfo = "{\"1\":" + std::to_string(i) + "}"});
    EXPECT_EQ(told, 1);
    const auto& notices = login.getSystemNoticList();
    ASSERT_EQ(notices.size(), 100);
    EXPECT_EQ(notices.front().text + " " + notices.back().text, "99 100");

    Profile_Login::addGCMsgTips({"too early"});
    session.state = Session::inGame;
    for (const int weight : {kTipsWeight::kNormal, kTipsWeight::kTop, kTipsWeight::kButtom})
        Profile_Login::addGCMsgTips({std::to_string(weight), weight});
    std::string tips;
    for (const auto& tip : CommonUtil::showTipList) tips += tip.text;
    EXPECT_EQ(tips, std::to_string(kTipsWeight::kTop) + std::to_string(kTipsWeight::kButtom) + std::to_string(kTipsWeight::kNormal));

    l_profile->clear();
    EXPECT_TRUE(notices.empty() && CommonUtil::showTipList.empty());
}

TEST_F(LoginTest, GuestsPlayUntilTheirTimeIsUp) {
    hostConfig.IS_DOWNLOAD_PACKAGE = true;
    ANTIADDICTIONSWITCH = Switch::on;
    antiAddictionInfo = {.TouristsMode = true, .TouristsTime = 600};
    finishLogin();
    advance(310);
    EXPECT_EQ(settings().integer("touriststime"), 300);
    ui::director().sendAppEvent(ui::Director::AppEvent::background);
    EXPECT_EQ(settings().integer("touriststime"), 310);
    advance(289);
    EXPECT_FALSE(question());
    advance(3);
    ASSERT_TRUE(question());
    EXPECT_EQ(settings().integer("touriststime"), 601);
    tap(question()->Button_yes);
    EXPECT_EQ(login.pUserName, "");
}

TEST_F(LoginTest, OthersPlayInTheEvening) {
    hostConfig.IS_DOWNLOAD_PACKAGE = true;
    ANTIADDICTIONSWITCH = Switch::on;
    antiAddictionInfo.emplace();
    std::tm clock = TimeUtil::localTime(device().time());
    clock.tm_hour = 20;
    clock.tm_min = 30;
    TimeUtil::serverAhead = std::mktime(&clock) - device().time();
    finishLogin();
    advance(5);
    EXPECT_FALSE(question());
    TimeUtil::serverAhead += 1800;
    advance(1);
    ASSERT_TRUE(question());
    tap(question()->Button_yes);
    EXPECT_TRUE(hasQuit);
}

TEST_F(LoginTest, AMessengerIsAskedAboutAfterTheBattle) {
    receive(GCWeixinBindingNoticeMessage{});
    ASSERT_TRUE(question());
    tap(question()->Button_no);
    EXPECT_TRUE(sent(CG_WEIXIN_BINDING_CONFORM{0}));
    login.weiXinHandleRole();
    EXPECT_FALSE(question());
}

TEST_F(LoginTest, PasswordsDontGetIntoTheLog) {
    hostConfig.LOG_MESSAGES = true;
    testing::internal::CaptureStdout();
    receive(GCHandshakeMessage{});
    send(CG_QUICKER_BIND{.quickPassword = "geheim", .password = "geheim", .deviceType = 1});
    receive(GCThirdPlatformLoginSuccessMessage{"anna", "geheim"});
    receive(GCOrderIdMessage{.orderID = "7", .token = "geheim"});
    receive(GCShopInfoMessage{.shopType = 3});
    const std::string log = testing::internal::GetCapturedStdout();
    EXPECT_NE(log.find("CGPlayerLoginMessage"), std::string::npos);
    EXPECT_NE(log.find("\"shopType\":3"), std::string::npos) << log;
    EXPECT_EQ(log.find("geheim"), std::string::npos);
}

}  // namespace
