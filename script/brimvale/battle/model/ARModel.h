#pragma once

#include <functional>

#include "engine/scene/Geometry.h"

namespace ui {
class Node;
}

namespace ARModel {

// Two armies clash on a node of a screen, and then `onEnd` asks the server for the fight. If the node goes before, it is not called.
void playShamFighting(ui::Node* parent, ui::Vec2 position, std::function<void()> onEnd, float scale = 1);

}  // namespace ARModel
