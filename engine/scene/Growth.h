#pragma once

namespace ui {

// Whether what is being drawn, or something that holds it, has grown, shrunk or turned since the last picture.
bool isGrowing();

}  // namespace ui
