#pragma once

#include "base/Signal.h"

// Binds the services of base/Services.h, before anything else of the game runs. A second call changes nothing.
void startServices();
// Ends them, after all scenes. The client lets them last for the run; each test begins anew.
void endServices();
inline constexpr Signal<> g_signal_ENTER_BACKGROUND_EVENT{90015};
inline constexpr Signal<> g_signal_ENTER_FOREGROUND_EVENT{90016};
