#include <gtest/gtest.h>

#include "base/Services.h"
#include "base/TagEnum.h"
#include "engine/scene/Director.h"
#include "mvc/framework/BaseControl.h"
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

}  // namespace
