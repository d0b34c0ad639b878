#include <gtest/gtest.h>

#include <algorithm>
#include <climits>
#include <map>
#include <set>

#include "base/theme/people/FigurePicture.h"

using namespace people;

// What one knows somebody by.
static auto looksOf(int number, const Steps& steps = {}) {
    const Person p = person({number, 1 + number % 4, 3, number % 2 == 0}, steps);
    return std::tuple(std::string(p.hair) + p.hat.data(), p.dress.r << 8 | p.dress.b, p.build.shoulder * 10 + p.build.height);
}

TEST(People, NoTwoOfFourHundredLookAlike) {
    std::set<decltype(looksOf(0))> seen;
    for (int country = 61; country <= 64; ++country)
        for (int i = 1; i <= 100; ++i) seen.insert(looksOf(country * 1000 + i));
    EXPECT_EQ(seen.size(), 400);
}

TEST(People, KeepTheirFaces) {
    const Person bram = person({61001, 1, 5, false});
    EXPECT_EQ(bram.face, "heart");
    EXPECT_EQ(bram.weapon, "hammer");
    EXPECT_EQ(bram.armour, "plate");
    EXPECT_TRUE(bram.hair.empty() && bram.hat.empty());
    EXPECT_EQ(bram.dress, ui::rgb(0x238C8C));
}

TEST(People, HaveLooksWhateverTheServerCallsThem) {
    for (const int number : {0, -1, INT_MAX, INT_MIN}) EXPECT_FALSE(person(heroOf(number)).face.empty()) << number;
}

TEST(People, ThoseOfOneTeamDiffer) {
    const std::vector<Hero> heroes{
        {61001, 1, 5, false}, {61014, 1, 4, true}, {61071, 2, 3, false}, {61011, 3, 3, false}, {62001, 2, 4, false}};
    const auto steps = team(heroes, true);
    EXPECT_EQ(steps[0], Steps{}) << "who has the highest rank keeps his looks";
    std::set<std::string> headgears;
    std::set<int> colors{0xC83C};
    for (size_t i = 0; i < heroes.size(); ++i) {
        const auto [headgear, color, build] = looksOf(heroes[i].number, steps[i]);
        EXPECT_TRUE(headgears.insert(headgear).second) << heroes[i].number;
        EXPECT_TRUE(colors.insert(color).second) << heroes[i].number;
    }
}

TEST(People, AFigureIsKnownByItsPicture) {
    const Figure figures[] = {{61001}, {1002, 4, {12, 9, -2}, Pose::swing}, {64010, 0, {0, 3, 1}, Pose::hurt, true}};
    for (const Figure& figure : figures) {
        const Figure read = figureOf(figure.picture());
        EXPECT_EQ(read.picture(), figure.picture());
        EXPECT_EQ(std::tuple(read.number, read.mount, read.steps, read.pose, read.isWhite),
                  std::tuple(figure.number, figure.mount, figure.steps, figure.pose, figure.isWhite));
    }
}
