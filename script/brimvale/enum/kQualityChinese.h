#pragma once

#include <algorithm>
#include <iterator>
#include <string>

#include "base/Services.h"
#include "brimvale/language/Lang.h"

// The name of a kQuality; kQualityFontColor3b is its colour.
inline std::string kQualityChinese(int quality) {
    static constexpr const char* names[] = {"kQuality0", "Enum17",    "Enum19",    "Enum20",    "Enum21",
                                            "Enum22",    "kQuality6", "kQuality7", "kQuality8", "kQuality9"};
    return l_lang->getText(names[std::clamp(quality, 0, static_cast<int>(std::size(names)) - 1)]);
}
