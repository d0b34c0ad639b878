#pragma once

#include <optional>
#include <string_view>

#include "base/theme/PictureName.h"
#include "engine/draw/Brush.h"

// Items, currencies, boxes and signs: a picture's name gives the family, its number which one of it. docs/pictures.md tells how.
struct Thing {
    std::string_view family;  // the drawing image/family/<family>.svg
    int which = 0;            // chooses outline, colours and sign; 0: as the drawing shows it
    bool isPiece = false;     // broken off
};

std::optional<Thing> thingOf(std::string_view word, int number = 0);  // what a word of a name and the name's number mean

void draw(ui::Brush& brush, const Thing& thing);  // around the origin; most are 64 wide
ui::Pictures::Drawn picture(const Thing& thing, float scale = 1);
