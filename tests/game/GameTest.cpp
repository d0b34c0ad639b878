#include "GameTest.h"

#include <algorithm>

#include "TestServer.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/scene/Director.h"
#include "engine/text/Text.h"
#include "mvc/framework/NodeSearch.h"
#include "mvc/framework/init.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/view/LayeredScene.h"
#include "network/Layout.h"
#include "network/MessageService.h"
#include "network/Session.h"
#include "network/system.h"

using ui::director;

GameTest::GameTest(ui::Size screen) {
    useDevice(this);
    useSecretStore(this);
    director().screen = {.width = screen.width, .height = screen.height};
    server = new TestServer;
    delete std::exchange(l_messageService, new MessageService(std::unique_ptr<QNSocketTCP>(server)));
    showScene();
    advance(1 / 30.f);  // the connection stands
    receive(GCHandshakeMessage{});
    l_loadingView->removeLoading();
    session.state = Session::inGame;
}

GameTest::~GameTest() {
    director().end();
    useSecretStore(nullptr);
    useDevice(nullptr);
}

void GameTest::TearDown() { EXPECT_EQ(takeErrors(), ""); }

std::string GameTest::takeErrors() { return std::exchange(errors, {}); }

void GameTest::showScene() {
    l_command->destoryModuleAll();
    director().replaceScene(new LayeredScene("GameScene"));
    director().frame(0);
}

BaseControl* GameTest::open(const std::string& module, const Argument& argument) {
    l_command->createModule(module, argument);
    BaseControl* opened = l_command->getModuleByName(module);
    EXPECT_TRUE(opened) << module << " did not open";
    return opened;
}

BaseControl* GameTest::openedModule(const std::string& module) { return l_command->getModuleByName(module); }
bool GameTest::isOpen(const std::string& module) { return openedModule(module); }

static ui::Vec2 centerOf(const ui::Node& widget) {
    const ui::Size size = widget.getContentSize();
    return widget.convertToScreen({size.width / 2, size.height / 2});
}
static void tapAt(ui::Vec2 place) {
    director().press(place);
    director().touches.release(place);
}

void GameTest::tap(ui::Node* widget) {
    ASSERT_TRUE(widget);
    const ui::Vec2 center = centerOf(*widget);
    const auto touched = ui::TouchDispatcher::nodesAt(director().runningScene(), center);
    ASSERT_TRUE(std::ranges::any_of(touched, [&](const auto& node) { return node.get() == widget; }))
        << widget->getName().text() << " cannot be tapped: it is hidden, disabled or covered"
        << (l_loadingView->isLoading() ? ", as long as the server hasn't answered" : "") << ". Open are "
        << testing::PrintToString(l_command->getAllModule());
    tapAt(center);
}

void GameTest::press(ui::Node* widget) {
    l_loadingView->removeLoading();
    tap(widget);
}

void GameTest::tapThere(const ui::Node* widget) {
    l_loadingView->removeLoading();
    tapAt(centerOf(*widget));
}

void GameTest::advance(float seconds) {
    for (int frames = std::max(1, static_cast<int>(seconds * 60 + 0.5f)); frames > 0; --frames) director().frame(1 / 60.f);
}

std::string GameTest::floatingText() {
    const auto* text = dynamic_cast<ui::Text*>(seekNodeByName(director().runningScene()->getChildByTag(TagEnum::tipsTag), "Txt"));
    return text ? text->getString() : "";
}

void GameTest::receive(const EventLayout& layout, const void* event) {
    server->say(layout, event);
    do advance(1 / 30.f);
    while (!server->isDone() || session.receiving);
    if (layout.marks.bursts) advance(1 / 30.f);  // until then it could go on
}

testing::AssertionResult GameTest::sent(const RequestRecord& request) { return server->wasAsked(request); }
