#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "network/guild.h"

// A player or a guild in a ranking.
struct RankHallRow {
    int rank = 0;
    std::string rankValue;  // what the ranking goes by; may be empty
    int myRank = 0;         // of the player, or of his guild, in the same ranking; 0: none
    std::string name;
    int level = 0, icon = 0;
    int serverId = 0;  // 0: not told
    std::string extraInfo;

    // A player
    int64_t charId = 0;
    int quality = 0;
    int64_t firstAtk = 0;
    std::string guildName;

    // A guild
    bool isGuild = false;
    int64_t id = 0;
    std::string leaderName;                   // may be empty
    int page = 0;                             // 2: what it goes by has the name that guilds have for it
    int memberCount = 0, memberCountMax = 0;  // 0: not told
    int guildRaidId = 0, guildRaidName = 0;   // the chapter that it has reached in the raid
    bool rankZJ = false;                      // and that is what the ranking goes by
};

// Rankings tell the same in many records. These take what there is; who has no rank is ranked by his place in the list.
namespace RankHallRows {

inline std::string toText(const std::string& value) { return value; }
std::string toText(std::integral auto value) { return std::to_string(value); }

RankHallRow make(const GuildRankRow& guild);

template <class Guild>
requires requires(Guild guild) { guild.guildId; }
RankHallRow make(const Guild& guild) {
    RankHallRow row{.name = guild.guildName, .level = guild.guildLevel, .isGuild = true, .id = guild.guildId, .page = 2};
    if constexpr (requires { guild.guildIcon; }) row.icon = guild.guildIcon;
    if constexpr (requires { guild.icon; }) row.icon = guild.icon;
    if constexpr (requires { guild.leaderName; }) row.leaderName = guild.leaderName;
    return row;
}

template <class Player>
requires requires(Player player) { player.charId; }
RankHallRow make(const Player& player) {
    RankHallRow row{.name = player.name, .level = player.level, .icon = player.icon};
    row.charId = player.charId;
    row.quality = player.quality;
    row.firstAtk = player.firstAtk;
    if constexpr (requires { player.guildName; }) row.guildName = player.guildName;
    return row;
}

template <class Entry>
requires requires(Entry entry) { entry.character; }
RankHallRow make(const Entry& entry) { return make(entry.character); }

template <class Entry, class Value>
std::vector<RankHallRow> of(const std::vector<Entry>& entries, Value value) {
    std::vector<RankHallRow> rows;
    for (const Entry& entry : entries) {
        auto& row = rows.emplace_back(make(entry));
        row.rank = static_cast<int>(rows.size());
        row.rankValue = toText(std::invoke(value, entry));
        row.extraInfo = entry.extraInfo;
        if constexpr (requires { entry.rank; }) row.rank = entry.rank;
        if constexpr (requires { entry.serverId; }) row.serverId = entry.serverId;
    }
    return rows;
}

}  // namespace RankHallRows
