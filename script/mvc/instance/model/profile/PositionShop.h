#pragma once

#include "network/shop.h"

// A shop whose goods stand in numbered places. Each can be bought once.
struct PositionShop : GCShopInfoMessage {
    void markBought(size_t place) {
        if (place < shopItems.size()) shopItems[place].itemState = 0;
    }
};
