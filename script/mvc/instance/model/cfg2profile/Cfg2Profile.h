#pragma once

#include <string_view>

#include "mvc/instance/model/cfg2profile/Cfg2Profile_Common.h"
#include "mvc/instance/model/cfg2profile/GameTable.h"

// The tables by name (l_cfg2profile), for callers that learn the name only when the game runs. All others include the header of the
// table's group and write item_ItemTemplateVO.getName(id).
class Cfg2Profile {
public:
    // "item_ItemTemplateVO", or "Item_ItemTemplateVO", which finds the unlisted ones too. Null when there is no such table.
    const GameTable* find(std::string_view name) const;
    const Cfg2Profile_Common common{};  // single cells
};

extern const GameTable* const cfg2profileAuto[];  // all of them, and a null behind the last one; made by the build
