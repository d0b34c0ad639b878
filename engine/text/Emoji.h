#pragma once

#include "engine/draw/Bitmap.h"

namespace ui {

// An emoji as a square picture; empty when there is no such emoji.
Bitmap emojiBitmap(char32_t emoji, int pixels);

}  // namespace ui
