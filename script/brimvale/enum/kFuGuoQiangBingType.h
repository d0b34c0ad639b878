#pragma once

// The games of the board event. The numbers are the server's.
struct kFuGuoQiangBingType {
    enum { DICE_BOARD = 1, MAIN_WHEEL, MARKET_PATROL, LUCKY_BAGS, CARD_FLIP, GOLD_WHEEL, DARK_GOLD_WHEEL, COLOUR_WHEEL, LAST_WHEEL = 11 };
};
