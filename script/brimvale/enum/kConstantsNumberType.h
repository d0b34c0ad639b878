#pragma once

// Places in the server's list of numbers that everybody plays by.
struct kConstantsNumberType {
    enum {
        AWAKE_ITEM_ID,
        GUILD_CREATE_COST,
        GUILD_RAID_OPEN_LEVEL,
        GUILD_SKILL_OPEN_LEVEL,
        FOUNDATION_COST,
        FOUNDATION_VIP,
        RICH_DISCOVER_SHOP_REFRESH_COST,
        FESTIVAL_ITEM,
        FESTIVAL_HIGH_ITEM,
        MAX_HERO_COUNT,
        WORLD_WAR_RECOVERY = 34,  // action points
        ALL_CARDS_PERCENT = 51,   // of the price of eight single cards
        WORLD_WAR_MINE = 58,      // a city
        XIAO_REN_COST = 59,
        ANIMAL_RECRUIT_NORMAL1,
        ANIMAL_RECRUIT_HEIGHT1,
        ANIMAL_RECRUIT_NORMAL5,
        ANIMAL_RECRUIT_HEIGHT5,
        SMITH_HOUR_COST = 66,
        CHANGE_XUANYAN_COST,
        SMITH_ATTACK_COST,
        SERVER_ID,
        MAX_PRAY_TIMES,
    };
};
