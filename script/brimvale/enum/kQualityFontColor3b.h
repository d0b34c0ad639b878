#pragma once

#include <algorithm>
#include <iterator>

#include "base/theme/Palette.h"

// The colour of a name that tells how good its bearer is (a kQuality).
constexpr ui::Color kQualityFontColor3b(int quality) {
    using namespace palette;
    constexpr ui::Color names[] = {palette::quality[0], green, blue, purple, orange, red, palette::quality[6], palette::quality[7],
                                   palette::quality[8], gold};
    return names[std::clamp(quality, 0, static_cast<int>(std::size(names)) - 1)];
}
