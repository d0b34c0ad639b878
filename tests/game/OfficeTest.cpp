#include "GameTest.h"
#include "base/Services.h"
#include "engine/platform/Log.h"
#include "network/player.h"
#include "profile/Profile_Office.h"
#include "profile/Profile_Role.h"

struct OfficeTest : GameTest {};

TEST_F(OfficeTest, FiveOfficesMakeAChapter) {
    const struct { int office, chapter, step; } cases[] = {{0, 0, 5}, {1, 1, 1}, {5, 1, 5}, {6, 2, 1}, {-3, 0, 5}};
    for (const auto& [office, chapter, step] : cases) {
        receive(GCPropertyChangedNumberMessage{.roleType = 1, .properties = {{Profile_Role::OFFICE_ID, office}}});
        const auto place = Profile_Office::getBigSubIndex();
        EXPECT_EQ(std::pair(place.chapter, place.step), std::pair(chapter, step)) << office;
    }
    const auto all = Profile_Office::getNextKeys(1);
    ASSERT_FALSE(all.empty());
    EXPECT_TRUE(Profile_Office::getNextKeys(static_cast<int>(all.back())).empty());
    EXPECT_TRUE(Profile_Office::getNextKeys(0).empty());
}

TEST_F(OfficeTest, TheSkillsOfOfficesAddUp) {
    std::string text;
    for (const auto& line : Profile_Office::getAllAttrs(400006)) text += line.name + line.valuestr() + " ";
    EXPECT_EQ(text, "Attack+35 Health+200 Defence+8 Magic defence+8 ");
    EXPECT_TRUE(Profile_Office::getAllAttrs(399999).empty());
    EXPECT_EQ(Profile_Office::getCalculateFunc("301+")(100, 5, 3), 115);
    EXPECT_EQ(Profile_Office::getCalculateFunc("301*")(100, 0.25, 2), 150);
}
