#pragma once

#include <string_view>

#include "engine/draw/Pictures.h"

// The look of every picture that no file provides. What a picture shows follows from the words of its name, the last one
// first: "image/ui/raid/bar_back.png" is the back of a bar. One name always gives the same picture.
ui::Pictures::Drawn drawPicture(std::string_view name);
