#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Texture.h"

namespace ui {

// Lays small pictures, letters above all, side by side on few textures, so that a whole screen is drawn in few calls.
class Atlas {
public:
    // `density`: pixels to a point. A picture larger than a page gets a texture of its own.
    PicturePtr add(const Bitmap& bitmap, float density = 1, Insets slice = {});

private:
    static constexpr int pageSize = 1024, gap = 1;
    struct Shelf {
        int y, height, used;
    };
    struct Page {
        std::shared_ptr<Texture> texture;
        std::vector<Shelf> shelves;
    };
    struct Spot {
        std::shared_ptr<Texture> texture;
        int x, y;
    };
    Spot findSpot(int width, int height);
    std::vector<Page> pages;
};

Atlas& sharedAtlas();

}  // namespace ui
