#pragma once

#include "base/theme/Palette.h"

// The colours of a god weapon's rows that hold no property. The others have the colour of their grade: kQualityFontColor3b(grade).
struct KWeaponEnum {
    static constexpr ui::Color open = palette::green, normal = palette::grey;
};
