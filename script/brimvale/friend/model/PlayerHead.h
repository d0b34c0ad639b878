#pragma once

#include "Item.ui.h"
#include "network/shared.h"

// For the head of a player, as lists of friends, members and ranks tell of him:
//
//     view->Panel_head->update(PlayerHead::of(entry));
//
// A tap on it tells more about him, unless he is the player himself or one whom the server plays.
class PlayerHead {
public:
    static Item of(const RoleBrief& player);
    template <class Player>
    static Item of(const Player& player) {
        if constexpr (requires { player.realCharacter; })
            if (!player.realCharacter) return {.isshowdetail = false, .icon = player.icon, .quality = player.quality};
        return of(briefOf(player));
    }

    // Records of players are alike; what one doesn't tell stays unknown.
    template <class Player>
    static RoleBrief briefOf(const Player& player) {
        RoleBrief brief{.charId = player.charId, .name = player.name, .icon = player.icon, .level = player.level};
        brief.quality = static_cast<decltype(brief.quality)>(player.quality);
        brief.firstAtk = player.firstAtk;
        if constexpr (requires { player.title; }) brief.title = player.title;
        brief.offlineTimestampSeconds = -1;
        if constexpr (requires { player.vipLevel; }) brief.vipLevel = player.vipLevel;
        if constexpr (requires { player.guildName; }) brief.guildName = player.guildName;
        if constexpr (requires { player.offlineTimestampSeconds; }) brief.offlineTimestampSeconds = player.offlineTimestampSeconds;
        return brief;
    }
};
