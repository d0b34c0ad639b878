#include "engine/text/Text.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>

#include "engine/draw/Canvas.h"
#include "engine/scene/Director.h"
#include "engine/scene/Growth.h"
#include "engine/text/Font.h"
#include "engine/text/Utf8.h"

namespace ui {

namespace {

constexpr float smallest = 1, largest = 300;  // font sizes also come from texts of the server
constexpr float shadowOffset = 2;
constexpr Color shadowColor{0, 0, 0, 150};

// Chinese goes on in the next line after any character, other scripts at a space.
bool breaksAnywhere(char32_t character) { return character >= 0x2E80; }

}  // namespace

Text::Text(std::string_view s, float size, Color color, Name fontName)
    : font(&Font::get(fontName)), fontSize(std::clamp(size, smallest, largest)) {
    setTextColor(color);
    setString(s);
}

void Text::setString(std::string_view s) {
    std::string next = filtered(s);
    if (next == string && !lines.empty()) return;
    string = std::move(next);
    layOut();
}

void Text::setString(double number) {
    char digits[32];
    setString(std::string_view(digits, std::to_chars(std::begin(digits), std::end(digits), number, std::chars_format::general, 14).ptr));
}

void Text::setFontName(Name fileName) {
    font = &Font::get(fileName);
    layOut();
    if (onFontName) onFontName(*this);
}

Name Text::getFontName() const { return font->name(); }

void Text::setFontSize(float points) {
    points = std::clamp(points, smallest, largest);
    if (std::exchange(fontSize, points) != points) layOut();
}

void Text::setLetterSpacing(float points) {
    if (std::exchange(spacing, points) != points) layOut();
}

void Text::setOutline(Color color, float width) {
    outlineColor = color;
    changed();
    if (std::exchange(outline, width) != width) layOut();
}

void Text::setShadow(bool s) {
    if (std::exchange(shadow, s) != s) layOut();
}

void Text::setAlignment(AlignX x, AlignY y) {
    alignX = x;
    alignY = y;
    placedDensity = 0;
    changed();
}

void Text::setBox(Size size) {
    if (std::exchange(box, size) != size) layOut();
}

float Text::lineHeight() const { return (font->ascent() + font->descent()) * fontSize; }

float Text::advance(char32_t character) const {
    return font->letter(character).advance * fontSize + spacing + std::max(outline * 2, shadow ? shadowOffset : 0);
}

void Text::setNumbersParted(bool parted) {
    if (std::exchange(partsNumbers, parted) != parted) layOut();
}

float Text::gapBefore(size_t at) const {
    const auto isDigit = [this](size_t place) { return place < string.size() && string[place] >= '0' && string[place] <= '9'; };
    if (!partsNumbers || at == 0 || !isDigit(at) || !isDigit(at - 1)) return 0;
    size_t begin = at, end = at;
    while (begin > 0 && isDigit(begin - 1)) --begin;
    while (isDigit(end)) ++end;
    const char before = begin > 0 ? string[begin - 1] : ' ';
    const bool isCount = !std::isalpha(static_cast<unsigned char>(before)) && before != '.' && before != '_' && string[begin] != '0';
    constexpr size_t fewest = 5;
    constexpr float thin = 0.18f;
    return isCount && end - begin >= fewest && (end - at) % 3 == 0 ? thin * fontSize : 0;
}

void Text::layOut() {
    placedDensity = 0;
    breakLines(box.width > 0 ? box.width : INFINITY);
    float width = 0;
    for (const Line& line : lines) width = std::max(width, line.width);
    Widget::setContentSize({box.width > 0 ? box.width : width, box.height > 0 ? box.height : lineHeight() * lines.size()});
    changed();
}

void Text::breakLines(float limit) {
    lines.clear();
    Line line;
    struct {
        Line line;
        size_t next = 0;
    } cut;  // where the line can be broken, and where it then goes on
    const auto finish = [&](Line finished, size_t next) {
        lines.push_back(finished);
        line = cut.line = {next, next, 0};
    };
    for (size_t at = 0; at < string.size();) {
        const size_t begin = at;
        const char32_t character = nextCharacter(string, at);
        if (character == '\n') {
            finish(line, at);
            continue;
        }
        if (character == ' ') cut = {line, at};
        const float width = gapBefore(begin) + advance(character);
        if (character != ' ' && line.end > line.begin && line.width + width > limit) {
            if (cut.line.end == cut.line.begin) cut = {line, begin};
            at = cut.next;
            finish(cut.line, at);
            continue;
        }
        line.width += width;
        line.end = at;
        if (breaksAnywhere(character)) cut = {line, at};
    }
    finish(line, string.size());
}

void Text::place(float density) const {
    placed.clear();
    placedDensity = density;
    const Size size = getContentSize();
    const auto fontPixels = static_cast<int>(fontSize * density * 64), outlinePixels = static_cast<int>(outline * density * 64);
    const float free = size.height - lineHeight() * lines.size();
    float y = size.height - free * static_cast<int>(alignY) / 2 - font->ascent() * fontSize;
    for (const Line& line : lines) {
        float x = (size.width - line.width) * static_cast<int>(alignX) / 2 + outline;
        for (size_t at = line.begin; at < line.end;) {
            x += gapBefore(at);
            const char32_t character = nextCharacter(string, at);
            const Font::Letter& letter = font->letter(character);
            if (letter.face) {
                const GlyphPtr glyph = letter.face->glyph(letter.index, fontPixels, 0);
                const GlyphPtr behind = outlinePixels > 0 ? letter.face->glyph(letter.index, fontPixels, outlinePixels) : nullptr;
                if (glyph->picture) placed.push_back({glyph, behind, {std::round(x * density), std::round(y * density)}});
            }
            x += advance(character);
        }
        y -= lineHeight();
    }
}

Color Text::colorOn(const Canvas& canvas) const {
    const Size size = getContentSize();
    const bool adapts = onLight && outline == 0 && canvas.isOnLight({0, 0, size.width, size.height});
    return adapts ? onLight(getColor()) : getColor();
}

// Letters are sharp where their pixels are the screen's. In a part that grows they are stretched until it stops: new ones for each size on
// the way would take long, and steps of whole pixels would make them tremble. Only letters that would become a blot are made anew.
static float densityFor(float wanted, float placed, float onScreen) {
    if (!isGrowing()) return wanted;
    constexpr float mostStretched = 2;
    return wanted > placed * mostStretched ? std::max(wanted, onScreen) : placed;
}

void Text::draw(Canvas& canvas) const {
    Affine& t = canvas.place.toScreen;
    const float onScreen = director().screen.scaleX, wanted = onScreen * std::max(std::hypot(t.a, t.b), std::hypot(t.c, t.d));
    if (fontSize * wanted < 1) return;  // lower than a pixel
    const float density = densityFor(wanted, placedDensity, onScreen);
    if (placedDensity != density) place(density);
    if (isGrowing()) {
        changed();
    } else {
        t.tx = std::round(t.tx * onScreen) / onScreen;
        t.ty = std::round(t.ty * onScreen) / onScreen;
    }
    const auto show = [&](const GlyphPtr& glyph, Vec2 pen, Color color) {
        if (!glyph || !glyph->picture) return;
        const Rect& r = glyph->where;
        canvas.picture(glyph->picture, {(pen.x + r.x) / density, (pen.y + r.y) / density, r.width / density, r.height / density}, color);
    };
    if (shadow)
        for (const Placed& p : placed) show(p.glyph, p.pen + Vec2{1, -1} * (shadowOffset * density), shadowColor);
    if (outline > 0)
        for (const Placed& p : placed) show(p.behind, p.pen, outlineColor);
    const Color color = colorOn(canvas);
    for (const Placed& p : placed) show(p.glyph, p.pen, p.glyph->colored ? Color{} : color);
}

}  // namespace ui
