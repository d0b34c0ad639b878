#pragma once

#include <string>

#include "base/theme/people/Person.h"

namespace people {

// The picture of somebody in a fight, on foot or on his mount. Its name tells all that it shows, so that it is drawn once for all
// who show it: "image/hero/strike/mount4/figure61001.png".
struct Figure {
    int number;     // see personOf
    int mount = 0;  // 0: on foot
    Steps steps;
    Pose pose = Pose::guard;
    bool isWhite = false;  // only his outline, filled, to flash behind him

    std::string picture() const;
    ui::Rect box() const;                 // what the picture shows, with his feet at 0 and y down
    static constexpr float scale = 1.5f;  // points of the picture to one of the box: a person is 150 high
};
Figure figureOf(std::string_view picture);

}  // namespace people
