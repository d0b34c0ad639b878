#pragma once

// Shops that share their screens. The numbers are the server's.
struct kShopType {
    enum {
        kArenaShop = 1,
        kKingDomShop,
        kGuildActShop = 9,
        kHeroBack = 11,
        kZhengZhanJiuZhouShop = 14,
    };
};
