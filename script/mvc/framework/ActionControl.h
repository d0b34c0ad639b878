#pragma once

#include "engine/scene/Action.h"

// Ways for a node to drop in from above the screen.
namespace ActionControl {

void runFallDownAction(ui::Node& node, ui::Callback onDone = {}, float duration = 0.3f);  // to the bottom edge
void runFallMidToDownAction(ui::Node& node, ui::Callback onDone = {});                    // to its place, and after a second out below

}  // namespace ActionControl
