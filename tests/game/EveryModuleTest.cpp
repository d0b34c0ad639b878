/*
 * Walks through the game's modules with the practice server and reports what a player would
 * stumble over: faults in the layout, lists that don't follow a finger, dialogs that don't fit
 * over their screens and requests that leave him waiting. Inspection supplies the check that the
 * module and button tests share. EveryModule opens each module by itself on three screen sizes and
 * goes through its tabs, while EveryButton taps what a module offers and looks at what opens. The
 * last test spoils a small screen in known ways to prove that findFaults() notices. Taps may
 * rebuild or close a screen, so buttons are looked up again or held weakly.
 */
#include <set>

#include "AllModules.h"
#include "Player.h"
#include "PracticeTest.h"
#include "Screenshots.h"
#include "Sight.h"
#include "Trial.ui.h"
#include "WeaponMain.ui.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/language/Lang.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Director.h"
#include "engine/widget/Button.h"
#include "engine/widget/ScrollView.h"
#include "mvc/framework/BaseControl.h"
#include "mvc/instance/command/Command.h"
#include "profile/RoleProperty.h"

namespace {

class Inspection : public PracticeTest {
protected:
    using PracticeTest::PracticeTest;

    // Without a module name the search isn't narrowed to one part. With one, only that module is
    // searched, and a module that has already gone is passed over.
    void inspect(const std::string& what, const std::string& onlyModule = "") {
        settle();
        ui::Node* part = l_command->getModuleByName(onlyModule);
        if (!part && !onlyModule.empty()) return;  // a message that has floated by
        for (const std::string& fault : findFaults(part)) ADD_FAILURE() << what << ": " << fault;
        EXPECT_EQ(takeErrors(), "") << what;
    }
};

// Opens every module that can be opened, with its sample and what the practice server says, on the screens of a usual phone, a long
// one and a tablet.
class EveryModule : public Inspection, public testing::WithParamInterface<ui::Size> {
protected:
    EveryModule() : Inspection(GetParam()) {}
    void inspectPages(const std::string& module);
};

// The pages of a screen, in order; also those in its parts.
void collectTabs(ui::Node& node, std::vector<ui::Button*>& tabs) {
    // Leaves out hidden branches as a whole. A tab is known by its picture alone, so a button with
    // any other picture isn't counted, whatever its name.
    if (!node.isVisible()) return;
    auto* button = dynamic_cast<ui::Button*>(&node);
    if (button && button->getPicture() == ui::pictures().find("image/ui/common/tab.png")) tabs.push_back(button);
    for (const auto& child : node.getChildren()) collectTabs(*child, tabs);
}

std::vector<ui::Button*> tabsOf(const std::string& module) {
    std::vector<ui::Button*> tabs;
    // A module that isn't open has no tabs, so callers need no check of their own.
    if (auto* control = l_command->getModuleByName(module)) collectTabs(*control, tabs);
    return tabs;
}

// Drags from the middle of each list that has more than it shows: wherever the finger lands, on a row or on a button in it, the list
// has to follow.
void expectListsFollow(ui::Node& node, ui::Rect window, const std::string& where) {
    // window is the part of the screen in which this node can be seen. It is passed by value, so
    // narrowing it for one branch leaves the siblings alone.
    if (!node.isVisible()) return;
    auto* list = dynamic_cast<ui::ScrollView*>(&node);
    const ui::Size size = node.getContentSize();
    const ui::Size all = list ? list->getInnerContainerSize() : size;
    const bool isAcross = list && list->getDirection() == ui::ScrollView::horizontal;
    const ui::Vec2 from = node.convertToScreen({size.width / 2, size.height / 2});
    // Narrowed before the check below, so a list that clips its content is held to its own bounds
    // as well as to those of its parents.
    if (node.isClippingEnabled()) window = window.intersect(node.toScreen().bounds({0, 0, size.width, size.height}));
    // Only a list whose middle can be seen is dragged; elsewhere the finger would land on
    // something else. The extra 1 allows for rounding: content of 300.5 in a list of 300 has
    // nowhere to go.
    if (list && list->isTouchEnabled() && window.contains(from) && (isAcross ? all.width > size.width + 1 : all.height > size.height + 1)) {
        // A list still in motion would change its offset without the finger and pass for one that
        // follows.
        list->stopScrolling();
        const ui::Vec2 offset = list->getContentOffset();
        ui::director().press(from);
        // Moves 60 towards the content that is still hidden: left in a list that runs across, up
        // in the others.
        ui::director().touches.move(from + (isAcross ? ui::Vec2{-60, 0} : ui::Vec2{0, 60}));
        EXPECT_NE(list->getContentOffset(), offset) << where << ": " << node.getName().text() << " doesn't follow the finger";
        // Cancelled, not released, so that the button under the finger isn't tapped.
        ui::director().touches.cancel();
    }
    for (const auto& child : node.getChildren()) expectListsFollow(*child, window, where);
}

void EveryModule::inspectPages(const std::string& module) {
    // Only the number is kept from this first look, as the pointers may not outlive a tap.
    const size_t pages = tabsOf(module).size();
    for (size_t page = 0; page < pages; ++page) {
        const auto tabs = tabsOf(module);  // choosing one may have made them anew
        // A page may have fewer tabs than the first one had, and a disabled tab can't be chosen.
        if (page >= tabs.size() || !tabs[page]->isEnabled()) continue;
        tap(tabs[page]);
        if (!floatingText().empty()) advance(2.1f);  // messages float over whatever is there, and go
        inspect(module + ", page " + std::to_string(page + 1));
    }
}

TEST_P(EveryModule, IsFilledAndCanBeReadAndTapped) {
    enter();
    // Ten digits are about the widest number these properties can show, and 2,000,000,000 still
    // fits a signed 32-bit integer, whose limit is 2,147,483,647.
    for (int property = RoleProperty::CURRENT_EXP; property < 500; ++property) setRole(property, 2'000'000'000);  // finds room, too
    for (const char* module : allModules()) {
        showScene();
        GameTest::open(module, ModuleControl::sampleOf(module));
        inspect(module);
        // Looked up again because inspect() lets time pass, in which a floating message may have
        // gone.
        if (auto* screen = l_command->getModuleByName(module))
            expectListsFollow(*screen, {0, 0, GetParam().width, GetParam().height}, module);
        inspectPages(module);
    }
}

// A god weapon has other pages from dark gold on, and more to practise in coloured gold.
TEST_P(EveryModule, ShowsGodWeaponsOfAllKinds) {
    enter();
    for (const int quality : {4, WeaponModel::darkGold, WeaponModel::colouredGold}) {
        showScene();
        // Qualities below darkGold open at the tag "SJ", the others at "AJLevelUP".
        GameTest::open(WeaponMain{.uuid = WeaponModel::anyOfQuality(quality), .tag = quality < WeaponModel::darkGold ? "SJ" : "AJLevelUP"});
        inspect("a weapon of quality " + std::to_string(quality));
        inspectPages(WeaponMain::module);
    }
}

// Dialogs as players see them: over the screen whose button opens them, with what it gives them.
class EveryButton : public Inspection, public testing::WithParamInterface<int> {
protected:
    bool stillWaits();
    // Calls tap for each usable button of a quarter of the modules, then look for each module that
    // wasn't open before. The callers decide how to tap and what to check; opening and closing is
    // done here.
    void forEachButton(const std::function<void(ui::Widget& button)>& tap,
                       const std::function<void(const std::string& opened, const std::string& where)>& look);
};

std::set<std::string> openModules() {
    std::set<std::string> open;
    for (const char* module : allModules())
        if (l_command->getModuleByName(module)) open.insert(module);
    return open;
}

// Holds the buttons weakly, as tapping one may destroy others that are still to come.
void collectButtons(ui::Node& node, std::vector<ui::Weak<ui::Widget>>& buttons) {
    if (!node.isVisible()) return;
    auto* button = dynamic_cast<ui::Button*>(&node);
    if (button && button->isEnabled()) buttons.emplace_back(button);
    for (const auto& child : node.getChildren()) collectButtons(*child, buttons);
}

// Touches a point of the screen rather than the button itself, so whatever lies over the button
// gets the touch instead.
void touch(const ui::Widget& button) {
    const ui::Size size = button.getContentSize();
    const ui::Vec2 middle = button.convertToScreen({size.width / 2, size.height / 2});
    ui::director().press(middle);
    ui::director().touches.release(middle);
}

// For an answer that never comes. The next event of any kind would hide it.
bool EveryButton::stillWaits() {
    // Gives the answer up to five rounds of 0.1 seconds, on the server and in the game alike. A
    // player who has left the game no longer waits.
    for (int answers = 0; answers < 5 && isInGame() && l_loadingView->isLoading(); ++answers) {
        practice.pass(0.1f);
        advance(0.1f);
    }
    return isInGame() && l_loadingView->isLoading();
}

// What opens at a tap is looked at, and closed again.
void EveryButton::forEachButton(const std::function<void(ui::Widget& button)>& tap,
                                const std::function<void(const std::string& opened, const std::string& where)>& look) {
    for (const char* module : quarterOfModules(GetParam())) {
        if (!isInGame()) enter();  // the way back from a new role leads out of it
        showScene();
        GameTest::open(module, ModuleControl::sampleOf(module));
        settle();
        // Taken after the module has opened, so that only what a tap adds counts as new.
        const auto before = openModules();
        std::vector<ui::Weak<ui::Widget>> buttons;
        if (auto* host = l_command->getModuleByName(module)) collectButtons(*host, buttons);
        for (const auto& button : buttons) {
            // An earlier tap may have destroyed this button or made it unable to take a touch.
            if (!button || !button->takesTouch()) continue;
            const std::string where = module + (" by " + std::string(button->getName().text()));
            // Adds the module and the button to failures raised inside tap and look.
            SCOPED_TRACE(where);
            tap(*button.get());
            settle();
            // A copy of the names, so closing modules inside the loop doesn't disturb it.
            const auto now = openModules();
            for (const std::string& opened : now)
                if (!before.contains(opened)) {
                    look(opened, where);
                    l_command->destoryModule(opened);
                }
            // The tap has closed the screen itself, so its other buttons are out of reach.
            if (!l_command->getModuleByName(module)) break;
        }
    }
}

TEST_P(EveryButton, DialogsStandOverTheirScreens) {
    enter();
    forEachButton([](ui::Widget& button) { touch(button); },
                  [this](const std::string& opened, const std::string& where) { inspect(opened + " over " + where, opened); });
}

// Searches depth first for an enabled Button_yes that can be seen. Null, for no scene or no match,
// is a valid input and a valid result.
ui::Widget* findYes(ui::Node* node) {
    if (!node || !node->isVisible()) return nullptr;
    auto* button = dynamic_cast<ui::Button*>(node);
    if (button && button->isEnabled() && button->isNamed("Button_yes")) return button;
    for (const auto& child : node->getChildren())
        if (auto* found = findYes(child.get())) return found;
    return nullptr;
}

TEST_P(EveryButton, WhoIsRefusedCanTryAgain) {
    enter();
    practice.obey("deny");
    const auto tapAndAgree = [](ui::Widget& button) {
        touch(button);
        advance(0.3f);
        // Agrees to at most two confirmations, one after the other, since the first may lead to a
        // second.
        for (int dialogs = 0; dialogs < 2; ++dialogs)
            if (auto* yes = findYes(ui::director().runningScene())) {
                touch(*yes);
                advance(0.3f);
            }
    };
    forEachButton(
        [&](ui::Widget& widget) {
            // The first attempt may close the screen and destroy the widget. The reference must
            // not be used after it, and the second attempt is skipped if the button is gone.
            const ui::Weak<ui::Widget> button(&widget);
            tapAndAgree(widget);
            EXPECT_FALSE(stillWaits()) << "no answer comes";
            if (!button || !button->takesTouch()) return;
            tapAndAgree(*button.get());
            // The second attempt may end in any other message or in none.
            EXPECT_NE(floatingText(), l_lang->getText("MsgSendAndRevFunc0"));
        },
        [](const std::string&, const std::string&) {});
}

INSTANTIATE_TEST_SUITE_P(, EveryButton, quarters);

// Brings a fault into a screen that has none.
TEST_F(GameTest, AnInspectionSeesWhatATesterWouldSee) {
    // Each case spoils one thing and names the one fault expected. The first spoils nothing and
    // shows that the screen has no faults of its own.
    const struct {
        void (*spoil)(Trial::Control& trial);
        const char* fault;
    } cases[] = {
        {[](auto&) {}, ""},
        {[](auto& t) { t.Txt_Rank->setString(""); }, "Txt_Rank is empty"},
        {[](auto& t) { t.Txt_Title->setPosition(5, 500); }, "Txt_Title is cut off"},
        {[](auto& t) { t.Txt_Title->setPosition(480, 205); }, "Txt_Plate lies on Txt_Title"},
        {[](auto& t) { t.Txt_Title->setPosition(600, 200); }, "Txt_Title touches Img_Plate"},
        {[](auto& t) { t.Txt_Plate->setString("Far too much for a plate of this size"); }, "Txt_Plate is wider than Img_Plate"},
        {[](auto& t) { t.Btn_Help->setPosition(950, 300); }, "Btn_Help is off the screen"},
        {[](auto& t) { t.Panel_Tap->setPosition(740, 465); }, "Btn_Help is covered by Panel_Tap"},
        {[](auto& t) {
             t.Btn_Help->setContentSize({20, 52}), t.Btn_Help->getTitle().setPosition({});
         },
         "Btn_Help is too narrow for its title"},
    };
    for (const auto& [spoil, fault] : cases) {
        // Starts from a fresh scene, so that no damage is carried over from the case before.
        showScene();
        spoil(*open(Trial{}));
        std::string found;
        // Joined without a separator, so a second fault makes the text differ and fails the case,
        // just like a missing one.
        for (const std::string& each : findFaults()) found += each;
        EXPECT_EQ(found, fault);
    }
}

INSTANTIATE_TEST_SUITE_P(, EveryModule, testing::Values(ui::Size{960, 540}, ui::Size{1136, 640}, ui::Size{960, 720}), [](const auto& info) {
    return std::to_string(static_cast<int>(info.param.width)) + "x" + std::to_string(static_cast<int>(info.param.height));
});

}  // namespace
