#pragma once

#include <set>
#include <string>

#include "base/Signal.h"
#include "network/item.h"

// The weapon that the player has chosen in the storage to be taken apart.
inline constexpr Signal<BagItem> g_signal_SET_RECOVER_SHENWU{"SET_RECOVER_SHENWU"};

// The uuids of the weapons that the player has ticked for sale. The cells of the list follow them.
inline constexpr Signal<std::set<std::string>> g_signal_onweapon_sell_select_update{43008};
