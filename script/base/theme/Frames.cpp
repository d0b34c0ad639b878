#include "base/theme/Drawings.h"
#include "base/theme/Painter.h"
#include "base/theme/Palette.h"

using namespace paint;

namespace drawings {

static constexpr Color none{0, 0, 0, 0}, shadowColor{6, 9, 16, 130};

Drawn panel(const PictureName&) {
    const Box body{6, 4, 60, 60, 14};
    Painter painter({72, 72});
    painter.draw(body.moved(0, 2), shadowColor, 9);
    painter.draw(body, {lighter(palette::panel, 0.05f), darker(palette::panel, 0.12f)});
    painter.draw(outline(body, 1.5f), palette::edge);
    painter.draw(outline(body.grown(-3), 1), faded(palette::edge, 0.25f));
    return painter.take({26, 26, 26, 26});
}

Drawn row(const PictureName&) {
    const Box body{1, 1, 46, 46, 9};
    Painter painter({48, 48});
    painter.draw(body, {lighter(palette::row, 0.04f), darker(palette::row, 0.08f)});
    painter.draw(outline(body, 1), faded(palette::raised, 0.8f));
    return painter.take({16, 16, 16, 16});
}

Drawn plate(const PictureName&) {
    Painter painter({260, 32});
    painter.draw(Box{0, 1, 260, 30, 15}, faded(palette::night, 0.62f));
    painter.fadeSides(36);
    return painter.take({40, 40, 8, 8});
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
    const bool chosen = name.has("on") || name.has("chosen") || name.has("down");
    const Box body{1, 1, 62, 60, 10};
    Painter painter({64, 44});
    painter.draw(body, chosen ? Fill{palette::raised, palette::row} : Fill{palette::row, palette::panel});
    painter.draw(outline(body, 1.5f), chosen ? palette::edge : faded(palette::edge, 0.4f));
    return painter.take({16, 16, 16, 10});
}

static Color barColor(const PictureName& name) {
    if (name.has("red") || name.has("hp") || name.has("blood")) return {206, 84, 70};
    if (name.has("blue") || name.has("mp") || name.has("exp")) return {88, 154, 208};
    if (name.has("green")) return {108, 176, 100};
    return {222, 170, 82};
}

Drawn bar(const PictureName& name) {
    const Color color = barColor(name);
    Painter painter({294, 14});
    painter.draw(Box{0, 0, 294, 14, 7}, {lighter(color, 0.25f), darker(color, 0.12f)});
    return painter.take({8, 8, 5, 5});
}

Drawn ground(const PictureName& name) { return name.has("bar") ? barBack(name) : landscape(name); }

Drawn barBack(const PictureName&) {
    Painter painter({300, 20});
    painter.draw(Box{0, 0, 300, 20, 10}, faded(palette::night, 0.85f));
    return painter.take({11, 11, 9, 9});
}

Drawn barFrame(const PictureName&) {
    Painter painter({300, 20});
    painter.draw(outline(Box{0, 0, 300, 20, 10}, 1.5f), palette::edge);
    return painter.take({11, 11, 9, 9});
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

static Color qualityColor(const PictureName& name) {
    constexpr int last = std::size(palette::quality) - 1;
    return palette::quality[std::clamp(name.number, 0, last)];
}

Drawn frame(const PictureName& name) {
    if (name.has("bar")) return barFrame(name);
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

Drawn dot(const PictureName&) {
    Painter painter({22, 22});
    painter.draw(Circle{{11, 12}, 8}, shadowColor, 4);
    painter.draw(Circle{{11, 11}, 8}, palette::white);
    painter.draw(Circle{{11, 11}, 6.3f}, {{240, 92, 74}, {206, 50, 42}});
    return painter.take();
}

Drawn lock(const PictureName&) {
    const Fill metal{{236, 206, 146}, {176, 138, 80}};
    Painter painter({40, 44});
    painter.draw(Box{5, 19, 30, 22, 5}, shadowColor, 6);
    painter.draw(outline(Box{11, 4, 18, 26, 9}, 4), {{206, 212, 222}, {120, 130, 146}});
    painter.draw(Box{6, 18, 28, 21, 5}, metal);
    painter.draw(outline(Box{6, 18, 28, 21, 5}, 1), Color{110, 80, 44});
    painter.draw(Circle{{20, 27}, 3}, palette::ink);
    painter.draw(Stroke{{{20, 28}, {20, 33}}, 2.4f}, palette::ink);
    return painter.take();
}

Drawn check(const PictureName&) {
    const Stroke stroke{{{9, 21}, {17, 29}, {32, 11}}, 6};
    Painter painter({40, 40});
    painter.draw(stroke, shadowColor, 7);
    painter.draw(stroke, {{166, 226, 140}, {96, 176, 92}});
    return painter.take();
}

Drawn star(const PictureName& name) {
    Polygon shape;
    for (int corner = 0; corner < 10; ++corner) {
        const float angle = corner * 0.62832f, reach = corner % 2 ? 6.4f : 13.f;
        shape.corners.push_back({16 + std::sin(angle) * reach, 17 - std::cos(angle) * reach});
    }
    const bool off = name.has("off") || name.has("empty") || name.has("gray") || name.has("grey");
    const auto rounded = [&](Vec2 p) { return shape(p) - 1.5f; };
    Painter painter({32, 32});
    painter.draw(rounded, shadowColor, 4);
    painter.draw(rounded, off ? Fill{{92, 102, 120}, {66, 76, 94}} : Fill{{255, 232, 140}, {238, 160, 54}});
    return painter.take();
}

Drawn badge(const PictureName&) {
    const Box body{1, 1, 44, 26, 13};
    Painter painter({46, 28});
    painter.draw(body, faded(palette::night, 0.9f));
    painter.draw(outline(body, 1.5f), palette::edge);
    return painter.take({14, 14, 12, 12});
}

Drawn shadow(const PictureName&) {
    Painter painter({160, 48}, 1);
    const auto ellipse = [](Vec2 p) { return (length({(p.x - 80) / 80, (p.y - 24) / 24}) - 0.55f) * 24; };
    painter.draw(ellipse, Color{4, 8, 14, 120}, 20);
    return painter.take();
}

Drawn light(const PictureName& name) {
    constexpr int steps = 16;
    const float age = static_cast<float>(name.number % steps) / steps, left = 1 - age;
    Painter painter({192, 192}, 1);
    painter.draw(Circle{{96, 96}, 26 + 30 * age}, Color{255, 214, 130, static_cast<uint8_t>(130 * left)}, 52 + 28 * age);
    painter.draw(Circle{{96, 96}, 16 * left}, Color{255, 248, 224, static_cast<uint8_t>(220 * left)}, 26);
    return painter.take();
}

Drawn lantern(const PictureName&) {
    Painter painter({96, 110});
    painter.draw(Circle{{48, 58}, 20}, Color{255, 176, 84, 90}, 52);
    const Polygon paper{{{36, 40}, {60, 40}, {56, 70}, {40, 70}}};
    painter.draw([&](Vec2 p) { return paper(p) - 4; }, {{226, 112, 56}, {255, 226, 150}});
    painter.draw(Circle{{48, 68}, 3}, Color{255, 250, 226}, 12);
    return painter.take();
}

Drawn waiting(const PictureName&) {
    constexpr int dots = 10;
    Painter painter({64, 64});
    for (int dot = 0; dot < dots; ++dot) {
        const float angle = dot * 2 * 3.14159f / dots, share = (dot + 1.f) / dots;
        painter.draw(Circle{{32 + 24 * std::sin(angle), 32 - 24 * std::cos(angle)}, 2 + 2.5f * share}, faded(palette::gold, share));
    }
    return painter.take();
}

Drawn nothing(const PictureName&) { return {ui::Bitmap(4, 4, none), 1, {}}; }

Drawn unknown(const PictureName&) {
    Painter painter({48, 48});
    painter.draw(Box{1, 1, 46, 46, 10}, faded(palette::night, 0.3f));
    return painter.take({14, 14, 14, 14});
}

}  // namespace drawings
