#pragma once

#include "mvc/framework/PanelStack.h"
#include "mvc/framework/SignalBus.h"

// What every store and screen stands on (l_framework). See also NodeSearch.h and TouchBinding.h.
class Framework : public SignalBus, public PanelStack {};
