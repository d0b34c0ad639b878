#pragma once

#include "engine/draw/Picture.h"

namespace ui {

// Shows what lies in space as the eye does: what is far away is small.
struct Camera {
    float fieldOfView = 60;     // in degrees, from the lower edge of its picture to the upper one
    float x = 0, y = 0, z = 0;  // where it stands
    float tilt = 0;             // in degrees; 0 looks along -z, less looks down

    // A flat picture, whose middle `where` takes to its place in space, as the camera sees it. The graphics card draws this
    // once; it is a picture like any other then, as sharp as the screen.
    PicturePtr look(const PicturePtr& flat, const Matrix& where, Size size) const;
};

}  // namespace ui
