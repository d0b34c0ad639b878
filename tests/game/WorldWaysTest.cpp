/*
 * Plays the city map against the practice server, from opening the map to the finished fight and
 * its reward. Answers take time, so each step waits with comes until the profile or the window
 * shows the result before the next press relies on it.
 */
#include "Globalyesorno.ui.h"
#include "MapPlace.ui.h"
#include "PracticeTest.h"
#include "WorldMainView.ui.h"
#include "WorldPlaces.ui.h"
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
    // Cells count from 0, so the tenth one is city 10, which the test waits for below.
    press(cells<MapPlace>(map).at(9));  // a village
    auto* city = opened<WorldPlaces>();
    ASSERT_TRUE(city);
    ASSERT_TRUE(comes([this] { return world.getOpenCityId() == 10; }));
    press(city->Place_[11]->Img_row);
    fightOut();
    EXPECT_EQ(world.getWorldCityId(), 10);
    // The name on the place may arrive later than the end of the fight, so it is waited for.
    EXPECT_TRUE(comes([&] { return city->Place_[11]->Text_name->getString() == l_profile->role->getName(); })) << practice.log();
}

TEST_F(WorldWays, WhoeverDrivesOutTheWantedOneIsRewarded) {
    enter();
    auto* map = GameTest::open(WorldMainView{});
    ASSERT_TRUE(comes([this] { return !world.getCityList().empty(); })) << practice.log();
    press(map->Button_bounty);
    ASSERT_TRUE(comes([this] { return world.getRewardCityId() > 0; })) << practice.log();
    // Asks for another target until one has at most 80000. The wait ends at its limit even when
    // the same charId comes again, and then the loop presses once more.
    while (world.getRewardCharacters().firstAtk > 80000) {  // too strong
        const auto before = world.getRewardCharacters().charId;
        press(opened<Worldreward>()->Button_fresh);
        comes([&] { return world.getRewardCharacters().charId != before; }, 2);
    }
    press(opened<Worldreward>()->Button_go);
    advance(0.5f);
    auto* city = opened<WorldPlaces>();
    ASSERT_TRUE(city);
    // The reward's position counts from 1, the array from 0: position 1 is Place_[0].
    press(city->Place_[static_cast<size_t>(world.getRewardPos()) - 1]->Img_row);
    tap(opened<Globalyesorno>()->Button_yes);
    fightOut();
    GameTest::open(Worldreward{});
    ASSERT_TRUE(comes([] { return opened<Worldreward>()->Button_take->isShown(); })) << practice.log();
    press(opened<Worldreward>()->Button_take);
    EXPECT_TRUE(comes([] { return isOpen("GlobalBonus"); })) << practice.log();
    EXPECT_TRUE(comes([] { return opened<Worldreward>()->Button_go->isShown(); })) << "there is another one";
}

}  // namespace
