#pragma once

#include <string>

#include "base/theme/town/Landmarks.h"

namespace town {

// Grounds are 960x540. On other screens they grow as far as both sides allow and stand in the middle, at the bottom: what is left
// is sky above and hills at the sides.
struct Stage {
    ui::Size screen;
    float lowered = 0;  // how much of the ground lies below the screen, in its own points

    float scale() const { return std::min(screen.width / 960, screen.height / 540); }
    Vec2 fromTop(Vec2 place) const {  // on the screen, with y down
        const float s = scale();
        return {(screen.width - 960 * s) / 2 + place.x * s, screen.height + (place.y + lowered - 540) * s};
    }
    Vec2 operator()(Vec2 place) const {  // as nodes count it
        const Vec2 there = fromTop(place);
        return {there.x, screen.height - there.y};
    }
};

// The valley that the player comes home to. Its landmarks are dark; lit ones are laid over them.
struct Valley {
    Stage stage;
    int lit = 0;  // how many tenths of the windows

    std::string picture() const;
};
ui::Pictures::Drawn drawValley(std::string_view picture);
std::string landmarkPicture(District district);  // a lit one, to be laid over the dark one

// Where the districts' landmarks stand in it.
struct Place {
    Vec2 foot;
    float scale, near;
    float sign;    // how far below the foot its name stands
    ui::Rect box;  // around the landmark, with its foot at 0 and y down
};
const Place& placeOf(District district);

}  // namespace town
