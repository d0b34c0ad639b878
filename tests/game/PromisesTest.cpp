// A red dot is a promise: behind the house that it lights, there is something that the player can take or do now, and then it goes out.
#include <ranges>
#include <set>

#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "GL_WorldMap.ui.h"
#include "HomeMainView.ui.h"
#include "NextStep.ui.h"
#include "PracticeTest.h"
#include "Screenshots.h"
#include "base/Services.h"
#include "brimvale/homemain/model/House.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Director.h"
#include "engine/widget/Button.h"
#include "engine/widget/ScrollView.h"
#include "mvc/instance/command/Command.h"

namespace {

struct PromisesTest : PracticeTest {
    std::map<std::string, int> tried;  // how often each place was tapped

    void begin(int level) {
        practice.kill();
        practice.start({"--newcomers"});
        enter();
        for (int reached = 1; reached < level; ++reached) practice.obey("grow");
        settle();
        showScene();
    }

    struct Choice {
        int rank;  // what is tapped first: what can be taken, what is lit, anything else
        std::string path;
        ui::Node* node;
    };
    static void collect(ui::Node& node, const std::string& path, std::vector<Choice>& found) {
        if (!node.isVisible()) return;
        static const std::set<std::string> taking{"Take", "Take all", "Choose", "Accept", "Open", "Yes", "Use"};
        static const std::set<std::string> idle{"Btn_back", "Btn_Close",   "Button_help", "Btn_no", "Button_no",
                                                "itemimg",  "panel_black", "Img_ground",  "Btn_buy"};
        const auto* button = dynamic_cast<const ui::Button*>(&node);
        const bool isTapped = node.takesTouch() && !dynamic_cast<const ui::ScrollView*>(&node) && !node.getName().empty();
        if (button && button->isEnabled() && taking.contains(button->getString()))
            found.push_back({0, path, &node});
        else if (isTapped && !idle.contains(std::string(node.getName().text())) && !node.getName().text().starts_with("Row_cost"))
            found.push_back({button ? 2 : 3, path, &node});
        const auto* image = dynamic_cast<const ui::ImageView*>(&node);
        if (image && image->getPicture() == ui::pictures().find("image/ui/common/dot.png")) found.push_back({1, path, node.getParent()});
        int place = 0;
        for (const auto& child : node.getChildren())
            collect(*child, path + "/" + std::string(child->getName().text()) + std::to_string(place++), found);
    }

    static void press(ui::Node& node) {
        const ui::Size size = node.getContentSize();
        for (ui::Node* outer = node.getParent(); outer; outer = outer->getParent())
            if (auto* list = dynamic_cast<ui::ScrollView*>(outer)) {
                const ui::Size room = list->getContentSize();
                const ui::Vec2 away = list->convertFromScreen(node.convertToScreen({size.width / 2, size.height / 2})) -
                                      ui::Vec2{room.width / 2, room.height / 2};
                list->setContentOffset(list->getContentOffset() - away);
            }
        const ui::Vec2 middle = node.convertToScreen({size.width / 2, size.height / 2});
        l_loadingView->removeLoading();
        ui::director().press(middle);
        ui::director().touches.release(middle);
    }

    // What can be taken goes first, and then what was tapped least. What lies on top is answered before what is beneath.
    bool pressNext() {
        std::vector<Choice> found;
        for (const auto& layer : ui::director().runningScene()->getChildren() | std::views::reverse)
            for (const auto& module : layer->getChildren() | std::views::reverse)
                collect(*module, std::string(module->getName().text()), found);
        std::ranges::stable_sort(found, {}, [this](const Choice& choice) {
            constexpr int mostRewards = 60;
            const int times = tried[choice.path];
            return std::pair(choice.rank < 2 && times < mostRewards ? 0 : times, choice.rank);
        });
        if (found.empty()) return false;
        const auto& [rank, path, node] = found.front();
        ++tried[path];
        press(*node);
        return true;
    }

    void keep(const House& house) {
        tried.clear();
        house.enter();
        settle();
        constexpr int patience = 300;
        for (int taps = 0; taps < patience && house.hasNews(); ++taps) {
            if (isOpen("BattleView")) fightOut();
            if (taps % 12 == 11 || !l_command->getModuleByName(house.module)) {  // has lost his way
                showScene();
                house.enter();
                settle();
            }
            pressNext();
            settle();
            l_command->destoryModule("GlobalBonus");
        }
        EXPECT_FALSE(house.hasNews()) << l_lang->getText(house.name) << " stays lit";
        showScene();
    }
};

TEST_F(PromisesTest, WhoHasTakenEverythingIsLedToAFight) {
    for (const int level : {1, 19}) {  // then comes the fair, where each free turn takes its time
        begin(level);
        for (int round = 0; round < 3; ++round)  // what he does earns more
            for (const House* house = housesAuto; house->module; ++house)
                if (house->hasNews()) keep(*house);
        auto* step = GameTest::open(HomeMainView{})->Step;
        for (const char* news : {"PlayerLevelUp", "GlobalBonus"}) {  // of what he did last
            advance(0.6f);
            l_command->destoryModule(news);
        }
        EXPECT_EQ(step->Text_what->getString(), "To the next fight") << step->Text_where->getString() << ", level " << level;
        tap(step->Btn_step);
        EXPECT_TRUE(isOpen("GL_WorldMap"));
    }
}

// For somebody who has everything, most dots mean fights of the day, which take their time. But each goes on inside, on what can be
// tapped, unless a look has put it out.
TEST_F(PromisesTest, ADotGoesOnBehindItsHouse) {
    enter();
    settle();
    showScene();
    const auto isLitInside = [] {
        std::vector<Choice> found;
        for (const auto& layer : ui::director().runningScene()->getChildren())
            for (const auto& module : layer->getChildren())
                if (!module->isNamed(HomeMainView::module)) collect(*module, "", found);
        return std::ranges::any_of(found, [](const Choice& choice) {
            const auto* button = dynamic_cast<const ui::Button*>(choice.node);  // a golden one says by itself what is next
            return choice.rank < 2 ||
                   (button && button->isEnabled() && button->getPicture() == ui::pictures().find("image/ui/button/golden.png"));
        });
    };
    for (const House* house = housesAuto; house->module; ++house) {
        if (!house->isOpen() || !house->hasNews()) continue;
        house->enter();
        EXPECT_TRUE(comes([&] { return isLitInside() || !house->hasNews(); }, 2)) << l_lang->getText(house->name) << ", " << house->module;
        showScene();
    }
}

}  // namespace
