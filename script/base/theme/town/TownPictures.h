#pragma once

#include <string_view>

#include "engine/draw/Pictures.h"

namespace town {

// Every picture under image/ui/town/.
ui::Pictures::Drawn drawPicture(std::string_view name);

}  // namespace town
