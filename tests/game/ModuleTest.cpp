#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "GameTest.h"
#include "Player.h"
#include "Trial.ui.h"
#include "base/PanelEnum.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "brimvale/guide/model/GuideModel.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Png.h"
#include "engine/platform/Files.h"
#include "engine/scene/Director.h"
#include "engine/widget/ListView.h"
#include "mvc/framework/Framework.h"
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

class Modules : public GameTest {
protected:
    Modules() {
        for (const char* name : {"A", "B"}) addModule(name);
        heard.clear();
    }
    ModuleConfigEntry& addModule(const std::string& name) {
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
    static constexpr Signal<> farewell{"farewell"};
    class Leaving : public BaseControl, SignalListener {
    public:
        using BaseControl::BaseControl;
        void createView(const Argument&) override {
            if (name == "AtOnce") close();
        }
        void addSlot() override {
            on(farewell, [this] { close(); });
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
    emit(farewell);
    EXPECT_EQ(takeHeard(), "AtSignal");
    EXPECT_TRUE(l_command->getAllModule().empty());
}

TEST_F(Modules, KeepASheetUntilTheLastThatUsesItCloses) {
    const std::string folder = testing::TempDir() + "modules." + std::to_string(getpid()) + "/";
    Files::write(folder + "image/ui/shared.plist",
                 "<plist><dict><key>frames</key><dict><key>shared.frame</key><dict><key>frame</key>"
                 "<string>{{0,0},{9,9}}</string></dict></dict></dict></plist>");
    writePng(folder + "image/ui/shared.png", ui::Bitmap(9, 9));
    files().searchPaths.push_back(folder);
    const auto isLoaded = [] { return ui::pictures().find("shared.frame")->size == ui::Size{9, 9}; };

    moduleConfig()["A"].plist = {"shared", "shared"};
    moduleConfig()["B"].plist = {"shared"};
    for (const char* name : {"A", "B", "A"}) open(name);
    l_command->destoryModule("B");
    l_command->destoryModule("B");
    EXPECT_TRUE(isLoaded());
    l_command->destoryModuleAll();
    EXPECT_FALSE(isLoaded());
    files().searchPaths.pop_back();
    std::filesystem::remove_all(folder);
}

TEST_F(Modules, ComeToTheFrontWhateverHasClosedSince) {
    addModule("C");
    for (const char* name : {"A", "B", "C"}) open(name);
    l_command->destoryModule("C");
    takeHeard();
    EXPECT_EQ(open("A"), "-A+A") << "it lay under B";
}

TEST_F(Modules, CloseByATapBesideThemAndByTheBackKeyAsTheirBackgroundSays) {
    const auto pressAt = [](ui::Vec2 place) {
        ui::director().press(place);
        ui::director().touches.release(place);
    };
    moduleConfig()["Trial"].bgType = BG_NONE;
    struct Case {
        int background;
        bool tapCloses, keyCloses, takesKey = true;
    };
    for (const Case& c : {Case{BG_NONE, false, false, false}, Case{BG_TREE, false, true}, Case{BG_STONE, false, false},
                          Case{BG_TRANSPARENT, true, true}, Case{BG_FULL, true, true}, Case{BG_NOTCLOSE, false, false}}) {
        auto* trial = GameTest::open(Trial{});
        moduleConfig()["TrialDialog"].bgType = c.background;
        GameTest::open("TrialDialog");
        pressAt({480, 270});
        EXPECT_TRUE(isOpen("TrialDialog")) << "a tap on it, background " << c.background;
        pressAt(trial->Panel_Tap->getPosition());
        EXPECT_EQ(trial->Txt_Rank->getString(), c.background == BG_NONE ? "1" : "rank") << "nothing beneath it hears a tap";
        EXPECT_EQ(isOpen("TrialDialog"), !c.tapCloses) << "background " << c.background;
        GameTest::open("TrialDialog");
        EXPECT_EQ(l_command->popModule(), c.takesKey) << "background " << c.background;
        EXPECT_EQ(isOpen("TrialDialog"), !c.keyCloses) << "background " << c.background;
        l_command->destoryModuleAll();
    }
}

TEST_F(Modules, TheBackKeyClosesTheTopOfEachScene) {
    for (const char* name : {"A", "B"}) moduleConfig()[name].bgType = BG_TRANSPARENT;
    open("B");
    open("A");
    l_command->destoryModulesOnOtherLayer({TagEnum::uiTag});
    EXPECT_TRUE(isOpen("A") && isOpen("B"));

    ui::director().pushScene(new LayeredScene("Battle"));
    advance(0);
    EXPECT_FALSE(l_command->popModule()) << "the scene beneath keeps its modules";
    ui::director().popScene();
    advance(0);

    setRole(RoleProperty::LEVEL, 3);
    l_guideModel->guideOpen = true;
    EXPECT_FALSE(l_command->popModule()) << "new players follow the guide";
    l_guideModel->guideInfo = {l_guideModel->endStepId};
    l_guideModel->guideId = 5;
    EXPECT_FALSE(l_command->popModule());
    l_guideModel->guideId = 0;
    EXPECT_TRUE(l_command->popModule());
    EXPECT_TRUE(!isOpen("A") && isOpen("B"));
    EXPECT_TRUE(l_command->popModule());
    EXPECT_FALSE(l_command->popModule());
}

TEST_F(Modules, AScreenWhoseLayoutIsMissingOrBrokenStaysClosed) {
    struct Unseen : ModuleControl {
        explicit Unseen(const char* name) : ModuleControl(name, new BaseLogic) {}
    };
    EXPECT_THROW(new Unseen("Lost"), std::runtime_error);
    EXPECT_EQ(takeErrors(), "Lost has no layout\n");

    const std::string folder = testing::TempDir() + "cutLayout" + std::to_string(getpid());
    std::filesystem::create_directories(folder + "/layout");
    std::ofstream(folder + "/layout/Cut") << "screen\n0 text Txt_Title whi";
    files().searchPaths.push_back(folder);
    EXPECT_THROW(new Unseen("Cut"), std::runtime_error);
    EXPECT_EQ(takeErrors(), "the layout of Cut is cut short\n");
    files().searchPaths.pop_back();
    std::filesystem::remove_all(folder);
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
