#pragma once

// News of the server that hang a red dot on something. The numbers are the server's.
struct kGameRedNotic {
    enum {
        WORLD_RED_POINT = 1,
        LIMIT_BUY_SHOP_ITEM_REFRESH,
        LIMIT_BUY_BONUS,
        LUXURY_DINNER,
        GROUP_BUY,
        ASSISTANT_PET_CAN_UP,  // 6 to 10 are about pets
        LAST_PET = 10,
        GOD_HERO_BOOK_LIGHT,
        GOD_HERO_BOOK_ACHIEVEMENT,
        GOD_HERO_LEGEND_INLAY_LIGHT,
        GOD_HERO_LEGEND_ACHIEVEMENT,
        KING_CRAFT_RECORD,
        CHARACTER_DAILY_ACHIEVEMENT_RED,
        GUILD_GRANARY,
    };
};
