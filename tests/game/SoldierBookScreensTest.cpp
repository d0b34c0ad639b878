/*
 * Drives the windows of the soldier books against the practice server: taking a book off a hero
 * and giving another, making one of pages, and setting, merging and taking out souls. Presses go
 * to the controls, and the outcome is read from the store or from the window once comes() has seen
 * it arrive. openScreen() has to run first in a test, since it sets the screen pointer that the
 * rest uses.
 */
#include <algorithm>

#include "GBBookbag.ui.h"
#include "GBMain.ui.h"
#include "GBhunbag.ui.h"
#include "GBhunyijian.ui.h"
#include "PracticeTest.h"
#include "base/Services.h"
#include "brimvale/homemain/model/House.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_GbBook.h"

namespace {

// On the practice server, the player's own hero carries book 101 with a soul, and book 102 is free.
class SoldierBookScreensTest : public PracticeTest {
protected:
    void openScreen() {
        enter();
        houseOf("GBMain")->enter();
        screen = opened<GBMain>();
        ASSERT_TRUE(screen);
    }
    const Profile_GbBook& books = *l_profile->gbBook;
    GBMain::Control* screen = nullptr;
};

TEST_F(SoldierBookScreensTest, AHeroIsGivenAnotherBookAndOneIsMadeOfPages) {
    openScreen();
    EXPECT_EQ(screen->Text_name->getString(), "The Patient Wall");
    press(screen->Button_off);
    // The column for a hero without a book appears when the server has confirmed, so the next step
    // must wait for it.
    EXPECT_TRUE(comes([&] { return screen->Column_none->isVisible(); }));

    press(screen->Button_choose);
    auto shelf = cells<GBBook>(opened<GBBookbag>());
    press(shelf.at(0)->Button_give);
    EXPECT_FALSE(isOpen("GBBookbag"));
    EXPECT_TRUE(comes([&] { return screen->Column_book->isVisible(); }));
    EXPECT_EQ(screen->Text_name->getString(), "Nine Ways Round a Hill") << "the best of those that he has";

    EXPECT_TRUE(comes([&] { return books.isHaveCanMergeBookPiece(); }));
    press(screen->Button_books);
    // The bag was closed when the book was given, so its cells are fetched again from the new
    // window.
    shelf = cells<GBBook>(opened<GBBookbag>());
    const auto ready = std::ranges::find_if(shelf, [](auto* book) { return book->Button_make->isVisible(); });
    ASSERT_NE(ready, shelf.end());
    press((*ready)->Button_make);
    EXPECT_TRUE(comes([&] { return books.getGbDataById(103); }));
}

TEST_F(SoldierBookScreensTest, SoulsAreSetMergedAndTakenOut) {
    openScreen();
    // Reads the store at each call, so that a waiting comes() notices the change.
    const auto soulAt = [&](int hole) { return books.getGbSoulById(101)[hole]; };
    press(screen->Hole_[0]->Image_1);
    press(opened<GBhunbag>()->Button_merge);
    // The last digit is the level: merging turns a soul of level 1 into 81112.
    EXPECT_TRUE(comes([&] { return soulAt(0) == 81112; }));
    press(opened<GBhunbag>()->Button_out);
    // 0 stands for an empty hole.
    EXPECT_TRUE(comes([&] { return soulAt(0) == 0; }));
    const auto fitting = cells<GBSoul>(opened<GBhunbag>());
    for (auto* soul : fitting) EXPECT_TRUE(soul->Text_level->getString().starts_with("Aldermoor"));
    // at(0) also guards the loop above, which would pass on an empty list.
    press(fitting.at(0)->Button_set);
    EXPECT_TRUE(comes([&] { return soulAt(0) == 81121; }));
}

TEST_F(SoldierBookScreensTest, ABookIsOfferedNoSecondSoulOfAKind) {
    openScreen();
    const auto offered = [this] {
        // Waits for a first cell, and gives 0 if none comes.
        return comes([] { return !cells<GBSoul>(opened<GBhunbag>()).empty(); }) ? cells<GBSoul>(opened<GBhunbag>()).size() : 0u;
    };
    press(screen->Hole_[0]->Image_1);
    EXPECT_EQ(offered(), 2u) << "its own kind, and another one";
    // The window is removed so that the next press opens it for the other hole.
    l_command->destoryModule("GBhunbag");
    press(screen->Hole_[1]->Image_1);
    // The kind that sits in the first hole is no longer offered for the second.
    EXPECT_EQ(offered(), 1u);
}

TEST_F(SoldierBookScreensTest, AllSoulsMergeOnceThePlayerHasSeenWhatComesOfIt) {
    openScreen();
    press(screen->Button_souls);
    press(opened<GBhunbag>()->Button_all);
    EXPECT_TRUE(comes([&] { return isOpen("GBhunyijian"); }));
    // The preview has changed nothing yet: there is still more than one to merge.
    EXPECT_GT(l_profile->bag->getItemCount(82111), 1);
    press(opened<GBhunyijian>()->Button_yes);
    // Merging goes on through the levels, from 82111 up to 82113, until fewer than two of the
    // lowest are left.
    EXPECT_TRUE(comes([&] { return l_profile->bag->getItemCount(82111) < 2 && l_profile->bag->getItemCount(82113) > 0; }));
}

}  // namespace
