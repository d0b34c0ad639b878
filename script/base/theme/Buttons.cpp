#include "base/theme/Drawings.h"
#include "base/theme/Painter.h"
#include "base/theme/Palette.h"

using namespace paint;

namespace drawings {

static Color colorOf(const PictureName& name) {
    static constexpr std::pair<std::string_view, Color> colors[] = {
        {"disable", {94, 104, 120}}, {"grey", {94, 104, 120}}, {"red", {172, 70, 58}}, {"green", {78, 132, 84}}, {"yellow", {190, 130, 52}},
    };
    for (const auto& [word, color] : colors)
        if (name.has(word)) return color;
    return {62, 112, 156};
}

static Drawn wide(const PictureName& name) {
    const float height = name.has("small") ? 42 : 52;
    const Color color = colorOf(name);
    const Box body{2, 2, 60, height - 5, 11};
    Painter painter({64, height});
    painter.draw(body.moved(0, 1.5f), palette::shadow, 3);
    painter.draw(body, {lighter(color, 0.16f), darker(color, 0.14f)});
    painter.draw(outline(body, 1.2f), darker(color, 0.42f));
    painter.draw(outline(body.grown(-1.2f), 1.2f), faded(lighter(color, 0.5f), 0.45f));
    return painter.take({18, 18, 16, 18});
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

static std::optional<Thing> thingOn(const PictureName& name) {
    for (size_t at = 0; at < name.folderWords; ++at)
        if (const auto thing = thingOf(name.words[at])) return thing;
    return {};
}

static void drawDisc(Painter& painter, float size) {
    const Circle body{{size / 2, size / 2 - 1}, size / 2 - 4};
    painter.draw(Circle{{size / 2, size / 2 + 1}, size / 2 - 4}, palette::shadow, 4);
    painter.draw(body, {lighter(palette::row, 0.1f), palette::panel});
    painter.draw(outline(body, 1.8f), palette::edge);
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
    if (sign.empty() && !thing) return wide(name);
    if (name.has("place")) return place(*thing);
    const float size = name.has("feature") ? 72 : 52;
    Painter painter({size, size});
    drawDisc(painter, size);
    for (const Stroke& stroke : sign) painter.draw(stroke, palette::white);
    if (sign.empty()) painter.draw(picture(*thing, size * 0.0092f).bitmap, {size / 2, size / 2 - 1});
    return painter.take();
}

}  // namespace drawings
