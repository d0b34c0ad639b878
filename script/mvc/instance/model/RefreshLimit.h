#pragma once

#include "base/Signal.h"

class RequestRecord;

// Some requests draw something anew, and players would do so all day: each may be sent 20 times a day. Counts this one, or tells
// the player that it is one too many. Then g_signal_refused brings its type, for a screen that has switched its button off,
// as that of the holy animals' recruits does.
bool countRefresh(const RequestRecord& request);
inline constexpr Signal<int> g_signal_refused{"refused"};
