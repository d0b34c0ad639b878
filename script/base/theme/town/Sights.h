#pragma once

#include "base/theme/town/Landmarks.h"

namespace town {

// What only one district has: stalls, banners, a canal, a ring of sand, a carousel.
void drawSight(Brush& brush, District district, float width);  // `width`: of the street
bool hasLargeSight(District district);                         // at the right end of the lower street, in place of a house

void drawHeaven(Brush& brush, District district);  // moon or sun, clouds, fireworks

}  // namespace town
