/*
 * Turns the names that layouts use into fonts, sizes, colours and pictures and puts them on texts
 * and buttons. textStyle looks a name up in a table, buttonStyle builds paths and sizes from the
 * name's start and end, and the dress functions apply the result, the button's calling the text's
 * for its caption. inkOnPaper stands apart and maps a colour for dark ground to one for light
 * ground.
 */
#include "base/theme/Styles.h"

#include <algorithm>

#include "base/HostConfig.h"
#include "base/theme/Palette.h"
#include "engine/widget/Button.h"

static constexpr const char *texts = "image/font/font.ttf", *strong = "image/font/strong.ttf", *names = "image/font/title.ttf";

static constexpr struct {
    std::string_view name;
    TextStyle style;
} textStyles[] = {
    {"banner", {names, 34, palette::gold}}, {"title", {names, 25, palette::gold}},  {"heading", {names, 20, palette::white}},
    {"number", {names, 27, palette::gold}}, {"text", {strong, 18, palette::white}}, {"value", {strong, 16, palette::white}},
    {"small", {texts, 15, palette::grey}},
};

std::optional<TextStyle> textStyle(std::string_view name) {
    for (const auto& known : textStyles)
        if (known.name == name) return known.style;
    return {};
}

// Without the outline that a font brings: the colour suits the ground.
void dress(ui::Text& text, const TextStyle& style) {
    text.setFontSize(style.size);
    text.setTextColor(style.color);
    // With no default font configured the text gets an empty font name instead of the style's
    // file.
    text.setFontName(hostConfig.DEFAULT_FONTNAME.empty() ? "" : style.font);
    text.removeOutline();
    text.setLetterSpacing(0);
    text.setShadow(false);
}

ui::Text* newText(std::string_view style, std::string_view string) {
    auto* text = new ui::Text(string);
    // The style has to be a name from the table, since the optional is dereferenced without a
    // check.
    dress(*text, *textStyle(style));
    return text;
}

void addEdge(ui::Text& text, ui::Color color, float width) {
    text.setOutline(color, width);
    // An outline widens a letter by its width on both sides; the spacing takes that back, with -4
    // for a width of 2.
    text.setLetterSpacing(-2 * width);
}

ui::Color inkOnPaper(ui::Color color) {
    if (color == palette::grey) return colors::smallOnPaper;
    if (color == palette::white || color == palette::gold || color == ui::Color{}) return colors::onPaper;
    static constexpr struct {
        ui::Color onDusk, onPaper;
    } signals[] = {{palette::red, colors::isShort},
                   {palette::green, colors::grows},
                   {palette::blue, ui::rgb(0x2F7196)},
                   {palette::purple, ui::rgb(0x874DA6)},
                   {palette::orange, ui::rgb(0xB9590F)}};
    for (const auto& one : signals)
        if (color == one.onDusk) return one.onPaper;
    // Others stay what they are, but as dark as it takes.
    constexpr float darkest = 96;
    // light is the weighted brightness; up to 96 the share is 1 and the colour stays. A grey of
    // 192 gets a share of about a half and ends near 96. The lower bound of 1 keeps black from
    // dividing by zero.
    const float light = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b, share = std::min(1.f, darkest / std::max(1.f, light));
    const auto one = [share](uint8_t part) { return static_cast<uint8_t>(part * share); };
    return {one(color.r), one(color.g), one(color.b), color.a};
}

ButtonStyle buttonStyle(std::string_view name) {
    const std::string picture = "image/ui/button/" + std::string(name);
    const bool isSmall = name.starts_with("small");
    // The ending is tested before the other names, so "small_red" has the red pictures, while its
    // start gives the smaller size and caption.
    for (const std::string_view wide : {"golden", "plain", "paper", "red", "small"})
        if (name.ends_with(wide))
            return {.picture = picture + ".png",
                    .size = isSmall ? ui::Size{112, 42} : ui::Size{150, 50},
                    .caption = {names, isSmall ? 17.f : 20.f, palette::white},
                    .pressedPicture = picture + "_down.png",
                    .disabledPicture = picture + "_disabled.png"};
    if (name == "tab") return {"image/ui/common/tab.png", {130, 44}, {strong, 16, palette::white}, "", "image/ui/common/tab_on.png"};
    if (name == "disc") return {picture + ".png", {52, 52}, {names, 20, palette::white}};
    const TextStyle caption{strong, 15, palette::white};
    // The last numbers are captionDown and, for a place, captionWidth.
    if (name.starts_with("feature/")) return {picture + ".png", {72, 72}, caption, "", "", 46};
    if (name.starts_with("place/")) return {picture + ".png", {112, 136}, caption, "", "", 34, 104};
    return {picture + ".png", {52, 52}, caption, "", "", 36};
}

void dress(ui::Button& button, std::string_view look) {
    const ButtonStyle style = buttonStyle(look);
    button.loadTextures(style.picture, style.pressedPicture, style.disabledPicture);
    button.setContentSize(style.size);
    dress(button.getTitle(), style.caption);
    // y grows upwards here, so a caption that is 46 down stands at -46.
    if (style.captionDown > 0) button.getTitle().setPosition(0, -style.captionDown);
    if (style.captionWidth > 0) {
        button.getTitle().setContentSize({style.captionWidth, 0});
        button.getTitle().setAlignment(ui::AlignX::center);
    }
}

void redress(ui::Button& button, std::string_view look) {
    // Read first, because dress sets the style's own size.
    const ui::Size size = button.getContentSize();
    dress(button, look);
    button.setContentSize(size);
}
