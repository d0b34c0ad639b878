#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Picture.h"

namespace ui {

// Lays small pictures, letters above all, side by side on few textures, so that a whole screen is drawn in few calls.
// The place of a picture that nobody holds any more is used again.
class Atlas {
public:
    // `density`: pixels to a point. A large picture gets a texture of its own.
    PicturePtr add(Bitmap bitmap, float density = 1, Insets slice = {}, Ground ground = Ground::none);

private:
    struct Page;
    struct Spot;
    std::shared_ptr<Spot> findSpot(int width, int height);
    std::vector<std::shared_ptr<Page>> pages;
};

Atlas& sharedAtlas();

}  // namespace ui
