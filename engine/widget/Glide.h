#pragma once

namespace ui {

// One axis of a list that the finger has thrown. It slows down by itself; beyond an end a spring brings it back.
struct Glide {
    float at = 0, speed = 0;  // in points, and points a second

    // Moves on between 0 and the end. False once it rests.
    bool advance(float seconds, float end, bool bounce);
};

}  // namespace ui
