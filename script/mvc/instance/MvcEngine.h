#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Ref.h"
#include "mvc/framework/IMvcEngine.h"

namespace ui {
class Node;
}
class BaseControl;
struct ModuleConfigEntry;

// Builds, shows and closes the screens, and keeps the sprite sheets that open ones use. Only the module service calls it, and
// only for modules that exist.
class MvcEngine : public IMvcEngine {
public:
    // Opens the module, over all others of its layer. If it is open already it is built anew; but if destoryModule has closed the one
    // built last, and nothing lies over it, it is only shown. A module may close itself while it opens.
    void createModule(const std::string& name, const Argument& argument) override;
    void destoryModule(const std::string& name);
    void deleteModule(const std::string& name) { modules.erase(name); }  // forgets it without closing it
    void destoryModuleAll();                                             // all but the guide
    void destoryModuleOnLayer(int layerTag);                             // hides those that hide instead of closing

    BaseControl* getModuleByName(const std::string& name) const;
    std::vector<std::string> getAllModule() const;

private:
    static void putBackground(BaseControl& control, int bgType, ui::Node& layer);
    static void startPanel(BaseControl& control, int panelType);
    bool isInFront(const BaseControl& control) const;  // of all open modules of its layer
    void close(const std::string& name);
    void useSheets(const ModuleConfigEntry& entry);
    void giveBackSheets(const ModuleConfigEntry& entry);

    std::map<std::string, ui::Weak<BaseControl>> modules;  // those that are open
    std::string currentModule;                             // the last one built, until destoryModule closes it
    std::map<std::string, int> SpriteFramesNumTab;         // uses of each sheet
};
