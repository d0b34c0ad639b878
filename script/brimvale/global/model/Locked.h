#pragma once

#include "engine/scene/Node.h"

// What the player hasn't opened yet, or doesn't own, shows only faintly on its ground. Grey is for who has fallen.
inline void showLocked(ui::Node& picture, bool isLocked) { picture.setOpacity(isLocked ? 115 : 255); }
