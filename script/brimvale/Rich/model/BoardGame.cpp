#include "brimvale/Rich/model/BoardGame.h"

#include <algorithm>

static constexpr int prices = DailyCounter::RICH_TRAVEL_GOLD_COUNT;

int BoardGame::priceOfNext(int paid) { return Profile_Character::getBuyNextCost(prices, paid); }

int BoardGame::priceOfTen(int free, int paid) {
    const int first = paid - free;
    return Profile_Character::getBuyNextCountCost(prices, std::max(0, first), std::clamp(10 + first, 0, 10));
}
