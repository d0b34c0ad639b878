#pragma once

#include "engine/scene/Geometry.h"

// The theme's colours: night blue, warm gold, and soft ones for buttons and marks.
namespace palette {

using ui::Color;

// Texts.
inline constexpr Color white{246, 242, 232}, grey{172, 180, 192}, gold{240, 206, 132}, ink{62, 52, 44};
inline constexpr Color red{244, 118, 100}, green{134, 210, 132}, blue{126, 190, 240}, purple{206, 144, 242}, orange{248, 170, 80};

// Grounds, from the deepest to the one that lies on top, the line around them, and their shadow.
inline constexpr Color night{17, 23, 34}, panel{36, 46, 64}, row{52, 65, 88}, raised{72, 88, 116}, edge{176, 146, 92},
    shadow{6, 9, 16, 130};

// Frames of items and heroes by quality, from 0.
inline constexpr Color quality[] = {{150, 156, 166}, {176, 182, 190}, {84, 176, 92}, {94, 147, 255},
                                    {196, 104, 236}, {255, 157, 14},  {226, 66, 56}, {255, 214, 92}};

}  // namespace palette
