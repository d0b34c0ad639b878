#include "base/theme/town/Street.h"

#include <array>
#include <cmath>
#include <numbers>

#include "base/theme/people/Person.h"
#include "base/theme/town/Nature.h"
#include "base/theme/town/Numbers.h"
#include "base/theme/town/Sights.h"
#include "engine/platform/Log.h"

namespace town {

using ui::Cap, ui::faded, ui::light, ui::mix, ui::Paint;

static constexpr float apart = 184;  // the houses of a street
static constexpr int fewest = 5;     // so many have room in the upper street of a screen, and one less in the lower

int Street::columns() const {
    int columns = fewest;
    while (columns + lowerPlaces(columns) < houses) ++columns;
    return columns;
}
int Street::lowerPlaces(int columns) const { return columns - (hasLargeSight(district) ? 2 : 1); }
float Street::width() const { return 960 + static_cast<float>(columns() - fewest) * apart; }

int Street::upper() const { return houses - std::min(houses / 2, lowerPlaces(columns())); }

// Each street's houses stand in the middle of its places.
Vec2 Street::foot(int house) const {
    const bool isUpper = house < upper();
    const int row = isUpper ? upper() : houses - upper(), places = isUpper ? columns() : lowerPlaces(columns()),
              place = isUpper ? house : house - upper();
    const float first = isUpper ? 112 : 204, indent = static_cast<float>(places - row) / 2;
    return {first + (static_cast<float>(place) + indent) * apart, isUpper ? 274.f : 484.f};
}

std::string Street::picture() const {
    return formatText("image/ui/town/%s/street%d/%dx%d.png",
                      {districtWords[static_cast<size_t>(district)], houses, static_cast<int>(std::ceil(stage.screen.width)),
                       static_cast<int>(std::ceil(stage.screen.height))});
}

namespace {

struct Light {
    std::array<Color, 4> sky;  // at its top and three more heights
    std::array<float, 4> heights;
    Color hill, mist;
    std::array<Color, 2> near, front;  // the grounds of the upper and of the lower street
    Color edge;
    float distance = 0.32f;  // how near the houses in the background seem
};

// Dusk, with a touch of the district's own colour.
Light duskWith(Color c) {
    return {{rgb(0x23234B), mix(rgb(0x6B4E84), c, 0.24f), mix(rgb(0xC67C86), c, 0.36f), mix(rgb(0xE69C80), c, 0.2f)},
            {0, 0.3f, 0.6f, 1},
            rgb(0x9A6C8C),
            colors::mist,
            {mix(rgb(0x6F5189), c, 0.3f), mix(rgb(0x5A4580), c, 0.14f)},
            {mix(rgb(0x54437F), c, 0.24f), mix(rgb(0x352B62), c, 0.1f)},
            rgb(0xB98093)};
}

const Light& lightOf(District district) {
    static const Light lights[] = {{{rgb(0x43386F), rgb(0x8F5C92), rgb(0xEA9496), rgb(0xFFCFA2)},
                                    {0, 0.17f, 0.34f, 0.5f},
                                    rgb(0xB87A94),
                                    rgb(0xFFD0B0),
                                    {rgb(0xBA7A8C), rgb(0x94648A)},
                                    {rgb(0x84588A), rgb(0x4F3C70)},
                                    rgb(0xF0B8A8)},
                                   {{rgb(0x33204A), rgb(0x7A3558), rgb(0xCF5B4E), rgb(0xF79A54)},
                                    {0, 0.2f, 0.36f, 0.5f},
                                    rgb(0x8C4560),
                                    rgb(0xFFB070),
                                    {rgb(0x8E4A5C), rgb(0x70405F)},
                                    {rgb(0x84475A), rgb(0x4C2E54)},
                                    rgb(0xF0A070)},
                                   duskWith(colors::lake),
                                   duskWith(colors::amber),
                                   {{rgb(0x14153A), rgb(0x272559), rgb(0x5B4390), rgb(0x5B4390)},
                                    {0, 0.25f, 0.5f, 1},
                                    rgb(0x4E4282),
                                    rgb(0x8A66B0),
                                    {rgb(0x5A4590), rgb(0x43397C)},
                                    {rgb(0x443A7C), rgb(0x2A2456)},
                                    rgb(0x8F74C0),
                                    0.86f}};
    return lights[static_cast<size_t>(district)];
}

class Painter {
public:
    Painter(Brush& b, const Street& s, float left, float top)
        : brush(b), street(s), sky(lightOf(s.district)), width(s.width()), sideways(left), above(top) {}

    void draw() const {
        heaven();
        background();
        const Rect near{-sideways, 262, width + 2 * sideways, 300};
        brush.fill(Path::box(near), Paint(sky.near[0], sky.near[1]));
        passers(0, street.upper(), 0.42f);
        strings();
        lowerGround();
        drawSight(brush, street.district, width);
        lamps();
        passers(street.upper(), street.houses, 0.54f);
    }

private:
    using Rect = ui::Rect;
    Brush& brush;
    const Street& street;
    const Light& sky;
    const float width;
    const float sideways, above;  // how much more there is on each side, and over the sky

    void heaven() const {
        const float height = above + 540, over = above / height;
        std::vector<Paint::Stop> stops{{0, sky.sky[0]}};
        for (size_t i = 0; i < 4; ++i) stops.push_back({over + (1 - over) * sky.heights[i], sky.sky[i]});
        brush.fill(Path::box({-sideways, -above, width + 2 * sideways, height}), Paint::line({0, 0}, {0, 1}, std::move(stops)));
        if (above > 20) drawStars(brush, static_cast<int>(above * 0.3f), {-sideways, -above, width + 2 * sideways, above}, 8);
        drawHeaven(brush, street.district);
    }

    // Another district's landmark and some houses, far away.
    void background() const {
        const Ridge hills({{-10, 236}, {200, 214}, {420, 232}, {650, 204}, {980, 236}});
        hills.draw(brush, sky.hill);
        constexpr Vec2 places[] = {{388, 226}, {572, 226}, {756, 226}, {572, 226}, {388, 226}};
        constexpr District seen[] = {District::fights, District::heroes, District::heroes, District::heroes, District::guild};
        const auto number = static_cast<size_t>(street.district);
        {
            const auto there = brush.at(places[number], 0.72f);
            drawLandmark(brush, seen[number], sky.distance > 0.5f ? sky.distance : 0.22f, false);
        }
        for (float from = -960; from < width + sideways; from += 960)
            for (const auto& [x, houses] : {std::pair(36.f, 3), {470, 2}, {690, 3}, {880, 3}}) row(hills, from + x, houses);
        const Ridge mist({{-beyond, 262}, {-beyond + 1, 262}, {-beyond + 2, 262}, {-beyond + 3, 262}, {980, 262}});
        mist.drawMist(brush, 60, sky.mist);
    }

    void row(const Ridge& hills, float left, int houses) const {
        constexpr float size = 22;
        for (int i = 0; i < houses; ++i) {
            const float x = left + static_cast<float>(i) * size * 0.98f, high = i % 2 ? 0.9f : 1.2f;
            if (x < -sideways - size || x > width + sideways + size) continue;
            const auto seed = static_cast<unsigned>(std::abs(x) + static_cast<float>(street.district) * 31);
            drawHouse(brush, {x, hills.at(x) + 5, size, size * high, sky.distance, seed}, 0.5f);
        }
        drawTree(brush, {left - size * 0.95f, hills.at(left) + 5}, size * 0.5f, mix(rgb(0x94688C), rgb(0x3A3468), sky.distance));
    }

    void lowerGround() const {
        const float left = -sideways - 10, right = width + sideways + 10, middle = width / 2;
        const bool isDusk = sky.mist == colors::mist;
        brush.mist({middle, 330}, {width * 0.58f, 40}, isDusk ? rgb(0xF0B4A2) : sky.mist, 0.45f);
        const Path edge = Path().move({left, 336}).curve({middle, 322}, {right, 336});
        brush.fill(Path(edge).line({right, 560}).line({left, 560}).close(), Paint(sky.front[0], sky.front[1]));
        brush.stroke(edge, 2, sky.edge);
        brush.stroke(Path().move({left, 470}).curve({middle, 500}, {right, 470}), 60, faded(colors::night, 0.35f));
    }

    void lamps() const {
        lamp(20, 13);
        if (!hasLargeSight(street.district)) lamp(width - 20, -13);
    }
    void lamp(float x, float reach) const {
        brush.stroke(Path().move({x, 498}).line({x, 390}).curve({x, 378}, {x + reach, 378}), 2.6f, colors::ink);
        drawLantern(brush, {x + reach, 378}, 8);
    }

    // From house to house in the upper street.
    void strings() const {
        constexpr Color colors3[] = {rgb(0xFFB545), rgb(0xF07F4A), rgb(0xFFD27A)};
        for (int i = 1; i < street.upper(); ++i) {
            const float from = street.foot(i - 1).x + 48, length = apart - 96;
            brush.stroke(Path().move({from, 208}).curve({from + length / 2, 236}, {from + length, 208}), 1.2f, faded(colors::ink, 0.8f));
            for (int lantern = 0; lantern < 3; ++lantern) {
                const float way = 0.25f * static_cast<float>(lantern + 1);
                drawLantern(brush, {from + length * way, 208 + 56 * way * (1 - way)}, 3.4f, colors3[lantern]);
            }
        }
    }

    // Somebody between every third pair of houses.
    void passers(int first, int end, float size) const {
        for (int i = first + 1; i < end; i += 3) {
            const Vec2 a = street.foot(i - 1), b = street.foot(i);
            const int number = 61000 + i * 5 + static_cast<int>(street.district) * 23;
            people::Person person = people::person({number, i % 2 ? 4 : 2, 2, i % 2 == 0});
            person.weapon = person.otherWeapon = "";
            person.hasShield = false;
            const Vec2 at{(a.x + b.x) / 2, a.y + (size < 0.5f ? 8.f : 16)};
            brush.fill(Path::ellipse(at, 24 * size, 5 * size), faded(colors::ink, 0.3f));
            const auto there = brush.placed({i % 2 ? size : -size, 0, 0, size, at.x, at.y});
            people::draw(brush, person, people::Pose::rest);
        }
    }
};

}  // namespace

ui::Pictures::Drawn drawStreet(std::string_view picture) {
    const auto [houses, screenWidth, screenHeight] = numbersIn<3>(picture);  // as Street::picture writes them
    Street street{{{screenWidth ? static_cast<float>(screenWidth) : 960, screenHeight ? static_cast<float>(screenHeight) : 540}},
                  District::heroes,
                  houses};
    for (size_t i = 0; i < std::size(districtWords); ++i)
        if (picture.find(districtWords[i]) != picture.npos) street.district = static_cast<District>(i);
    const Vec2 corner = street.stage.fromTop({0, 0});
    const float scale = street.stage.scale();
    Brush brush({street.stage.screen.width + (street.width() - 960) * scale, street.stage.screen.height}, 1);
    const auto there = brush.at(corner, scale);
    Painter(brush, street, corner.x / scale, corner.y / scale).draw();
    return brush.take();
}

}  // namespace town
