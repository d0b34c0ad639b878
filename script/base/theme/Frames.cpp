#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/theme/Colors.h"
#include "base/theme/Drawings.h"
#include "base/theme/Palette.h"
#include "base/theme/town/Landmarks.h"
#include "engine/draw/Brush.h"

using namespace ui;

namespace drawings {

// A picture whose texts are dark, or light, whatever lies beneath it.
static Drawn on(Ground ground, Drawn drawn) {
    drawn.ground = ground;
    return drawn;
}

static Color accentOf(const PictureName& name) {
    for (size_t i = 0; i < std::size(town::districtWords); ++i)
        if (name.has(town::districtWords[i])) return town::accents[i];
    return colors::ember;
}

static Path box(float x, float y, float width, float height, float radius = 0) { return Path::box({x, y, width, height}, radius); }

// Goes over from one colour to the other where the picture stretches, and only there.
static Paint between(Color top, Color bottom, float from, float to) {
    return Paint::line({0, from}, {0, to}, {{0, top}, {1, bottom}}, true);
}

Drawn panel(const PictureName&) {
    constexpr float size = 64, corner = 14, down = 4;
    Brush brush({size, size + down});
    brush.fill(box(0, down, size, size, corner), faded(colors::ink, 0.4f));
    brush.fill(box(0, 0, size, size, corner), between(colors::sheetTop, colors::sheetBottom, 18, 46));
    return on(Ground::light, brush.take({18, 18, 18, 18 + down}));
}

Drawn sheet(const PictureName&) {
    constexpr float size = 64;
    Brush brush({size, size});
    const auto whole = brush.cut(box(0, 0, size, size));
    brush.fill(box(0, 0, size, size + 20, 14), between(colors::sheetTop, colors::sheetBottom, 18, 60));
    return on(Ground::light, brush.take({18, 18, 18, 4}));
}

static bool isChosen(const PictureName& name) { return name.has("on") || name.has("chosen") || name.has("down"); }

// A slip of paper; the chosen one is dusk.
Drawn row(const PictureName& name) {
    constexpr float size = 48, corner = 12, down = 3;
    Brush brush({size, size + down});
    brush.fill(box(0, down, size, size, corner), isChosen(name) ? faded(colors::ink, 0.4f) : faded(rgb(0x7A5148), 0.5f));
    if (isChosen(name)) {
        brush.fill(box(0, 0, size, size, corner), rgb(0x8C74B0));
        brush.fill(box(0, 2, size, size - 2, corner), between(rgb(0x4B3A78), rgb(0x35295C), 15, 33));
        return on(Ground::dark, brush.take({15, 15, 15, 15 + down}));
    }
    brush.fill(box(0, 0, size, size, corner), colors::slip);
    return on(Ground::light, brush.take({15, 15, 15, 15 + down}));
}

// Over the lower end of a sheet, down to the screen's edge.
Drawn sheetFoot(const PictureName&) {
    constexpr float size = 48, corner = 12;
    Brush brush({size, size});
    const auto whole = brush.cut(box(0, 0, size, size));
    brush.fill(box(0, 0, size, size + corner, corner), rgb(0x8C74B0));
    brush.fill(box(0, 2, size, size + corner, corner), between(rgb(0x4B3A78), rgb(0x35295C), 15, 33));
    return on(Ground::dark, brush.take({15, 15, 15, 4}));
}

// Of a list on a sheet: behind every other row.
Drawn stripe(const PictureName&) {
    Brush brush({40, 40});
    brush.fill(box(0, 0, 40, 40, 10), faded(colors::stripe, 0.55f));
    return on(Ground::light, brush.take({12, 12, 12, 12}));
}

Drawn input(const PictureName& name) {
    constexpr float size = 44, corner = 10;
    Brush brush({size, size});
    if (isChosen(name)) brush.fill(box(0, 0, size, size, corner), colors::lantern);
    const float edge = isChosen(name) ? 2.5f : 0;
    brush.fill(box(edge, edge, size - 2 * edge, size - 2 * edge, corner - edge), isChosen(name) ? colors::chosenInput : colors::input);
    return on(Ground::light, brush.take({14, 14, 14, 14}));
}

Drawn plate(const PictureName& name) {
    Brush brush({60, 32});
    brush.fill(box(0, 1, 60, 30, 9), faded(colors::ink, name.has("firm") ? 0.88f : 0.55f));  // a firm one also lies on paper
    return on(Ground::dark, brush.take({14, 14, 12, 12}));
}

Drawn bubble(const PictureName& name) {
    if (name.has("tail")) {
        Brush brush({24, 13});
        brush.fill("M0,0 L12,13 L24,0Z", colors::sheetTop);
        return brush.take();
    }
    Brush brush({40, 40});
    brush.fill(box(0, 0, 40, 40, 10), colors::sheetTop);
    return on(Ground::light, brush.take({12, 12, 12, 12}));
}

// A ribbon in the colour of its district. Its ends lie further back.
Drawn title(const PictureName& name) {
    const Color color = accentOf(name);
    Brush brush({120, 40});
    brush.fill("M0,9 H24 V40 H0 L8,24.5Z", dark(color, 0.42f));
    brush.fill("M120,9 H96 V40 H120 L112,24.5Z", dark(color, 0.42f));
    brush.fill(box(13, 0, 94, 36, 4), color);
    brush.fill(box(13, 0, 94, 2.4f, 1), light(color, 0.4f));
    return on(Ground::dark, brush.take({30, 30, 12, 18}));
}

// The chosen one goes over into the sheet below it.
Drawn tab(const PictureName& name) {
    constexpr float wide = 64, high = 44;
    const float top = isChosen(name) ? 0 : 6, corner = isChosen(name) ? 10 : 9;
    Brush brush({wide, high});
    const auto inside = brush.cut(box(0, 0, wide, high));
    brush.fill(box(0, top, wide, high + 20, corner), isChosen(name) ? colors::sheetTop : rgb(0x6A4560));
    return on(isChosen(name) ? Ground::light : Ground::dark, brush.take({16, 16, 18, 4}));
}

static Color barColor(const PictureName& name) {
    if (name.has("red") || name.has("hp") || name.has("blood")) return rgb(0xE2685A);
    if (name.has("blue") || name.has("mp") || name.has("exp")) return rgb(0x6FB7CF);
    if (name.has("green")) return rgb(0x8FC7A0);
    return colors::lantern;
}

Drawn bar(const PictureName& name) {
    if (name.has("frame") || name.has("border")) {
        Brush brush({300, 20});
        brush.stroke(box(0.75f, 0.75f, 298.5f, 18.5f, 9), 1.5f, colors::lantern);
        return brush.take({11, 11, 9, 9});
    }
    if (name.has("back") || name.has("background") || name.has("bg")) {
        Brush brush({300, 20});
        brush.fill(box(0, 0, 300, 20, 10), faded(colors::ink, 0.7f));
        return on(Ground::dark, brush.take({11, 11, 9, 9}));
    }
    Brush brush({294, 14});
    brush.fill(box(0, 0, 294, 14, 7), barColor(name));
    brush.fill(box(3, 1.5f, 288, 4, 2), faded(colors::glow, 0.35f));
    return brush.take({8, 8, 6, 6});
}

Drawn line(const PictureName&) {
    constexpr Color sand = rgb(0xD9B98A);
    Brush brush({240, 2});
    brush.fill(box(0, 0.3f, 240, 1.4f),
               Paint::line({0, 0}, {1, 0}, {{0, faded(sand, 0)}, {0.15f, sand}, {0.85f, sand}, {1, faded(sand, 0)}}));
    return brush.take({60, 60, 0, 0});
}

Drawn shade(const PictureName&) {
    Brush brush({8, 8}, 1);
    brush.fill(box(0, 0, 8, 8), faded(rgb(0x1F1A40), 0.62f));
    return on(Ground::dark, brush.take({2, 2, 2, 2}));
}

// Over a panel, whose lower corners are round.
static Drawn fadeOfCard() {
    constexpr float size = 64, corner = 14;
    Brush brush({size, size});
    const auto whole = brush.cut(box(0, 0, size, size));
    brush.fill(box(0, -corner, size, size + corner, corner),
               Paint::line({0, 0}, {0, 1}, {{0.2f, faded(colors::ink, 0)}, {0.6f, faded(colors::ink, 0.78f)}}));
    return on(Ground::dark, brush.take({18, 18, 0, 18}));
}

Drawn fade(const PictureName& name) {
    constexpr Color clear = faded(colors::ink, 0), deep = faded(colors::ink, 0.78f);
    if (name.has("corners")) return fadeOfCard();
    const bool bottom = name.has("bottom");  // two lines of text stand there, so it is dark sooner
    Brush brush({8, 64}, 1);
    brush.fill(box(0, 0, 8, 64), bottom ? Paint::line({0, 0}, {0, 1}, {{0, clear}, {0.55f, deep}}) : Paint(deep, clear));
    return on(Ground::dark, brush.take());
}

static int qualityOf(const PictureName& name) { return std::clamp(name.number, 0, static_cast<int>(std::size(palette::quality)) - 1); }

// As many studs on its lower edge as steps above the first quality: colours alone don't tell everybody.
static void drawStuds(Brush& brush, int count, Color color, float size) {
    const float stud = size * 0.085f;
    for (int i = 0; i < count; ++i) {
        const auto there = brush.at({size / 2 + (i - (count - 1) / 2.f) * stud * 1.25f, size * 0.965f}, stud / 2);
        brush.fill("M-1,0 L0,-1 L1,0 L0,1Z", light(color, 0.75f));
    }
}

static constexpr float frameSize = 95, frameDown = 3, frameCorner = frameSize * 0.17f;

Drawn frame(const PictureName& name) {
    if (name.has("item")) return tile(name);
    const int quality = qualityOf(name);
    const Color color = palette::quality[quality];
    const auto ring = [](float inset, float width) {  // the line along a box that lies so far inside
        const float middle = inset + width / 2;
        return box(middle, middle, frameSize - 2 * middle, frameSize - 2 * middle, frameCorner - middle);
    };
    Brush brush({frameSize, frameSize + frameDown});
    brush.stroke(ring(0, 5).moved(0, frameDown), 5, dark(color, 0.6f));
    brush.stroke(ring(0, 5), 5, color);
    brush.stroke(ring(4.8f, 2.4f), 2.4f, light(color, 0.45f));
    drawStuds(brush, quality, color, frameSize);
    return brush.take({20, 20, 20, 20 + frameDown});
}

Drawn tile(const PictureName& name) {
    const Color color = palette::quality[qualityOf(name)];
    Brush brush({frameSize, frameSize + frameDown});
    brush.fill(box(4, 4, frameSize - 8, frameSize - 8, 12), Paint(mix(color, colors::night, 0.62f), mix(color, colors::night, 0.3f)));
    return on(Ground::dark, brush.take({20, 20, 20, 20 + frameDown}));
}

// What lies behind the ranks 1, 2 and 3: told apart by their outline too.
Drawn winner(const PictureName& name) {
    constexpr float size = 44;
    constexpr Vec2 middle{size / 2, size / 2};
    const auto star = [&](int corners, float out, float in) {
        Path path;
        for (int i = 0; i < 2 * corners; ++i) {
            const float angle = std::numbers::pi_v<float> * (i + 0.5f) / corners, radius = i % 2 ? in : out;
            const Vec2 corner = middle + Vec2{radius * std::sin(angle), radius * std::cos(angle)};
            i ? path.line(corner) : path.move(corner);
        }
        return path.close();
    };
    Brush brush({size, size});
    if (name.number == 1) {
        brush.fill(star(12, 21.5f, 17.5f), colors::lantern);
        brush.fill(Path::circle(middle, 13), rgb(0xC98A2B));
    } else if (name.number == 2) {
        brush.fill(star(4, 19, 19), colors::steel);
        brush.fill(star(4, 14, 14), rgb(0x7F8AA8));
    } else {
        brush.fill("M22,2 L39,7 V22 C39,34 30,40 22,43 C14,40 5,34 5,22 V7Z", rgb(0xC57B4A));
        brush.fill("M22,8 L34,11.5 V22 C34,30 28,34.5 22,37 C16,34.5 10,30 10,22 V11.5Z", rgb(0x9C5A33));
    }
    return on(Ground::dark, brush.take());
}

Drawn unknown(const PictureName&) {
    Brush brush({48, 48});
    brush.fill(box(1, 1, 46, 46, 10), faded(colors::ink, 0.3f));
    return brush.take({14, 14, 14, 14});
}

}  // namespace drawings
