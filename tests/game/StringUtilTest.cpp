/*
 * Pins down the text helpers of StringUtil by example: durations, short numbers, splitting and
 * replacing, UTF-8 characters and the width of names. Many cases sit where a result changes its
 * form, or give empty, negative or broken input.
 */
#include <gtest/gtest.h>

#include "base/util/StringUtil.h"

using namespace StringUtil;

TEST(StringUtil, Durations) {
    const struct {
        long long seconds;
        const char *plain, *withUnits, *forcedDays;
    } cases[] = {
        {-5, "00:00", "0 min 0 s", "0 d 0 h 0 min"},
        {309, "05:09", "5 min 9 s", "0 d 0 h 5 min"},
        {86399, "23:59:59", "23 h 59 min 59 s", "0 d 23 h 59 min"},
        {86400 + 11109, "1 d 03:05", "1 d 3 h 5 min 9 s", "1 d 3 h 5 min"},
    };
    for (const auto& [seconds, plain, withUnits, forcedDays] : cases) {
        EXPECT_EQ(formatDuration(seconds), plain);
        EXPECT_EQ(formatDuration(seconds, true), withUnits);
        EXPECT_EQ(formatDuration(seconds, false, true), forcedDays);
    }
}

TEST(StringUtil, ShortNumbers) {
    // The limit itself still belongs to the smaller form: 10'000'000 is 10000.0k, and one more
    // makes it 10.0m.
    EXPECT_EQ(shortNumber(10000), "10000");
    EXPECT_EQ(shortNumber(10001), "10.0k");
    EXPECT_EQ(shortNumber(10'000'000), "10000.0k");
    EXPECT_EQ(shortNumber(10'000'001), "10.0m");
    EXPECT_EQ(shortNumber(2.5e9), "2.5b");
}

TEST(StringUtil, Pieces) {
    using Pieces = std::vector<std::string>;
    // An empty piece in the middle is kept, but one at the end is dropped, even if it consists of
    // blanks.
    EXPECT_EQ(split("a,,b c,", ','), (Pieces{"a", "", "b c"}));
    EXPECT_EQ(split("a,  ", ','), Pieces{"a"});
    EXPECT_EQ(split("", ','), Pieces{});
    EXPECT_EQ(trim(" a b\tc "), "ab\tc");
    EXPECT_EQ(clearEnterChar("\n a b\t"), "a b");
    EXPECT_EQ(clearEnterChar("  "), "");
    EXPECT_EQ(removeHtmlTag("a<b>c</b> > d"), "ac  d");
    // {0} brings in "50%{1}", and the {1} inside it is then replaced by x as well.
    EXPECT_EQ(getReplacedText("{0}:{1}{0}", {"50%{1}", "x"}), "50%x:x50%x");
    EXPECT_EQ(repeatAndCharText("&{0}{0}", {"&{0}"}), "&{0}{0}");
    EXPECT_EQ(formatHex("ff"), "00000000000000FF");
    EXPECT_EQ(fixImageName("ui/a.png?v=2"), "ui/a.png");
    EXPECT_EQ(fixImageName("ui/a.swf"), "ui/a.png");
    EXPECT_EQ(fixImageName("ui/a"), "");
}

TEST(StringUtil, Characters) {
    EXPECT_EQ(string2Char("a曹\x80é"), (std::vector<std::string>{"a", "曹", "\x80", "é"}));
    EXPECT_EQ(utfstrlen("曹\xE6\x9B"), 2u) << "the second has lost its last byte";
    EXPECT_EQ(getInterceptString("name.png", "."), "name");
    EXPECT_EQ(getInterceptString("name.png", ".png", true), "name.");
    EXPECT_EQ(getInterceptString("name", ".", true), "name");
}

TEST(StringUtil, NamesAreCutByTheirWidth) {
    // The letter counts 1, the Chinese character and the wide comma 2 each.
    EXPECT_EQ(getStrBitLen("a曹，"), 5);
    EXPECT_EQ(GetShortName("abcdefghij", 10), "abcdefghij");
    // A text is cut only when it is wider than the limit, and then to less than the limit: eleven
    // letters leave 7.
    EXPECT_EQ(GetShortName("abcdefghijk", 10), "abcdefg");
    EXPECT_EQ(GetShortName("曹操曹操曹操", 10), "曹操曹操");
    EXPECT_EQ(GetShortName("曹操曹操曹操", 10, 3), "曹操");
}
