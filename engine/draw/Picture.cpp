#include "engine/draw/Picture.h"

#include <algorithm>

namespace ui {

PicturePtr cut(const Picture& whole, const Rect& points) {
    const Size& size = whole.size;
    const Rect at = points.intersect({0, 0, size.width, size.height});
    if (at.empty()) return nullptr;
    const Vec2 a = whole.inTexture(at.x / size.width, at.y / size.height);
    const Vec2 b = whole.inTexture(at.maxX() / size.width, at.maxY() / size.height);
    const Rect part{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
    return std::make_shared<Picture>(Picture{whole.texture, part, whole.rotated, {at.width, at.height}});
}

}  // namespace ui
