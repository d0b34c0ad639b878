#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/draw/Pictures.h"
#include "engine/draw/Png.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/platform/Files.h"
#include "tests/ErrorLog.h"

using namespace ui;

struct PicturesTest : testing::Test, ErrorLog {
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / ("pictures" + std::to_string(getpid()));
    const std::vector<std::string> usualPaths = std::exchange(files().searchPaths, {folder.string()});
    Pictures pictures;

    ~PicturesTest() override {
        files().searchPaths = usualPaths;
        std::filesystem::remove_all(folder);
    }
    void addSheet(const std::string& frames, Pictures::Stay stay = Pictures::Stay::untilRemoved) {
        writePng(folder / "s.png", Bitmap(100, 50));
        Files::write(folder / "s.plist", "<plist><dict><key>frames</key><dict>" + frames + "</dict></dict></plist>");
        pictures.addSheet("s.plist", "s.pvr.ccz", stay);
    }
};

TEST_F(PicturesTest, AFrameOfASheetHidesTheFileOfThatNameUntilTheSheetIsRemoved) {
    writePng(folder / "a.png", Bitmap(7, 5));
    addSheet(
        "<key>a.png</key><dict><key>frame</key><string>{{10,20},{30,10}}</string><key>rotated</key><true/></dict>"
        "<key>beside.png</key><dict><key>frame</key><string>{{90,20},{30,10}}</string></dict>"
        "<key>empty.png</key><dict/>");
    const PicturePtr frame = pictures.find("a.png");
    EXPECT_EQ(frame->size, (Size{30, 10}));
    EXPECT_TRUE(frame->rotated);
    EXPECT_EQ(frame->part, (Rect{0.1f, 0.4f, 0.1f, 0.6f}));
    EXPECT_FALSE(pictures.tryFind("beside.png")) << "it does not lie on the texture";
    EXPECT_FALSE(pictures.tryFind("empty.png"));
    EXPECT_EQ(errors, "there is no picture beside.png\nthere is no picture empty.png\n");
    pictures.removeSheet("s.plist");
    EXPECT_EQ(pictures.find("a.png")->size, (Size{7, 5}));
    EXPECT_EQ(pictures.find("a.jpg")->size, (Size{7, 5}));
    EXPECT_TRUE(frame->texture);
}

TEST_F(PicturesTest, WhatIsMissingOrBrokenIsNamedOnceAndHasAStandIn) {
    std::string png;
    writePng(folder / "cut.png", Bitmap(40, 40, {1, 2, 3, 4}));
    png = *files().read("cut.png");
    Files::write(folder / "cut.png", png.substr(0, png.size() / 2));
    for (int i = 0; i < 2; ++i) EXPECT_FALSE(pictures.find("cut.png")->size == Size{});
    EXPECT_EQ(errors, "the picture cut.png is broken\n");
    errors.clear();
    addSheet("<key>a.png</key><dict><key>frame");
    EXPECT_EQ(errors, "the sheet s.plist is broken\n");
    errors.clear();
    pictures.setStandIn([](std::string_view name) { return name == "known.png" ? Pictures::Drawn{Bitmap(20, 10), 2} : Pictures::Drawn{}; });
    EXPECT_EQ(pictures.find("known.png")->size, (Size{10, 5}));
    EXPECT_EQ(errors, "");
    pictures.find("odd.png");
    EXPECT_EQ(errors, "there is no picture odd.png\n");
}

TEST_F(PicturesTest, ATileRepeatsOverAnySize) {
    for (const int width : {8, 7}) writePng(folder / (std::to_string(width) + ".png"), Bitmap(width, 4));
    EXPECT_EQ(pictures.find("8.png")->size, (Size{8, 4}));
    const PicturePtr tiles = pictures.repeat("8.png", {20, 10});
    EXPECT_EQ(tiles->size, (Size{20, 10}));
    EXPECT_EQ(tiles->part, (Rect{0, 0, 2.5f, 2.5f}));
    for (int i = 0; i < 3; ++i) pictures.dropUnused();
    EXPECT_EQ(pictures.repeat("8.png", {8, 4})->texture, tiles->texture);
    for (const char* wrong : {"7.png", "7.png", "odd.png", "odd.png"}) EXPECT_TRUE(pictures.repeat(wrong, {20, 10}));
    EXPECT_EQ(errors, "the sides of the picture 7.png are no powers of two\nthere is no picture odd.png\n");
}

TEST_F(PicturesTest, ASheetMayStayWhileItIsUsed) {
    addSheet("<key>a.png</key><dict><key>frame</key><string>{{0,0},{30,10}}</string></dict>", Pictures::Stay::whileUsed);
    PicturePtr frame = pictures.find("a.png");
    for (int i = 0; i < 3; ++i) pictures.dropUnused();
    EXPECT_EQ(pictures.tryFind("a.png"), frame);
    frame = nullptr;
    for (int i = 0; i < 2; ++i) pictures.dropUnused();
    EXPECT_FALSE(pictures.tryFind("a.png"));
}

TEST_F(PicturesTest, UnusedPicturesGo) {
    int drawn = 0;
    pictures.setStandIn([&](std::string_view) { return ++drawn, Pictures::Drawn{Bitmap(8, 8)}; });
    const PicturePtr held = pictures.find("held");
    pictures.find("free");
    for (int i = 0; i < 2; ++i) pictures.dropUnused();
    pictures.find("held");
    EXPECT_EQ(drawn, 2);
    pictures.find("free");
    EXPECT_EQ(drawn, 3);
}

TEST_F(PicturesTest, ADrawingShownLargerIsDrawnSharper) {
    int drawn = 0;
    const auto draw = [&] {
        const int side = static_cast<int>(8 * screenDensity());
        return ++drawn, Pictures::Drawn{Bitmap(side, side), screenDensity()};
    };
    pictures.setStandIn([&](std::string_view name) { return name == "soft" ? Pictures::Drawn{Bitmap(8, 8)} : draw(); });
    writePng(folder / "file.png", Bitmap(8, 8));
    PicturePtr icon = pictures.find("icon");
    const auto pixels = [](const PicturePtr& picture) { return static_cast<int>(picture->part.width * picture->texture->width() + 0.5f); };
    const PicturePtr large = pictures.enlarged(icon, 2.5f);
    EXPECT_EQ(large->size, icon->size);
    EXPECT_EQ(pixels(large), 20);
    for (const float times : {1.f, 1.1f}) EXPECT_EQ(pictures.enlarged(icon, times), icon);
    for (const float times : {2.f, 2.6f}) EXPECT_EQ(pictures.enlarged(icon, times), large);
    EXPECT_EQ(drawn, 2);
    for (const char* asItIs : {"file.png", "soft"}) {
        const PicturePtr picture = pictures.find(asItIs);
        EXPECT_EQ(pictures.enlarged(picture, 3), picture);
    }
    const std::weak_ptr<const Picture> held = large;
    icon = nullptr;
    for (int i = 0; i < 3; ++i) pictures.dropUnused();
    EXPECT_EQ(held.use_count(), 1) << "it goes with the picture that it is made from";
}

TEST(Sprite, PlaysFramesForTheirTime) {
    const auto picture = [](float width) { return std::make_shared<Picture>(Picture{.size = {width, 1}}); };
    const Ref<Sprite> sprite(new Sprite);
    const ActionPtr frames = playFrames({picture(1), picture(2), picture(3)}, 0.1f);
    Action::Run run{*sprite, 0};
    frames->start(run);
    std::string seen;
    for (int tick = 0; tick < 18; ++tick) {
        EXPECT_EQ(frames->play(run, 1 / 60.f) >= 0, tick == 17);
        seen += std::to_string(static_cast<int>(sprite->getContentSize().width));
    }
    EXPECT_EQ(seen, "111112222223333333");
}
