#pragma once

// Kinds of fights.
struct kBattleSmallType {
    enum {
        DUEL = 1,
        PVP_ARENA,
        ROB_TREASURE,
        PVP_WORLD_BATTLE,
        CROSS_CONTEND_SCORE_MATCH,
        CROSS_CONTEND_CHAMPTIONSHIP_BATTLE,
        kCorssFight,  // between servers
        kGuildWar,
        KING_CRAFT,
        GONGCHENG,
        CAMP_BATTLE,
        GUILD_FOOD_WAR,
        kMatchPvp,
        kMatchPve,
        kYizuRuqin,
        kAssault,
        kBattleXiangfanJiedain,
        kBattleXiangfanBoss,
        kBattleFieldPVP,
    };
};
