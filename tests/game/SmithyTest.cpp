/*
 * Plays through the smithy: entering a town, taking a free fire, driving out whoever works at one,
 * leaving, and finishing a shift for gold. One test feeds in single server messages and checks the
 * requests that a button sends. The others run against the practice server, where a press has its
 * effect some time later, so they wait with comes() before they look at the profile or the next
 * window.
 */
#include "AllianceMainViewout.ui.h"
#include "Globalyesorno.ui.h"
#include "MapPlace.ui.h"
#include "PracticeTest.h"
#include "SmithyMap.ui.h"
#include "mvc/framework/NodeSearch.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Gong.h"
#include "profile/Profile_Role.h"

namespace {

struct SmithyWays : PracticeTest {
    // Goes from the map to the places of its first town. It returns void because the ASSERT macros
    // need that.
    void enterTown() {
        auto* map = GameTest::open(SmithyMap{});
        ASSERT_TRUE(comes([&] { return !cells<SmithyTown>(map).empty(); })) << practice.log();
        advance(0.5f);
        press(cells<SmithyTown>(map).at(0)->Panel_town);
        // The window may not be open yet while this is polled, hence the null check before its
        // node is read.
        ASSERT_TRUE(comes([&] { return opened<SmithyCity>() && opened<SmithyCity>()->Node_places->isVisible(); })) << practice.log();
        advance(0.5f);
    }
    // The player's own place is the one that offers to leave it; nullptr while there is none,
    // which lets comes() wait for it.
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

TEST_F(GameTest, WhoWasTooLateForAFireCanFightForIt) {
    receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = 77}});
    receive(GCDailyDataInfoMessage{{{.dailyDataType = 66, .curCount = 5, .maxCount = 5}}});
    auto* town = open(SmithyCity{2});
    // Without a smithList the fires count as free, so the button asks to occupy: city 2, smith 1,
    // which is Place_[0].
    receive(GCBlacksmithCityMessage{.id = 2});
    press(town->Place_[0]->Button_act);
    EXPECT_TRUE(sent(CG_OCCUPY_BLACKSMITH{2, 1}));
    receive(GCOccupyBlacksmithFailMessage{});
    EXPECT_EQ(floatingText(), "Somebody else was faster.");
    // Character 5 holds the fire now, and the player is 77, so the same button attacks instead of
    // occupying.
    receive(GCBlacksmithCityMessage{.id = 2, .smithList = {{.smithId = 1, .character = {.charId = 5, .name = "Nell", .icon = 61001}}}});
    press(town->Place_[0]->Button_act);
    EXPECT_TRUE(sent(CG_ATTACK_BLACKSMITH{2, 1}));
}

TEST_F(SmithyWays, AFireIsTakenAndLeftForAnother) {
    enter();
    tap(seekNodeByName(GameTest::open(AllianceMainViewout{}), "Button_tarnmarch"));
    ASSERT_TRUE(opened<SmithyMap>());
    enterTown();
    press(fire(true)->Button_act);
    ASSERT_TRUE(comes([] { return l_profile->gong->getSelfCityInfo().cityId == 1; })) << practice.log();

    ASSERT_TRUE(comes([this] { return own(); })) << practice.log();
    press(own()->Button_leave);
    // City 0 means that the player works nowhere.
    EXPECT_TRUE(comes([] { return l_profile->gong->getSelfCityInfo().cityId == 0; })) << practice.log();
}

TEST_F(SmithyWays, WhoWorksThereIsDrivenOutAndAShiftIsFinishedForGold) {
    enter();
    enterTown();
    press(fire(false)->Button_act);
    fightOut();
    ASSERT_TRUE(comes([this] { return own(); })) << practice.log();
    const auto gold = l_profile->role->getGold();
    // At the player's own fire, this button offers to finish the shift, and gold is spent after
    // the confirmation.
    press(own()->Button_act);
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([] { return l_profile->gong->getSelfCityInfo().cityId == 0; })) << "it is asked about once " << practice.log();
    EXPECT_LT(l_profile->role->getGold(), gold);
}

}  // namespace
