#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/draw/Picture.h"

namespace ui {

// The pictures that lie side by side in one file, by name.
using Sheet = std::map<std::string, PicturePtr, std::less<>>;

// Reads a frame list. Frames that don't lie on the texture are left out; a list that cannot be read gives none.
Sheet readSheet(std::string_view frameList, const std::shared_ptr<Texture>& texture);

}  // namespace ui
