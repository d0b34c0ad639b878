#pragma once

#include "engine/scene/Geometry.h"

// The theme's colours: night blue, warm gold, and the soft colours of the buttons.
namespace palette {

using ui::Color;

inline constexpr Color white{244, 240, 230}, grey{170, 176, 186}, gold{240, 205, 130}, ink{58, 50, 44};
inline constexpr Color red{240, 112, 96}, green{130, 206, 130}, blue{122, 186, 236}, purple{204, 140, 240}, orange{246, 168, 78};

inline constexpr Color night{24, 32, 46}, panel{36, 46, 64}, row{48, 60, 82}, edge{186, 154, 98};

}  // namespace palette
