#include <gtest/gtest.h>

#include "base/theme/Colors.h"
#include "base/theme/Styles.h"
#include "base/theme/Theme.h"

static bool sameLook(const ui::Pictures::Drawn& a, const ui::Pictures::Drawn& b) { return a.bitmap.pixels == b.bitmap.pixels; }

TEST(Theme, GivesEveryNameItsOwnLook) {
    EXPECT_TRUE(sameLook(drawPicture("image/hero/head/1023.png"), drawPicture("image/hero/head/1023.png")));
    EXPECT_FALSE(sameLook(drawPicture("image/hero/head/1023.png"), drawPicture("image/hero/head/1024.png")));
    EXPECT_FALSE(
        sameLook(drawPicture("image/ui/global/frame/hero_quality_3.png"), drawPicture("image/ui/global/frame/hero_quality_4.png")));
}

TEST(Theme, FollowsTheLastWordOfAName) {
    const struct {
        const char* name;
        float width, height;
    } cases[] = {
        {"image/ui/raid/bar_back.png", 300, 20},      // not a background
        {"image/ui/raid/bar_frame.png", 300, 20},     // not an item's frame
        {"image/ui/common/bar_exp.png", 294, 14},     // no sign for experience
        {"image/ui/button/red.png", 64, 50},          // not a red dot
        {"image/ui/button/golden_down.png", 64, 50},  // pressed, and no sign
        {"image/ui/button/arrow_left.png", 52, 52},   //
        {"image/ui/raid/map.png", 960, 540},          //
        {"image/ui/AllianceRaid/RaidBg.jpg", 960, 540},
        {"image/costitem/capital_3.png", 80, 80},
        {"image/hero/halfbody/20.pvr.ccz", 300, 360},
    };
    for (const auto& c : cases) {
        const auto drawn = drawPicture(c.name);
        EXPECT_EQ(drawn.bitmap.width / drawn.density, c.width) << c.name;
        EXPECT_EQ(drawn.bitmap.height / drawn.density, c.height) << c.name;
    }
}

TEST(Theme, BattleMapsGoOnWithoutASeam) {
    for (const char* part : {"sky", "1-1"}) {
        const ui::Bitmap tile = drawPicture(std::string("image/battle/TileMaps/1001/") + part + ".jpg").bitmap;
        const auto step = [&](int left, int right) {
            int sum = 0;
            for (int y = 0; y < tile.height; ++y) sum += std::abs(tile.at(left, y).g - tile.at(right, y).g);
            return sum;
        };
        EXPECT_LT(step(tile.width - 1, 0), 2 * (step(0, 1) + step(1, 2) + tile.height / 10)) << part;
    }
}

// After the login one is seen to rise before the other.
TEST(Theme, TheValleyIsTheSameFromTheGateAndFromHome) {
    constexpr int moved = 139;
    for (const char* screen : {"960x540", "960x720"}) {
        const std::string name = std::string("image/ui/town/valley1/") + screen;
        const ui::Bitmap home = drawPicture(name + "/0.png").bitmap, gate = drawPicture(name + "/139.png").bitmap;
        int most = 0;
        for (int y = 0; y + moved < home.height; ++y)
            for (int x = 0; x < home.width; ++x) most = std::max(most, std::abs(home.at(x, y).b - gate.at(x, y + moved).b));
        EXPECT_LE(most, 2) << screen;
    }
}

TEST(Theme, DrawsSomethingForAnyName) {
    const std::string names[] = {"",
                                 "/",
                                 ".png",
                                 "a//b..png",
                                 "image/ui/",
                                 "%04d.png",
                                 "4007/0001.png",
                                 "image/ui/x/hero_quality_99999999999999999999.png",
                                 "\xff\xfe",
                                 "image/头像.png",
                                 "star-3.png",
                                 "capital_-1.png",
                                 std::string(5000, 'A'),
                                 std::string("a\0b", 3)};
    for (const std::string& name : names) {
        const auto drawn = drawPicture(name);
        EXPECT_FALSE(drawn.bitmap.empty()) << name;
        EXPECT_LE((drawn.slice.left + drawn.slice.right) * drawn.density, drawn.bitmap.width) << name;
        EXPECT_LE((drawn.slice.top + drawn.slice.bottom) * drawn.density, drawn.bitmap.height) << name;
    }
}

TEST(Theme, TextsSuitTheGroundTheyStandOn) {
    const ui::Color dusk = textStyle("text")->color;
    const auto brightness = [](ui::Color c) { return (3 * c.r + 6 * c.g + c.b) / 10; };
    for (const char* ground : {"common/panel", "common/row", "button/golden", "button/paper"})
        EXPECT_EQ(drawPicture(std::string("image/ui/") + ground + ".png").ground, ui::Ground::light) << ground;
    for (const char* ground : {"common/row_on", "common/plate", "button/plain", "button/red", "button/golden_disabled"})
        EXPECT_EQ(drawPicture(std::string("image/ui/") + ground + ".png").ground, ui::Ground::dark) << ground;
    EXPECT_GT(brightness(dusk), 200);
    for (const ui::Color color :
         {dusk, textStyle("title")->color, textStyle("small")->color, ui::Color{}, ui::rgb(0xFFFF00), ui::rgb(0x6BB07A)})
        EXPECT_LT(brightness(inkOnPaper(color)), 125);
    EXPECT_FALSE(textStyle("white20"));
}
