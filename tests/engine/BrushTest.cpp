#include <gtest/gtest.h>

#include <algorithm>

#include "engine/draw/Brush.h"
#include "engine/draw/Svg.h"
#include "tests/ErrorLog.h"

using namespace ui;

static constexpr Color red = rgb(0xFF0000), green = rgb(0x00FF00), empty{0, 0, 0, 0};

static Bitmap draw(const std::function<void(Brush&)>& paint) {
    Brush brush({20, 20}, 1);
    paint(brush);
    return brush.take().bitmap;
}

// Which of the 20 by 20 points are covered at all, counted.
static long covered(const Bitmap& bitmap) {
    return std::ranges::count_if(bitmap.pixels, [](Color c) { return c.a > 127; });
}

TEST(Brush, FillsWhatAPathEncloses) {
    const struct {
        const char* path;
        double area;
        Vec2 inside, outside;
    } cases[] = {
        {"M2,2 H12 V12 H2Z", 100, {11, 11}, {12, 12}},
        {"m2 2h10v10h-10z m10,10 5,0 0,5 -5,0z", 125, {16, 16}, {17, 17}},
        {"M10,2 A8,8 0 0 1 10,18 A8,8 0 0 1 10,2Z", 201, {16, 10}, {3, 3}},
        {"M2,10a8 8 0 1116 0a8 8 0 11-16 0z", 201, {10, 3}, {17, 17}},
        {"M0,10 Q5,0 10,10 T20,10 L20,20 L0,20Z", 200, {15, 16}, {5, 3}},
        {"M0,10 C0,0 10,0 10,10 S20,20 20,10 V20 H0Z", 200, {5, 3}, {15, 12}},
    };
    for (const auto& c : cases) {
        const Bitmap drawn = draw([&](Brush& b) { b.fill(c.path, red); });
        EXPECT_NEAR(covered(drawn), c.area, 8) << c.path;
        EXPECT_EQ(drawn.at(c.inside.x, c.inside.y), red) << c.path;
        EXPECT_EQ(drawn.at(c.outside.x, c.outside.y), empty) << c.path;
    }
}

TEST(Brush, AnArcThatIsTooLargeToBendIsALine) {
    EXPECT_FLOAT_EQ(Path().move({0, 0}).arc({1e4f, 1e4f}, 0, false, true, {10, 0}).bounds().maxX(), 10);
    constexpr float far = 2e22f;
    EXPECT_FLOAT_EQ(Path().move({1, 1}).arc({6, 11}, 0, false, true, {1, far}).bounds().maxY(), far);
}

TEST(Brush, NamesAMistakeInAPath) {
    for (const char* text : {"L", "M1", "M0,0 X3", "M0,0 A1,1 0 2 0 3,3", "3,4", "M0,0Z 3"}) EXPECT_FALSE(Path::read(text)) << text;
    ErrorLog log;
    EXPECT_FALSE(Path("M0,0 H9 V9 Q").empty());
    EXPECT_EQ(log.errors, "there is a mistake in the path M0,0 H9 V9 Q\n");
}

TEST(Brush, APlaceACutAndAnOpacityEndWithTheirBlock) {
    const Bitmap drawn = draw([](Brush& b) {
        {
            const auto there = b.at({10, 10}, 2, 90);  // x goes down, y to the left
            const auto part = b.cut("M0,0 H5 V5 H0Z");
            const auto faint = b.faded(0.5f);
            b.fill("M1,-9 H9 V9 H1Z", red);
            b.fill("M1,-9 H9 V9 H1Z", red);
        }
        b.fill("M0,0 H2 V2 H0Z", green);
    });
    EXPECT_EQ(drawn.at(0, 0), green);
    EXPECT_EQ(drawn.at(5, 15), (Color{128, 0, 0, 128}));
    for (const Vec2 beside : {Vec2{5, 11}, {11, 15}, {5, 9}}) EXPECT_EQ(drawn.at(beside.x, beside.y), empty) << beside.x;
}

TEST(Brush, ACutMayEndAtThePicturesEdge) {
    const Bitmap drawn = draw([](Brush& b) {
        const auto part = b.cut("M11,7 L5,10 20,14Z");
        b.fill("M0,0 H20 V20 H0Z", red);
    });
    EXPECT_EQ(drawn.at(11, 9), red);
    EXPECT_EQ(drawn.at(19, 15), empty);
}

TEST(Brush, ABodyIsLightOnTheRightAndDarkOnTheLeft) {
    const Color color = rgb(0x5E9A6B);
    const Bitmap drawn = draw([&](Brush& b) { b.body(Path::box({0, 0, 20, 20}), color, {.cut = 8, .lean = 0, .edge = 2}); });
    EXPECT_EQ(drawn.at(7, 10), dark(color, 0.26f));
    EXPECT_EQ(drawn.at(9, 10), color);
    EXPECT_EQ(drawn.at(19, 10), light(color, 0.42f));
}

TEST(Brush, LightIsAddedAlsoWhereNothingLies) {
    const Bitmap drawn = draw([](Brush& b) {
        b.fill("M0,0 H10 V20 H0Z", rgb(0x804020));
        b.fill("M0,0 H20 V20 H0Z", Paint(rgb(0x800000)).asLight());
    });
    EXPECT_EQ(drawn.at(5, 5), rgb(0xC04020));
    EXPECT_EQ(drawn.at(15, 5), (Color{128, 0, 0, 42}));
}

static std::string picture(const std::string& inside) { return "<svg viewBox='-10 -10 20 20' xmlns:x='y'>" + inside + "</svg>"; }

TEST(Svg, DrawsWhatEditorsWrite) {
    const struct {
        const char* shape;
        Vec2 at;
        Color color;
    } cases[] = {
        {"<x:note/><metadata/><rect x='-10' y='-10' width='5' height='5px' fill='#f00'/>", {2, 2}, red},
        {"<g transform='translate(5 5) scale(2)'><circle r='2' style='fill:#00ff00;stroke:none'/></g>", {16, 16}, green},
        {"<path d='M-9,0 H9' style='stroke:#f00;stroke-width:4'/>", {3, 11}, red},
        {"<clipPath id='c'><rect width='5' height='5'/></clipPath><g clip-path='url(#c)'><circle r='9' fill='#f00'/></g>", {6, 6}, empty},
        {"<g fill='#f00' opacity='.5'><circle r='9'/><circle r='9'/></g>", {10, 10}, {128, 0, 0, 128}},
        {"<linearGradient id='a'><stop offset='0' stop-color='#f00'/><stop offset='0' style='stop-color:#0f0'/></linearGradient>"
         "<linearGradient id='b' x:href='#a' href='#a' x1='0' x2='1'/><rect width='9' height='9' fill='url(#b)'/>",
         {15, 15},
         green},
    };
    for (const auto& c : cases) {
        const Svg svg(picture(c.shape));
        EXPECT_EQ(svg.fault, "") << c.shape;
        EXPECT_EQ(svg.picture(1).bitmap.at(c.at.x, c.at.y), c.color) << c.shape;
    }
}

TEST(Svg, TakesTheColoursThatCodeChooses) {
    const Svg svg(
        picture("<g class='first'><rect width='9' height='4' fill='#000'/><rect class='dark50' y='5' width='9' height='4'/></g>"));
    Brush brush({20, 20}, 1);
    svg.draw(brush, {{"first", red}}, [](Vec2 p) { return Vec2{p.x + 10, p.y}; });
    const Bitmap drawn = brush.take().bitmap;
    EXPECT_EQ(drawn.at(12, 2), red);
    EXPECT_EQ(drawn.at(12, 7), dark(red, 0.5f));
    EXPECT_EQ(drawn.at(2, 2), empty);
}

TEST(Svg, ShowsAnotherSignWhereItsOwnStands) {
    const Svg svg(picture("<rect class='sign' x='8' y='8' width='4' height='4'/>"));
    const auto shown = [&](const Path& sign) { return covered(draw([&](Brush& brush) { svg.draw(brush, {}, sign); })); };
    EXPECT_EQ(shown({}), 16);
    EXPECT_EQ(shown("M-10,-10 H0 V10 H-10Z"), 8) << "as high as its own";
}

TEST(Svg, TellsWhatItDoesNotKnow) {
    const std::pair<const char*, const char*> cases[] = {
        {"<text>a</text>", "<text>"},
        {"<g><use/></g>", "<use>"},
        {"<path d='M0,0' filter='url(#f)'/>", "filter=\"url(#f)\""},
        {"<path class='frist' d='M0,0'/>", "the class frist"},
        {"<path fill='url(#nothing)' d='M0,0'/>", "the gradient url(#nothing)"},
        {"<path fill='tomato' d='M0,0'/>", "the colour tomato"},
        {"<path d='M0,0 L3'/>", "the path M0,0 L3"},
        {"<style>a{}</style>", "<style>"},
    };
    for (const auto& [shape, fault] : cases) EXPECT_EQ(Svg(picture(shape)).fault, fault);
}
