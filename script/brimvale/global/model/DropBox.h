#pragma once

#include "brimvale/global/model/Items.h"

// The first things of a box: what it is opened for. Each as few as it brings at least.
Items contentOfBox(double box, int count);
