#include <gtest/gtest.h>

#include "base/Services.h"
#include "base/PanelEnum.h"
#include "engine/scene/Director.h"
#include "mvc/framework/BaseControl.h"
#include "mvc/framework/Framework.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/framework/init.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/view/BgEnum.h"
#include "mvc/instance/view/LayeredScene.h"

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

class Modules : public testing::Test {
protected:
    Modules() {
        startServices();
        for (const char* name : {"A", "B"}) addModule(name);
        showScene();
        heard.clear();
    }
    ~Modules() override {
        l_command->destoryModuleAll();
        ui::director().end();
        for (const std::string& name : added) moduleConfig().erase(name);
    }
    ModuleConfigEntry& addModule(const std::string& name) {
        added.push_back(name);
        const auto make = [](const std::string& module) -> BaseControl* { return new TestModule(module); };
        return moduleConfig()[name] = {.name = name, .control = make};
    }
    static void showScene() {
        ui::director().replaceScene(new LayeredScene("GameScene"));
        ui::director().frame(0);
    }
    static void wait(float seconds) {
        for (; seconds > 0; seconds -= 1 / 60.f) ui::director().frame(1 / 60.f);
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
    wait(0.3f);
    l_framework->emit("leave");
    EXPECT_EQ(takeHeard(), "AtSignal");
    EXPECT_TRUE(l_command->getAllModule().empty());
}

TEST_F(Modules, PanelsHideThoseBeneathUntilTheyClose) {
    for (const char* name : {"P", "Q", "R"}) addModule(name).panelType = PANEL_FULL;
    addModule("Alert").panelType = PANEL_ALERT;
    for (const char* name : {"P", "Q", "R", "Alert"}) {
        open(name);
        wait(0.3f);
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

}  // namespace
