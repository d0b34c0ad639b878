#include "CwarChoose.ui.h"
#include "CwarCity.ui.h"
#include "CwarMainView.ui.h"
#include "Globalyesorno.ui.h"
#include "MapPlace.ui.h"
#include "PracticeTest.h"
#include "TownStreet.ui.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Leaving.h"
#include "profile/Profile_Cwar.h"

namespace {

struct CwarWays : PracticeTest {
    Profile_Cwar& war = *l_profile->cwar;

    void enterWar() {
        enter();
        GameTest::open(TownStreet{1});  // which must not cover the map
        GameTest::open(CwarMainView::module);
    }
    CwarCityControl* look(int city) {
        press(cells<MapPlace>(opened<CwarMainView>()).at(static_cast<size_t>(city) - 1));
        return opened<CwarCity>();
    }
};

// City 1 is the capital of country 1. The roads from there lead to 2 and 3, and from 2 to 11.
TEST_F(CwarWays, APlayerMarchesAndAttacks) {
    enterWar();
    ASSERT_TRUE(comes([this] { return war.getCharacterNowCity() == 1; })) << practice.log();
    EXPECT_EQ(cells<MapPlace>(opened<CwarMainView>()).at(0)->Text_note->getString(), "You are here");
    const auto* far = cells<MapPlace>(opened<CwarMainView>()).at(3);
    EXPECT_EQ(far->Text_note->getString(), "Highmere, too far");
    EXPECT_TRUE(far->Img_banner->isVisible());

    press(look(2)->Button_march);
    ASSERT_TRUE(comes([this] { return war.getCharacterNowCity() == 2; })) << practice.log();
    advance(1);
    EXPECT_FALSE(isOpen("CwarCity"));

    press(look(11)->Button_attack);
    fightOut();
    EXPECT_LT(war.getCharacterWorldInfo()->actionPoints, 30);
    ASSERT_TRUE(isOpen("CwarMainView"));
    leaveModule("CwarMainView");
    EXPECT_FALSE(isOpen("CwarMainView"));
    EXPECT_TRUE(isOpen("TownStreet")) << "where he has come from";
}

TEST_F(CwarWays, WhatALostConnectionWasToBringComesAfterwards) {
    const auto comeBack = [this] {
        ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);
        ASSERT_TRUE(comes(isInGame)) << practice.log();
    };
    practice.obey("cut GC_WORLD_INFO_LIST");
    enterWar();
    comeBack();
    ASSERT_TRUE(comes([this] { return war.getCharacterNowCity() == 1; })) << practice.log();
    advance(0.5f);

    practice.obey("cut GC_CHARACTER_WORLD_INFO");
    press(opened<CwarMainView>()->Button_points);
    tap(opened<Globalyesorno>()->Button_yes);
    comeBack();
    EXPECT_TRUE(comes([] { return opened<CwarMainView>()->Text_points->getString() == "40"; })) << "it was paid once";
}

TEST_F(CwarWays, NobodyFightsWithoutACountry) {
    practice.kill();
    practice.start({"--newcomers"});
    enterWar();
    ASSERT_TRUE(comes([] { return isOpen("CwarChoose"); })) << practice.log();
    leaveModule(CwarChoose::module);
    advance(0.5f);
    EXPECT_FALSE(isOpen("CwarChoose"));
    EXPECT_FALSE(isOpen("CwarMainView"));
    EXPECT_TRUE(isOpen("TownStreet")) << "from where he came";
    EXPECT_FALSE(war.isInCwar());

    GameTest::open(CwarMainView::module);
    ASSERT_TRUE(comes([] { return isOpen("CwarChoose"); })) << practice.log();
    press(opened<CwarChoose>()->Country_[0]->Button_join);
    EXPECT_TRUE(comes([this] { return war.getCharacterNowCity() == 1 && isOpen("CwarMainView"); })) << practice.log();
    EXPECT_FALSE(isOpen("CwarChoose"));
    EXPECT_TRUE(comes([this] { return war.isWorldQuestOpen(); })) << "he can take part";
}

}  // namespace
