/*
 * Checks where a street of twelve houses stands when it is opened, on the three screen sizes that
 * the suite is given as parameters. The tests open a StreetView built by housesWithNewsIn, read
 * its TownSite cells back in the order of the houses and ask isInSight whether one of them is on
 * the screen.
 */
#include "GameTest.h"
#include "TownStreet.ui.h"
#include "engine/widget/ScrollView.h"

namespace {

struct StreetTest : GameTest, testing::WithParamInterface<ui::Size> {
    StreetTest() : GameTest(GetParam()) {}

    // Twelve of them. One that can't be entered has news, too, and doesn't count.
    static std::vector<StreetHouse> housesWithNewsIn(int number) {
        std::vector<StreetHouse> houses;
        for (int i = 0; i < 12; ++i)
            houses.push_back(
                {.id = "a", .name = "Arena", .sign = "points", .hasNews = [i, number] { return i == number || i == 4; }, .isLit = i != 4});
        return houses;
    }
    // The point 100 to the right of the site's origin must lie more than 40 inside both edges, so
    // a site that only peeps in doesn't count.
    static bool isInSight(const TownSite::Control& site) {
        const float x = site.convertToScreen({100, 0}).x;
        return x > 40 && x < GetParam().width - 40;
    }
};

}  // namespace

TEST_P(StreetTest, BeginsWhereSomethingIsNew) {
    for (const int number : {0, 3, 5, 11}) {
        auto* street = open(StreetView{1, housesWithNewsIn(number)});
        EXPECT_TRUE(isInSight(*cells<TownSite>(street).at(static_cast<size_t>(number)))) << number;
        street->Scroll_street->jumpToLeft();
        street->update({1, housesWithNewsIn(number)});
        EXPECT_EQ(street->Scroll_street->getContentOffset().x, 0) << "where the player has moved it";
    }
}

TEST_P(StreetTest, BeginsAtTheScreensEdgeWhenItIsLong) {
    // No i equals -1, so only house 4 has news, and that one is not lit.
    const auto sites = cells<TownSite>(open(StreetView{1, housesWithNewsIn(-1)}));
    EXPECT_TRUE(isInSight(*sites.at(0)));
    EXPECT_LT(sites.at(0)->convertToScreen({100, 0}).x, 200);
}

INSTANTIATE_TEST_SUITE_P(, StreetTest, testing::Values(ui::Size{1136, 640}, ui::Size{1422, 640}, ui::Size{960, 720}));
