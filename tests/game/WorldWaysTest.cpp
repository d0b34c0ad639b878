#include "MapPlace.ui.h"
#include "PracticeTest.h"
#include "WorldPlaces.ui.h"
#include "WorldMainView.ui.h"
#include "Worldreward.ui.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_World.h"

namespace {

struct WorldWays : PracticeTest {
    Profile_World& world = *l_profile->world;
};

TEST_F(WorldWays, APlaceIsTakenForTheGuild) {
    enter();
    auto* map = GameTest::open(WorldMainView{});
    ASSERT_TRUE(comes([this] { return !world.getCityList().empty(); })) << practice.log();
    EXPECT_EQ(map->Text_place->getString(), "Nowhere yet");
    press(cells<MapPlace>(map).at(9));  // a village
    auto* city = opened<WorldPlaces>();
    ASSERT_TRUE(city);
    ASSERT_TRUE(comes([this] { return world.getOpenCityId() == 10; }));
    press(city->Place_[11]->Img_row);
    fightOut();
    EXPECT_EQ(world.getWorldCityId(), 10);
    EXPECT_TRUE(comes([&] { return city->Place_[11]->Text_name->getString() == l_profile->role->getName(); })) << practice.log();
}

}  // namespace
