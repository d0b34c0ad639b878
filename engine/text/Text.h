#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/widget/Widget.h"

namespace ui {

class Font;
struct Glyph;

enum class AlignX : uint8_t { left, center, right };
enum class AlignY : uint8_t { top, center, bottom };

// A text on the screen. Its size is right as soon as the text is set, so texts can be lined up one after another.
//
// A new text is as large as what it says. A box makes it wrap at the box's width; a height of 0 follows the text.
// Letters with an outline or a shadow stand further apart by what they gain in width.
class Text : public Widget {
public:
    explicit Text(std::string_view string = {}, float fontSize = 20, Color color = {}, Name fontName = {});

    void setString(std::string_view string);
    void setString(std::integral auto number) { setString(std::string_view(std::to_string(number))); }
    void setString(double number);
    const std::string& getString() const { return string; }

    void setFontName(Name fileName);  // empty: the system's font
    Name getFontName() const;
    void setFontSize(float points);
    float getFontSize() const { return fontSize; }
    void setTextColor(Color color) { setColor(color); }
    Color getTextColor() const { return getColor(); }
    void setLetterSpacing(float points);  // added after every letter, may be negative
    void setOutline(Color color, float width = 1);
    void removeOutline() { setOutline({}, 0); }
    float getOutlineWidth() const { return outline; }
    void setShadow(bool shadow);
    void setNumbersParted(bool parted);  // numbers from 10 000 on have a thin gap after the thousands, unless this is off

    void setAlignment(AlignX x, AlignY y = AlignY::top);
    void setBox(Size size);  // 0: as wide, or as high, as the text
    void setContentSize(Size size) override { setBox(size); }

    // What a game does to each text that a label shows, and to each label when setFontName has given it a font.
    inline static std::string (*filter)(std::string_view string) = nullptr;
    inline static void (*onFontName)(Text& text) = nullptr;

    // What a colour becomes on light ground, such as paper. A text with an outline keeps its own everywhere.
    inline static Color (*onLight)(Color color) = nullptr;
    static std::string filtered(std::string_view string) { return filter ? filter(string) : std::string(string); }

    Color colorOn(const Canvas& canvas) const;  // while it is drawn there

protected:
    void draw(Canvas& canvas) const override;

private:
    struct Line {
        size_t begin = 0, end = 0;
        float width = 0;
    };
    struct Placed {
        std::shared_ptr<const Glyph> glyph, behind;
        Vec2 pen;  // in pixels
    };
    float advance(char32_t character) const;
    float gapBefore(size_t at) const;  // within a long number
    float lineHeight() const;
    void layOut();
    void breakLines(float width);
    void place(float density) const;

    std::string string;
    Font* font;
    float fontSize, spacing = 0, outline = 0;
    Color outlineColor;
    Size box;
    AlignX alignX = AlignX::left;
    AlignY alignY = AlignY::top;
    bool shadow = false, partsNumbers = true;
    std::vector<Line> lines;
    mutable std::vector<Placed> placed;  // made when the text is drawn
    mutable float placedDensity = 0;     // device pixels to a point at that time; 0: not placed yet
};

}  // namespace ui
