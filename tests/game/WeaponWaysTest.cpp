// What a player does with god weapons on the practice server, while the connection breaks off before each answer.
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "PracticeTest.h"
#include "WeaponBookGroupMainIN.ui.h"
#include "WeaponBookGroupMainOut.ui.h"
#include "WeaponBookGroupView.ui.h"
#include "WeaponDarkgoldrongzhu.ui.h"
#include "WeaponDarkgoldupstar.ui.h"
#include "WeaponMain.ui.h"
#include "WeaponMainView.ui.h"
#include "WeaponMainViewdetail.ui.h"
#include "WeaponPicture.ui.h"
#include "WeaponRankView.ui.h"
#include "WeaponShopMain.ui.h"
#include "Weaponaddlist.ui.h"
#include "Weaponjiangli.ui.h"
#include "Weaponsalelist.ui.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "network/Session.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Weapon.h"

namespace {

// Each test starts inside the game, because the constructor already calls enter(). The tests then
// go through real windows: they tap, lose the answer, come back, and compare the profile or the
// window with what the lost answer would have brought.
struct WeaponWays : PracticeTest {
    static constexpr int sword = 50000, hall = 1;
    using GameTest::open;

    WeaponWays() { enter(); }

    // The tap is answered, but the player hears of it only after he is back.
    void tapAndLose(ui::Node* button, const std::string& answer) {
        // The order to cut has to reach the practice server before the tap, or the answer could
        // slip through. The name is that of the message to be lost, so it must fit what the button
        // asks for.
        practice.obey("cut " + answer);
        tap(button);
        comeBack();
    }
    void comeBack() {
        // ASSERT_TRUE leaves only this function when it fails; the test that called it goes on
        // with its next line.
        ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);
        // Closing the question isn't enough: the data must be there again and the loading picture
        // gone before the test looks at anything.
        ASSERT_TRUE(comes([] { return session.isServerDataSyncDone() && !l_loadingView->isLoading(); })) << practice.log();
        // This condition never holds, so the wait runs to its limit of 1 and whatever still
        // follows the sync can arrive.
        comes([] { return false; }, 1);
    }
    // Gives the uuid of the first weapon made from this template, or an empty string when the
    // player has none.
    static std::string find(int templateId) {
        const auto weapons = WeaponModel::getWeaponlistById(templateId);
        return weapons.empty() ? "" : weapons.front().uuid;
    }
};

TEST_F(WeaponWays, AWeaponIsPutOnAndTakenOff) {
    auto* hub = open(WeaponMain{});
    // Reads the label anew at each call, so the same lambda serves before and after the reconnect.
    const auto worn = [&] { return cells<WeaponPicture>(hub).at(0)->Text_weaponname->getString(); };
    tap(cells<WeaponIcon>(hub).at(4)->weapon->itemimg);
    tapAndLose(cells<WeaponsalelistCell>(opened<Weaponsalelist>()).at(0)->Button_16, "GC_BATTLE_COLUMN_LIST");
    ASSERT_TRUE(isOpen("WeaponMain"));
    EXPECT_TRUE(comes([&] { return worn() == "Morrowedge"; })) << practice.log();

    tap(cells<WeaponMainView>(hub).at(0)->Image_337);
    tapAndLose(opened<WeaponMainViewdetail>()->Button_down, "GC_ITEM_UPDATE");
    ASSERT_TRUE(isOpen("WeaponMainViewdetail"));
    // With nothing left to take off, the button has to vanish from the window that stayed open.
    EXPECT_FALSE(opened<WeaponMainViewdetail>()->Button_down->isVisible());
    EXPECT_EQ(worn(), "");
}

TEST_F(WeaponWays, ADarkWeaponIsComposedGetsAStarAndTakesOverRows) {
    auto* storage = open(WeaponShopMain{});
    tap(storage->Button_29_Copy);
    // The count is kept from before the composition, since the test only asks that fragments were
    // spent, not how many.
    const auto fragments = l_profile->bag->getItemCount(52901);
    tap(cells<WeaponShopCellsuipian>(storage).at(0)->Button_2);
    tapAndLose(opened<Globalyesorno>()->Button_yes, "GC_GOD_WEAPON_DARK_GOLD_COMPOSITION");
    EXPECT_LT(l_profile->bag->getItemCount(52901), fragments);
    EXPECT_FALSE(storage->Button_29_Copy->isEnabled()) << "the player stays with the fragments";

    // The composed weapon is template 50000 + 7 = 50007. Its uuid can be looked up only now,
    // because it didn't exist before the composition.
    const auto dark = find(sword + 7);
    // Looks the cell up at each call instead of keeping a pointer, as the reconnect may come
    // between two uses.
    const auto stars = [] { return cells<WeaponDarkgoldupstar>(opened<WeaponMain>()).at(0); };
    open(WeaponMain{.uuid = dark, .tag = "AJStar"});
    tapAndLose(stars()->Button_up, "GC_ITEM_UPDATE");
    EXPECT_EQ(WeaponModel::getWeapon(dark).starLv, 1);
    // No cut this time. The first star came although its answer was lost, and a second tap shows
    // that the button doesn't go on waiting for that answer.
    tap(stars()->Button_up);
    EXPECT_TRUE(comes([&] { return WeaponModel::getWeapon(dark).starLv == 2; })) << "the button is free again" << practice.log();

    tap(opened<WeaponMain>()->Button_anjin_rongzhu);
    const auto inject = [] { return cells<WeaponDarkgoldrongzhu>(opened<WeaponMain>()).at(0); };
    tap(inject()->Panel_1);
    tap(cells<WeaponaddlistCell>(opened<Weaponaddlist2>()).at(0)->CheckBox_1);
    tap(opened<Weaponaddlist2>()->Button_1);
    tap(inject()->Button_up);
    tapAndLose(opened<Globalyesorno>()->Button_yes, "GC_ITEM_UPDATE");
    EXPECT_EQ(WeaponModel::getLianhuaCnt(dark), 1) << "the other one had no more";
    EXPECT_FALSE(inject()->Item_1->isVisible());
}

TEST_F(WeaponWays, AHallIsFedAndEmptied) {
    const auto told = [] { return l_profile->weapon->getWeaponAtlaById(hall); };
    auto* page = open(WeaponBookGroupMainIN{hall});
    tap(page->Node_slot[0]->Image_141);
    tapAndLose(cells<WeaponsalelistCell>(opened<Weaponsalelist>()).at(0)->Button_16, "GC_UPDATE_GOD_WEAPON_ATLAS_INFO");
    EXPECT_TRUE(page->Node_slot[0]->Image_63->isVisible());
    tap(page->Button_Up50);
    // The same button first opens a question, whose yes pays 10 fragments; once they are paid, the
    // next tap raises the star directly, without a question.
    tapAndLose(opened<WeaponBookGroupViewUp50>()->Button_yes, "GC_UPDATE_GOD_WEAPON_ATLAS_INFO");
    EXPECT_EQ(told()->costFragmentCount, 10);
    tapAndLose(page->Button_Up50, "GC_UPDATE_GOD_WEAPON_ATLAS_INFO");
    EXPECT_EQ(told()->star, 1);
    tap(page->Button_reset);
    tapAndLose(opened<WeaponBookGroupViewReset>()->Button_yes, "GC_UPDATE_GOD_WEAPON_ATLAS_INFO");
    EXPECT_EQ(told()->star, 0);
    // The profile and the page are checked separately, since the page could still show the old
    // star.
    EXPECT_FALSE(page->Node_stars->Image_[0]->isVisible());
}

TEST_F(WeaponWays, RanksAndRewardsComeAfterAll) {
    // Opening the window is itself what asks for the list, so there is no tap to lose and the cut
    // is ordered before open.
    practice.obey("cut GC_CROSS_GENERAL_RANK_LIST");
    auto* ranks = open(WeaponRankView{});
    comeBack();
    EXPECT_TRUE(comes([&] { return !cells<WeaponRankViewcell>(ranks).empty(); })) << practice.log();
    practice.obey("cut GC_DAILY_ACHIEVEMENT_BONUS_INFO");
    open(Weaponjiangli{});
    comeBack();
    EXPECT_TRUE(isOpen("Weaponjiangli"));
}

}  // namespace
