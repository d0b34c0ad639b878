#pragma once

#include "mvc/framework/SignalBus.h"

// What every store and screen stands on (l_framework).
class Framework : public SignalBus {};
