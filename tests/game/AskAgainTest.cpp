#include <map>

#include "ASGChenghao.ui.h"
#include "AllModules.h"
#include "GL_WorldMap.ui.h"
#include "GameTest.h"
#include "GlobalTab.ui.h"
#include "TestServer.h"
#include "base/Services.h"
#include "engine/platform/Device.h"
#include "engine/scene/Director.h"
#include "engine/text/TextField.h"
#include "engine/widget/CheckBox.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/view/LayeredScene.h"
#include "network/campaign.h"
#include "network/login.h"
#include "network/title.h"
#include "profile/Profile.h"

namespace {

// After a lost connection the client fills all screens again, as if they had just come into sight.
struct AskAgainTest : GameTest {
    // For each module, on a scene of its own
    void forEachScreen(const std::function<void(const std::string&)>& test) {
        for (const char* module : allModules()) {
            showScene();
            advance(0.1f);
            server->forget();
            GameTest::open(module, ModuleControl::sampleOf(module));
            advance(0.6f);
            if (isOpen(module)) test(module);
        }
    }
    void comeBack() {
        l_profile->connectionEnded();
        receive(GCLoginNoticFinishedMessage{});
        advance(0.6f);
    }
};

TEST_F(AskAgainTest, ScreensAskForWhatTheyShow) {
    forEachScreen([this](const std::string& screen) {
        const auto first = server->asked();
        comeBack();
        const auto again = server->asked();
        for (const auto& request : first) EXPECT_TRUE(again.contains(request)) << screen << " doesn't ask again: " << request;
    });
}

// What the player has begun, by the place of its widget
using Begun = std::map<std::string, std::string>;

void look(const ui::Node& node, const std::string& place, Begun& begun) {
    if (!node.isVisible()) return;
    if (const auto* field = dynamic_cast<const ui::TextField*>(&node)) begun[place] = field->getString();
    if (const auto* box = dynamic_cast<const ui::CheckBox*>(&node)) begun[place] = box->isSelected() ? "ticked" : "";
    if (const auto* tab = dynamic_cast<const GlobalTab::Control*>(&node)) begun[place] = tab->Button_1->isEnabled() ? "" : "chosen";
    int child = 0;
    for (const auto& each : node.getChildren()) look(*each, place + "/" + std::to_string(child++) + each->getName().text(), begun);
}

void begin(ui::Node& node) {
    if (auto* field = dynamic_cast<ui::TextField*>(&node)) field->setString("half a text");
    const auto children = node.getChildren();
    for (const auto& each : children) begin(*each);
}

TEST_F(AskAgainTest, WhatThePlayerHasBegunStays) {
    forEachScreen([this](const std::string& screen) {
        ui::Node* view = l_command->getModuleByName(screen);
        begin(*view);
        const auto tabs = cells<GlobalTab>(view);
        if (tabs.size() > 1 && tabs[1]->Button_1->isEnabled()) press(tabs[1]->Button_1);
        advance(0.1f);
        if (!isOpen(screen)) return;
        Begun before, after;
        look(*view, "", before);
        comeBack();
        if (!isOpen(screen)) return;
        look(*view, "", after);
        for (const auto& [place, what] : before) EXPECT_EQ(after[place], what) << screen << place;
    });
}

// Whatever a screen was opened with: it comes back as the player has left it.
TEST_F(AskAgainTest, WhatThePlayerHasTurnedToStays) {
    constexpr int normal = 1, open = 1, passed = 2;
    const int later = static_cast<int>(device().time()) + 5000;
    receive(GCTitleActivateStatusListMessage{.titleInfo = {{201, later}, {202, later}, {203, later}}});
    receive(GCRaidDataMessage{normal,
                              {{.id = 1, .raids = {{.id = 110, .status = passed}}}, {.id = 2, .raids = {{.id = 201, .status = open}}}}});
    const auto expectToStay = [this](ui::Text* title, ui::Button* next) {
        advance(0.5f);
        const std::string first = title->getString();
        press(next);
        const std::string shown = title->getString();
        EXPECT_NE(shown, first);
        comeBack();
        EXPECT_EQ(title->getString(), shown) << "after a lost connection";
        ui::director().pushScene(new LayeredScene("BattleScene"));
        advance(0.1f);
        ui::director().popScene();
        advance(0.1f);
        EXPECT_EQ(title->getString(), shown) << "after a fight";
    };
    auto* titles = GameTest::open(ASGChenghao{201, true});
    expectToStay(titles->Text_Title, titles->Btn_next);
    showScene();
    auto* map = GameTest::open(GL_WorldMap{1});
    expectToStay(map->Title, map->Btn_next);
}

}  // namespace
