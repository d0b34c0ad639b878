#pragma once

#include <string>
#include <vector>

#include "engine/scene/Geometry.h"

namespace ui {
class Node;
}

// A piece of road on a map. It is dark while it can't be gone, and may light up after some seconds.
void layRoad(ui::Node& map, ui::Vec2 from, ui::Vec2 to, bool isOpen = true, float litAfter = 0);

// The ways between the cities of a war, each as points "x,y" on its map. The tables have each way twice, under from * 100 + to.
using Roads = std::vector<std::vector<std::string>>;

template <class Table>
Roads roadsOf(const Table& paths) {
    constexpr int mostPoints = 20;
    Roads roads;
    for (const int64_t way : paths.getKeyList()) {
        if (way / 100 > way % 100) continue;
        std::vector<std::string> points;
        for (int i = 0; i < mostPoints && !paths.getCityPaths(way, i).empty(); ++i) points.push_back(paths.getCityPaths(way, i));
        roads.push_back(std::move(points));
    }
    return roads;
}
