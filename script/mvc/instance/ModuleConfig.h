#pragma once

#include <string>
#include <unordered_map>
#include <vector>

class BaseControl;

// One row of the module table: everything about a module that is not code.
struct ModuleConfigEntry {
    std::string name;
    BaseControl* (*control)(const std::string& name) = nullptr;  // makes the module; it still wants init()
    std::string district;
    int layerTag = 203;              // the layer of the game scene on which it opens
    std::vector<std::string> plist;  // sprite sheets; one named twice is counted twice
    int bgType = 0;                  // the background under it; 0: none
    int panelType = 0;               // 0: not a panel
    bool isHide = false;             // closing all modules of its layer hides it instead
    bool isCell = false;             // only other modules make it, and add it to themselves
    std::string openSound, closeSound;
};

// The rows as the layout texts say them. The build writes them; the last one has no name.
struct ModuleRow {
    const char* name;
    BaseControl* (*control)(const std::string& name);
    const char* district;  // of the town: inside, all is tinted with its colour. Empty: none
    int layerTag;
    const char* plist;  // with spaces between them
    int bgType, panelType;
    bool isHide, isCell;
};
extern const ModuleRow moduleConfigAuto[];

// The table that all read.
using ModuleTable = std::unordered_map<std::string, ModuleConfigEntry>;
ModuleTable& moduleConfig();
const ModuleConfigEntry* findModule(const std::string& name);  // null: no module has this name
