#pragma once

// The same for texts.
struct kConstantsStringType {
    enum {
        GUILD_RAID_OPEN_TIME,   // "10,22": hours
        GUILD_CITY_QUEST_TYPE,  // kinds of quests, with commas between them
        BATTLE_CHECK,
        KING_ORDER_BONUS = 8,
    };
};
