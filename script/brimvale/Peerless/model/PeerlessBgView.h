#pragma once

#include <string>

#include "engine/draw/Camera.h"
#include "engine/scene/Node.h"

class SkyBgView;

// A plain that reaches to the horizon, for screens that have somebody stand on it. It is as large as the screen, so a wide one needs no
// shift.
class PeerlessBgView : public ui::Node {
public:
    explicit PeerlessBgView(const std::string& map);  // the number of a battle map

private:
    static constexpr float width = 15360, height = 5120;
    ui::Camera camera{.fieldOfView = 60, .y = 150, .tilt = -20};
    ui::Node* renderTexture;
    SkyBgView* skyBgView;
};
