#pragma once

#include <functional>

#include "profile/Profile_Character.h"

namespace ui {
class Text;
}

// What the dice board and the market patrol share: some turns are free each day, the others cost gold by one list of prices.
namespace BoardGame {

int priceOfNext(int paid);                // after so many that were paid today
int priceOfTen(int free, int paid);       // free ones come first
void countDown(ui::Text* label, long long end, std::function<void()> over);  // over at once when that has passed

}  // namespace BoardGame
