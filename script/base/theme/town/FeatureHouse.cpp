/*
 * Turns a feature's house into the name of a picture, reads such a name back, and paints the house
 * it stands for. The number picks one of ten outlines and the colors; district and banner pick the
 * accent. Painting goes from the outline to the door, then to an awning or ribbons, and last to
 * the board. The ground is at y 0 and the door at x 0, so whatever stands above the ground has a
 * negative y.
 */
#include "base/theme/town/FeatureHouse.h"

#include <array>

#include "base/theme/town/Numbers.h"
#include "engine/platform/Log.h"

namespace town {

using ui::dark, ui::faded, ui::light, ui::mix, ui::Shading;

// Whatever is written here must be readable by `featureHouseOf`. Number 12 with a board and banner
// 3 ends in "building12of3.png"; without a board and banner it ends in "building12plain0.png".
std::string FeatureHouse::picture() const {
    return formatText("image/ui/town/%s/%s/building%d%s%d.png",
                      {districtWords[static_cast<size_t>(district)], isLit ? "lit" : "dark", number, hasBoard ? "of" : "plain", banner});
}

FeatureHouse featureHouseOf(std::string_view picture) {
    const auto [number, banner] = numbersIn<2>(picture);
    // A house counts as lit and as having a board unless the name says otherwise, and it belongs
    // to the heroes if no district's word is found.
    FeatureHouse house{number, District::heroes, picture.find("/dark/") == picture.npos, banner, picture.find("plain") == picture.npos};
    // The last word that matches wins, so no district's word may occur elsewhere in these names.
    for (size_t i = 0; i < std::size(districtWords); ++i)
        if (picture.find(districtWords[i]) != picture.npos) house.district = static_cast<District>(i);
    return house;
}

static constexpr int outlines = 10;
// One height for each outline, in the order of `shapes` in `Builder::draw`. A new outline needs an
// entry in both and a larger `outlines`. Number 23 gives 3: the tower, with its sign at -76.
static constexpr float signs[outlines] = {-80, -80, -80, -76, -72, -70, -72, -62, -70, -66};
Vec2 FeatureHouse::sign() const { return {0, signs[number % outlines]}; }

namespace {

// Paints one house and is gone after that. The small helpers fix edges, shadows and overhangs, so
// that the ten outlines are little more than measures.
class Builder {
public:
    Builder(Brush& b, const FeatureHouse& h) : brush(b), house(h), isLit(h.isLit) {
        constexpr Color walls[] = {rgb(0x7A5678), rgb(0x6E5488), rgb(0x5F5A94), rgb(0x85607A)};
        constexpr Color roofs[] = {rgb(0x4A3A7C), rgb(0x7A3E55), rgb(0x34447A), rgb(0x5A3562), rgb(0x2F6470)};
        const auto number = static_cast<size_t>(h.number);
        // The factors share no divisor with the sizes of the lists, so every color gets its turn.
        // Tiles repeat every 5 numbers, so an outline keeps the same ones, while its walls
        // alternate between two colors; the whole look repeats after 20.
        wall = walls[number * 3 % std::size(walls)], tiles = roofs[number * 2 % std::size(roofs)];
        // Banners count from 1, and 0 means none: then the district's accent is used.
        accent = h.banner > 0 ? banners[static_cast<size_t>(h.banner - 1) % std::size(banners)] : accents[static_cast<size_t>(h.district)];
        if (isLit) return;
        // In the dark the accent is one fixed color, so neither banner nor district shows in it.
        wall = mix(wall, rgb(0x3A3368), 0.65f), tiles = mix(tiles, colors::night, 0.65f), accent = rgb(0x453C76);
    }

    void draw() const {
        static constexpr void (Builder::*shapes[outlines])()
            const = {&Builder::farm,   &Builder::manor,  &Builder::steps, &Builder::tower, &Builder::dome,
                     &Builder::pagoda, &Builder::castle, &Builder::mill,  &Builder::tent,  &Builder::shed};
        const size_t shape = static_cast<size_t>(house.number) % outlines;
        (this->*shapes[shape])();
        // The door comes after the outline, which would cover it. It starts 4 below the ground,
        // where the walls end too.
        drawWindow(brush, {0, 4}, 30, 44, {isLit, true});
        const float sign = signs[shape];
        // The farm and the pagoda have an awning in any district. The farm's goes from -54 to -41,
        // just above the top of the door at -40. The mill is narrow, so its awning in the market
        // is smaller and sits higher.
        if (house.district == District::market || shape == 0 || shape == 5)
            drawAwning(brush, {0, sign + (shape == 7 ? 20 : 26)}, shape == 7 ? 52 : 64, shape == 7 ? 12 : 13, 6, accent, isLit);
        else if (isLit)
            ribbons(sign + 12);
        if (house.hasBoard) board(sign);
    }

private:
    Brush& brush;
    // Both are only referred to, so they must outlive the builder.
    const FeatureHouse& house;
    const bool isLit;
    Color wall, tiles, accent;

    void body(const Path& path, Color color, float cut = -28) const {
        brush.body(path, color, {.cut = cut, .lean = 0, .edge = 1.4f, .shadow = 0.2f});
    }
    void walls(float left, float right, float height, float cut = -28) const {
        body(Path::box({left, -height, right - left, height + 4}), wall, cut);
    }
    void covered(const Path& path, float cut = -28) const {
        brush.body(path, tiles, {.cut = cut, .lean = 0, .edge = 1.4f, .shadow = 0.2f, .light = 0.5f});
    }
    // Takes the eaves as a height above the ground, as `walls` does, and turns it into a y.
    // Outlines that call `roof` themselves must pass the negative y.
    void roofed(float left, float right, float eaves, float height, float ridge = 0, float cut = -28) const {
        covered(roof(left, right, -eaves, height, 8, ridge), cut);
    }
    void windows(std::initializer_list<Vec2> places, float size = 1, bool isArched = true) const {
        for (const Vec2 place : places) drawWindow(brush, place, 13 * size, 19 * size, {isLit, isArched});
    }
    void flag(float x, float y) const { drawFlag(brush, {x, y}, 26, 27, accent); }
    // `top` is a y, not a height.
    void chimney(float x, float top, float width, float height) const {
        brush.fill(Path::box({x - width / 2, top, width, height}, 1), dark(tiles, 0.2f));
        if (!isLit) return;
        for (int i = 0; i < 4; ++i) {
            const auto puff = static_cast<float>(i);
            // The manor's chimney at -156 has room for one puff, at -165, since the next would be
            // at -176. The shed's at -118 gets all four.
            if (top - 9 - puff * 11 < -174) break;  // the picture ends
            brush.fill(Path::circle({x + puff * puff * 2, top - 9 - puff * 11}, 4 + puff * 2.4f),
                       faded(rgb(0xF3C9B4), 0.34f - 0.08f * puff));
        }
    }

    void farm() const {
        walls(18, 58, 62);
        roofed(14, 60, 62, 26, 0.5f, 20);
        // The front part covers the side wing where they overlap, from 18 to 30.
        walls(-50, 30, 96);
        brush.fill("M-50,-95 L-10,-152 L30,-95Z", wall);
        brush.stroke("M-59,-92 Q-34,-112 -10,-156 Q14,-112 39,-92", 10, tiles);
        windows({{-10, -106}, {44, -30}, {-34, -66}, {14, -66}, {-38, -16}});
    }
    void manor() const {
        // First, so that the roof hides its foot.
        chimney(32, -156, 13, 34);
        walls(-54, 54, 90);
        roofed(-54, 54, 90, 50, 0.5f);
        windows({{-36, -62}, {36, -62}});
        windows({{-38, -14}, {38, -14}}, 1.2f, false);
    }
    void steps() const {
        body("M-46,4 V-104 H-36 V-120 H-24 V-136 H-11 V-150 H11 V-136 H24 V-120 H36 V-104 H46 V4Z", wall);
        brush.stroke("M-46,-104 H-36 V-120 H-24 V-136 H-11 V-150 H11 V-136 H24 V-120 H36 V-104 H46", 5, tiles);
        windows({{-12, -110}, {12, -110}, {-30, -64}, {30, -64}, {-33, -14}, {33, -14}});
        flag(0, -150);
    }
    void tower() const {
        walls(-20, 58, 66);
        roofed(-18, 58, 66, 36, 0.6f, 0);
        walls(-56, -14, 112, -44);
        // The tip is at -170, close to where the picture ends.
        covered(roof(-58, -12, -112, 58, 6), -38);
        windows({{-35, -88}, {-35, -52}, {40, -36}, {40, -8}});
    }
    void dome() const {
        walls(-52, 52, 76);
        covered("M-40,-78 C-42,-142 42,-142 40,-78Z");
        // This band covers the seam between dome and walls.
        brush.fill(Path::box({-46, -82, 92, 7}, 2), light(wall, 0.12f));
        brush.fill(Path::box({-7, -140, 14, 12}), wall);
        covered("M-10,-139 L0,-158 L10,-139Z");
        windows({{0, -130}}, 0.5f);
        brush.stroke("M-22,-84 C-24,-110 -14,-124 -6,-128 M22,-84 C24,-110 14,-124 6,-128", 1.6f, dark(tiles, 0.25f));
        windows({{-37, -46}, {37, -46}, {-37, -12}, {37, -12}});
    }
    void pagoda() const {
        // The upper storey goes down to the ground, and the lower one is painted over it. The
        // lower roof's ridge is 76 wide against 68 for the storey above, so that storey seems to
        // rise out of it.
        walls(-34, 34, 126);
        roofed(-34, 34, 126, 36, 0.3f);
        windows({{-16, -104}, {16, -104}}, 0.9f);
        walls(-50, 50, 68);
        roofed(-50, 50, 68, 24, 0.72f);
        windows({{-36, -38}, {36, -38}, {-38, -8}, {38, -8}});
    }
    void castle() const {
        body("M-56,4 V-96 H-44 V-88 H-34 V-96 H-20 V-88 H-8 V-96 H8 V-88 H20 V-96 H34 V-88 H44 V-96 H56 V4Z", wall);
        // The towers cover both ends of the battlements.
        for (const float x : {-46.f, 46.f}) {
            walls(x - 12, x + 12, 107, x - 3);
            covered(roof(x - 13, x + 13, -108, 34, 3), x - 3);
            windows({{x + 1, -86}}, 0.5f);
        }
        windows({{-22, -60}, {22, -60}}, 0.8f);
    }
    void mill() const {
        const Color wood = isLit ? colors::wood : rgb(0x4F4680), cloth = isLit ? mix(accent, colors::paper, 0.6f) : colors::dusk;
        body("M-30,4 L-22,-106 H22 L30,4Z", wall, -10);
        covered("M-26,-104 C-24,-140 24,-140 26,-104Z");
        for (const float turn : {35.f, 125.f, 215.f, 305.f}) {
            // Each turn lasts for one pass, so the angles do not add up.
            const auto there = brush.at({0, -112}, 1, turn);
            brush.stroke("M0,0 V-62", 3, wood);
            brush.fill("M2,-14 H15 V-60 H2Z", faded(cloth, 0.92f));
            brush.stroke("M2,-26 H15 M2,-38 H15 M2,-50 H15", 1, wood);
        }
        // The hub hides where the four sails meet.
        brush.fill(Path::circle({0, -112}, 5), wood);
        walls(24, 58, 40, 26);
        roofed(22, 58, 40, 20, 0.5f, 26);
        windows({{42, -12}});
    }
    void tent() const {
        walls(-56, 56, 58);
        covered("M-64,-56 C-44,-66 -40,-110 0,-146 C40,-110 44,-66 64,-56Z");
        brush.fill("M-18,-62 L0,-112 L18,-62Z", wall);
        brush.stroke("M-22,-60 Q-8,-82 0,-116 Q8,-82 22,-60", 4, light(tiles, 0.25f));
        windows({{-38, -14}, {38, -14}}, 1.2f);
        flag(0, -144);
    }
    void shed() const {
        walls(-56, -8, 104, -40);
        covered("M-62,-102 L-8,-140 V-102Z");
        // Both parts share the strip from -12 to -8, so no gap opens between them.
        walls(-12, 56, 72, 0);
        covered("M-12,-70 V-104 L62,-70Z", 4);
        chimney(39, -118, 10, 36);
        windows({{-42, -72}, {-24, -72}, {-42, -34}, {38, -40}, {38, -8}});
    }

    void ribbons(float top) const {
        // The ribbons hang from x 19 to 29 on either side, clear of the door, which ends at 15.
        for (const float x : {-24.f, 24.f}) {
            const auto there = brush.at({x, top});
            brush.fill("M-5,0 H5 V34 L0,29 L-5,34Z", accent);
            brush.fill("M0,8 L3,13 L0,18 L-3,13Z", colors::paper);
        }
    }

    // What the feature is about hangs on it.
    void board(float y) const {
        // `y` is the same value that `sign()` returns, so a picture placed there is in the middle
        // of the board. The circles go from large to small: a shadow 2 lower, then a rim that
        // stays visible 3 wide.
        brush.fill(Path::circle({0, y + 2}, 22), faded(colors::ink, 0.4f));
        brush.fill(Path::circle({0, y}, 21), isLit ? colors::paper : colors::dusk);
        brush.fill(Path::circle({0, y}, 18), isLit ? rgb(0x4A3C80) : rgb(0x3A3368));
    }
};

}  // namespace

void drawFeatureHouse(Brush& brush, const FeatureHouse& house) { Builder(brush, house).draw(); }

}  // namespace town
