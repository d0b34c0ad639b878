/*
 * Plays through the weapon atlas, whose halls take weapons into their places, are fed with
 * fragments, rise by stars and strengthen the heroes. The tests on WeaponAtlasTest act as the
 * server themselves: a message fills the profile, taps on a page follow, and what counts is the
 * request sent, the text shown or the window opened. Taps on fragments are gathered on the page
 * for a moment before they are sent, so the order of taps, advance() and tell() decides what a
 * test sees. The PracticeTest cases at the end wait with comes() for answers instead of writing
 * them.
 */
#include "AttributeList.ui.h"
#include "GameTest.h"
#include "GlobalHeadUP.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "WeaponBookGroupMainIN.ui.h"
#include "WeaponBookGroupMainOut.ui.h"
#include "WeaponBookGroupView.ui.h"
#include "WeaponPicture.ui.h"
#include "Weaponsalelist.ui.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/scene/Director.h"
#include "network/Session.h"
#include "network/system.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Weapon.h"

namespace {

// hall and gallery are atlas ids, which count from 1. The last three are fragments: the bags below
// give the two bright ones quality 8 and gilt quality 9.
constexpr int sword = 50000, hall = 1, gallery = 3, brightSword = 52801, brightHammer = 52802, gilt = 52901;
using Atlas = GCUpdateGodWeaponAtlasInfoMessage::GodWeaponAtlasMsgInfo;

// The two weapons in the bag differ in nothing but their uuid, so a request shows which one was
// picked. Their indexes follow their order, 1 for "a" and 2 for "b", and a hall's slot names a
// weapon by that index.
struct WeaponAtlasTest : GameTest {
    using GameTest::open;

    WeaponAtlasTest() {
        setBag(Profile_Bag::WEAPON, {{.uuid = "a", .templateId = sword + 9, .quality = 9, .starLv = 4},
                                     {.uuid = "b", .templateId = sword + 9, .quality = 9, .starLv = 4}});
    }
    static void fragments(std::vector<BagItem> items) { setBag(Profile_Bag::WEAPONCHIP, std::move(items)); }
    // Gives the server's word about one hall. It also takes away the loading view, which a request
    // made just before may have left over the page.
    void tell(Atlas atlas) {
        receive(GCUpdateGodWeaponAtlasInfoMessage{{std::move(atlas)}});
        l_loadingView->removeLoading();
    }
    static WeaponBookGroupFragment::Control* icon(ui::Node* page, int place) { return cells<WeaponBookGroupFragment>(page).at(place); }
    static void tapIcon(ui::Node* page, int place) { tap(icon(page, place)->Panel_touch); }
    // Leaves the finger down when it returns, so that a test can let messages arrive meanwhile;
    // letGo() has to follow. The point lies in the icon's own coordinates and is turned into those
    // of the screen.
    static void hold(ui::Node* page, int place, float seconds) {
        ui::director().press(icon(page, place)->convertToScreen({40, 40}));
        advance(seconds);
    }
    static void letGo() { ui::director().touches.release({}); }
};

TEST_F(WeaponAtlasTest, AHallShowsItsStars) {
    // Star pictures count from 0, so 3 stars light Image_[2] but not Image_[3]. With maxStar 5 the
    // locks are off up to Image_suo[4], and Image_suo[5] is the first that stays.
    tell({.atlasId = gallery, .slot = {1, 2}, .activate = true, .star = 3, .maxStar = 5});
    auto* atlas = open(WeaponBookGroupMainOut{});
    const auto* card = cells<WeaponBookGroupCell>(atlas).at(gallery - 1);
    auto* stars = card->Node_stars;
    EXPECT_TRUE(stars->Image_[2]->isVisible());
    EXPECT_FALSE(stars->Image_[3]->isVisible() || stars->Image_suo[4]->isVisible());
    EXPECT_TRUE(stars->Image_suo[5]->isVisible());
    press(card->Image_130);
    EXPECT_TRUE(isOpen("WeaponBookGroupMainIN"));
}

TEST_F(WeaponAtlasTest, WeaponsGoIntoPlacesAndLeaveThoseWhereTheyAre) {
    // In slot, -1 is an empty place and 2 is the bag index of "b". Two entries mean two places, so
    // Node_slot[2] is hidden.
    tell({.atlasId = gallery, .slot = {-1, 2}});
    auto* page = open(WeaponBookGroupMainIN{gallery});
    EXPECT_FALSE(page->Node_slot[2]->isVisible());
    EXPECT_TRUE(page->Node_slot[1]->Image_63->isVisible());
    // Taps the first place of the hall whichever weapon is wanted; place is the row in the list
    // that opens then.
    const auto choose = [&](int place) {
        press(page->Node_slot[0]->Image_141);
        press(cells<WeaponsalelistCell>(opened<Weaponsalelist>()).at(place)->Button_16);
    };
    choose(1);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_ATLAS_SLOT_OPERATION{gallery, 0, 1, 1, "a"}));
    // Row 0 is "b", which already lies in this hall. Choosing it takes it out, and the request
    // names the place where it lies, 1, not the place 0 that was tapped.
    choose(0);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_ATLAS_SLOT_OPERATION{gallery, 1, 2, 2, "b"}));
    press(page->Button_Up50);
    EXPECT_EQ(floatingText(), "Put weapons into all places of this hall first.");

    // No weapon in the bag has index 77, so the place must look empty although its slot isn't -1.
    tell({.atlasId = gallery, .slot = {1, 77}});
    EXPECT_TRUE(page->Node_slot[1]->Button_9->isVisible()) << "nothing lies there";
    tap(page->Node_BtnBack->Btn_back);
    // The list of weapons takes its hall from this field, so it has to be cleared when the page
    // closes.
    EXPECT_EQ(l_profile->weapon->weapon_atlas_curatlasId, 0);
}

TEST_F(WeaponAtlasTest, AHallShowsWhatIsInTheBagWhicheverIsToldFirst) {
    fragments({{.templateId = brightSword, .count = 9, .quality = 8}});
    tell({.atlasId = hall, .slot = {1}, .activate = true, .maxStar = 5});
    auto* page = open(WeaponBookGroupMainIN{hall});
    tapIcon(page, 0);
    advance(1);
    // The atlas message comes first here: the fragment is already counted as fed while the bag
    // still says 9. When the bag follows with 8, the icon must show 8; 7 would mean that the tap
    // was taken off twice.
    tell({.atlasId = hall, .slot = {1}, .activate = true, .maxStar = 5, .costFragmentCount = 1});
    receive(GCItemUpdateMessage{{.bagId = Profile_Bag::WEAPONCHIP, .index = 1, .templateId = brightSword, .count = 8, .quality = 8}});
    EXPECT_EQ(icon(page, 0)->Item_1->Text_num->getString(), "8");
}

TEST_F(WeaponAtlasTest, EachTapFeedsAFragment) {
    // Indexes are 1 to 4 in this order, but the page sorts by quality first and then by the higher
    // id: the hammer's (index 3) come first, then the sword's (index 2).
    fragments({{.templateId = gilt, .count = 9, .quality = 9},
               {.templateId = brightSword, .count = 9, .quality = 8},
               {.templateId = brightHammer, .count = 4, .quality = 8},
               {.templateId = 52701, .count = 9, .quality = 7}});
    tell({.atlasId = hall, .slot = {1}, .activate = true, .maxStar = 5, .costFragmentCount = 4});
    auto* page = open(WeaponBookGroupMainIN{hall});
    EXPECT_EQ(cells<WeaponBookGroupFragment>(page).size(), 3) << "dark ones are too plain";
    const auto progress = [&] { return page->ProjectNode_17->Text_binglijuti[0]->getString(); };
    // A fragment gives 2 attack and the first star takes 10 of them, so 4 fragments read "+8 /
    // +20". Two taps make 6, hence +12 before anything is sent.
    EXPECT_EQ(progress(), "+8 / +20");
    tapIcon(page, 0), tapIcon(page, 0);
    EXPECT_EQ(progress(), "+12 / +20");
    advance(0.5f);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_ATLAS_EAT_FRAGMENT{hall, {3}, {2}})) << "the hammer's, whose number is higher";
    EXPECT_EQ(progress(), "+12 / +20") << "until the server answers";
    // The answer contains the two fragments that were waiting, so they must stop counting as
    // waiting. Otherwise 6 + 2 would show +16.
    tell({.atlasId = hall, .slot = {1}, .activate = true, .maxStar = 5, .costFragmentCount = 6});
    EXPECT_EQ(progress(), "+12 / +20");

    // A held finger goes on feeding by itself. There are 9 of the sword's fragments, but the star
    // has 6 of 10, so feeding has to stop after 4.
    hold(page, 1, 0.7f);
    tell({.atlasId = hall, .slot = {1}, .activate = true, .maxStar = 5, .costFragmentCount = 6});
    advance(1);
    EXPECT_EQ(progress(), "+20 / +20") << "an answer doesn't take the icon away from the finger";
    letGo();
    EXPECT_TRUE(sent(CG_GOD_WEAPON_ATLAS_EAT_FRAGMENT{hall, {2}, {4}}));
    EXPECT_EQ(floatingText(), "This star is full. It can rise now.");
    advance(1);
    press(page->Button_Up50);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_ATLAS_LEVEL_UP_STAR{hall}));
    // A refusal drops the 4 that were shown in advance, and the page falls back to the 6 the
    // server last told of.
    receive(GCFailedMsgMessage{});
    EXPECT_EQ(progress(), "+12 / +20") << "the server didn't want them";
}

TEST_F(WeaponAtlasTest, FragmentsOfWeaponsInUseAreFedOnlyWhenThePlayerSaysSo) {
    fragments({{.templateId = gilt, .count = 9, .quality = 9}});
    auto* page = open(WeaponBookGroupMainIN{hall});
    EXPECT_FALSE(icon(page, 0)->Image_used->isVisible());
    // Slot 1 now holds "a", a weapon of the kind that gilt belongs to; from then on these
    // fragments count as in use.
    tell({.atlasId = hall, .slot = {1}, .activate = true, .maxStar = 5});
    EXPECT_TRUE(icon(page, 0)->Image_used->isVisible());
    tapIcon(page, 0);
    press(opened<Globalyesorno>()->Button_no);
    advance(1);
    EXPECT_FALSE(sent(CG_GOD_WEAPON_ATLAS_EAT_FRAGMENT{hall, {1}, {1}}));
    tapIcon(page, 0);
    press(opened<Globalyesorno>()->Button_yes);
    tapIcon(page, 0);
    EXPECT_FALSE(isOpen("Globalyesorno"));
    advance(1);
    // The tap that raised the question is fed once the player agrees, and the next one goes
    // through without asking: 1 + 1 = 2.
    EXPECT_TRUE(sent(CG_GOD_WEAPON_ATLAS_EAT_FRAGMENT{hall, {1}, {2}}));
}

TEST_F(WeaponAtlasTest, WhatWasFedIsSentOnlyWhileItIsThere) {
    const std::vector<BagItem> bag{{.templateId = brightSword, .count = 9, .quality = 8}};
    fragments(bag);
    tell({.atlasId = hall, .slot = {1}, .activate = true, .maxStar = 5});
    auto* page = open(WeaponBookGroupMainIN{hall});
    tapIcon(page, 0);
    // Leaves before the gathering time is over; closing the page has to send at once what is still
    // waiting.
    tap(page->Node_BtnBack->Btn_back);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_ATLAS_EAT_FRAGMENT{hall, {1}, {1}})) << "the player didn't wait until it had arrived";

    page = open(WeaponBookGroupMainIN{hall});
    press(icon(page, 0)->Panel_touch);
    // The hammer's fragments now have index 1, where the sword's were. A request holds just index
    // and count, so sending it would feed the wrong ones.
    fragments({{.templateId = brightHammer, .count = 9, .quality = 8}});
    advance(1);
    // The same request was found above, so this check relies on sent() not finding one request
    // twice.
    EXPECT_FALSE(sent(CG_GOD_WEAPON_ATLAS_EAT_FRAGMENT{hall, {1}, {1}})) << "others lie there now";
    EXPECT_EQ(page->ProjectNode_17->Text_binglijuti[0]->getString(), "+0 / +20");
}

TEST_F(WeaponAtlasTest, ManyFragmentsAreFedAtOnce) {
    std::vector<AtlasFragment> chosen;
    // The flag after the item marks fragments of weapons in use, which are taken only with the box
    // ticked.
    const std::vector<AtlasFragment> all{{{.index = 1, .templateId = brightHammer, .count = 30}},
                                         {{.index = 2, .templateId = brightSword, .count = 40}},
                                         {{.index = 3, .templateId = gilt, .count = 5}, true}};
    const auto counts = [&](int needed, bool withThoseInUse) {
        auto* dialog = open(WeaponBookGroupViewUp50{all, needed, [&](auto& fragments) { chosen = fragments; }});
        if (withThoseInUse) press(dialog->CheckBox_1);
        press(dialog->Button_yes);
        std::vector<int> counts;
        for (const auto& fragment : chosen) counts.push_back(fragment.item.count);
        return counts;
    };
    // Fragments are taken in the order of the list until the need is met: 30 and then 20 of the
    // 40. A need of 90 takes whatever is allowed, 70 without the gilt ones and 75 with them.
    EXPECT_EQ(counts(50, false), (std::vector{30, 20}));
    EXPECT_EQ(counts(90, false), (std::vector{30, 40}));
    EXPECT_EQ(counts(90, true), (std::vector{30, 40, 5}));
    EXPECT_EQ(counts(7, true), std::vector{7});
    // With nothing to feed the button is off, so the null callback can't be reached through it.
    EXPECT_FALSE(open(WeaponBookGroupViewUp50{{}, 50, nullptr})->Button_yes->isEnabled());
}

TEST_F(WeaponAtlasTest, AStarRisesWithTheFragmentThatIsStillOnItsWay) {
    fragments({{.templateId = brightSword, .count = 9, .quality = 8}});
    tell({.atlasId = hall, .slot = {1}, .activate = true, .maxStar = 5, .costFragmentCount = 9});
    auto* page = open(WeaponBookGroupMainIN{hall});
    tapIcon(page, 0);
    // 9 told and 1 waiting make the 10 of the first star. The button must send the waiting
    // fragment as well, or the server would see one too few.
    tap(page->Button_Up50);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_ATLAS_EAT_FRAGMENT{hall, {1}, {1}}));
    EXPECT_TRUE(sent(CG_GOD_WEAPON_ATLAS_LEVEL_UP_STAR{hall}));

    // At the last star fragments still count up to 60, so one more fits after 59.
    tell({.atlasId = hall, .slot = {1}, .activate = true, .star = 5, .maxStar = 5, .costFragmentCount = 59});
    tapIcon(page, 0);
    advance(1);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_ATLAS_EAT_FRAGMENT{hall, {1}, {1}})) << "the last one that this hall takes";
}

TEST_F(WeaponAtlasTest, AStarThatHasMoreThanItNeedsCanRise) {
    // 12 is above the 10 needed; the test for a full star must not ask for exactly 10.
    tell({.atlasId = hall, .slot = {1}, .activate = true, .maxStar = 5, .costFragmentCount = 12});
    auto* page = open(WeaponBookGroupMainIN{hall});
    press(page->Button_Up50);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_ATLAS_LEVEL_UP_STAR{hall}));
    tell({.atlasId = hall, .slot = {1}, .activate = true, .star = 5, .maxStar = 5, .costFragmentCount = 60});
    EXPECT_TRUE(page->Text_1190->isVisible());
    EXPECT_FALSE(page->Button_Up50->isVisible());
}

TEST_F(WeaponAtlasTest, AllFragmentsStrengthenButOnlyTheLastStar) {
    auto* page = open(WeaponBookGroupMainIN{hall});
    const auto gains = [&] {
        press(page->Button_18);
        std::string text;
        for (auto* line : cells<AttributeListCell>(opened<WeaponBookGroupViewShuxing>())) text += line->Text_now->getString() + " ";
        press(opened<WeaponBookGroupViewShuxing>()->Button_close);
        return text;
    };
    EXPECT_EQ(gains(), "");
    tell({.atlasId = hall, .slot = {1}, .activate = true, .star = 2, .maxStar = 5, .costFragmentCount = 7});
    // The second number fits 20 for each of the same 37 fragments: 740.
    EXPECT_EQ(gains(), "+174 +740 ") << "2 attack for each of 10, 20 and 7 fragments, and 100 for the second star";
    // Here the 7 fragments beyond the second star drop out: 30 fragments give 60 attack and 600 of
    // the other value, which leaves 50 attack for the one star allowed.
    tell({.atlasId = hall, .slot = {1}, .activate = true, .star = 2, .maxStar = 1, .costFragmentCount = 7});
    EXPECT_EQ(gains(), "+110 +600 ") << "its weapon allows only one star";
}

TEST_F(WeaponAtlasTest, AHallCanBeEmptied) {
    tell({.atlasId = hall});
    auto* page = open(WeaponBookGroupMainIN{hall});
    press(page->Button_reset);
    EXPECT_EQ(floatingText(), "Nothing was fed to this hall yet.");
    tell({.atlasId = hall, .bonusInfos = {{2, brightSword, 12}}});
    press(page->Button_reset);
    press(opened<WeaponBookGroupViewReset>()->Button_yes);
    // Without gold a question opens above the reset dialog, which has to stay, since the same
    // button is pressed again below once there is gold.
    EXPECT_FALSE(sent(CG_GOD_WEAPON_ATLAS_RESET{hall})) << "he has no gold";
    press(opened<Globalyesorno>()->Button_no);
    setRole(Profile_Role::GOLDOFCHARGE, 100);
    press(opened<WeaponBookGroupViewReset>()->Button_yes);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_ATLAS_RESET{hall}));
    EXPECT_FALSE(isOpen("WeaponBookGroupViewReset"));
}

TEST_F(PracticeTest, AHallStrengthensAllHeroes) {
    enter();
    const auto power = [] { return l_profile->role->getBattlePower(); };
    const auto told = [] { return l_profile->weapon->getWeaponAtlaById(hall); };
    auto* page = GameTest::open(WeaponBookGroupMainIN{hall});
    tap(page->Node_slot[0]->Image_141);
    tap(cells<WeaponsalelistCell>(opened<Weaponsalelist>()).at(0)->Button_16);
    // Feeding needs an active hall, so the rest waits for the server to confirm the weapon.
    ASSERT_TRUE(comes([&] { return told()->activate; })) << practice.log();

    const auto before = power();
    tap(cells<WeaponBookGroupFragment>(page).at(0)->Panel_touch);
    EXPECT_TRUE(comes([&] { return told()->costFragmentCount == 1 && power() > before; }));
    tap(page->Button_Up50);
    // While the star isn't full, Button_Up50 opens the dialog for many fragments. One is fed
    // already, so 9 more reach 10, and the next press of the same button raises the star.
    tap(opened<WeaponBookGroupViewUp50>()->Button_yes);
    EXPECT_TRUE(comes([&] { return told()->costFragmentCount == 10; }));
    // Read after the tenth fragment is confirmed, so that the star has to account for the rise.
    const auto withoutStar = power();
    tap(page->Button_Up50);
    EXPECT_TRUE(comes([&] { return told()->star == 1 && power() > withoutStar; }));
}

// What was fed is sent, or stays with the player; never both.
TEST_F(PracticeTest, FragmentsAreNotLostWithTheConnection) {
    enter();
    auto* page = GameTest::open(WeaponBookGroupMainIN{hall});
    tap(page->Node_slot[0]->Image_141);
    tap(cells<WeaponsalelistCell>(opened<Weaponsalelist>()).at(0)->Button_16);
    ASSERT_TRUE(comes([&] { return l_profile->weapon->getWeaponAtlaById(hall)->activate; })) << practice.log();
    const auto* fragment = l_profile->bag->getItemById(52804);
    // Copied as a number before the connection breaks, because the bag is filled anew afterwards.
    const int had = fragment->count;
    // Must be ordered before the tap, as the page sends the fragment on its own shortly after it.
    practice.obey("cut CG_GOD_WEAPON_ATLAS_EAT_FRAGMENT");
    tap(cells<WeaponBookGroupFragment>(page).at(0)->Panel_touch);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); }));
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([] { return session.isServerDataSyncDone() && !l_loadingView->isLoading(); })) << practice.log();
    // Holds for both outcomes: had - 1 in the bag and 1 in the hall, or had and 0.
    EXPECT_EQ(l_profile->bag->getItemCount(52804) + l_profile->weapon->getWeaponAtlaById(hall)->costFragmentCount, had);
}

}  // namespace
