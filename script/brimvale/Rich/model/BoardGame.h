#pragma once

#include "profile/Profile_Character.h"

// What the dice board and the market patrol share: some turns are free each day, the others cost gold by one list of prices.
namespace BoardGame {

int priceOfNext(int paid);           // after so many that were paid today
int priceOfTen(int free, int paid);  // free ones come first

}  // namespace BoardGame
