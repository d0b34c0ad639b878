#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Geometry.h"

namespace CommonUtil {

struct Tip {
    std::string text;
    int weight = 0;
    // Of what a hero has gained or lost: "Attack", "+30" and 30. Several heroes share a line.
    std::string what{}, amount{};
    int change{};
    int64_t hero{};
};
inline std::vector<Tip> showTipList;  // tips that wait to be shown together

// Shows a text over the game for a moment, as rich text: a "#" breaks the line. What waits is dropped, so join it first.
// Outside the game, and until the login is complete, nothing is shown.
void showTips(const std::string& text);
std::string colored(ui::Color color, const std::string& text);  // a part of such a text

}  // namespace CommonUtil
