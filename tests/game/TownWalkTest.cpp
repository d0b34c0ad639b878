// Walks through the town as somebody who tries everything: into each house, and there on each button.
#include <set>

#include "PracticeTest.h"
#include "Screenshots.h"
#include "base/Services.h"
#include "brimvale/homemain/model/House.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/platform/LogCopy.h"
#include "engine/scene/Director.h"
#include "engine/widget/Button.h"
#include "mvc/framework/BaseControl.h"
#include "mvc/instance/command/Command.h"

namespace {

struct TownWalkTest : PracticeTest {
    size_t heard = 0;  // of what the server has to say

    TownWalkTest() { copyLog(true); }
    ~TownWalkTest() override { copyLog(false); }

    void visit(const House& house) {
        showScene();
        l_loadingView->removeLoading();
        house.enter();
        settle();
    }

    // The next button whose name isn't known yet: a list has the same ones in each row.
    static ui::Button* findNew(ui::Node& node, std::set<std::string>& known) {
        if (!node.isVisible()) return nullptr;
        auto* button = dynamic_cast<ui::Button*>(&node);
        if (button && button->isEnabled() && known.insert(std::string(node.getName().text())).second) return button;
        for (const auto& child : node.getChildren())
            if (auto* found = findNew(*child, known)) return found;
        return nullptr;
    }

    void expectNoDeadEnd(const std::string& where) {
        const std::string log = takeLogCopy(), server = practice.log();
        EXPECT_EQ(log.find("moduleInfo "), std::string::npos) << where << " leads to a screen that isn't there:\n" << log;
        EXPECT_EQ(server.find("nobody has written", heard), std::string::npos) << where << ": " << server.substr(heard);
        EXPECT_FALSE(l_loadingView->isLoading()) << where << " waits for an answer that doesn't come";
        EXPECT_EQ(takeErrors(), "") << where;
        heard = server.size();
    }
};

TEST_F(TownWalkTest, NoHouseAndNoButtonInItIsADeadEnd) {
    enter();
    for (const House* house = housesAuto; house->module; ++house) {
        if (!house->isOpen()) continue;
        const std::string name = l_lang->getText(house->name);
        visit(*house);
        expectNoDeadEnd(name);
        const auto inside = l_command->getAllModule();
        EXPECT_FALSE(inside.empty()) << name << " opens nothing";
        for (std::set<std::string> known{"Btn_back"};;) {
            if (l_command->getAllModule() != inside) visit(*house);
            auto* screen = l_command->getModuleByName(house->module);
            ui::Button* button = screen ? findNew(*screen, known) : nullptr;
            if (!button) break;
            const std::string title = name + ", " + std::string(button->getName().text()) + " " + button->getString();
            const ui::Size size = button->getContentSize();
            const ui::Vec2 middle = button->convertToScreen({size.width / 2, size.height / 2});
            ui::director().press(middle);
            ui::director().touches.release(middle);
            settle();
            expectNoDeadEnd(title);
        }
    }
}

}  // namespace
