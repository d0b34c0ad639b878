#pragma once

#include "engine/scene/Geometry.h"

// Where a message covers least of what can be read or tapped on the screen, and is still near the wanted place. Both are its centre.
ui::Vec2 findFreePlace(ui::Size message, ui::Vec2 wanted);
