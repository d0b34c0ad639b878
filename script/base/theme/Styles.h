#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Geometry.h"

// The few ways in which texts and buttons look, by the names that layouts use.

struct TextStyle {
    ui::Color color;
    float size = 20;
};

// "white22", "gold20", "grey16": a colour and a size in points. Nothing for a name that isn't one.
// Colours: white, grey, gold, dark (on light ground), red, green, blue, purple, orange.
std::optional<TextStyle> textStyle(std::string_view name);

struct ButtonStyle {
    std::string picture;  // to be found among the pictures
    ui::Size size;
    TextStyle caption;
    std::string disabledPicture;  // empty: the same, but dim
    float captionDown = 0;        // how far below the button's centre it has its caption
    float captionWidth = 0;       // a longer one takes two lines
};

// "yellow", "red", "blue", "green" and "grey" are wide buttons, "small" is a lower one, and "small_red" a lower one of that colour.
// "tab" is one of a row of pages; the disabled one is the page that shows. Every other name is a round button with a sign and its
// caption under it: "close", "back", "help", "plus", "minus", "arrow_left", "rank", "shop", "mail", "settings", ... On the home screen
// "feature/mail" is a larger one, and "place/arena" a card.
ButtonStyle buttonStyle(std::string_view name);
