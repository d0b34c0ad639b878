#pragma once

#include <cstdint>

namespace ShopFunc {

int64_t getItemCount(int id, int type);  // how many the player has; type: see TagEnum::GainItemType

}
