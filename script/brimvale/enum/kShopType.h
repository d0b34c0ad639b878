#pragma once

// Shops that share their screens. The numbers are the server's.
struct kShopType {
    enum {
        kArenaShop = 1,
        kKingDomShop,
        kGuildShop,
        kRebelShop,
        kContestShop,
        kCrossTeamShop,
        kBreachShop = 8,
        kGuildActShop,
        kHeroBack = 11,
        kHolyAnimalShop,
        kSmithyShop,
        kZhengZhanJiuZhouShop,
        kZhengZhanShop,
        kMapShop,
        kRiotingShop = 19,
    };
};
