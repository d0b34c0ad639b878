#include "engine/draw/Png.h"

#include <png.h>

#include "engine/platform/Files.h"

namespace ui {

static constexpr unsigned longestSide = 4096;  // what every graphics card takes

std::optional<Bitmap> readPng(std::string_view bytes) {
    png_image image{.version = PNG_IMAGE_VERSION};
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return std::nullopt;
    image.format = PNG_FORMAT_RGBA;
    if (image.width > longestSide || image.height > longestSide) {
        png_image_free(&image);
        return std::nullopt;
    }
    Bitmap bitmap(static_cast<int>(image.width), static_cast<int>(image.height));
    if (!png_image_finish_read(&image, nullptr, bitmap.pixels.data(), 0, nullptr)) return std::nullopt;
    return bitmap;
}

bool writePng(const std::string& path, const Bitmap& bitmap) {
    png_image image{.version = PNG_IMAGE_VERSION};
    image.width = static_cast<unsigned>(bitmap.width);
    image.height = static_cast<unsigned>(bitmap.height);
    image.format = PNG_FORMAT_RGBA;
    std::string bytes(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    png_alloc_size_t size = bytes.size();
    if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, bitmap.pixels.data(), 0, nullptr)) return false;
    bytes.resize(size);
    return Files::write(path, bytes);
}

}  // namespace ui
