#include <gtest/gtest.h>

#include "base/widget/RichLabel.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"

using ui::Color;

static const RichSegment usual{"", "", 20, {1, 2, 3}};

TEST(RichText, ChangesItsLookFromTagToTag) {
    const auto segments =
        parseRichText("Won [fontSize=24 fontColor=37eb06]300[/fontSize][image=image/a.png scale=0.5][/image] [gold]", usual);
    ASSERT_EQ(segments.size(), 4);
    EXPECT_EQ(segments[0].text, "Won ");
    EXPECT_EQ(segments[0].fontColor, usual.fontColor);
    EXPECT_EQ(segments[1].text, "300");
    EXPECT_EQ(segments[1].fontSize, 24);
    EXPECT_EQ(segments[1].fontColor, (Color{0x37, 0xEB, 0x06}));
    EXPECT_EQ(segments[2].text, "");
    EXPECT_EQ(segments[2].image, "image/a.png");
    EXPECT_EQ(segments[2].scale, 0.5f);
    EXPECT_EQ(segments[3].text, " [gold]");
}

TEST(RichText, TakesNonsenseAsText) {
    for (const std::string_view text : {"[gold]1[/gold]", "a [ b", "]a=b[", "[[", "[/fontColor]", "[]"}) {
        const auto segments = parseRichText(text, usual);
        ASSERT_EQ(segments.size(), 1) << text;
        EXPECT_EQ(segments[0].text, text);
    }
    EXPECT_TRUE(parseRichText("", usual).empty());
    EXPECT_EQ(parseRichText("[fontColor=FF0000]never closed", usual).at(0).text, "never closed");
}

TEST(RichText, ReachesNoOtherFilesAndNoHugeLetters) {
    for (const std::string_view path : {"/etc/passwd", "../secret.png", "image/../../secret.png"}) {
        const auto segment = parseRichText(formatText("[image=%s fontName=%s fontSize=299.97]x[/image]", {path, path}), usual).at(0);
        EXPECT_EQ(segment.image + segment.fontName.text(), "");
        EXPECT_EQ(segment.fontSize, 60);
    }
    EXPECT_EQ(parseRichText(std::string(100'000, '['), usual).size(), 1u);  // used to take minutes
}

TEST(RichText, MakesNothingOfWhatDoesntExist) {
    EXPECT_EQ(parseRichText("[fontName=image/font/strong.ttf]x[/fontName]", usual).at(0).fontName.text(), "image/font/strong.ttf");
    EXPECT_TRUE(parseRichText("[fontName=image/font/7.ttf]x[/fontName]", usual).at(0).fontName.empty()) << "it would stay for ever";
}

TEST(RichText, ReadsColorsFromTheirEnd) {
    const std::pair<std::string, Color> cases[] = {
        {"000000", {0, 0, 0}},   {"#0A0B0C", {10, 11, 12}}, {"0x0A0B0C", {10, 11, 12}},
        {"zz0B0C", {1, 11, 12}}, {"B0C", {1, 2, 12}},       {"", {1, 2, 3}},
    };
    for (const auto& [digits, color] : cases)
        EXPECT_EQ(parseRichText("[fontColor=" + digits + "]x[/fontColor]", usual).at(0).fontColor, color) << digits;
}

struct RichLabelTest : testing::Test {
    ui::Ref<ui::Scene> scene{new ui::Scene("Test")};
    const float line = ui::Ref<ui::Text>(new ui::Text("x"))->getContentSize().height;

    RichLabelTest() {
        ui::director().replaceScene(scene);
        ui::director().frame(0);
    }
    ~RichLabelTest() override { ui::director().end(); }

    RichLabel* add(RichLabelParams params) { return scene->addChild(RichLabel::create(std::move(params))); }
    static const std::vector<ui::Ref<ui::Node>>& lettersOf(RichLabel* label) { return label->getChildren().at(0)->getChildren(); }
    static float widthOf(std::string_view text) { return ui::Ref<ui::Text>(new ui::Text(text))->getContentSize().width; }
    static void advance(int frames) {
        while (frames--) ui::director().frame(1 / 60.f);
    }
};

TEST_F(RichLabelTest, BreaksItsLines) {
    const struct {
        std::string text;
        float width;
        int lines;
    } cases[] = {
        {"", 0, 0},
        {"a long text without a width", 0, 1},
        {"a#b", 0, 2},
        {"#b", 0, 2},
        {"a##b", 0, 3},
        {"xxxx", widthOf("xx"), 2},
        {"xxxx", widthOf("xx") - 1, 4},
        {"xxxx", 1, 4},
        {"xx#xx", widthOf("xx"), 2},
    };
    for (const auto& [text, width, lines] : cases) {
        const RichLabel* label = add({.dimensions = {width, 0}, .text = text});
        EXPECT_FLOAT_EQ(label->getLabelSize().height, line * static_cast<float>(lines)) << text << " in " << width;
    }
    RichLabel* label = add({.text = "xxxx"});
    label->setDimensions({widthOf("xx"), 0});
    EXPECT_FLOAT_EQ(label->getLabelSize().width, widthOf("xx"));
    EXPECT_FLOAT_EQ(label->getLabelSize().height, line * 2);
}

TEST_F(RichLabelTest, ShowsFewPicturesAndOnlyThoseThatExist) {
    std::string text = "[image=image/ui/bg7.png][/image]x";  // the theme would draw one as large as the screen
    EXPECT_EQ(lettersOf(add({.text = text})).size(), 1u);
    for (int i = 0; i < 100; ++i) text += "[image=image/ui/Rich/pointer.png][/image]";
    EXPECT_EQ(lettersOf(add({.text = text})).size(), 21u);
}

TEST_F(RichLabelTest, AlignsItsLinesWithTheWidest) {
    for (const auto align : {ui::AlignX::left, ui::AlignX::center, ui::AlignX::right}) {
        RichLabel* label = add({.dimensions = {500, 0}, .text = "xxx#x", .textAlign = align});
        const ui::Vec2 last = lettersOf(label).back()->getPosition();
        EXPECT_FLOAT_EQ(last.x, widthOf("x") * (0.5f + static_cast<float>(align)));
        EXPECT_FLOAT_EQ(last.y, line * -1.5f);
    }
}

TEST_F(RichLabelTest, AppearsLetterByLetter) {
    int ended = 0;
    RichLabel* label = add({.text = "123456789012345", .animationCallBack = [&] { ++ended; }});
    EXPECT_FALSE(label->isRunningAmim());
    label->playFadeInAnim();
    EXPECT_TRUE(label->isRunningAmim());
    advance(58);
    EXPECT_GT(lettersOf(label).front()->getOpacity(), 0);
    EXPECT_EQ(lettersOf(label).back()->getOpacity(), 0);
    EXPECT_EQ(ended, 0);
    advance(4);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(label->isRunningAmim());
    advance(13);
    EXPECT_EQ(lettersOf(label).back()->getOpacity(), 255);

    label->playUpBottomSlowAction();
    advance(2);
    label->playEnded();
    EXPECT_FALSE(label->isRunningAmim());
    EXPECT_EQ(lettersOf(label).back()->getOpacity(), 255);
    advance(100);
    EXPECT_EQ(ended, 1);
}

TEST_F(RichLabelTest, MayGoWhenItsRevealEnds) {
    ui::Weak<RichLabel> label;
    label = add({.text = "x", .animationCallBack = [&] { label->removeFromParent(); }});
    label->playFadeInAnim();
    advance(1);
    EXPECT_FALSE(label);
}

TEST_F(RichLabelTest, TakesANewTextDuringAReveal) {
    RichLabel* label = add({.text = "first"});
    label->playFadeInAnim();
    advance(1);
    label->setString("new");
    EXPECT_EQ(lettersOf(label).size(), 3);
    advance(60);
    EXPECT_FALSE(label->isRunningAmim());
    EXPECT_EQ(lettersOf(label).back()->getOpacity(), 255);
}
