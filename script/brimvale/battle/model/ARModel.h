#pragma once

#include <functional>

#include "engine/scene/Geometry.h"

namespace ui {
class Node;
}

namespace ARModel {

// Two armies clash on a node of a screen, and then `onEnd` asks the server for the fight. If the node goes before, it is not called.
void playShamFighting(ui::Node* parent, ui::Vec2 position, std::function<void()> onEnd, float scale = 1);

// Covers a node of a screen, and the whole screen with it, while a fight is announced: for 1.3 s at speed 1.
void addBattleStart(ui::Node* node, float speed = 1);

}  // namespace ARModel
