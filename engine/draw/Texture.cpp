/*
 * Keeps a picture's pixels in memory and notes which rows have changed, so that `isOnCard` can
 * tell whether something must still be uploaded.
 */
#include "engine/draw/Texture.h"

#include <algorithm>

namespace ui {

Texture::Texture(Bitmap c, Beyond b) : content(std::move(c)), beyond(b), filled(content.height), changedTo(filled) {}

Texture::Texture(int width, int height) {
    content.width = width;
    content.height = height;
    content.pixels.reserve(static_cast<size_t>(width) * height);
}

Texture::Texture(int width, int height, Drawing d) : drawing(std::make_unique<Drawing>(std::move(d))) {
    content.width = width;
    content.height = height;
}

Texture::~Texture() {
    // With the renderer gone the lock fails, and there is no handle left to give back.
    if (const auto list = unused.lock()) list->push_back(handle);
}

void Texture::write(int x, int y, const Bitmap& part) {
    filled = std::max(filled, y + part.height);
    content.pixels.resize(static_cast<size_t>(filled) * content.width);
    for (int row = 0; row < part.height; ++row) std::copy_n(&part.at(0, row), part.width, &content.at(x, y + row));
    // Waiting rows form one range: 0 to 20 and a new part from 30 to 40 become 0 to 40.
    const bool clean = changedFrom == changedTo;
    changedFrom = clean ? y : std::min(changedFrom, y);
    changedTo = clean ? y + part.height : std::max(changedTo, y + part.height);
}

}  // namespace ui
