#pragma once

#include "base/theme/town/Valley.h"
#include "engine/scene/Node.h"

// Home as one sees it from the gate: the town across the valley, before its lamps are lit. Lanterns rise from its roofs.
class EveningValley : public ui::Node {
public:
    EveningValley();
    static town::Valley valley();
};
