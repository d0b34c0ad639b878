#include "AllianceMainViewout.ui.h"
#include "Globalyesorno.ui.h"
#include "MapPlace.ui.h"
#include "PracticeTest.h"
#include "SmithyMap.ui.h"
#include "mvc/framework/NodeSearch.h"
#include "profile/Profile.h"
#include "profile/Profile_Gong.h"
#include "profile/Profile_Role.h"

namespace {

struct SmithyWays : PracticeTest {
    void enterTown() {
        auto* map = GameTest::open(SmithyMap{});
        ASSERT_TRUE(comes([&] { return !cells<SmithyTown>(map).empty(); })) << practice.log();
        advance(0.5f);
        press(cells<SmithyTown>(map).at(0)->Panel_town);
        ASSERT_TRUE(comes([&] { return opened<SmithyCity>() && opened<SmithyCity>()->Node_places->isVisible(); })) << practice.log();
        advance(0.5f);
    }
    SmithyPlaceControl* own() {
        for (auto* place : cells<SmithyPlace>(opened<SmithyCity>()))
            if (place->Button_leave->isVisible()) return place;
        return nullptr;
    }
    SmithyPlaceControl* fire(bool isFree) {
        for (auto* place : cells<SmithyPlace>(opened<SmithyCity>()))
            if (place->isVisible() && place->Img_free->isVisible() == isFree) return place;
        return nullptr;
    }
};

TEST_F(SmithyWays, AFireIsTakenAndLeftForAnother) {
    enter();
    tap(seekNodeByName(GameTest::open(AllianceMainViewout{}), "Button_tarnmarch"));
    ASSERT_TRUE(opened<SmithyMap>());
    enterTown();
    press(fire(true)->Button_act);
    ASSERT_TRUE(comes([] { return l_profile->gong->getSelfCityInfo().cityId == 1; })) << practice.log();

    ASSERT_TRUE(comes([this] { return own(); })) << practice.log();
    press(own()->Button_leave);
    EXPECT_TRUE(comes([] { return l_profile->gong->getSelfCityInfo().cityId == 0; })) << practice.log();
}

TEST_F(SmithyWays, WhoWorksThereIsDrivenOutAndAShiftIsFinishedForGold) {
    enter();
    enterTown();
    press(fire(false)->Button_act);
    fightOut();
    ASSERT_TRUE(comes([this] { return own(); })) << practice.log();
    const auto gold = l_profile->role->getGold();
    press(own()->Button_act);
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([] { return l_profile->gong->getSelfCityInfo().cityId == 0; })) << "it is asked about once " << practice.log();
    EXPECT_LT(l_profile->role->getGold(), gold);
}

}  // namespace
