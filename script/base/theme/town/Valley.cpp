#include "base/theme/town/Valley.h"

#include <array>
#include <cmath>

#include "base/theme/town/Chance.h"
#include "base/theme/town/Nature.h"
#include "base/theme/town/Numbers.h"
#include "engine/platform/Log.h"

namespace town {

using ui::Cap, ui::dark, ui::faded, ui::light, ui::mix, ui::Paint;

static constexpr Place places[] = {{{632, 240}, 0.96f, 0.62f, 4, {-50, -172, 112, 182}},
                                   {{474, 320}, 0.88f, 0.7f, 12, {-58, -70, 120, 88}},
                                   {{824, 316}, 0.92f, 0.7f, 10, {-60, -80, 120, 88}},
                                   {{566, 418}, 1.1f, 0.9f, 6, {-62, -84, 124, 92}},
                                   {{724, 420}, 1.02f, 0.9f, 6, {-60, -82, 124, 90}}};
const Place& placeOf(District district) { return places[static_cast<size_t>(district)]; }

std::string landmarkPicture(District district) {
    return formatText("image/ui/town/%s/landmark.png", {districtWords[static_cast<size_t>(district)]});
}

std::string Valley::picture() const {
    return formatText("image/ui/town/valley%d/%dx%d/%d.png",
                      {lit, static_cast<int>(std::ceil(stage.screen.width)), static_cast<int>(std::ceil(stage.screen.height)),
                       static_cast<int>(stage.lowered)});
}

namespace {

// Groups of houses on a terrace, with gardens between them.
struct Group {
    float x;
    int houses;
    float size;
};

class Painter {
public:
    Painter(Brush& b, float share, float left, float top) : brush(b), lit(share), sideways(left), above(top) {}

    void draw() const {
        sky();
        farHills();
        terraces();
        bridge();
        ledge();
    }

private:
    Brush& brush;
    const float lit;
    const float sideways, above;  // how much more there is than 960x540: on each side, and over the sky

    // The same at each height, however much of it there is: one valley is seen to rise before another.
    void sky() const {
        constexpr float highest = 640;
        const float width = 960 + 2 * sideways;
        brush.fill(Path::box({-sideways, -above, width, above + 1}),
                   Paint::line({0, -highest}, {0, 0}, {{0, rgb(0x1B1B3E)}, {1, rgb(0x23234B)}}, true));
        brush.fill(Path::box({-sideways, 0, width, 540}), Paint::line({0, 0}, {0, 1},
                                                                      {{0, rgb(0x23234B)},
                                                                       {0.16f, rgb(0x3B3768)},
                                                                       {0.34f, rgb(0x75568A)},
                                                                       {0.5f, rgb(0xBC7588)},
                                                                       {0.64f, rgb(0xF0A27C)},
                                                                       {0.78f, rgb(0xF7C08C)}}));
        drawStars(brush, 46, {-sideways, 4, width, 116}, 7);
        drawStars(brush, 256, {-sideways, -highest, width, highest}, 8);
        brush.glow({612, 190}, 330, rgb(0xFFA866), 0.56f);
        brush.fill(Path::circle({616, 172}, 92), rgb(0xFFE3B0));
        brush.fill(Path::circle({622, 166}, 82), rgb(0xFFECC6));
        constexpr Color cloud = rgb(0xFFD3A6);
        drawWisp(brush, {330, 150}, 190, 5, faded(cloud, 0.26f));
        drawWisp(brush, {820, 132}, 210, 6, faded(cloud, 0.24f));
        drawWisp(brush, {690, 196}, 150, 4.5f, faded(cloud, 0.5f));
        drawWisp(brush, {470, 212}, 120, 4, faded(cloud, 0.42f));
        drawWisp(brush, {120, 176}, 180, 5, faded(cloud, 0.25f));
        drawWisp(brush, {890, 216}, 150, 5, faded(cloud, 0.35f));
        drawWisp(brush, {250, 208}, 120, 4, faded(cloud, 0.3f));
    }

    void farHills() const {
        Ridge({{-20, 262},
               {60, 236},
               {130, 212},
               {215, 226},
               {300, 262},
               {390, 250},
               {470, 268},
               {560, 262},
               {660, 280},
               {760, 252},
               {850, 226},
               {920, 236},
               {980, 250}})
            .draw(brush, faded(rgb(0xC98890), 0.75f));
        {
            const auto there = brush.at({158, 243}, 1.12f);
            brush.fill(
                "M-46,8 L-40,-3 H-33 V-12 L-29,-20 L-25,-12 V-6 H-20 V-16 H-14 V-24 L-9,-38 L-4,-24 V-14 H0 L5,-21 L10,-14 V-28 L14,-44 "
                "L18,-28 V-10 H24 L28,-17 L33,-10 V-3 H40 L46,8Z",
                rgb(0x86597F));
        }
        Ridge({{-20, 252},
               {50, 262},
               {120, 250},
               {190, 246},
               {240, 262},
               {320, 292},
               {420, 300},
               {560, 310},
               {700, 300},
               {800, 286},
               {890, 262},
               {980, 276}})
            .draw(brush, rgb(0xA9708C));
        brush.mist({150, 296}, {260, 30}, rgb(0xF0B4A2), 0.8f);
        brush.mist({860, 306}, {240, 40}, rgb(0xF0B4A2), 0.8f);
        Ridge({{-20, 336}, {80, 312}, {180, 328}, {290, 356}, {380, 386}, {980, 386}}).draw(brush, rgb(0x8F6188));
        brush.mist({200, 372}, {330, 44}, rgb(0xF0B4A2), 0.8f);
    }

    void street(const Ridge& ridge, float near, float share, unsigned seed, std::initializer_list<Group> groups) const {
        const Color leaves = mix(rgb(0x94688C), rgb(0x3A3468), near);
        Chance chance(seed);
        for (const Group& group : groups) {
            const auto number = static_cast<unsigned>(group.x) + seed * 31;
            for (int i = 0; i < group.houses; ++i) {
                const float x = group.x + static_cast<float>(i) * group.size * 0.98f, width = group.size * chance.between(0.9f, 1.15f);
                const float height = width * (i % 2 ? chance.between(0.8f, 1) : chance.between(1.1f, 1.35f));
                drawHouse(brush, {x, ridge.at(x) + 5, width, height, near, number + static_cast<unsigned>(i)}, share);
            }
            const float left = group.x - group.size * 0.95f, right = group.x + group.size * (static_cast<float>(group.houses) + 0.1f);
            drawTree(brush, {left, ridge.at(left) + 5}, group.size * 0.5f, leaves);
            drawTree(brush, {right, ridge.at(right) + 5}, group.size * 0.42f, leaves);
        }
    }

    void landmark(District district) const {
        const Place& place = placeOf(district);
        const auto there = brush.at(place.foot, place.scale);
        drawLandmark(brush, district, place.near, false);
    }

    // Between any two of them lies mist.
    void terraces() const {
        const Ridge top({{470, 336}, {520, 292}, {580, 250}, {632, 238}, {684, 250}, {748, 294}, {800, 340}});
        top.draw(brush, rgb(0x8E6890));
        road("M634,300 C650,286 612,276 632,250", 4, rgb(0xB88494));
        street(top, 0.3f, lit * 0.7f, 3, {{560, 1, 15}, {690, 2, 15}});
        landmark(District::heroes);

        const Ridge upper(
            {{400, 470}, {430, 340}, {480, 318}, {560, 306}, {632, 296}, {710, 304}, {780, 314}, {860, 314}, {920, 332}, {980, 352}});
        upper.drawMist(brush);
        upper.draw(brush, rgb(0x75588E));
        road("M716,368 C720,340 600,346 604,326 C606,312 636,312 634,294", 5.4f, rgb(0xA87A92));
        street(upper, 0.48f, lit * 0.8f, 6, {{560, 3, 20}, {668, 3, 19}, {914, 2, 19}, {1014, 3, 19}});
        landmark(District::fights);
        landmark(District::guild);

        const Ridge middle({{392, 500}, {424, 392}, {500, 378}, {600, 364}, {700, 366}, {800, 374}, {890, 378}, {980, 390}});
        middle.drawMist(brush);
        middle.draw(brush, rgb(0x5F4B84));
        road("M604,416 C600,396 730,402 722,382 C720,374 714,372 716,362", 7, rgb(0x8C6890));
        street(middle, 0.7f, lit, 9, {{436, 1, 22}, {640, 3, 24}, {800, 2, 24}, {906, 2, 23}, {1012, 3, 23}});

        const Ridge lower({{380, 530}, {414, 430}, {520, 416}, {640, 414}, {760, 416}, {860, 418}, {980, 426}});
        lower.drawMist(brush);
        lower.draw(brush, rgb(0x48407A));
        road("M470,446 C540,430 640,440 650,424 C654,418 620,420 606,412", 9, rgb(0x6A5488));
        landmark(District::market);
        landmark(District::events);
        street(lower, 0.9f, lit, 14, {{834, 3, 29}, {1010, 3, 28}});

        Ridge({{362, 540}, {404, 458}, {520, 442}, {640, 440}, {760, 442}, {860, 444}, {980, 448}}).draw(brush, rgb(0x39326A));
        for (const auto [x, y, height] : {std::array{402.f, 454.f, 30.f}, {410, 448, 40}, {420, 442, 46}, {490, 440, 30}, {500, 442, 20}})
            drawCypress(brush, {x, y}, height, rgb(0x2E2A5C));
        if (lit > 0.3f) lamps();
    }

    void road(const Path& path, float width, Color color) const { brush.stroke(path, width, faded(color, 0.8f)); }

    void lamps() const {
        for (const Vec2 lamp :
             {Vec2{622, 282}, {640, 306}, {600, 322}, {650, 346}, {708, 358}, {728, 380}, {664, 400}, {596, 412}, {514, 440}}) {
            brush.glow({lamp.x, lamp.y - 3}, 9, rgb(0xFF8F3F), 0.7f);
            brush.fill(Path::circle({lamp.x, lamp.y - 3}, 1.3f), hot);
        }
    }

    // Along the bridge, from 0 on the near side to 1.
    static Vec2 deck(float way) { return {232 + 218 * way, 468 - 46 * way - 14 * std::sin(way * 3.14159f)}; }
    static float thickness(float way) { return 15 - 9 * way; }

    void arch(float from, float to, Color stone) const {
        const Vec2 a = deck(from), b = deck(to);
        const float under = thickness(from), underB = thickness(to), pier = 7 * (1 - from) + 2.5f, high = (b.x - a.x) * 0.55f;
        brush.fill(Path()
                       .move({a.x - 0.4f, a.y + under * 0.8f})
                       .line({b.x + 0.4f, b.y + underB * 0.8f})
                       .line({b.x + 0.4f, 560})
                       .line({b.x - pier, 560})
                       .line({b.x - pier, b.y + underB + high})
                       .curve({b.x - pier, b.y + underB + 2}, {(a.x + b.x) / 2, (a.y + b.y) / 2 + under + 1})
                       .curve({a.x + pier, a.y + under + 2}, {a.x + pier, a.y + under + high})
                       .line({a.x + pier, 560})
                       .line({a.x - 0.4f, 560})
                       .close(),
                   stone);
    }

    void bridge() const {
        constexpr Color stone = rgb(0x3C3570), haze = rgb(0xD593A0);
        constexpr float piers[] = {0, 0.25f, 0.46f, 0.63f};
        for (size_t i = 1; i < std::size(piers); ++i) arch(piers[i - 1], piers[i], stone);
        constexpr int steps = 20;
        Path top = Path().move(deck(0));
        for (int i = 1; i <= steps; ++i) top.line(deck(static_cast<float>(i) / steps));
        Path road = top;
        for (int i = steps; i >= 0; --i) {
            const float way = static_cast<float>(i) / steps;
            road.line(deck(way) + Vec2{0, thickness(way)});
        }
        brush.fill(road.close(), light(stone, 0.1f));
        brush.stroke(top, 1.3f, rgb(0xD79C8E));

        brush.mist({330, 506}, {260, 44}, haze, 0.85f);
        brush.mist({620, 486}, {420, 30}, haze, 0.6f);
        brush.mist({900, 482}, {200, 26}, haze, 0.5f);
        constexpr Color cloud = rgb(0xFFD3B4);
        drawWisp(brush, {560, 466}, 150, 4, faded(cloud, 0.3f));
        drawWisp(brush, {380, 482}, 120, 5, faded(cloud, 0.4f));
        drawWisp(brush, {690, 476}, 120, 3.6f, faded(cloud, 0.28f));
        drawWisp(brush, {250, 492}, 90, 5, faded(cloud, 0.35f));
        for (const float way : {0.1f, 0.32f, 0.5f, 0.66f, 0.79f}) {
            const Vec2 foot = deck(way);
            const float size = 1 - 0.66f * way;
            brush.stroke(Path().move(foot).line({foot.x, foot.y - 21 * size}), 1.8f * size, colors::night);
            drawLantern(brush, {foot.x, foot.y - 27 * size}, 4.4f * size);
        }
        gate();
    }

    void gate() const {
        constexpr Color tiles = rgb(0x5A3562);
        const auto there = brush.at({462, 432}, 1.12f);
        for (const float x : {-15.f, 15.f})
            drawTower(brush, {.x = x, .ground = 0, .width = 13, .height = 26, .roof = 17, .windows = 1}, 0.95f, tiles, true);
        brush.body("M-10,8 V-22 H10 V8Z", light(tonesAt(0.95f).wall, 0.06f), {.cut = -5, .lean = 0});
        drawWindow(brush, {0, 8}, 12, 20, {true, true});
    }

    // Where the player stands.
    void ledge() const {
        constexpr Color ground = rgb(0x231F47), fir = rgb(0x1F1B40), edge = rgb(0x8A5A78);
        const Ridge ridge(
            {{-10, 448}, {60, 452}, {150, 462}, {240, 470}, {320, 508}, {400, 526}, {520, 520}, {700, 500}, {840, 480}, {980, 462}});
        brush.mist({170, 392}, {200, 120}, rgb(0xF7C2A0), 0.62f);
        ridge.draw(brush, ground);
        for (const auto [x, y, height] : {std::array{-4.f, 456.f, 120.f},
                                          {26, 456, 158},
                                          {940, 476, 84},
                                          {962, 478, 120},
                                          {-62, 450, 128},
                                          {-104, 450, 92},
                                          {-168, 450, 140},
                                          {-214, 450, 104},
                                          {1016, 466, 96},
                                          {1064, 466, 134},
                                          {1128, 466, 110},
                                          {1180, 466, 150}})
            drawPine(brush, {x, y}, height, fir, edge);
        Chance chance(4);
        const auto grass = [&](float from, float to, float step) {
            for (float x = from; x < to; x += step)
                drawGrass(brush, {x, ridge.at(x) + 2}, chance.between(4, 10), chance.between(-4, 4), ground);
        };
        grass(46, 330, 9);
        grass(520, 960, 13);
        brush.glow({176, 470}, 150, rgb(0xFF8F3F), 0.42f, 60);
    }
};

}  // namespace

ui::Pictures::Drawn drawValley(std::string_view picture) {
    const auto [lit, width, height, lowered] = numbersIn<4>(picture);  // as Valley::picture writes them
    const Stage stage{{width ? static_cast<float>(width) : 960, height ? static_cast<float>(height) : 540}, static_cast<float>(lowered)};
    Brush brush(stage.screen, 1);  // it is soft, and a sharper one would take much memory
    const Vec2 corner = stage.fromTop({0, 0});
    const float scale = stage.scale();
    const auto there = brush.at(corner, scale);
    Painter(brush, static_cast<float>(lit) / 10, corner.x / scale, corner.y / scale).draw();
    return brush.take();
}

}  // namespace town
