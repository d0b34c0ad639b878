#include <algorithm>

#include "base/theme/Colors.h"
#include "base/theme/Drawings.h"
#include "base/theme/Painter.h"
#include "base/theme/Palette.h"
#include "engine/draw/Brush.h"

using namespace paint;

namespace drawings {

struct Look {
    std::string_view word;
    Color top, bottom, edge;
};

static const Look& lookOf(const PictureName& name) {
    static constexpr Look looks[] = {
        {"golden", ui::rgb(0xFFD873), ui::rgb(0xFFB335), ui::rgb(0x8A4A24)},
        {"red", ui::rgb(0xEE7A5E), ui::rgb(0xCC4638), ui::rgb(0x6E2236)},
        {"paper", ui::rgb(0xFFF6DC), ui::rgb(0xF2D6A4), ui::rgb(0xA87B5E)},
        {"plain", ui::rgb(0x7562B0), ui::rgb(0x54448C), ui::rgb(0x2A2150)},
    };
    const auto* known = std::ranges::find_if(looks, [&](const Look& look) { return name.has(look.word); });
    return known == std::end(looks) ? looks[3] : *known;
}

static Drawn wide(const PictureName& name) {
    constexpr Look notNow{"", ui::rgb(0x8D819C), ui::rgb(0x8D819C), ui::rgb(0x5D5474)},
        notNowOnPaper{"", ui::rgb(0xCDBDA8), ui::rgb(0xCDBDA8), ui::rgb(0x9C8878)};
    constexpr float width = 64, down = 3.5f;
    const bool isPaper = name.has("paper"), isLight = isPaper || name.has("golden"), isDown = name.has("down"),
               isOff = name.has("disabled");
    const Look& look = !isOff ? lookOf(name) : isPaper ? notNowOnPaper : notNow;
    const float height = name.has("small") ? 42 : 50, body = height - down, corner = body * 0.28f, top = isDown ? down : 0;
    const float pressed = isDown ? 0.12f : 0;

    ui::Brush brush({width, height});
    if (!isDown) brush.fill(ui::Path::box({0, down, width, body}, corner), look.edge);
    const ui::Paint face =
        ui::Paint::line({0, corner}, {0, body - corner}, {{0, ui::dark(look.top, pressed)}, {1, ui::dark(look.bottom, pressed)}}, true);
    brush.fill(ui::Path::box({0, top, width, body}, corner), face);
    if (!isDown && !isOff)
        brush.fill(ui::Path::box({2.5f, 2, width - 5, body * 0.38f}, body * 0.2f),
                   faded(ui::rgb(0xFFF3C4), name.has("golden") ? 0.42f : 0.14f));
    Drawn drawn = brush.take({18, 18, 20, 18});
    drawn.ground = isLight && (isPaper || !isOff) ? ui::Ground::light : ui::Ground::dark;
    return drawn;
}

static std::vector<Stroke> signOf(const PictureName& name) {
    constexpr float pen = 4.4f;
    if (name.has("close")) return {{{{19, 19}, {33, 33}}, pen}, {{{33, 19}, {19, 33}}, pen}};
    if (name.has("plus") || name.has("add")) return {{{{26, 17}, {26, 35}}, pen}, {{{17, 26}, {35, 26}}, pen}};
    if (name.has("minus")) return {{{{17, 26}, {35, 26}}, pen}};
    if (name.has("left") || name.has("back")) return {{{{30, 16}, {20, 26}, {30, 36}}, pen}};
    if (name.has("right")) return {{{{22, 16}, {32, 26}, {22, 36}}, pen}};
    if (name.has("arrow") && name.has("up")) return {{{{16, 31}, {26, 21}, {36, 31}}, pen}};
    if (name.has("arrow") && name.has("down")) return {{{{16, 21}, {26, 31}, {36, 21}}, pen}};
    if (name.has("help")) {
        Stroke hook{{}, 4};
        for (int step = 0; step <= 10; ++step) {
            const float angle = -1.5f + step * 0.36f;
            hook.points.push_back({26 + 5.6f * std::sin(angle), 21.4f - 5.6f * std::cos(angle)});
        }
        hook.points.push_back({26, 30});
        return {hook, {{{26, 36}, {26, 36.2f}}, 4.4f}};
    }
    return {};
}

// "golden_down" is a pressed button, "down" one with a sign.
static std::optional<Thing> thingOn(const PictureName& name) {
    const bool isPressed = name.folderWords > 1 && name.words[0] == "down";
    for (size_t at = isPressed; at < name.folderWords; ++at)
        if (const auto thing = thingOf(name.words[at])) return thing;
    return {};
}

static void drawDisc(Painter& painter, float size) {
    const float radius = size / 2 - 4;
    painter.draw(Circle{{size / 2, size / 2 + 1}, radius}, faded(colors::ink, 0.5f));
    painter.draw(Circle{{size / 2, size / 2 - 1}, radius}, ui::rgb(0x4A3A7C));
}

// A card with room for a name at its foot.
static Drawn place(const Thing& thing) {
    const Box body{3, 2, 106, 130, 12};
    Painter painter({112, 136});
    painter.draw(body.moved(0, 1.5f), palette::shadow, 4);
    painter.draw(body, {faded(lighter(palette::row, 0.12f), 0.94f), faded(palette::panel, 0.94f)});
    painter.draw(outline(body, 1.8f), palette::edge);
    painter.draw(picture(thing, 0.8f).bitmap, {56, 46});
    return painter.take();
}

Drawn button(const PictureName& name) {
    const std::vector<Stroke> sign = signOf(name);
    const auto thing = thingOn(name);
    if (sign.empty() && !thing && !name.has("disc")) return wide(name);
    if (name.has("place")) return place(*thing);
    const float size = name.has("feature") ? 72 : 52;
    Painter painter({size, size});
    drawDisc(painter, size);
    for (const Stroke& stroke : sign) painter.draw(stroke, palette::white);
    if (sign.empty() && thing) painter.draw(picture(*thing, size * 0.0092f).bitmap, {size / 2, size / 2 - 1});
    return painter.take();
}

}  // namespace drawings
