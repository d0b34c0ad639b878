#pragma once

#include <algorithm>
#include <vector>

#include "Guildraid.tables.h"

namespace RaidStage {

inline constexpr int endless = 81;  // the last chapter: its enemies never fall

// Its stages, in their order.
inline std::vector<int> ofChapter(int chapter) {
    const auto& keys = guildraid_GuildRaidSessionTemplateVO.keysWith("chapter", chapter);
    std::vector<int> stages(keys.begin(), keys.end());
    std::ranges::sort(stages);
    return stages;
}

}  // namespace RaidStage
