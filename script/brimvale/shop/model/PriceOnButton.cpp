#include "brimvale/shop/model/PriceOnButton.h"

#include <algorithm>

void showOnButton(Price::Control& price, const Items& costs) {
    constexpr float widest = 130;
    for (auto* row : price.Row_cost) row->setTouchEnabled(false);
    price.update({costs});
    price.setScale(std::min(1.f, widest / price.getContentSize().width));
}
