#include "engine/text/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/draw/Canvas.h"
#include "engine/scene/Director.h"
#include "engine/text/Font.h"
#include "engine/text/Utf8.h"

namespace ui {

namespace {

constexpr float shadowOffset = 2;
constexpr Color shadowColor{0, 0, 0, 150};

template <class Number>
std::string writtenShortest(Number number) {
    char digits[32];
    return {digits, std::to_chars(std::begin(digits), std::end(digits), number).ptr};
}

// Chinese breaks after any character, other scripts after a space.
bool breaksAfter(char32_t character) { return character == ' ' || character >= 0x2E80; }

}  // namespace

std::string Text::written(long long number) { return writtenShortest(number); }
std::string Text::written(double number) { return writtenShortest(number); }

Text::Text(std::string_view s, float size, Color color) : font(&Font::get({})), fontSize(size) {
    setTextColor(color);
    setString(s);
}

void Text::setString(std::string_view s) {
    std::string next = filter ? filter(s) : std::string(s);
    if (next == string && !lines.empty()) return;
    string = std::move(next);
    layOut();
}

void Text::setFontName(Name fileName) {
    font = &Font::get(fileName);
    layOut();
    if (onFontName) onFontName(*this);
}

Name Text::getFontName() const { return font->name(); }

void Text::setFontSize(float points) {
    if (fontSize == points) return;
    fontSize = points;
    layOut();
}

void Text::setLetterSpacing(float points) {
    if (spacing == points) return;
    spacing = points;
    layOut();
}

void Text::setOutline(Color color, float width) {
    outlineColor = color;
    changed();
    if (outline == width) return;
    outline = width;
    layOut();
}

void Text::setShadow(bool s) {
    if (shadow == s) return;
    shadow = s;
    layOut();
}

void Text::setAlignment(AlignX x, AlignY y) {
    alignX = x;
    alignY = y;
    placedDensity = 0;
    changed();
}

void Text::setBox(Size size) {
    if (box == size) return;
    box = size;
    layOut();
}

float Text::lineHeight() const { return (font->ascent() + font->descent()) * fontSize; }

float Text::advance(char32_t character) const {
    return font->letter(character).advance * fontSize + spacing + std::max(outline * 2, shadow ? shadowOffset : 0);
}

void Text::layOut() {
    placedDensity = 0;
    breakLines(box.width > 0 ? box.width : INFINITY);
    float width = 0;
    for (const Line& line : lines) width = std::max(width, line.width);
    Widget::setContentSize({box.width > 0 ? box.width : width, box.height > 0 ? box.height : lineHeight() * static_cast<float>(lines.size())});
    changed();
}

void Text::breakLines(float limit) {
    lines.clear();
    Line line{0, 0, 0};
    Line fitting = line;  // what stays on the line when it must be broken
    const auto finish = [&](size_t next) {
        lines.push_back(line);
        line = fitting = {next, next, 0};
    };
    for (size_t at = 0; at < string.size();) {
        const char32_t character = nextCharacter(string, at);
        if (character == '\n') {
            finish(at);
            continue;
        }
        const float width = advance(character);
        if (line.width + width > limit && character != ' ' && line.end > line.begin) {
            if (fitting.end > fitting.begin) line = fitting;
            finish(line.end);
            at = line.begin;
            continue;
        }
        line.width += width;
        line.end = at;
        if (breaksAfter(character)) fitting = line;
    }
    finish(string.size());
}

void Text::place(float density) const {
    placed.clear();
    placedDensity = density;
    const Size size = getContentSize();
    const int pixels = static_cast<int>(std::lround(fontSize * density * 64)), growth = static_cast<int>(std::lround(outline * density * 64));
    const float height = lineHeight(), free = size.height - height * static_cast<float>(lines.size());
    float y = size.height - free * static_cast<float>(alignY) / 2 - font->ascent() * fontSize;
    for (const Line& line : lines) {
        float x = (size.width - line.width) * static_cast<float>(alignX) / 2 + outline;
        for (size_t at = line.begin; at < line.end;) {
            const char32_t character = nextCharacter(string, at);
            const Font::Letter& letter = font->letter(character);
            if (letter.face) {
                const Glyph& glyph = letter.face->glyph(letter.index, pixels, 0);
                const Glyph* grown = growth > 0 ? &letter.face->glyph(letter.index, pixels, growth) : nullptr;
                if (glyph.picture) placed.push_back({&glyph, grown, std::round(x * density), std::round(y * density)});
            }
            x += advance(character);
        }
        y -= height;
    }
}

void Text::draw(Canvas& canvas) const {
    const float density = director().screen.scaleX;
    if (placedDensity != density) place(density);
    // Letters are sharp only where their pixels are the screen's.
    Affine& t = canvas.place.toScreen;
    t.tx = std::round(t.tx * density) / density;
    t.ty = std::round(t.ty * density) / density;
    const float point = 1 / density;
    const auto show = [&](const Placed& p, const Glyph* glyph, Vec2 shift, Color color) {
        if (!glyph || !glyph->picture) return;
        const Rect where{(p.x + glyph->left) * point + shift.x, (p.y + glyph->bottom) * point + shift.y, glyph->width * point, glyph->height * point};
        canvas.picture(glyph->picture, where, color);
    };
    if (shadow)
        for (const Placed& p : placed) show(p, p.glyph, {shadowOffset, -shadowOffset}, shadowColor);
    if (outline > 0)
        for (const Placed& p : placed) show(p, p.outline, {}, outlineColor);
    for (const Placed& p : placed) show(p, p.glyph, {}, p.glyph->colored ? Color{} : getColor());
}

}  // namespace ui
