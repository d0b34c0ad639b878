#pragma once

#include <string>

#include "engine/scene/Node.h"

// The sky and the hills at the end of a battle map. It stands on the horizon and melts into the ground below.
class SkyBgView : public ui::Node {
public:
    SkyBgView(float length, const std::string& map);
};
