/*
 * Breaks the connection to a practice server in many ways and checks that the player gets back or
 * is told why not. practice.obey gives the server a misdeed, often tied to the message at which it
 * strikes; the client then logs in, and comes waits until a condition holds. In the game a loss
 * leads to a yes-or-no question, on the login screen mostly to a floating message. The server runs
 * on its own, so some waits need real time as well as game time.
 */
#include "Globalyesorno.ui.h"
#include "Login.ui.h"
#include "PracticeTest.h"
#include "base/GlobalConfig.h"
#include "base/Services.h"
#include "brimvale/guide/model/GuideModel.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/scene/LoginScene.h"
#include "engine/scene/Director.h"
#include "mvc/instance/command/Command.h"
#include "network/Session.h"
#include "profile/Profile.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_Role.h"
#include "tests/LocalServer.h"

namespace {

// Null when no such window is open, so callers must look before they use a button.
Globalyesorno::Control* question() { return dynamic_cast<Globalyesorno::Control*>(l_command->getModuleByName("Globalyesorno")); }
bool isAsked() { return question(); }
std::string askedText() { return question() ? question()->Text_1->getString() : ""; }

// The connection fails in all the ways it knows, and the player gets back into the game.
struct ReconnectionTest : PracticeTest {
    void answerYes() {
        // ASSERT only leaves this helper when the question doesn't come; the test itself goes on.
        ASSERT_TRUE(comes(isAsked));
        tap(question()->Button_yes);
    }
    void expectInGame() {
        EXPECT_TRUE(comes(isInGame)) << practice.log();
        EXPECT_FALSE(isAsked()) << askedText();
        EXPECT_EQ(l_profile->role->getName(), "anna");
    }
};

TEST_F(ReconnectionTest, InTheGameAndInEachStepOfTheWayBack) {
    enter();
    for (const char* step : {"GC_HANDSHAKE", "CG_PLAYER_LOGIN", "GC_ROLE_LIST", "CG_ROLE_ENTER", "GC_CHARACTER_DETAIL_INFO",
                             "GC_BAG_UPDATE", "GC_LOGIN_NOTIC_FINISHED"}) {
        SCOPED_TRACE(step);
        // With another question already open, waiting for isAsked would end at once. The exact
        // text shows that the lost connection has taken its place.
        GameTest::open(Globalyesorno{"Spend 100 gold?"});
        practice.obey("cut");
        EXPECT_TRUE(comes([] { return askedText() == "The connection was lost. Connect again?"; }));
        // The first yes runs into this cut and brings the question back. The second gets through,
        // as the cut happens only once.
        practice.obey(std::string("cut ") + step);
        answerYes();
        answerYes();
        expectInGame();
    }
}

TEST_F(ReconnectionTest, AfterBytesThatAreNoMessages) {
    enter();
    practice.obey("noise");
    answerYes();
    expectInGame();
}

TEST_F(ReconnectionTest, WhenTheServerStopsAndStartsAgain) {
    enter();
    practice.kill();
    answerYes();
    advance(3);
    EXPECT_TRUE(comes([] { return askedText() == "The server doesn't answer. Try again?"; }));
    practice.start();
    answerYes();
    expectInGame();
}

TEST_F(ReconnectionTest, OnTheNextPortWhenThereIsNoHandshake) {
    enter();
    // Takes the connection but never shakes hands. The callback moves the game on by a thirtieth
    // of a second, so the client can connect while this server waits.
    LocalServer silent([] { advance(1 / 30.f); });
    silent.listen();
    l_global->server.ports = {silent.port, practice.port};
    l_global->server.port = silent.port;
    l_profile->login->login();
    silent.accept();
    // Goes past the time allowed for a handshake, after which the next of the two ports is tried.
    advance(61);
    expectInGame();
}

TEST_F(ReconnectionTest, UnaskedWhileTheTutorialRuns) {
    enter();
    l_guideModel->guideOpen = true;
    l_guideModel->guideId = 7;
    practice.kill();
    // The loss must be noticed first. No yes is tapped after it: the client has to come back by
    // itself once the server runs.
    EXPECT_TRUE(comes([] { return !l_messageService->isConnected(); }));
    advance(30);
    practice.start();
    advance(5);
    expectInGame();
}

TEST_F(ReconnectionTest, WhoIsKickedIsToldAtTheLogin) {
    enter();
    practice.obey("kick");
    EXPECT_TRUE(comes([] { return floatingText() == "Your account is used elsewhere."; }));
    EXPECT_TRUE(isOpen("Login"));
}

// On the login screen nothing is asked: the player can simply try again.
struct LoginScreenTest : ReconnectionTest {
    LoginScreenTest() {
        enter();
        l_profile->login->showLoginScene();
        advance(0.1f);
    }
    void play(const std::string& password = "secret") {
        // Fetched anew on each call, since a login that succeeds leaves this screen.
        auto* screen = dynamic_cast<Login::Control*>(l_command->getModuleByName("Login"));
        ASSERT_TRUE(screen);
        screen->TextField_password->setString(password);
        tap(screen->Button_play);
    }
    bool tells(const std::string& text) {
        return comes([&] { return floatingText() == text; });
    }
};

TEST_F(LoginScreenTest, WrongPasswordsAndFullServersAreTold) {
    play("wrong");
    EXPECT_TRUE(tells("Account and password do not match."));
    practice.obey("full");
    play();
    EXPECT_TRUE(tells("The server is full. Please come back later."));
    practice.obey("behave");
    play();
    EXPECT_TRUE(comes([] { return isOpen("HomeMainView"); }));
}

TEST_F(LoginScreenTest, ALoginThatBreaksOffCanBeRepeated) {
    for (const char* step :
         {"GC_HANDSHAKE", "CG_PLAYER_LOGIN", "GC_ROLE_LIST", "CG_ROLE_ENTER", "GC_BAG_UPDATE", "GC_LOGIN_NOTIC_FINISHED"}) {
        SCOPED_TRACE(step);
        practice.obey(std::string("cut ") + step);
        play();
        EXPECT_TRUE(tells("The connection was lost. Please try again."));
        EXPECT_FALSE(isAsked() || l_loadingView->isLoading());
        // Each round waits for the same words, so a message left over would satisfy the next one
        // too early.
        advance(4);  // until the message has gone
    }
    practice.kill();
    play();
    advance(3);
    // A server that can't be reached does lead to a question, unlike a login that breaks off.
    ASSERT_TRUE(comes(isAsked));
    tap(question()->Button_no);
    practice.start();
    play();
    EXPECT_TRUE(comes([] { return isOpen("HomeMainView"); }));
}

TEST_F(LoginScreenTest, WhoIsKickedAtTheEndOfTheLoginIsNotInTheGame) {
    // The kick comes with the last message of the login, so the client must not open the home view
    // on the strength of that message.
    practice.obey("kick GC_LOGIN_NOTIC_FINISHED");
    play();
    EXPECT_TRUE(tells("Your account is used elsewhere."));
    EXPECT_FALSE(isOpen("HomeMainView"));
}

// A newcomer has so little that the word comes in the same moment as the end of the login.
TEST_F(LoginScreenTest, WhoPlaysWhereNothingIsKeptIsTold) {
    practice.kill();
    // /dev/null is no directory, so nothing can be saved below it. The loop shows that the warning
    // comes at the second login too.
    practice.start({"--newcomers", "--save", "/dev/null/save"});
    for (int login = 0; login < 2; ++login) {
        play();
        EXPECT_TRUE(comes([] { return isOpen("HomeMainView") && isAsked(); })) << practice.log();
        EXPECT_NE(askedText().find("is forgotten when it ends"), std::string::npos) << askedText();
        l_profile->login->showLoginScene();
        advance(0.1f);
    }
}

TEST_F(LoginScreenTest, AServerThatFallsSilentIsTold) {
    const std::string noServer = "The server doesn't answer. Try again?", slowServer = "The server takes its time. Go on waiting?";
    // Up to the handshake the server counts as absent, after it as slow, and this decides the
    // question.
    const std::pair<std::string, std::string> cases[] = {{"CG_HANDSHAKE", noServer},
                                                         {"GC_HANDSHAKE", noServer},
                                                         {"GC_ROLE_LIST", slowServer},
                                                         {"GC_BAG_UPDATE", slowServer},
                                                         {"GC_LOGIN_NOTIC_FINISHED", slowServer}};
    for (const auto& [step, text] : cases) {
        SCOPED_TRACE(step);
        practice.obey("silent " + step);
        play();
        EXPECT_FALSE(comes(isAsked, 1));
        advance(55);
        EXPECT_FALSE(isAsked());
        // After 55 quiet seconds the rest goes in steps of one game second, each with 2 ms of real
        // time, and ends as soon as the question is there.
        for (int seconds = 0; seconds < 1000 && !isAsked(); ++seconds, usleep(2000)) advance(1);  // a busy machine is late with the rest
        ASSERT_EQ(askedText(), text);
        EXPECT_FALSE(l_loadingView->isLoading());
        tap(question()->Button_no);
        practice.obey("behave");
    }
    play();
    EXPECT_TRUE(comes([] { return isOpen("HomeMainView"); }));
}

}  // namespace
