#include <gtest/gtest.h>

#include "base/effect/EffectManager.h"
#include "base/effect/ShaderUtil.h"
#include "base/theme/Theme.h"
#include "base/widget/LabelAtlas.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Director.h"
#include "tests/ErrorLog.h"

using ui::Bitmap, ui::Canvas, ui::Node, ui::Picture, ui::PicturePtr, ui::Pictures, ui::Ref, ui::Scene, ui::Size, ui::Sprite, ui::Vec2,
    ui::director, ui::pictures;

// Every picture is 330 points wide and 36 high, like a strip of digits; `drawn` lists the names asked for.
struct EffectTest : testing::Test, ErrorLog {
    const Ref<Scene> scene{new Scene};
    std::string drawn;

    EffectTest() {
        pictures().setStandIn([this](std::string_view name) {
            if (name == "missing") return Pictures::Drawn{};
            drawn += std::string(name) + " ";
            return Pictures::Drawn{Bitmap(330, 36)};
        });
        director().replaceScene(scene);
        director().frame(0);
    }
    ~EffectTest() override {
        director().end();
        pictures().setStandIn(drawPicture);
    }
    static void advance(int frames) {
        while (frames--) director().frame(1 / 60.f);
    }
};

TEST_F(EffectTest, AnEffectPlaysItsFramesOnceAndGoes) {
    int done = 0;
    const auto [node, sprite] = EffectManager("4007").play(9, 3, true, [&] { ++done; });
    EXPECT_EQ(drawn, "4007/0009.png 4007/0010.png 4007/0011.png ");
    scene->addChild(node);
    const PicturePtr last = pictures().find("4007/0011.png");
    advance(17);
    EXPECT_EQ(sprite->getPicture(), last);
    EXPECT_EQ(done, 0);
    advance(2);
    EXPECT_EQ(done, 1);
    EXPECT_TRUE(scene->getChildren().empty());
    EXPECT_TRUE(node->getChildren().empty());
}

TEST_F(EffectTest, ALoopGoesOnAndMayUseASubSequence) {
    const auto [node, sprite] = EffectManager("23").play(1, 2, false, nullptr, 0.05f, "03");
    EXPECT_EQ(drawn, "23/03/0001.png 23/03/0002.png ");
    scene->addChild(node);
    const PicturePtr first = sprite->getPicture();
    advance(4);
    EXPECT_NE(sprite->getPicture(), first);
    advance(60 + 3);
    EXPECT_EQ(sprite->getPicture(), first);
}

TEST_F(EffectTest, ANumberLabelTakesItsGlyphsFromTheStrip) {
    const Ref<LabelAtlas> label(new LabelAtlas);
    label->initWithString("7", "strip", 30, 0, '0');
    EXPECT_EQ(errors, "LabelAtlas has no itemHeight\n");
    EXPECT_TRUE(label->getChildren().empty());
    label->initWithString("7", "strip", 30, 36, '0');
    label->setString(-12);
    EXPECT_EQ(label->getContentSize(), (Size{90, 36}));
    ASSERT_EQ(label->getChildren().size(), 3);
    const Picture& strip = *pictures().find("strip");
    const int glyphs[] = {10, 1, 2};
    for (int i = 0; i < 3; ++i) {
        const auto* glyph = static_cast<Sprite*>(label->getChildren()[i].get());
        EXPECT_FLOAT_EQ(glyph->getPicture()->part.x, strip.part.x + strip.part.width * glyphs[i] / 11) << i;
        EXPECT_EQ(glyph->getPosition(), (Vec2{30.f * i + 15, 18})) << i;
    }
    label->setString("x");
    EXPECT_FALSE(static_cast<Sprite*>(label->getChildren()[0].get())->getPicture()) << "it lies outside the strip";
    errors.clear();
    label->initWithString("123", "missing", 30, 36, '0');
    EXPECT_TRUE(label->getChildren().empty());
    EXPECT_EQ(label->getContentSize(), (Size{90, 36}));
    EXPECT_EQ(errors, "there is no picture missing\n");
}

TEST_F(EffectTest, AWipeTakesTheLastSecond) {
    auto* sprite = scene->addChild(new Sprite("picture"));
    sprite->setPosition(500, 500);
    ShaderUtil::fadeLinearIn(sprite, 2, 0.1f);
    const auto vertices = [&] {
        Canvas canvas;
        canvas.clear({1000, 1000});
        scene->paint(canvas);
        return canvas.getVertices().size();
    };
    EXPECT_EQ(vertices(), 0);
    advance(59);
    EXPECT_EQ(vertices(), 0);
    advance(30);
    EXPECT_EQ(vertices(), 8) << "the part that is fully shown, and the soft edge";
    Node::takeChanges();
    vertices();
    EXPECT_TRUE(Node::takeChanges());
    advance(32);
    EXPECT_EQ(vertices(), 4);
    EXPECT_FALSE(Node::takeChanges());
}
