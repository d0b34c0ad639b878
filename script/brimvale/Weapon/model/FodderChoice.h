#pragma once

#include <string>
#include <vector>

#include "base/Signal.h"

// The uuids of the weapons that the player has ticked to be used up. The cells of the list follow them.
inline constexpr Signal<std::vector<std::string>> g_signal_onweapon_topose_select_update{43001};
