#include "mvc/instance/model/cfg2profile/Cfg2Profile.h"

#include <cctype>

static bool isCalled(const GameTable& table, std::string_view name) {
    const std::string_view own = table.name;
    if (name.empty() || name.substr(1) != own.substr(1)) return false;
    return name[0] == own[0] || (table.listed && name[0] == std::tolower(own[0]));
}

const GameTable* Cfg2Profile::find(std::string_view name) const {
    for (const GameTable* const* table = cfg2profileAuto; *table; ++table)
        if (isCalled(**table, name)) return *table;
    return nullptr;
}
