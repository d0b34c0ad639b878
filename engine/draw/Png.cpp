/*
 * Turns PNG bytes into a Bitmap and a Bitmap into a PNG file, through libpng's simplified
 * interface. A Bitmap holds colours multiplied by their alpha and a PNG does not, so reading
 * multiplies after decoding, and writing divides into a copy before encoding.
 */
#include "engine/draw/Png.h"

#include <png.h>

#include <algorithm>

#include "engine/draw/Colors.h"
#include "engine/platform/Files.h"

namespace ui {

static constexpr unsigned longestSide = 4096;  // what every graphics card takes

std::optional<Bitmap> readPng(std::string_view bytes) {
    png_image image{.version = PNG_IMAGE_VERSION};
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return std::nullopt;
    image.format = PNG_FORMAT_RGBA;
    if (image.width > longestSide || image.height > longestSide) {
        // png_image_finish_read frees the image itself, even when it fails; leaving before that
        // call must do it here.
        png_image_free(&image);
        return std::nullopt;
    }
    Bitmap bitmap(static_cast<int>(image.width), static_cast<int>(image.height));
    if (!png_image_finish_read(&image, nullptr, bitmap.pixels.data(), 0, nullptr)) return std::nullopt;
    std::ranges::transform(bitmap.pixels, bitmap.pixels.begin(), multiplied);
    return bitmap;
}

static Color divided(Color c) {
    // Half of alpha is added to round: 64 at alpha 128 gives (16320 + 64) / 128 = 128. It runs
    // only when alpha isn't 0.
    const auto whole = [&](int part) { return static_cast<uint8_t>(std::min(255, (part * 255 + c.a / 2) / c.a)); };
    return c.a == 0 ? Color{0, 0, 0, 0} : Color{whole(c.r), whole(c.g), whole(c.b), c.a};
}

bool writePng(const std::string& path, const Bitmap& bitmap) {
    std::vector<Color> pixels(bitmap.pixels.size());
    std::ranges::transform(bitmap.pixels, pixels.begin(), divided);
    png_image image{.version = PNG_IMAGE_VERSION};
    image.width = static_cast<unsigned>(bitmap.width);
    image.height = static_cast<unsigned>(bitmap.height);
    image.format = PNG_FORMAT_RGBA;
    std::string bytes(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    png_alloc_size_t size = bytes.size();
    if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, pixels.data(), 0, nullptr)) return false;
    bytes.resize(size);
    return Files::write(path, bytes);
}

}  // namespace ui
