#pragma once

#include <string>

#include "profile/ItemCount.h"
#include "profile/Profile_CommonShop.h"

namespace ShopFunc {

// Of so many together. Each currency is rounded up when all is added up, as the server does.
std::vector<GameTable::Bonus> priceOf(const std::vector<Profile_CommonShop::Cost>& costs, int amount = 1);
int affordable(const std::vector<Profile_CommonShop::Cost>& costs);  // how many the player can pay

std::string discountText(double tenths);  // of the old price. Chinese players are told those, others the percent that they save.

void askHowMany(int shopType, int goodsId);  // then buys them, in one of the common shops

}  // namespace ShopFunc
