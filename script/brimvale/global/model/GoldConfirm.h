#pragma once

#include <functional>

// Before gold is spent: asks the player, or runs the callback at once when the player or the server doesn't want that.
void showConstMoneyConfirmDialog(int num, std::function<void()> okCallback);
