#pragma once

#include "engine/draw/Canvas.h"
#include "engine/scene/Node.h"

// Shows the picture of a node in grey, whatever its colour and opacity.
inline void darkNode(ui::Node* node) { node->setLook(ui::Look::grey); }

// Shows those of its children in a lighter grey, or in colour again.
inline void darkNode2(ui::Node* node, bool dark) {
    for (auto& child : node->getChildren()) child->setLook(dark ? ui::Look::lightGrey : ui::Look::normal);
}
