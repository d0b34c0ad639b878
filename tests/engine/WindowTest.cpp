#include <SDL.h>
#include <gtest/gtest.h>
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

#include <map>

#include "engine/draw/Atlas.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Colors.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Window.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"
#include "engine/widget/Widget.h"

using namespace ui;

static constexpr Color red{255, 0, 0, 255}, green{0, 255, 0, 255}, blue{0, 0, 255, 255}, white, black{0, 0, 0, 255};

static Window openWindow() {
#ifdef __SANITIZE_ADDRESS__
    const __lsan::ScopedDisabler driver;  // what a graphics driver keeps isn't ours to free
#endif
    return Window("test", {40, 30});
}

// A window of 40 by 30 points with an empty scene.
struct Stage {
    Window window = openWindow();
    const Ref<Scene> scene{new Scene};
    Stage() {
        director().replaceScene(scene);
        director().frame(0);
    }
    ~Stage() {
        director().end();
        director().screen = {};
    }
};

static Bitmap draw(const std::function<void(Canvas&)>& paint) {
    struct Painting : Node {
        std::function<void(Canvas&)> paint;
        void draw(Canvas& canvas) const override { paint(canvas); }
    };
    Stage stage;
    stage.scene->addChild(new Painting)->paint = paint;
    return stage.window.picture();
}

static PicturePtr pictureOf(Bitmap bitmap, Insets slice = {}) {
    const Size size{static_cast<float>(bitmap.width), static_cast<float>(bitmap.height)};
    return std::make_shared<Picture>(Picture{std::make_shared<Texture>(std::move(bitmap)), {0, 0, 1, 1}, false, size, slice});
}

// A picture of one colour to a letter, a row after the other.
static Bitmap pixels(int width, const std::string& letters) {
    const std::map<char, Color> colors{{'r', red}, {'g', green}, {'b', blue}, {'w', white}, {'k', black}, {' ', {0, 0, 0, 0}}};
    Bitmap bitmap(width, static_cast<int>(letters.size()) / width);
    for (size_t i = 0; i < letters.size(); ++i) bitmap.pixels[i] = colors.at(letters[i]);
    return bitmap;
}

// The letters of the pixels in the top left corner of what is drawn.
static std::string corner(const Bitmap& shown, int width, int height) {
    std::string seen;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const Color c = shown.at(x, y);
            seen += c == red ? 'r' : c == green ? 'g' : c == blue ? 'b' : c == white ? 'w' : c == black ? 'k' : '?';
        }
    return seen;
}

TEST(Window, ShowsPicturesFromTheTopLeftAndYUp) {
    const PicturePtr picture = pictureOf(pixels(2, "rgbw"));
    EXPECT_EQ(corner(draw([&](Canvas& c) { c.picture(picture, {1, 27, 2, 2}); }), 4, 4), "kkkkkrgkkbwkkkkk");
}

TEST(Window, TurnsAFrameThatIsStoredAQuarterTurnClockwise) {
    Picture turned = *pictureOf(pixels(2, "grwb"));  // upright it is r b over g w
    turned.rotated = true;
    EXPECT_EQ(corner(draw([&](Canvas& c) { c.picture(std::make_shared<Picture>(turned), {0, 28, 2, 2}); }), 2, 2), "rbgw");
}

TEST(Window, StretchesOnlyTheMiddleOfANineSlice) {
    const PicturePtr frame = pictureOf(pixels(5, "rgggrbwwwbbwwwbbwwwbrgggr"), {1, 1, 1, 1});
    const Bitmap shown = draw([&](Canvas& c) { c.nineSlice(frame, {0, 0, 40, 30}); });
    for (const int x : {0, 39}) EXPECT_EQ(shown.at(x, 0), red);
    for (const int x : {8, 32}) EXPECT_EQ(shown.at(x, 29), green);
    for (const int y : {8, 21}) EXPECT_EQ(shown.at(0, y), blue);
    EXPECT_EQ(shown.at(8, 6), white);
}

TEST(Window, CutsPicturesOutAlongAStencil) {
    Pictures pictures;
    pictures.setStandIn([](std::string_view name) {
        if (name == "fine") return Pictures::Drawn{pixels(6, "rrggbbrrggbb"), 2};
        return Pictures::Drawn{pixels(3, name == "whole" ? "rgb" : "ww ")};
    });
    for (const auto& [name, toTheRight, seen] :
         {std::tuple{"whole", 0, "rgk"}, {"whole", 1, "krk"}, {"whole", -2, "bkk"}, {"fine", 0, "rgk"}}) {
        const PicturePtr part = pictures.cutOut(name, "stencil", static_cast<float>(toTheRight));
        EXPECT_EQ(corner(draw([&](Canvas& c) { c.picture(part, {0, 29, 3, 1}); }), 3, 1), seen) << name << toTheRight;
    }
}

TEST(Window, ClipsAndMixesPlainColoursWithPictures) {
    const PicturePtr picture = pictureOf(Bitmap(4, 4, red));
    const Bitmap shown = draw([&](Canvas& c) {
        c.fill({0, 28, 2, 2}, green);
        ASSERT_TRUE(c.pushClip({1, 27, 2, 2}));
        c.picture(picture, {0, 26, 4, 4});
        EXPECT_FALSE(c.pushClip({10, 10, 2, 2}));
        c.popClip();
        c.picture(picture, {3, 29, 1, 1});
        c.fill({3, 26, 1, 1}, blue);
        EXPECT_EQ(c.getBatches().size(), 3);
    });
    EXPECT_EQ(corner(shown, 4, 4), "ggkrgrrkkrrkkkkb");
}

TEST(Window, DrawsNothingThatIsCovered) {
    const PicturePtr solid = sharedAtlas().add(Bitmap(4, 4, red)), glass = sharedAtlas().add(Bitmap(4, 4, {200, 0, 0, 200}));
    const Rect screen{0, 0, 40, 30};
    const struct {
        const char* what;
        std::function<void(Canvas&)> cover;
        bool covers;
    } cases[] = {
        {"a solid picture", [&](Canvas& c) { c.picture(solid, screen); }, true},
        {"a colour", [&](Canvas& c) { c.fill(screen, blue); }, true},
        {"glass", [&](Canvas& c) { c.picture(glass, screen); }, false},
        {"a faint picture",
         [&](Canvas& c) {
             c.picture(solid, screen, {255, 255, 255, 200});
         },
         false},
        {"a picture on a faint node", [&](Canvas& c) { c.place.alpha = 200, c.picture(solid, screen); }, false},
        {"most of the screen",
         [&](Canvas& c) {
             c.picture(solid, {0, 0, 40, 29});
         },
         false},
        {"a part",
         [&](Canvas& c) {
             c.pushClip({0, 0, 20, 30}), c.picture(solid, screen), c.popClip();
         },
         false},
        {"a turned picture",
         [&](Canvas& c) {
             c.place.toScreen = {0.7f, 0.7f, -0.7f, 0.7f}, c.picture(solid, {-20, -20, 90, 90});
         },
         false},
    };
    for (const auto& [what, cover, covers] : cases) {
        Canvas one, other;
        for (Canvas* canvas : {&one, &other}) {
            canvas->clear({40, 30});
            canvas->picture(solid, {canvas == &one ? 0.f : 9.f, 0, 4, 4});  // has moved
            cover(*canvas);
        }
        EXPECT_EQ(one.looksLike(other), covers) << what;
    }
}

TEST(Window, WipesWithASoftEdge) {
    const PicturePtr picture = pictureOf(Bitmap(4, 4, white));
    const Bitmap shown = draw([&](Canvas& c) { c.leftPart(picture, {0, 0, 40, 30}, 0.75f, 0.5f); });
    EXPECT_EQ(shown.at(9, 0), white);
    EXPECT_NEAR(shown.at(20, 0).r, 128, 8);
    EXPECT_EQ(shown.at(30, 0), black);
}

TEST(Window, ShowsWhatACameraSees) {
    const Size screen{40, 30};
    Camera camera{.fieldOfView = 90};
    const Matrix ahead = Matrix::move(0, 0, -15);  // there the camera sees as much as the screen shows
    const auto shown = [&](const Picture& flat, const Matrix& where) {
        const PicturePtr seen = camera.look(std::make_shared<Picture>(flat), where, screen);
        return draw([&](Canvas& canvas) { canvas.picture(seen, {0, 0, screen.width, screen.height}); });
    };
    Picture flat = *pictureOf(pixels(2, "rgbw"));
    flat.size = screen;
    const Bitmap upright = shown(flat, ahead);
    EXPECT_EQ(upright.at(5, 5), red);
    EXPECT_EQ(upright.at(35, 5), green);
    EXPECT_EQ(upright.at(5, 25), blue);

    const auto tile = std::make_shared<Texture>(pixels(2, "rgrg"), Texture::Beyond::repeats);
    camera.y = 10;
    const Bitmap floor = shown({tile, {0, 0, 10, 10}, false, {200, 2000}}, Matrix::tilt(-90));  // stripes that are 10 points wide
    EXPECT_EQ(floor.at(20, 13), black) << "above the horizon";
    const auto stripes = [&](int y) {
        int changes = 0;
        for (int x = 1; x < 40; ++x) changes += (floor.at(x, y).r > 128) != (floor.at(x - 1, y).r > 128);
        return changes;
    };
    EXPECT_EQ(stripes(29), 3) << "near";
    EXPECT_EQ(stripes(20), 7) << "farther away";
    camera.tilt = -90;
    EXPECT_EQ(shown(flat, Matrix::move(0, -5, 0) * Matrix::tilt(-90)).at(5, 5), red) << "looking down";
}

TEST(Window, TintsAndGreys) {
    struct Case {
        Color pixel, tint;
        Look look;
        Color shown;  // on black
    };
    const Case cases[] = {
        {{200, 100, 50, 255}, {255, 0, 255, 255}, Look::normal, {200, 0, 50, 255}},
        {{200, 100, 50, 128}, {255, 255, 255, 128}, Look::normal, {50, 25, 13, 255}},
        {{200, 100, 50, 255}, {0, 0, 0, 1}, Look::grey, {140, 140, 140, 255}},
        {{200, 100, 50, 128}, {0, 0, 0, 1}, Look::grey, {70, 70, 70, 255}},
        {{255, 255, 255, 128}, {}, Look::grey, {128, 128, 128, 255}},
        {{200, 100, 50, 255}, {}, Look::lightGrey, {175, 175, 175, 255}},
    };
    const Bitmap shown = draw([&](Canvas& canvas) {
        float x = 0;
        for (const Case& c : cases) canvas.picture(pictureOf(Bitmap(1, 1, multiplied(c.pixel))), {x++, 29, 1, 1}, c.tint, c.look);
    });
    int x = 0;
    for (const Case& c : cases) {
        const Color seen = shown.at(x++, 0);
        EXPECT_NEAR(seen.r, c.shown.r, 1) << "case " << x;
        EXPECT_NEAR(seen.g, c.shown.g, 1) << "case " << x;
        EXPECT_NEAR(seen.b, c.shown.b, 1) << "case " << x;
        EXPECT_EQ(seen.a, 255) << "case " << x;
    }
}

static void push(SDL_Event event) { SDL_PushEvent(&event); }

TEST(Window, BringsTheFingerAndTheBackKeyUntilItIsClosed) {
    Stage stage;
    auto* widget = stage.scene->addChild(new Widget);
    widget->setAnchorPoint({0, 0});
    widget->setContentSize({20, 10});
    widget->setTouchEnabled(true);
    static std::string seen;
    widget->onTouch([](const Touch& t) { seen += formatText("%d at %g %g, ", {t.phase, t.position.x, t.position.y}); });
    director().onAppEvent(Director::AppEvent::back, [] { seen += "back"; });
    push({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 10, .y = 24}});
    push({.motion = {.type = SDL_MOUSEMOTION, .state = SDL_BUTTON_LMASK, .x = 12, .y = 24}});
    push({.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_LEFT, .x = 12, .y = 25}});
    push({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_ESCAPE}}});
    push({.type = SDL_QUIT});
    stage.window.run();
    EXPECT_EQ(seen, "0 at 10.5 5.5, 1 at 12.5 5.5, 2 at 12.5 4.5, back");
}

// Each tap brings another button there, as one that opens a dialog does.
static void addButton(std::string& seen, char name) {
    auto* button = director().runningScene()->addChild(new Widget);
    button->setPosition(20, 15);
    button->setContentSize({20, 10});
    button->setTouchEnabled(true);
    button->onTouch([&seen, name](const Touch& t) {
        if (!t.isTap()) return;
        seen += name;
        addButton(seen, static_cast<char>(name + 1));
    });
}

TEST(Window, TheSecondTapOfTwoAtOnceIsNotForWhatTheFirstBroughtThere) {
    Stage stage;
    std::string seen;
    addButton(seen, 'a');
    const auto tap = [] {
        push({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 20, .y = 15}});
        push({.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_LEFT, .x = 20, .y = 15}});
    };
    tap(), tap(), tap();
    director().scheduler.once(0.4, tap);
    director().scheduler.once(0.5, [] { push({.type = SDL_QUIT}); });
    stage.window.run();
    EXPECT_EQ(seen, "ab");
}

TEST(Window, WhatItShowsGrowsWithIt) {
    Stage stage;
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 100, 60);  // 20 points wider than twice as large
    static Vec2 pressed;
    auto* widget = stage.scene->addChild(new Widget);
    widget->setAnchorPoint({0, 0});
    widget->setContentSize({40, 30});
    widget->setTouchEnabled(true);
    widget->onTouch([](const Touch& t) { pressed = t.position; });
    push({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 30, .y = 59}});
    push({.type = SDL_QUIT});
    stage.window.run();
    EXPECT_EQ(director().screen.width, 40);
    EXPECT_EQ(director().screen.scaleX, 2);
    EXPECT_EQ(pressed, (Vec2{10.25f, 0.25f}));
}

// A phone may take the graphics card away and give it back empty.
TEST(Window, ShowsTheSameAfterTheGraphicsCardForgotEverything) {
    Stage stage;
    const PicturePtr plain = pictureOf(Bitmap(40, 30, green));
    stage.scene->addChild(new Sprite(plain));
    stage.scene->addChild(new Sprite(Camera{}.look(plain, Matrix::move(0, 0, -90), {20, 15})));
    const Bitmap before = stage.window.picture();
    push({.type = SDL_RENDER_DEVICE_RESET});
    push({.type = SDL_QUIT});
    stage.window.run();
    EXPECT_EQ(before.at(5, 25), green);
    EXPECT_EQ(stage.window.picture().pixels, before.pixels);
}
