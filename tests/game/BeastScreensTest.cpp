/*
 * Presses the buttons of the beast list and the recruit screen and waits with comes() until the
 * profile holds the answer. Both tests enter the game first, since what they check arrives only
 * after a request. Labels are read after the profile has changed.
 */
#include "AlertTxt.ui.h"
#include "Globalyesorno.ui.h"
#include "HolyanimalsList2.ui.h"
#include "HolyanimalsRecruitMainInner.ui.h"
#include "PracticeTest.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Holyanimal.h"

namespace {

struct BeastWays : PracticeTest {
    Profile_Holyanimal& beasts = *l_profile->holyanimal;
};

TEST_F(BeastWays, ABeastComesHomeAndGrows) {
    enter();
    auto* list = GameTest::open(HolyanimalsList2{});
    ASSERT_TRUE(comes([&] { return beasts.isHaveThisAnimal(501); })) << practice.log();
    // Cards stand in the order of beast ids from 501, so 502 is cell 1. The cells are fetched anew
    // on each call, so a card isn't kept from before a change.
    const auto cardOf = [&](int beast) { return cells<HolyanimalsListCell>(list).at(static_cast<size_t>(beast - 501)); };

    press(cardOf(502)->Button_compose);
    ASSERT_TRUE(comes([&] { return beasts.isHaveThisAnimal(502); })) << practice.log();
    EXPECT_EQ(cardOf(502)->Text_level->getString(), "Level 1 of 80");

    // Noted before the press, so that the wait compares with the old level, whatever it was.
    const int level = beasts.getAnimalLevel(501);
    press(cardOf(501)->Button_level);
    ASSERT_TRUE(comes([&] { return beasts.getAnimalLevel(501) > level; })) << practice.log();

    press(cardOf(502)->Button_help);
    advance(0.5f);
    const auto heroes = cells<BeastHelpHero>(opened<BeastHelp>());
    ASSERT_FALSE(heroes.empty());
    // The first hero offered has to be the first of the battle column.
    const int64_t hero = l_profile->formation->getBattleColumnList()[0].heroUuid;
    press(heroes[0]->Button_help);
    ASSERT_TRUE(comes([&] { return Profile_Holyanimal::getHeroOf(502) == hero; })) << practice.log();
    EXPECT_EQ(Profile_Holyanimal::getHeroOf(501), 0) << "one beast for each hero";
    EXPECT_EQ(cardOf(502)->Button_help->getString().substr(0, 6), "Helps ");
}

TEST_F(BeastWays, CallsAreFreeAtFirst) {
    enter();
    auto* calls = GameTest::open(HolyanimalsRecruitMainInner{});
    ASSERT_TRUE(comes([&] { return calls->Call_good->Text_free->getString() == "Free today: 1"; })) << practice.log();
    press(calls->Call_good->Button_1);
    ASSERT_TRUE(comes([&] { return beasts.getTotalRecruitCount().senior == 1; })) << practice.log();
    EXPECT_FALSE(beasts.getResultPieceList().empty());
    EXPECT_EQ(calls->Call_good->Text_free->getString(), "Free today: 0");
}

}  // namespace
