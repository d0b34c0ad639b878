#pragma once

#include "engine/scene/Geometry.h"

// The theme's colours: night blue, warm gold, and soft ones for buttons and marks.
namespace palette {

using ui::Color;

// Texts.
inline constexpr Color white{246, 242, 232}, grey{172, 180, 192}, gold{240, 206, 132}, ink{46, 38, 32};
inline constexpr Color red{244, 118, 100}, green{134, 210, 132}, blue{126, 190, 240}, purple{206, 144, 242}, orange{248, 170, 80};

// Grounds, from the deepest to the one that lies on top, the line around them, and their shadow.
inline constexpr Color night{17, 23, 34}, panel{36, 46, 64}, row{52, 65, 88}, raised{72, 88, 116}, edge{176, 146, 92},
    shadow{6, 9, 16, 130};

// Of items and heroes by quality, see kQuality.
inline constexpr Color quality[] = {{176, 182, 190}, {104, 196, 108}, {104, 158, 255}, {204, 120, 242}, {255, 164, 44},
                                    {240, 84, 70},   {255, 218, 100}, {214, 160, 70},  {110, 224, 214}, {255, 240, 184}};

}  // namespace palette
