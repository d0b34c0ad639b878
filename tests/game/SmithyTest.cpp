#include <algorithm>

#include "AllianceMainViewout.ui.h"
#include "MapPlace.ui.h"
#include "PracticeTest.h"
#include "SmithyMap.ui.h"
#include "mvc/framework/NodeSearch.h"
#include "profile/Profile.h"
#include "profile/Profile_Gong.h"

namespace {

struct SmithyWays : PracticeTest {
    SmithyPlaceControl* fire(bool isFree) {
        for (auto* place : cells<SmithyPlace>(opened<SmithyCity>()))
            if (place->isVisible() && place->Img_free->isVisible() == isFree) return place;
        return nullptr;
    }
};

TEST_F(SmithyWays, AFireIsTakenAndLeftForAnother) {
    enter();
    tap(seekNodeByName(GameTest::open(AllianceMainViewout{}), "Button_tarnmarch"));
    auto* map = opened<SmithyMap>();
    ASSERT_TRUE(map);
    ASSERT_TRUE(comes([&] { return !cells<SmithyTown>(map).empty(); })) << practice.log();
    advance(0.5f);
    press(cells<SmithyTown>(map).at(0)->Panel_town);
    ASSERT_TRUE(comes([&] { return opened<SmithyCity>() && opened<SmithyCity>()->Node_places->isVisible(); })) << practice.log();
    advance(0.5f);
    press(fire(true)->Button_act);
    ASSERT_TRUE(comes([] { return l_profile->gong->getSelfCityInfo().cityId == 1; })) << practice.log();

    ASSERT_TRUE(comes([&] {
        return std::ranges::any_of(cells<SmithyPlace>(opened<SmithyCity>()), [](auto* place) { return place->Button_leave->isVisible(); });
    }));
    for (auto* place : cells<SmithyPlace>(opened<SmithyCity>()))
        if (place->Button_leave->isVisible()) press(place->Button_leave);
    EXPECT_TRUE(comes([] { return l_profile->gong->getSelfCityInfo().cityId == 0; })) << practice.log();
}

}  // namespace
