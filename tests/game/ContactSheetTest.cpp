/*
 * Draws a sheet of six small bitmaps and counts pixels by colour to show that the pictures and a
 * caption appear on it.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "ContactSheet.h"

TEST(ContactSheet, ShowsAllPicturesBesideAndBelowEachOther) {
    const ui::Color first{200, 0, 0, 255}, last{0, 0, 200, 255};
    ContactSheet sheet;
    EXPECT_TRUE(sheet.draw().empty());
    for (int i = 0; i < 6; ++i) sheet.add(ui::Bitmap(100, 60, i < 5 ? first : last), i < 5 ? "" : "Name");
    const ui::Bitmap drawn = sheet.draw();
    const auto count = [&](ui::Color color) { return std::ranges::count(drawn.pixels, color); };
    // A 100 by 60 bitmap must come out at half size, 50 by 30.
    EXPECT_EQ(count(first), 5 * 50 * 30);
    EXPECT_EQ(count(last), 50 * 30);
    EXPECT_GT(count({255, 255, 255, 255}), 20) << "the name";
}
