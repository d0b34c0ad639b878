#include "base/theme/Drawings.h"
#include "base/theme/Painter.h"
#include "base/theme/Palette.h"

using namespace paint;

namespace drawings {

static constexpr Color skins[] = {{248, 220, 194}, {240, 204, 170}, {228, 184, 148}, {208, 160, 122}};
static constexpr Color hairs[] = {{40, 36, 44}, {58, 42, 38}, {92, 66, 50}, {30, 34, 50}, {186, 186, 192}};
static constexpr Color robes[] = {{150, 58, 54},  {54, 84, 132}, {62, 112, 96},  {176, 124, 60},
                                  {104, 76, 136}, {66, 72, 88},  {190, 182, 166}};
static constexpr Color gold{236, 196, 108}, cloth{244, 236, 220};

template <class Shape>
static auto above(const Shape& shape, float y) {
    return [=](Vec2 p) { return std::max(shape(p), p.y - y); };
}
template <class Shape>
static auto below(const Shape& shape, float y) {
    return [=](Vec2 p) { return std::max(shape(p), y - p.y); };
}

// A person from the breast up, put together from parts that the seed chooses. Places are counted from the middle of the face.
// Who has a number looks alike in all pictures. Women have even ones.
class Person {
public:
    Person(Painter& p, Vec2 middle, float size, const PictureName& name, bool rider = false)
        : painter(p), center(middle), scale(size), rides(rider), seed(name.number ? scatter(name.number) : name.seed) {}

    void draw() {
        const Color skin = skins[choose(4)], robe = robes[choose(7)];
        hair = hairs[choose(5)];
        if (woman) part(Box{-17, -16, 34, 46, 16}, hair);
        if (rides) drawLeg(robe);
        const Box body = rides ? Box{-25, 22, 50, 46, 16} : Box{-34, 22, 68, 200, 20};
        const Vec2 hem = rides ? Vec2{14, 60} : Vec2{26, 80};
        part(body, {lighter(robe, 0.08f), darker(robe, 0.12f)});
        part(Box{-6, 8, 12, 20, 5}, darker(skin, 0.14f));
        part(Stroke{{{10, 20}, {0, 36}}, 8}, darker(robe, 0.35f));
        part(Stroke{{{-10, 20}, hem}, 8}, darker(robe, 0.35f));
        part(Stroke{{{10, 20}, {0, 36}}, 4}, darker(cloth, 0.1f));
        part(Stroke{{{-10, 20}, hem}, 4}, cloth);
        part(face, skin);
        drawFace(skin);
        part(above(face.grown(1.6f), woman ? -7 : -8), hair);
        drawHeadgear(robe);
    }

private:
    // Neighbours get quite different parts. Odd numbers stay odd. The first constant suits 1001 and 1002, who are the player.
    static uint32_t scatter(uint32_t number) {
        const uint32_t mixed = (number ^ 1124734) * 2654435761u;
        return ((mixed ^ (mixed >> 15)) * 2246822519u & ~1u) | (number & 1);
    }

    uint32_t choose(uint32_t count) {
        seed = seed * 1664525u + 1013904223u;
        return (seed >> 16) % count;
    }

    template <class Shape>
    void part(const Shape& shape, const Fill& fill) {
        painter.draw([&](Vec2 p) { return shape(Vec2{(p.x - center.x) / scale, (p.y - center.y) / scale}) * scale; }, fill);
    }

    void drawLeg(Color robe) {
        part(Stroke{{{2, 60}, {-8, 82}}, 17}, darker(robe, 0.3f));
        part(Stroke{{{-9, 86}, {-10, 94}, {-17, 96}}, 9}, palette::ink);
    }

    void drawFace(Color skin) {
        const uint32_t beard = woman ? 0 : choose(4);
        if (beard == 1) part(below(face.grown(0.5f), 7), hair);
        if (beard == 2) part(Stroke{{{0, 14}, {0, 24}}, 7}, hair);
        if (beard >= 2) part(Stroke{{{-6, 9}, {0, 7.4f}, {6, 9}}, 2}, hair);
        if (beard < 2) part(Stroke{{{-3, 9.4f}, {0, 10.6f}, {3, 9.4f}}, 1.5f}, mix(skin, {170, 60, 50}, 0.6f));
        for (const float side : {-1.f, 1.f}) {
            part(Circle{{8 * side, 6}, 2.4f}, mix(skin, {236, 130, 110}, 0.35f));
            part(Stroke{{{5.5f * side, 0.5f}, {5.5f * side, 2}}, 2.8f}, palette::ink);
            part(Circle{{5.5f * side + 0.6f, 0.4f}, 0.6f}, Color{255, 255, 255});
            part(Stroke{{{3 * side, -4}, {5.6f * side, -4.9f}, {8.2f * side, -4}}, woman ? 1.1f : 1.7f}, darker(hair, 0.2f));
        }
    }

    void drawHeadgear(Color robe) {
        switch (choose(6)) {
            case 0:  // a knot with a pin
                part(Circle{{0, -20}, 6}, hair);
                part(Stroke{{{-10, -18}, {10, -21}}, 1.8f}, gold);
                break;
            case 1:  // a helmet with a plume
                if (!woman) {
                    part(Stroke{{{0, -22}, {6, -30}, {15, -31}}, 5}, robes[0]);
                    part(above(face.grown(3), -5), {{206, 212, 222}, {128, 138, 154}});
                    part(Stroke{{{-16, -6}, {16, -6}}, 3.4f}, gold);
                    break;
                }
                [[fallthrough]];
            case 2:  // a headband
                part(Stroke{{{-14, -9}, {14, -9}}, 3.4f}, robe);
                part(Circle{{0, -9}, 2.6f}, gold);
                break;
            case 3:  // a crown
                part(Polygon{{{-11, -14}, {-13, -25}, {-6, -20}, {0, -28}, {6, -20}, {13, -25}, {11, -14}}}, gold);
                part(Circle{{0, -18}, 2}, robes[0]);
                break;
            case 4:  // a scholar's cap
                part(Box{-13, -25, 26, 15, 4}, darker(robe, 0.35f));
                part(Stroke{{{-22, -13}, {22, -13}}, 2.6f}, darker(robe, 0.45f));
                break;
            default:  // a flower, or a hat against the sun
                if (woman)
                    part(Circle{{12, -13}, 4}, Color{246, 170, 176});
                else
                    part(Polygon{{{-25, -8}, {0, -26}, {25, -8}}}, {{226, 196, 140}, {190, 150, 96}});
        }
    }

    static constexpr Box face{-13, -16, 26, 33, 13};
    Painter& painter;
    const Vec2 center;
    const float scale;
    const bool rides;
    uint32_t seed;
    const bool woman = seed % 2 == 0;
    Color hair;
};

Drawn head(const PictureName& name) {
    const Color ground = mix(palette::row, robes[name.seed % 7], 0.3f);
    Painter painter({90, 90});
    painter.draw(Box{0, 0, 90, 90}, {lighter(ground, 0.22f), darker(ground, 0.2f)});
    Person(painter, {45, 45}, 1.15f, name).draw();
    return painter.take();
}

Drawn body(const PictureName& name) {
    Painter painter({300, 360}, std::min(1.5f, screenDensity()));
    Person(painter, {150, 130}, 3.2f, name).draw();
    return painter.take();
}

Drawn rider(const PictureName& name) {
    constexpr int firstHero = 1000;  // the first two bodies are the player's
    PictureName hero = name;
    hero.number += firstHero;
    Painter painter({90, 150});
    Person(painter, {45, 36}, 1.1f, hero, true).draw();
    return painter.take();
}

Drawn mount(const PictureName& name) {
    constexpr std::u32string_view animals = U"🐪🐎🐂🐅";
    return icon(animals[name.number % animals.size()], 190);
}

}  // namespace drawings
