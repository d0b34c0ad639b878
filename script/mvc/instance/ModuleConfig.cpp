#include "mvc/instance/ModuleConfig.h"

#include <sstream>

#include "mvc/instance/ModuleAmendments.h"

template <class Change>
static void forEachWord(const char* words, Change change) {
    std::istringstream in(words);
    for (std::string word; in >> word;) change(word);
}

static void setAll(ModuleTable& table, const amendments::Group& group, int ModuleConfigEntry::* field) {
    forEachWord(group.modules, [&](const std::string& module) {
        if (const auto entry = table.find(module); entry != table.end()) entry->second.*field = group.value;
    });
}

static ModuleConfigEntry entryOf(const ModuleRow& row) {
    ModuleConfigEntry entry{.name = row.name, .control = row.control, .layerTag = row.layerTag};
    forEachWord(row.plist, [&](const std::string& sheet) { entry.plist.push_back(sheet); });
    entry.bgType = row.bgType;
    entry.panelType = row.panelType;
    entry.isHide = row.isHide;
    entry.isCell = row.isCell;
    return entry;
}

void amend(ModuleTable& table) {
    for (const auto& group : amendments::layers) setAll(table, group, &ModuleConfigEntry::layerTag);
    for (const auto& group : amendments::backgrounds) setAll(table, group, &ModuleConfigEntry::bgType);
    for (const auto& [module, sheets] : amendments::sheets)
        if (const auto entry = table.find(module); entry != table.end())
            forEachWord(sheets, [&](const std::string& sheet) { entry->second.plist.push_back(sheet); });
}

static ModuleTable load() {
    ModuleTable table;
    for (const ModuleRow* row = moduleConfigAuto; row->name; ++row) table.emplace(row->name, entryOf(*row));
    amend(table);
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
