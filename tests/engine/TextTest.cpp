#include <SDL.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/draw/Canvas.h"
#include "engine/scene/Director.h"
#include "engine/text/Emoji.h"
#include "engine/text/Font.h"
#include "engine/text/Keyboard.h"
#include "engine/text/Text.h"
#include "engine/text/TextField.h"
#include "engine/text/Utf8.h"
#include "tests/ErrorLog.h"

using namespace ui;

static float widthOf(std::string_view string) { return Ref<Text>(new Text(string))->getContentSize().width; }

static std::vector<Canvas::Vertex> drawn(const Node& node) {
    Canvas canvas;
    canvas.clear({2000, 2000});
    node.paint(canvas);
    return canvas.getVertices();
}

// What a text draws, each letter's box from left to right as it was said.
static std::vector<Rect> lettersOf(const Node& text) {
    std::vector<Rect> letters;
    const auto v = drawn(text);
    for (size_t i = 0; i < v.size(); i += 4) letters.push_back({v[i].x, v[i].y, v[i + 2].x - v[i].x, v[i + 2].y - v[i].y});
    return letters;
}

TEST(Text, IsAsLargeAsWhatItSaysAtOnce) {
    Ref<Text> text(new Text("Rank"));
    const Size size = text->getContentSize();
    EXPECT_GT(size.width, 20);
    text->setString(12345678);
    EXPECT_EQ(text->getString(), "12345678");
    EXPECT_GT(text->getContentSize().width, size.width);
    EXPECT_EQ(text->getContentSize().height, size.height);
    text->setFontSize(40);
    EXPECT_FLOAT_EQ(text->getContentSize().height, size.height * 2);
    text->setString(0.1 + 0.4);
    EXPECT_EQ(text->getString(), "0.5");
    text->setString("");
    EXPECT_EQ(text->getContentSize(), (Size{0, size.height * 2})) << "an empty line is still a line";
}

TEST(Text, WrapsAtTheWidthOfItsBox) {
    const float line = Ref<Text>(new Text("x"))->getContentSize().height;
    const struct {
        std::string_view string;
        float width;
        int lines;
    } cases[] = {
        {"one two", 0, 1},
        {"one two", widthOf("one two"), 1},
        {"one two", widthOf("one two") - 1, 2},
        {"one two ", widthOf("one two"), 1},  // a space at the end of a line needs no room
        {"a\nb\n", 500, 3},
        {"abcdefgh", widthOf("abcd") + 1, 2},  // a word that is longer than a line
        {"中文没有空格", widthOf("中文") + 1, 3},
        {"WW", 1, 2},  // a letter wider than the box
    };
    for (const auto& [string, width, lines] : cases) {
        Ref<Text> text(new Text(string));
        text->setBox({width, 0});
        EXPECT_FLOAT_EQ(text->getContentSize().height, line * static_cast<float>(lines)) << string;
        EXPECT_EQ(text->getContentSize().width, width > 0 ? width : widthOf(string));
    }
}

TEST(Text, StandsInItsBoxAsAligned) {
    Ref<Text> text(new Text("x"));
    text->setAnchorPoint({0, 0});
    text->setBox({200, 100});
    const Rect topLeft = lettersOf(*text).at(0);
    text->setAlignment(AlignX::center, AlignY::center);
    const Rect middle = lettersOf(*text).at(0);
    text->setAlignment(AlignX::right, AlignY::bottom);
    const Rect bottomRight = lettersOf(*text).at(0);
    EXPECT_LT(topLeft.x, 5);
    EXPECT_GT(topLeft.y, 70);
    EXPECT_NEAR(middle.x + middle.width / 2, 100, 1);
    EXPECT_NEAR(middle.y * 2, topLeft.y + bottomRight.y, 1.1);
    EXPECT_GT(bottomRight.maxX(), 195);
    EXPECT_LT(bottomRight.maxY(), 30);
}

TEST(Text, AnOutlineTakesRoomThatLetterSpacingGivesBack) {
    Ref<Text> text(new Text("Power"));
    text->setAnchorPoint({0, 0});
    const Size plain = text->getContentSize();
    EXPECT_EQ(lettersOf(*text).size(), 5);
    text->setOutline({0, 0, 0, 150});
    EXPECT_EQ(lettersOf(*text).size(), 10);
    EXPECT_FLOAT_EQ(text->getContentSize().width, plain.width + 10);
    text->setLetterSpacing(-2);
    EXPECT_FLOAT_EQ(text->getContentSize().width, plain.width);
    text->removeOutline();
    EXPECT_EQ(lettersOf(*text).size(), 5);
}

TEST(Text, HasNewLettersForAnotherSizeOnlyWhenItIsAtRest) {
    const Ref<Node> window(new Node);
    window->addChild(new Text("Level 12"))->setPosition(100.3f, 100.6f);
    const auto show = [&] {
        director().frame(1 / 60.f);
        return drawn(*window);
    };
    const auto isSharp = [](const std::vector<Rect>& letters) {
        return std::ranges::all_of(letters, [](const Rect& r) {
            return std::ranges::all_of(std::array{r.x, r.y, r.width, r.height},
                                       [](float f) { return std::abs(f - std::round(f)) < 0.01f; });
        });
    };
    show();
    const auto first = show();
    EXPECT_TRUE(isSharp(lettersOf(*window)));
    for (int pictures = 0; pictures < 3; ++pictures) {  // it waits before it grows from nothing
        window->setScale(0.01f);
        show();
    }
    for (float scale = 0.2f; scale < 1.37f; scale += 0.05f) {
        window->setScale(scale);
        const auto growing = show();
        ASSERT_EQ(growing.size(), first.size());
        for (size_t i = 0; i < first.size(); ++i) ASSERT_EQ(growing[i].u, first[i].u) << "at " << scale;
    }
    Node::takeChanges();
    int pictures = 0;
    for (bool isAnother = true; isAnother && pictures < 20; ++pictures) {
        show();
        isAnother = Node::takeChanges();
    }
    EXPECT_LT(pictures, 10) << "then there is nothing more to draw";
    const auto letters = lettersOf(*window);
    EXPECT_TRUE(isSharp(letters));
    EXPECT_NEAR(letters.front().height / (first[2].y - first[0].y), 1.35f, 0.1f);
}

TEST(Text, AnOutlineIsEquallyWideAllAroundTheLetter) {
    constexpr int size = 48, outline = 5, soft = 2;
    for (const char character : std::string_view("2469Kaeg&,")) {
        const Font::Letter& letter = Font::get({}).letter(static_cast<unsigned char>(character));
        const Face::Drawn plain = letter.face->draw(letter.index, size * 64, 0),
                          outlined = letter.face->draw(letter.index, size * 64, outline * 64);
        std::vector<Vec2> inside;
        for (int y = 0; y < plain.bitmap.height; ++y)
            for (int x = 0; x < plain.bitmap.width; ++x)
                if (plain.bitmap.at(x, y).a > 127)
                    inside.push_back({static_cast<float>(plain.left + x), static_cast<float>(y - plain.top)});
        for (int y = 0; y < outlined.bitmap.height; ++y)
            for (int x = 0; x < outlined.bitmap.width; ++x) {
                const Vec2 here{static_cast<float>(outlined.left + x), static_cast<float>(y - outlined.top)};
                float away = 100;
                for (const Vec2 there : inside) away = std::min(away, std::hypot(there.x - here.x, there.y - here.y));
                const int alpha = outlined.bitmap.at(x, y).a, wanted = away < outline - soft ? 255 : away > outline + soft ? 0 : alpha;
                ASSERT_NEAR(alpha, wanted, 16) << character << (wanted ? " has a hole" : " has a spike");
            }
    }
}

TEST(Text, SurvivesBytesThatAreNoText) {
    for (const std::string_view bytes : {"\xFF\xFE", "\xE4\xB8", "a\xC3", "\xF4\x90\x80\x80", "\x80", "\x01\x02"}) {
        Ref<Text> text(new Text(bytes));
        text->setBox({1, 0});
        lettersOf(*text);
        EXPECT_EQ(text->getString(), bytes);
    }
}

TEST(Text, AMissingFontIsNamedOnceAndReplaced) {
    const ErrorLog log;
    Ref<Text> text(new Text("Rank"));
    const Size size = text->getContentSize();
    text->setFontName("image/font/font.ttf");
    EXPECT_EQ(log.errors, "") << "the font that every text asks for";
    for (int i = 0; i < 2; ++i) text->setFontName("image/font/nowhere.ttf");
    EXPECT_EQ(log.errors, "font image/font/nowhere.ttf is missing or broken\n");
    EXPECT_EQ(text->getFontName(), "image/font/nowhere.ttf");
    EXPECT_EQ(text->getContentSize(), size);
}

TEST(Emoji, AreColoredPictures) {
    const Bitmap star = emojiBitmap(0x2B50, 64);
    ASSERT_EQ(star.width, 64);
    const Color middle = star.at(32, 32);
    EXPECT_EQ(middle.a, 255);
    EXPECT_GT(middle.r, middle.b + 50);
    EXPECT_TRUE(emojiBitmap(0xE000, 64).empty());
}

TEST(Utf8, ReadsCharactersOfEachLength) {
    const std::string text = "a\u00E9\u4E00\U0001F5E1";
    size_t at = 0;
    for (const char32_t character : {U'a', U'\u00E9', U'\u4E00', U'\U0001F5E1'}) EXPECT_EQ(nextCharacter(text, at), character);
    EXPECT_EQ(at, text.size());
}

struct TextFieldTest : testing::Test {
    Ref<Scene> scene{new Scene("Test")};
    TextField* field = scene->addChild(new TextField);

    TextFieldTest() {
        director().replaceScene(scene);
        director().frame(0);
        field->setContentSize({200, 40});
        field->setPosition(100, 20);
    }
    ~TextFieldTest() override { director().end(); }
};

TEST_F(TextFieldTest, ALongTextIsAsDarkOnPaperAsAShortOne) {
    static constexpr Color ink{1, 2, 3, 255};
    Text::onLight = [](Color) { return ink; };
    for (const int letters : {5, 100}) {
        field->setString(std::string(letters, 'x'));
        Canvas canvas;
        canvas.clear({960, 540});
        canvas.picture(std::make_shared<Picture>(Picture{.size = {200, 40}, .ground = Ground::light}), {0, 0, 200, 40});
        field->paint(canvas);
        EXPECT_EQ(canvas.getVertices().back().color, ink) << letters;
    }
    Text::onLight = nullptr;
}

TEST_F(TextFieldTest, ATapGivesItTheKeyboard) {
    int focused = 0;
    field->onFocus([&] { ++focused; });
    for (int i = 0; i < 2; ++i) {
        director().press({10, 10});
        director().touches.release({10, 10});
    }
    EXPECT_EQ(focused, 1);
    ASSERT_EQ(TextField::focused(), field);
    auto* other = scene->addChild(new TextField);
    other->takeFocus();
    EXPECT_EQ(TextField::focused(), other);
    other->removeFromParent();
    EXPECT_EQ(TextField::focused(), nullptr);
}

TEST_F(TextFieldTest, HoldsWhatIsTypedUpToItsLength) {
    field->setMaxLength(4);
    field->type("你好");
    field->type("abc");
    EXPECT_EQ(field->getString(), "你好ab");
    for (int i = 0; i < 3; ++i) field->deleteBackward();
    EXPECT_EQ(field->getString(), "你");
    for (int i = 0; i < 2; ++i) field->deleteBackward();
    EXPECT_EQ(field->getString(), "");
    field->setString("12345");
    EXPECT_EQ(field->getString(), "1234");
}

TEST_F(TextFieldTest, ShowsItsHintWhileEmptyAndStarsForAPassword) {
    field->setPlaceHolder("Name");
    EXPECT_EQ(field->look().getString(), "Name");
    EXPECT_EQ(field->getString(), "");
    field->setPasswordEnabled(true);
    EXPECT_EQ(field->look().getString(), "Name");
    field->type("秘密");
    EXPECT_EQ(field->look().getString(), "**");
    EXPECT_EQ(field->getString(), "秘密");
}

TEST_F(TextFieldTest, APasswordIsWrittenAnew) {
    field->setPasswordEnabled(true);
    field->setString("wrong");
    field->takeFocus();
    for (const char* letter : {"n", "e", "w"}) field->type(letter);
    field->dropFocus();
    field->takeFocus();
    field->type("er");
    EXPECT_EQ(field->getString(), "newer") << "a tap elsewhere takes nothing of it";
    field->setString("newer");
    field->deleteBackward();
    EXPECT_EQ(field->getString(), "");
}

TEST_F(TextFieldTest, IsWrittenInWithTheKeyboard) {
    const auto press = [](SDL_Keycode key) {
        SDL_Event event{.key = {.type = SDL_KEYDOWN}};
        event.key.keysym.sym = key;
        typeIntoField(event);
    };
    const SDL_Event text{.text = {.type = SDL_TEXTINPUT, .text = "ab"}};
    typeIntoField(text);
    EXPECT_EQ(field->getString(), "") << "without the focus";
    field->takeFocus();
    typeIntoField(text);
    press(SDLK_BACKSPACE);
    auto* next = scene->addChild(new TextField);
    scene->addChild(new TextField)->setVisible(false);
    for (TextField* wanted : {next, field}) {
        press(SDLK_TAB);
        EXPECT_EQ(TextField::focused(), wanted);
    }
    press(SDLK_RETURN);
    typeIntoField(text);
    EXPECT_EQ(field->getString(), "a");
}
