#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/draw/Bitmap.h"

namespace ui {

std::optional<Bitmap> readPng(std::string_view bytes);  // nothing when the bytes are no whole picture
bool writePng(const std::string& path, const Bitmap& bitmap);

}  // namespace ui
