#pragma once

#include <concepts>
#include <string>
#include <string_view>

#include "engine/draw/Sprite.h"

// Shows a number with the glyphs of a picture: equally wide ones, side by side, in the order of their character codes.
// The minus sign has the place after "9", and the point the next, unless the first glyph comes before the point.
class LabelAtlas : public ui::Sprite {
public:
    // `startCharMap` is the character of the first glyph. Nothing is drawn while a value is missing (empty or 0).
    void initWithString(std::string_view stringValue, const std::string& pathImg, float itemWidth, float itemHeight, int startCharMap);
    void setString(std::string_view text);
    void setString(std::integral auto number) { setString(std::string_view(std::to_string(number))); }
    const std::string& getString() const { return stringValue; }

private:
    std::string stringValue, pathImg;
    float itemWidth = 0, itemHeight = 0;
    int startCharMap = 0;
};
