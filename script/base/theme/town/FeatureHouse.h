#pragma once

#include <string>

#include "base/theme/town/Landmarks.h"

namespace town {

// The house of one feature, some 110 wide, with a round sign over its door. Its number chooses one of ten outlines, wall and roof; rows
// count on by 3, so that all ten come before one returns.
struct FeatureHouse {
    int number;
    District district;
    bool isLit = true;
    int banner = 0;        // in whose colours it is, see `banners`; 0: the district's
    bool hasBoard = true;  // for the sign

    std::string picture() const;
    ui::Rect box() const { return {-76, -184, 152, 192}; }  // what the picture shows, with the door's foot at 0 and y down
    Vec2 sign() const;                                      // its middle
};
void drawFeatureHouse(Brush& brush, const FeatureHouse& house);
FeatureHouse featureHouseOf(std::string_view picture);

}  // namespace town
