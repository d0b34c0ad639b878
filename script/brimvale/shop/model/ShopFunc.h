#pragma once

#include "profile/Profile_CommonShop.h"

namespace ShopFunc {

int64_t getItemCount(int id, int type);  // how many the player has; type: see TagEnum::GainItemType

// Prices are rounded up when all is added up, as the server does.
int64_t priceOf(const Profile_CommonShop::Cost& cost, int amount);
int affordable(const std::vector<Profile_CommonShop::Cost>& costs);  // how many the player can pay

void askHowMany(int shopType, int goodsId);  // then buys them, in one of the common shops

}  // namespace ShopFunc
