#include "brimvale/global/model/Roads.h"

#include <cmath>
#include <numbers>

#include "engine/widget/ImageView.h"

void layRoad(ui::Node& map, ui::Vec2 from, ui::Vec2 to, bool isOpen, float litAfter) {
    constexpr float wide = 12;
    const ui::Vec2 way = to - from;
    constexpr const char *lit = "image/ui/town/road.png", *shut = "image/ui/town/road_shut.png";
    auto* road = map.addChild(new ui::ImageView(isOpen && litAfter <= 0 ? lit : shut));
    road->setContentSize({way.length() + wide, wide});
    road->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    road->setPosition((from + to) * 0.5f);
    if (isOpen && litAfter > 0) road->after(litAfter, [road] { road->loadTexture(lit); });
}
