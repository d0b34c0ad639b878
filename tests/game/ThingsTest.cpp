#include <gtest/gtest.h>

#include "base/theme/Theme.h"

static std::string look(const std::string& name) {
    const auto pixels = drawPicture(name).bitmap.pixels;
    return {reinterpret_cast<const char*>(pixels.data()), pixels.size() * sizeof(ui::Color)};
}

TEST(Things, AreToldApartByTheirNumber) {
    std::set<std::string> looks;
    constexpr int count = 108;  // outlines, colours and signs
    for (int number = 0; number < count; ++number) looks.insert(look("image/item/flag" + std::to_string(number + 1) + ".png"));
    EXPECT_EQ(looks.size(), count);
}

TEST(Things, AreFoundByAWordByTheirFoldersNumberAndByTheirOwn) {
    EXPECT_EQ(look("image/ui/shop/potion3.png"), look("image/flask3.png"));
    EXPECT_EQ(look("image/icon/map.png"), look("image/item/map.png"));
    EXPECT_NE(look("image/icon/map.png"), look("image/ui/raid/map.png")) << "a ground for a whole screen";
    EXPECT_EQ(look("image/costitem/capital_3.png"), look("image/silver.png"));
    EXPECT_EQ(look("image/item/10103.png"), look("image/sword3.png")) << "the third of the first family";
    EXPECT_NE(look("image/item/610103.png"), look("image/sword3.png")) << "a piece of it";
}
