#include "mvc/instance/ModuleConfig.h"

#include <sstream>

static ModuleConfigEntry entryOf(const ModuleRow& row) {
    ModuleConfigEntry entry{.name = row.name, .control = row.control, .district = row.district, .layerTag = row.layerTag};
    std::istringstream sheets(row.plist);
    for (std::string sheet; sheets >> sheet;) entry.plist.push_back(sheet);
    entry.bgType = row.bgType;
    entry.panelType = row.panelType;
    entry.isHide = row.isHide;
    entry.isCell = row.isCell;
    return entry;
}

static ModuleTable load() {
    ModuleTable table;
    for (const ModuleRow* row = moduleConfigAuto; row->name; ++row) table.emplace(row->name, entryOf(*row));
    return table;
}

ModuleTable& moduleConfig() {
    static auto& table = *new ModuleTable(load());
    return table;
}

const ModuleConfigEntry* findModule(const std::string& name) {
    const auto entry = moduleConfig().find(name);
    return entry == moduleConfig().end() ? nullptr : &entry->second;
}
