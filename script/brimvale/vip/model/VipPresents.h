#pragma once

#include <vector>

#include "QuestRow.ui.h"

// What the player has already paid for, and takes here: the daily present of his VIP level, the gold of his cards, the reward of the
// first top-up. The dot kRecharge tells that one of them waits.
std::vector<QuestRow> listVipPresents();
