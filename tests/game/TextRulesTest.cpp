#include <gtest/gtest.h>

#include "base/ServerSwitches.h"
#include "base/util/ColorNumber.h"
#include "base/util/TextFilter.h"
#include "base/util/Uri.h"
#include "base/widget/TextRules.h"
#include "engine/text/TextField.h"

TEST(TextFilter, KeepsWhatEveryFontHas) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"abc é ж", "abc é ж"},
        {"\u4E00\u9FA5 \u3042 \uFF01", "\u4E00\u9FA5 \u3042 \uFF01"},
        {"\u4DFF\u9FA6 \u2026 \U0001F5E1.", "?? ? ?."},
        {"\x80\xBF\xFE\xFF", "????"},
        {"\xFB....a\xFC.....b", "?a?b"},
        {"a\xC3", "a"},
        {"a\xEF\xBC", "a?"},
        {"\xE4\xB8", "?"},
        {"\xE5\x80\x20", "?"},
    };
    for (const auto& [text, shown] : cases) EXPECT_EQ(filter_spec_chars(text), shown) << text;
    SHIELDEMOJISWITCH = Switch::off;
    EXPECT_EQ(filter_spec_chars("\U0001F5E1"), "\U0001F5E1");
}

struct TextRules : testing::Test {
    TextRules() { useTextRules(); }
    ~TextRules() override {
        ui::Text::filter = nullptr;
        ui::Text::onFontName = nullptr;
    }
};

TEST_F(TextRules, HoldForLabelsAndFields) {
    ui::Ref<ui::Text> text(new ui::Text("\U0001F5E1 sword"));
    EXPECT_EQ(text->getString(), "? sword");
    ui::Ref<ui::TextField> field(new ui::TextField);
    field->setString("\U0001F5E1");
    EXPECT_EQ(field->look().getString(), "?");
    EXPECT_EQ(field->getString(), "\U0001F5E1") << "it may be a password";
}

TEST_F(TextRules, OutlineLightTextsThatAreGivenAFont) {
    const auto outlineOf = [](ui::Color color, const char* font) {
        ui::Ref<ui::Text> text(new ui::Text("x", 20, color));
        text->setFontName(font);
        return text->getOutlineWidth();
    };
    EXPECT_EQ(outlineOf({255, 255, 255}, "image/font/font.ttf"), 1);
    EXPECT_EQ(outlineOf({255, 255, 255}, ""), 0);
    EXPECT_EQ(outlineOf({48, 23, 72}, "image/font/font.ttf"), 0);
    EXPECT_EQ(outlineOf({48, 23, 73}, "image/font/font.ttf"), 1);
}

TEST(ColorNumber, ReadsSixDigits) {
    EXPECT_EQ(tocolor(255), (ui::Color{0, 0, 255}));
    EXPECT_EQ(tocolor(256), (ui::Color{0, 1, 0}));
    EXPECT_EQ(tocolor(0x5F9E6CB), (ui::Color{0xF9, 0xE6, 0xCB}));
    EXPECT_EQ(colorToNumber({255, 255, 255}), 0xFFFFFF - 510);
}

TEST(Uri, EscapesAllButPlainCharacters) {
    EXPECT_EQ(encodeURI("a b_c-1.é&"), "a+b%5Fc-1.%C3%A9%26");
    EXPECT_EQ(decodeURI("a%20b+c%c3%A9"), "a b+cé");
    EXPECT_EQ(decodeURI("100% %4 %zz %"), "100% %4 %zz %");
}
