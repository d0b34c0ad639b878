#pragma once

#include "base/Signal.h"

// What the pages of guild life tell each other.
inline constexpr Signal<int> g_signal_allianceLiveBonus{19012};     // the page to show
inline constexpr Signal<int> g_signal_allianceLiveSortType{19013};  // members are sorted by today (1) or by the week (2)
