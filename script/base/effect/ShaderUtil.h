#pragma once

#include "engine/draw/Sprite.h"

namespace ShaderUtil {
// Wipes a sprite in from left to right, so that it is fully shown `duration` seconds from now. The wipe itself takes the
// last second. `lineWidth`: the soft edge, as a part of the sprite's width.
inline void fadeLinearIn(ui::Sprite* node, float duration, float lineWidth) { node->wipeIn(duration, lineWidth); }
}  // namespace ShaderUtil
