#include "engine/text/Text.h"

#include <gtest/gtest.h>

#include "engine/text/Emoji.h"

using namespace ui;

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
}

TEST(Emoji, AreColoredPictures) {
    const Bitmap star = emojiBitmap(0x2B50, 64);
    ASSERT_GT(star.width, 32);
    const Color middle = star.at(star.width / 2, star.height / 2);
    EXPECT_EQ(middle.a, 255);
    EXPECT_GT(middle.r, middle.b + 50);
}
