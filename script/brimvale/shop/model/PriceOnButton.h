#pragma once

#include "Price.ui.h"

// Shows a price on the button that asks for it: a tap on it is one on the button, and two currencies shrink until both fit.
void showOnButton(Price::Control& price, const Items& costs);
