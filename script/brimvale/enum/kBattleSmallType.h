#pragma once

// Kinds of fights, so that a result says whose it is. The practice server reads them here.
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
        kRaid,  // against the game: the campaign, and from here on each mode that has armies of its own
        kEliteRaid,
        kDailyRaid,
        kFamousRaid,
        kKingdom,
        kGuildRaid,
        kRebel,
        kGodBook,
        kCrusade,
        kZhengZhan,
        kBabel,
        kLuanshi,
        kBreach,
        kTomb,
        kBaguaZhen,
        kDovran,
        kConvoy,
        kGuildCave,
        kTiger,
        kDiscover,
    };
};
