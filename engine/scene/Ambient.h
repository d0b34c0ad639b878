#pragma once

#include <functional>

#include "engine/scene/Action.h"

namespace ui {

// What moves on its own all the time, such as smoke or a breath. It hears how old it is, 20 times a second: that is enough, and each new
// picture costs power. All of it moves in the same frames, and rests when the screen hasn't been touched for a minute.
ActionPtr ambient(std::function<void(float age)> callback);

void wakeAmbient();  // the screen is touched

}  // namespace ui
