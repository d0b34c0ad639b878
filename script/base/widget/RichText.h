#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Geometry.h"
#include "engine/scene/Name.h"

// A run of text in one look, or a picture within a text.
struct RichSegment {
    std::string text;
    ui::Name fontName;
    float fontSize = 20;
    ui::Color fontColor;
    std::string image;  // shown when there is no text
    float scale = 1;    // the picture's
};

// Splits a text at its tags, which change the look up to their closing tag or stand for a picture:
//   Won [fontColor=37eb06 fontSize=24]300[/fontColor] gold [image=image/coin.png scale=0.5][/image]
// What a tag doesn't say is taken from `usual`. Tags do not nest. Brackets without a "=" are plain text. Fonts and pictures have to
// lie in image/.
std::vector<RichSegment> parseRichText(std::string_view text, const RichSegment& usual);
