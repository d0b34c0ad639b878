#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Geometry.h"

namespace ui {
class Button;
class Text;
}  // namespace ui

// The few ways in which texts and buttons look, by the names that layouts use.

struct TextStyle {
    const char* font;
    float size;
    ui::Color color;  // on dusk, see inkOnPaper
};

// "banner" is the name of a screen, "title" that of a window, "heading" of what stands in it, "number" a rank or a score. "text" is what
// one reads, "value" a smaller one, as beside "small" print. Nothing for a name that isn't one.
std::optional<TextStyle> textStyle(std::string_view name);
void dress(ui::Text& text, const TextStyle& style);

ui::Text* newText(std::string_view style, std::string_view string);  // for code; layouts make their own

// An edge for a text that stands free over a picture, such as a count on an item. It takes no room.
void addEdge(ui::Text& text, ui::Color color, float width);

// What a text's colour becomes on light ground, such as a sheet of paper or a golden button: texts stay readable wherever they stand.
ui::Color inkOnPaper(ui::Color color);

struct ButtonStyle {
    std::string picture;  // to be found among the pictures
    ui::Size size;
    TextStyle caption;
    std::string pressedPicture, disabledPicture;  // empty: the same, but smaller or dim
    float captionDown = 0;                        // how far below the button's centre it has its caption
    float captionWidth = 0;                       // a longer one takes two lines
};

// "golden" is what to do next, one on a screen; "plain" anything else; "paper" the way out; "red" what can't be taken back. Each of
// them may be "small", as in "small_red".
// "tab" is one of a row of pages; the disabled one is the page that shows. Every other name is a round button with a sign and its
// caption under it: "close", "back", "help", "plus", "minus", "arrow_left", "rank", "shop", "mail", "settings", ... "disc" is round, too,
// and has a short caption in place of the sign. On the home screen "feature/mail" is a larger one, and "place/arena" a card.
ButtonStyle buttonStyle(std::string_view name);
void dress(ui::Button& button, std::string_view look);
void redress(ui::Button& button, std::string_view look);  // it keeps its size
