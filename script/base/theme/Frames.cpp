#include "base/theme/Drawings.h"
#include "base/theme/Painter.h"
#include "base/theme/Palette.h"

using namespace paint;

namespace drawings {

Drawn panel(const PictureName&) {
    const Box body{6, 4, 60, 60, 14};
    Painter painter({72, 72});
    painter.draw(body.moved(0, 2), palette::shadow, 9);
    painter.draw(body, {lighter(palette::panel, 0.05f), darker(palette::panel, 0.12f)});
    painter.draw(outline(body, 1.5f), palette::edge);
    painter.draw(outline(body.grown(-3), 1), faded(palette::edge, 0.25f));
    return painter.take({26, 26, 26, 26});
}

static bool isChosen(const PictureName& name) { return name.has("on") || name.has("chosen") || name.has("down"); }

Drawn row(const PictureName& name) {
    const Box body{1, 1, 46, 46, 9};
    const Color color = isChosen(name) ? palette::raised : palette::row;
    Painter painter({48, 48});
    painter.draw(body, {lighter(color, 0.04f), darker(color, 0.08f)});
    painter.draw(outline(body, isChosen(name) ? 2 : 1), isChosen(name) ? palette::edge : faded(palette::raised, 0.8f));
    return painter.take({16, 16, 16, 16});
}

Drawn plate(const PictureName&) {
    Painter painter({260, 32});
    painter.draw(Box{0, 1, 260, 30, 15}, faded(palette::night, 0.62f));
    painter.fadeSides(36);
    return painter.take({40, 40, 8, 8});
}

Drawn bubble(const PictureName& name) {
    constexpr Color paper{250, 244, 230}, lower{234, 224, 202};
    if (name.has("tail")) {
        Painter painter({20, 12});
        painter.draw(Polygon{{{1, -1}, {10, 11}, {19, -1}}}, lower);
        return painter.take();
    }
    Painter painter({48, 48});
    painter.draw(Box{1, 1, 46, 46, 13}, {paper, lower});
    return painter.take({16, 16, 16, 16});
}

Drawn title(const PictureName&) {
    Painter painter({340, 50});
    painter.draw(Box{0, 4, 340, 42}, faded(palette::night, 0.75f));
    painter.draw(Box{30, 4, 280, 1.5f}, palette::edge);
    painter.draw(Box{30, 44.5f, 280, 1.5f}, palette::edge);
    painter.fadeSides(90);
    return painter.take({95, 95, 10, 10});
}

Drawn tab(const PictureName& name) {
    const bool chosen = isChosen(name);
    const Box body{1, 1, 62, 42, 10};
    Painter painter({64, 44});
    painter.draw(body, chosen ? Fill{palette::raised, palette::row} : Fill{palette::row, palette::panel});
    painter.draw(outline(body, 1.5f), chosen ? palette::edge : faded(palette::edge, 0.4f));
    return painter.take({16, 16, 16, 16});
}

static Color barColor(const PictureName& name) {
    if (name.has("red") || name.has("hp") || name.has("blood")) return {206, 84, 70};
    if (name.has("blue") || name.has("mp") || name.has("exp")) return {88, 154, 208};
    if (name.has("green")) return {108, 176, 100};
    return {196, 142, 64};
}

static Drawn barBack() {
    Painter painter({300, 20});
    painter.draw(Box{0, 0, 300, 20, 10}, faded(palette::night, 0.85f));
    return painter.take({11, 11, 9, 9});
}

static Drawn barFrame() {
    Painter painter({300, 20});
    painter.draw(outline(Box{0, 0, 300, 20, 10}, 1.5f), palette::edge);
    return painter.take({11, 11, 9, 9});
}

Drawn bar(const PictureName& name) {
    if (name.has("frame") || name.has("border")) return barFrame();
    if (name.has("back") || name.has("background") || name.has("bg")) return barBack();
    const Color color = barColor(name);
    Painter painter({294, 14});
    painter.draw(Box{0, 0, 294, 14, 7}, {lighter(color, 0.25f), darker(color, 0.12f)});
    return painter.take({8, 8, 5, 5});
}

Drawn line(const PictureName&) {
    Painter painter({240, 2});
    painter.draw(Box{0, 0, 240, 2}, faded(palette::edge, 0.7f));
    painter.fadeSides(80);
    return painter.take({82, 82, 0, 0});
}

Drawn shade(const PictureName&) {
    Painter painter({8, 8}, 1);
    painter.draw(Box{-1, -1, 10, 10}, faded(palette::night, 0.7f));
    return painter.take({2, 2, 2, 2});
}

Drawn fade(const PictureName& name) {
    Painter painter({8, 64}, 1);
    const bool bottom = name.has("bottom");  // two lines of text stand there, so it is dark sooner
    painter.draw(Box{-60, bottom ? 18.f : -68.f, 128, 100}, faded(palette::night, 0.82f), bottom ? 36 : 64);
    return painter.take();
}

static Color qualityColor(const PictureName& name) {
    constexpr int last = std::size(palette::quality) - 1;
    return palette::quality[std::clamp(name.number, 0, last)];
}

Drawn frame(const PictureName& name) {
    if (name.has("item")) return tile(name);
    const Color color = qualityColor(name);
    const Box body{1, 1, 96, 96, 14};
    Painter painter({98, 98});
    painter.draw(outline(body, 5), {lighter(color, 0.25f), darker(color, 0.2f)});
    painter.draw(outline(body, 1.2f), darker(color, 0.45f));
    painter.draw(outline(body.grown(-4), 1.2f), darker(color, 0.5f));
    return painter.take({20, 20, 20, 20});
}

Drawn tile(const PictureName& name) {
    const Color color = mix(palette::panel, qualityColor(name), 0.42f);
    Painter painter({98, 98});
    painter.draw(Box{2, 2, 94, 94, 13}, {darker(color, 0.3f), lighter(color, 0.08f)});
    return painter.take({20, 20, 20, 20});
}

Drawn unknown(const PictureName&) {
    Painter painter({48, 48});
    painter.draw(Box{1, 1, 46, 46, 10}, faded(palette::night, 0.3f));
    return painter.take({14, 14, 14, 14});
}

}  // namespace drawings
