#pragma once

#include <algorithm>
#include <iterator>

#include "base/theme/Palette.h"

// The colour of a name that tells how good its bearer is (a kQuality).
constexpr ui::Color kQualityFontColor3b(int quality) {
    return palette::quality[std::clamp(quality, 0, static_cast<int>(std::size(palette::quality)) - 1)];
}
