#include "engine/draw/Atlas.h"

namespace ui {

Atlas& sharedAtlas() {
    static auto& atlas = *new Atlas;
    return atlas;
}

// The lowest shelf that is high enough and wastes less than half of it, else a new shelf, else a new page.
Atlas::Spot Atlas::findSpot(int width, int height) {
    for (auto& page : pages) {
        for (auto& shelf : page.shelves) {
            if (height > shelf.height || height * 2 < shelf.height || shelf.used + width > pageSize) continue;
            shelf.used += width;
            return {page.texture, shelf.used - width, shelf.y};
        }
        const int top = page.shelves.empty() ? 0 : page.shelves.back().y + page.shelves.back().height;
        if (top + height > pageSize) continue;
        page.shelves.push_back({top, height, width});
        return {page.texture, 0, top};
    }
    pages.push_back({std::make_shared<Texture>(Bitmap(pageSize, pageSize)), {}});
    return findSpot(width, height);
}

PicturePtr Atlas::add(const Bitmap& bitmap, float density, Insets slice) {
    const Size size{bitmap.width / density, bitmap.height / density};
    if (bitmap.width + gap > pageSize || bitmap.height + gap > pageSize)
        return std::make_shared<Picture>(Picture{std::make_shared<Texture>(bitmap), {0, 0, 1, 1}, false, size, slice});
    const Spot spot = findSpot(bitmap.width + gap, bitmap.height + gap);
    spot.texture->write(spot.x, spot.y, bitmap);
    constexpr float unit = 1.f / pageSize;
    return std::make_shared<Picture>(
        Picture{spot.texture, {spot.x * unit, spot.y * unit, bitmap.width * unit, bitmap.height * unit}, false, size, slice});
}

}  // namespace ui
