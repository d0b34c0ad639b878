#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "base/Signal.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Ref.h"
#include "mvc/framework/Argument.h"
#include "mvc/instance/MvcEngine.h"

namespace ui {
class Node;
class Scene;
}  // namespace ui

inline constexpr Signal<> g_signal_Hero_OneKey_Stop{90022};

// Opens and closes the modules, by name (l_command), and knows what the phone's back key closes.
class Command {
public:
    Command();

    void createModule(const std::string& name, const Argument& argument = {});
    void destoryModule(const std::string& name);
    void deleteModule(const std::string& name) { engine.deleteModule(name); }  // forgets it without closing it
    void destoryModuleAll() { engine.destoryModuleAll(); }                     // all but the guide
    void destoryModulesOnOtherLayer(const std::vector<int>& keptLayers);
    void showGameMain();  // back to the home screen

    static ui::Widget* createView(const std::string& module) { return ui::createLayout(module); }         // only what it looks like
    BaseControl* getModuleByName(const std::string& name) const { return engine.getModuleByName(name); }  // null: not open
    bool isOpen(std::initializer_list<const char*> names) const;                                          // one of these
    std::vector<std::string> getAllModule() const { return engine.getAllModule(); }
    bool isTopModule(const ui::Node* node);  // it belongs to the module that lies over all others, or nothing does

    // The back key closes the module on top. Each scene has its own stack and finds it again when it comes back.
    void setCurrentScene(ui::Scene* scene);
    void pushModule(const std::string& name, bool forceCloseByPhoneBack = false);  // the key closes it whatever lies under it
    bool popModule();                                                              // the key was pressed; false: not for us

private:
    struct BackStackEntry {
        std::string moduleName;
        bool forceCloseByPhoneBack;
    };
    struct BackStack {
        ui::Weak<ui::Scene> scene;
        std::vector<BackStackEntry> modules;  // the one on top last
    };
    std::vector<BackStackEntry>& backStack();  // of the current scene, with an open module on top

    MvcEngine engine;
    std::vector<BackStack> stacks{1};  // the current scene's last
};
