#include "engine/text/Emoji.h"

#include <algorithm>

#include "engine/text/Font.h"

namespace ui {

Bitmap emojiBitmap(char32_t emoji, int pixels) {
    const unsigned index = emojiFace().indexOf(emoji);
    if (index == 0 || pixels <= 0) return {};
    const auto size = static_cast<int>(static_cast<float>(pixels) * 64 / emojiFace().advance(index));
    const Bitmap drawn = emojiFace().draw(index, size, 0).bitmap;
    Bitmap square(pixels, pixels);
    const int left = (pixels - drawn.width) / 2, top = (pixels - drawn.height) / 2;
    for (int y = std::max(0, -top); y < std::min(drawn.height, pixels - top); ++y)
        for (int x = std::max(0, -left); x < std::min(drawn.width, pixels - left); ++x) square.at(left + x, top + y) = drawn.at(x, y);
    return square;
}

}  // namespace ui
