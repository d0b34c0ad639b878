#pragma once

// Kinds of activities. The numbers are the server's.
struct kActType {
    enum {
        SEVEN_DAY,
        FOOD_SUPPLY,
        DAILY_REGIEST,
        DEFEND_GRANARY,
        WORLD_BOSS,
        ACCUMULATED_CHARGE,
        FUNC_JOIN_COUNT,
        RAID_MULT_BONUS,
        ARENA_MULT_BONUS,
        KINGDOM_MULT_BONUS,
        PVE_ELITE_RAID_BONUS,
        TIME_BUY,
        SINGLE_CHARGE_WEAL,
        LUXURY_LOGIN,
        GROUP_BUY,
        KONG_MING,
        SEVEN_DAY_SECOND_SEASON,
        OPEN_SERVER_RACE,
        FESTIVAL_CONVERT,
        TIANTIAN_FANLI = 21,
        LOTTERY_FULI,
        BRONZE_TERRACE,
        NEW_SIGN,
    };
};
