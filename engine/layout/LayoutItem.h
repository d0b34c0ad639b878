#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Geometry.h"
#include "engine/scene/Name.h"

namespace ui {

// The tag of a text that stays empty until the server has answered. Tests find fault with any other that is empty.
inline constexpr int filledLater = 900201;  // no other tag, or a screen takes the text for what it has put there

// One widget of a layout, as its line says.
struct LayoutItem {
    std::string kind, look;  // `look`: a picture or a style
    Name name;
    int depth = 0, field = -1;       // `field`: its place among the fields of the module's control
    std::optional<Vec2> at, anchor;  // `at`: where its centre stands, or its anchor if that is given
    std::optional<Vec2> around;      // an image's margin around what lies on it
    Vec2 edge, margin, scale{1, 1};  // `edge`: -1 left or bottom, 1 right or top
    Size size, content;              // `content`: what a scroll view holds
    float gap = 0, turn = 0, percent = 100;
    int columns = 1, max = 0, z = 0, opacity = 255;
    char align = 0;
    Color color{0, 0, 0, 0};  // of a panel
    bool fill = false, cover = false, hidden = false, click = false, touch = false, off = false, through = false, clip = false;
    bool later = false;  // see filledLater
    bool caption = false, across = false, password = false, ticked = false;
};

// "2 text Txt_Name look=white20 caption": how deep it lies, kind, name or -, and words. A root's line has only kind and words.
LayoutItem readItem(std::string_view line);
LayoutItem readRoot(std::string_view line);

}  // namespace ui
