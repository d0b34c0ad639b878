#pragma once

#include <utility>
#include <vector>

#include "RankRow.ui.h"
#include "base/Services.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

// A row for a player of any list of ranks:
//
//     return create(ranked(player, {{l_lang->getText("RankScore"), player.rankValue}}));
template <class Player>
RankRow ranked(const Player& player, std::vector<RankValue> values, Items rewards = {}) {
    RankRow row{.head = PlayerHead::of(player), .name = player.name};
    if constexpr (requires { player.rank; }) row.rank = player.rank;
    if constexpr (requires { player.guildName; }) row.note = player.guildName;
    if constexpr (requires { player.serverId; }) row.serverId = player.serverId;
    row.values = std::move(values);
    row.rewards = std::move(rewards);
    row.isOwn = player.charId == l_profile->role->getRoleUUID();
    return row;
}

// What ranks earn, as most tables have it. The band of the player's own rank stands out.
template <class Table>
std::vector<RankBand> bandsOf(const Table& table, const std::vector<int64_t>& rows, int64_t own = 0) {
    std::vector<RankBand> bands;
    for (const int64_t row : rows) {
        const auto min = static_cast<int64_t>(table.getMinRank(row)), max = static_cast<int64_t>(table.getMaxRank(row));
        bands.push_back({min, max, table.getBonuses(row), min <= own && own <= max});
    }
    return bands;
}
