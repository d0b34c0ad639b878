#include "GameTest.h"
#include "base/PanelEnum.h"
#include "base/Services.h"
#include "engine/scene/Director.h"
#include "engine/widget/ListView.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"

namespace {

std::string heard;

class TestModule : public BaseControl {
public:
    using BaseControl::BaseControl;
    void createView(const Argument&) override { heard += "+" + name; }
    void show(const Argument&) override { heard += "!" + name; }
    void destoryModule() override {
        heard += "-" + name;
        BaseControl::destoryModule();
    }
};

class Modules : public GameTest {
protected:
    Modules() {
        for (const char* name : {"A", "B"}) addModule(name);
        heard.clear();
    }
    ~Modules() override {
        l_command->destoryModuleAll();
        for (const std::string& name : added) moduleConfig().erase(name);
    }
    ModuleConfigEntry& addModule(const std::string& name) {
        added.push_back(name);
        const auto make = [](const std::string& module) -> BaseControl* { return new TestModule(module); };
        return moduleConfig()[name] = {.name = name, .control = make};
    }
    static bool isVisible(const char* name) {
        const BaseControl* control = l_command->getModuleByName(name);
        return control && control->isShown();
    }
    static std::string takeHeard() { return std::exchange(heard, {}); }
    static std::string open(const char* name) {
        l_command->createModule(name);
        return takeHeard();
    }

    std::vector<std::string> added;
};

TEST_F(Modules, OpenOnceEachAndAreRebuiltOnTop) {
    EXPECT_EQ(open("A"), "+A");
    EXPECT_EQ(open("A"), "-A+A");
    EXPECT_EQ(open("B"), "+B");
    EXPECT_EQ(open("A"), "-A+A");
    l_command->destoryModule("A");
    EXPECT_EQ(takeHeard(), "-A");
    EXPECT_EQ(open("B"), "!B");  // the last one built has been closed
    EXPECT_EQ(open("none"), "");
    EXPECT_EQ(l_command->getModuleByName("A"), nullptr);
    EXPECT_NE(l_command->getModuleByName("B"), nullptr);
}

TEST_F(Modules, MayCloseThemselvesWhereverTheirCodeRuns) {
    class Leaving : public BaseControl, SignalListener {
    public:
        using BaseControl::BaseControl;
        void createView(const Argument&) override {
            if (name == "AtOnce") close();
        }
        void addSlot() override {
            on("leave", [this] { close(); });
            if (name == "OnEnter") close();
        }
        void removeSlot() override { stopListening(); }
        void close() {
            l_command->destoryModule(name);
            heard += name;  // our own memory still
        }
    };
    for (const char* name : {"AtOnce", "OnEnter", "AtSignal"}) {
        addModule(name).control = [](const std::string& module) -> BaseControl* { return new Leaving(module); };
        open(name);
    }
    EXPECT_EQ(l_command->getAllModule(), std::vector<std::string>{"AtSignal"});
    advance(0.3f);
    l_framework->emit("leave");
    EXPECT_EQ(takeHeard(), "AtSignal");
    EXPECT_TRUE(l_command->getAllModule().empty());
}

TEST_F(Modules, PanelsHideThoseBeneathUntilTheyClose) {
    for (const char* name : {"P", "Q", "R"}) addModule(name).panelType = PANEL_FULL;
    addModule("Alert").panelType = PANEL_ALERT;
    for (const char* name : {"P", "Q", "R", "Alert"}) {
        open(name);
        advance(0.3f);
    }
    EXPECT_TRUE(isVisible("Alert") && isVisible("R") && !isVisible("Q") && !isVisible("P"));
    l_command->destoryModule("Q");
    EXPECT_TRUE(isVisible("R"));
    l_command->destoryModule("R");
    EXPECT_TRUE(isVisible("P"));
    EXPECT_EQ(l_framework->popPanel(), nullptr);
    EXPECT_TRUE(isVisible("Alert"));
    EXPECT_FALSE(l_framework->closeAllPanel());
}

TEST_F(Modules, PanelsFitTheScreenByTheirList) {
    struct Listed : BaseControl {
        using BaseControl::BaseControl;
        void createView(const Argument&) override {
            setContentSize({600, 760});
            title = addChild(new ui::Widget);
            title->setPosition(300, 700);
            list = addChild(new ui::ListView({600, 650}));
            list->setAnchorPoint({0, 0});
            footer = addChild(new ui::Widget);
            footer->setPosition(300, 20);
        }
        void onEnterTransitionFinish() override { heard += isTransitionFinished ? "filled" : "grows "; }
        ui::Widget *title, *footer;
        ui::ListView* list;
    };
    ModuleConfigEntry& entry = addModule("Listed");
    entry.panelType = PANEL_FULL;
    entry.control = [](const std::string& module) -> BaseControl* { return new Listed(module); };

    auto* panel = static_cast<Listed*>(GameTest::open("Listed"));
    advance(0.3f);
    EXPECT_EQ(takeHeard(), "grows filled");
    EXPECT_EQ(panel->getBoundingBox(), (ui::Rect{180, 0, 600, 540}));
    EXPECT_EQ(panel->title->getPosition().y, 480);
    EXPECT_EQ(panel->footer->getPosition().y, 20);
    EXPECT_EQ(panel->list->getBoundingBox(), (ui::Rect{0, 0, 600, 430}));
}

}  // namespace
