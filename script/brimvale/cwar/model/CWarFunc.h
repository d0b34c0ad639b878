#pragma once

#include <functional>

namespace CWarFunc {

enum CostType { silver = 1, gold };  // what the war's purchases are paid with

bool isBeside(int city, int other);  // a road joins them

// Asks first: only the server knows how much gold it takes.
void spendGold(std::function<void()> buy);

}  // namespace CWarFunc
