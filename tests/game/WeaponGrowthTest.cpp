/*
 * Tests how weapons grow: common ones rise a stage by using up others, dark gold ones take levels,
 * stars and the rows of another weapon. Each growth page is a tab of WeaponMain, opened for one
 * uuid and one tag. The tests on WeaponGrowthTest fill the bag, choose fodder, check the request
 * and then, in some cases, send the changed weapon to see the page start afresh. The PracticeTest
 * cases do the same against a server that answers by itself, once with the connection cut in
 * between.
 */
#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "WeaponDarkgoldrongzhu.ui.h"
#include "WeaponDarkgoldupstar.ui.h"
#include "WeaponMain.ui.h"
#include "WeaponMainViewup.ui.h"
#include "Weaponaddlist.ui.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "network/godWeapon.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Role.h"

namespace {

// Adding a number gives the weapon of that quality: sword + 2 has quality 2. From 7 on the tests
// use the dark gold pages.
constexpr int sword = 50000;

struct WeaponGrowthTest : GameTest {
    using GameTest::open;

    static void own(std::vector<BagItem> weapons) { setBag(Profile_Bag::WEAPON, std::move(weapons)); }
    // The tag picks the tab and Page is the type expected in it; the two must fit, because the
    // first control of that type is taken.
    template <class Page>
    typename Page::Control* page(const std::string& weapon, const std::string& tag) {
        return cells<Page>(open(WeaponMain{.uuid = weapon, .tag = tag})).at(0);
    }
    // Works on its own copy, so the shared grown can be passed on. The caller has to set the index
    // of the weapon that is to be replaced.
    void change(BagItem weapon) {
        weapon.bagId = Profile_Bag::WEAPON;
        receive(GCItemUpdateMessage{weapon});
    }
};

// Constant because several tests start from it; those that need a variant copy it first.
const BagItem grown{.uuid = "grown", .index = 1, .templateId = sword + 2, .quality = 2, .stageExp = 100};

TEST_F(WeaponGrowthTest, WeaponsOfAKindRaiseAStage) {
    // Indexes run from 1 in this order: grown is 1, "a" to "e" are 2 to 6. The requests below name
    // fodder by them.
    own({grown,
         {.uuid = "a", .templateId = sword + 1, .quality = 1, .stageExp = 7},
         {.uuid = "b", .templateId = sword + 1, .quality = 1},
         {.uuid = "c", .templateId = sword + 2, .quality = 2},
         {.uuid = "d", .templateId = sword + 2, .quality = 2},
         {.uuid = "e", .templateId = sword + 2, .quality = 2}});
    auto* up = page<WeaponMainViewup>("grown", "SJ");
    EXPECT_FALSE(up->Button_up->isEnabled());
    EXPECT_EQ(up->Text_54->getString(), "Experience 100/480");
    // Fills the four places, with the simpler weapons first: "a", "b" and two of quality 2. That
    // makes 100 + 97 + 90 + 190 + 190 = 667, more than the 480 needed.
    press(up->Button_add);
    EXPECT_EQ(up->Text_54->getString(), "Experience 667/480")
        << "90 for each of quality 1 and 190 for quality 2, besides what they have themselves";
    // Place 1 held "b", so "a" and two of quality 2 remain chosen.
    press(up->Item_[1]->itemimg);
    EXPECT_TRUE(up->Button_choose[1]->isVisible()) << "what is tapped leaves its place";

    press(up->Button_choose[1]);
    auto* list = opened<Weaponaddlist>();
    // Five of the six weapons are offered, as the one being raised can't be its own fodder.
    EXPECT_EQ(cells<WeaponaddlistCell>(list).size(), 5);
    EXPECT_EQ(list->Text_16_Copy->getString(), "480");
    // "e" becomes the fourth. Row 1, which is "b", can't be ticked any more, but its other button
    // still tells the player why.
    press(cells<WeaponaddlistCell>(list).at(4)->CheckBox_1);
    EXPECT_FALSE(cells<WeaponaddlistCell>(list).at(1)->CheckBox_1->isEnabled());
    press(cells<WeaponaddlistCell>(list).at(1)->Button_choose);
    EXPECT_EQ(floatingText(), "Four weapons at a time are the most.");
    press(list->Button_1);

    press(up->Button_up);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_UP_STAGE{1, "grown", {2, 4, 5, 6}}));
    l_loadingView->removeLoading();
    // The answer is the same weapon with a new template, quality and experience. The page has to
    // notice it by itself and empty its places.
    auto higher = grown;
    higher.templateId = sword + 3, higher.quality = 3, higher.stageExp = 200;
    change(higher);
    EXPECT_EQ(up->Text_num->getString(), "2");
    EXPECT_TRUE(up->Button_choose[0]->isVisible());
    advance(1);
    EXPECT_FALSE(up->Button_up->isEnabled()) << "nothing is chosen now";
    // Quality 6 is the end of this way: the notice takes the place of the controls.
    higher.templateId = sword + 6, higher.quality = 6;
    change(higher);
    EXPECT_TRUE(up->Text_LvFull->isVisible());
    EXPECT_FALSE(up->Node_1->isVisible());
}

TEST_F(WeaponGrowthTest, FodderThatIsGoneIsNotSent) {
    own({grown, {.uuid = "a", .templateId = sword + 1, .quality = 1}, {.uuid = "b", .templateId = sword + 1, .quality = 1}});
    auto* up = page<WeaponMainViewup>("grown", "SJ");
    press(up->Button_add);
    // "a" vanishes after it was chosen. The request must hold just "b", which keeps index 3
    // although index 2 is free now.
    receive(GCRemoveItemMessage{.bagId = Profile_Bag::WEAPON, .index = 2});
    press(up->Button_up);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_UP_STAGE{1, "grown", {3}}));
}

// The dialogs above the page close before the answer counts, and it must not be filled anew then.
TEST_F(WeaponGrowthTest, WhatWasChosenStaysWhileAResultThatWaitsIsDropped) {
    auto refined = grown;
    // "prop" holds the rows the weapon has, "trans" a refining result not yet accepted. Raising
    // the stage would lose that result, hence the question.
    refined.extraInfo = R"({"gwSlots":{"prop":[[1,0,20]],"trans":[[1,0,21]]}})";
    own({refined, {.uuid = "a", .templateId = sword + 2, .quality = 2}, {.uuid = "b", .templateId = sword + 2, .quality = 2}});
    auto* up = page<WeaponMainViewup>("grown", "SJ");
    press(up->Button_choose[0]);
    for (int place : {0, 1}) press(cells<WeaponaddlistCell>(opened<Weaponaddlist>()).at(place)->CheckBox_1);
    press(opened<Weaponaddlist>()->Button_1);
    advance(1);
    press(up->Button_up);
    press(opened<Weaponlianhuayesorno>()->Button_no);
    advance(1);
    // After a no, nothing may be dropped, and the two weapons must still be chosen for the second
    // try.
    EXPECT_FALSE(sent(CG_GOD_WEAPON_CLEAR_TRANSMUTATION{1, "grown"}));
    press(up->Button_up);
    press(opened<Weaponlianhuayesorno>()->Button_yes);
    // One yes leads to two requests: the waiting result is cleared, and the stage is raised with
    // the same fodder.
    EXPECT_TRUE(sent(CG_GOD_WEAPON_CLEAR_TRANSMUTATION{1, "grown"}));
    EXPECT_TRUE(sent(CG_GOD_WEAPON_UP_STAGE{1, "grown", {2, 3}}));
}

TEST_F(WeaponGrowthTest, DarkGoldTakesLevelsForSilverAndStarsForFragments) {
    own({{.uuid = "dark", .templateId = sword + 7, .quality = 7, .starLv = 1}, {.uuid = "a", .templateId = sword + 5, .quality = 5}});
    auto* up = page<WeaponDarkgoldLevelup>("dark", "AJLevelUP");
    press(up->Button_add);
    press(up->Button_up);
    EXPECT_EQ(floatingText(), "You need more silver.");
    setRole(Profile_Role::SILVER, 1'000'000);
    // The fodder chosen before the refusal is still there, so more silver is enough to go on.
    press(up->Button_up);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_DARK_GOLD_UP_LEVEL{1, "dark", {2}}));

    auto* stars = page<WeaponDarkgoldupstar>("dark", "AJStar");
    press(stars->Button_up);
    EXPECT_EQ(floatingText(), "You need more fragments.");
    setBag(Profile_Bag::WEAPONCHIP, {{.templateId = 52701, .count = 40}});
    press(stars->Button_up);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_DARK_GOLD_UP_STAR{1, "dark"}));
}

TEST_F(WeaponGrowthTest, DarkGoldTakesOverRows) {
    // Builds a weapon's extraInfo. prop is inserted as it is and must be a JSON list; progress
    // becomes the fourth number of the practice row.
    const auto rows = [](const std::string& prop, int progress) {
        return R"({"gwSlots":{"prop":)" + prop + R"(},"bgSlot":{"practise":[[1,0,20,)" + std::to_string(progress) + "]]}}";
    };
    // The 0 in the middle of the other weapon's list is a place without a row. Taking over closes
    // that gap, so 33 and 44 land in the first two rows and the third has nothing to replace it.
    own({{.uuid = "dark", .templateId = sword + 7, .quality = 7, .extraInfo = rows("[[1,0,20],[1,0,20],[1,0,20]]", 0)},
         {.uuid = "other", .templateId = sword + 4, .quality = 4, .extraInfo = rows("[[1,0,33],0,[1,0,44]]", 0)}});
    // The variable has the same name as the helper and hides it already in its own initializer, so
    // this-> is needed.
    auto* page = this->page<WeaponDarkgoldrongzhu>("dark", "AJRL");
    const auto choose = [&] {
        press(page->Panel_1);
        auto* list = opened<Weaponaddlist2>();
        press(cells<WeaponaddlistCell>(list).at(0)->CheckBox_1);
        press(list->Button_1);
    };
    choose();
    EXPECT_EQ(page->Text_after[0]->getString(), "Attack +33");
    EXPECT_EQ(page->Text_after[1]->getString(), "Attack +44");
    EXPECT_EQ(page->Text_after[2]->getString(), "This row will be lost");
    press(page->Button_up);
    press(opened<Globalyesorno>()->Button_yes);
    // Two pairs of index and uuid: first the weapon that gains the rows, then the one that is
    // given up.
    EXPECT_TRUE(sent(CG_GOD_WEAPON_DARK_GOLD_INJECT{1, "dark", 2, "other"}));

    // The new state drops the choice. It also has practice progress of 30, and with that the page
    // must refuse to open the list.
    change({.uuid = "dark", .index = 1, .templateId = sword + 7, .quality = 7, .extraInfo = rows("[]", 30)});
    EXPECT_EQ(page->Text_after[0]->getString(), "Choose a weapon first");
    press(page->Panel_1);
    EXPECT_FALSE(isOpen("Weaponaddlist2")) << "practice would be lost";
}

TEST_F(PracticeTest, AWeaponIsRaisedByOthers) {
    enter();
    std::string weapon;
    for (const auto& one : l_profile->bag->getBagListDataByType(Profile_Bag::WEAPON).getItems())
        if (one.templateId == sword + 2) weapon = one.uuid;
    auto* up = cells<WeaponMainViewup>(GameTest::open(WeaponMain{.uuid = weapon, .tag = "SJ"})).at(0);
    tap(up->Button_add);
    tap(up->Button_up);
    // The fodder may be enough for a stage or may just add experience; both show that the server
    // took it.
    EXPECT_TRUE(comes([&] { return WeaponModel::getWeapon(weapon).quality == 3 || WeaponModel::getWeapon(weapon).stageExp > 0; }));
    // Waited for separately, since the bag can change before the page has emptied its places.
    EXPECT_TRUE(comes([&] { return up->Button_choose[0]->isVisible(); }));
}

TEST_F(PracticeTest, TheHubStaysWithItsWeaponWhenTheConnectionBreaksOff) {
    enter();
    std::string weapon;
    for (const auto& one : l_profile->bag->getBagListDataByType(Profile_Bag::WEAPON).getItems())
        if (one.templateId == sword + 2) weapon = one.uuid;
    // Looked up anew at each use, because the reconnect may build the page again and leave an old
    // pointer dangling.
    const auto page = [] { return cells<WeaponMainViewup>(opened<WeaponMain>()).at(0); };
    GameTest::open(WeaponMain{.uuid = weapon, .tag = "SJ"});
    tap(page()->Button_add);
    // The cut hits the answer, not the request: the server has raised the weapon while the client
    // doesn't know it yet.
    practice.obey("cut GC_ITEM_UPDATE");
    tap(page()->Button_up);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << "the connection is lost";
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return WeaponModel::getWeapon(weapon).quality == 3 || WeaponModel::getWeapon(weapon).stageExp > 0; }))
        << practice.log();
    // The condition can't come true, so this just lets time pass, in which a late message could
    // still close the hub or fill it wrongly.
    comes([] { return false; }, 2);
    ASSERT_TRUE(isOpen("WeaponMain"));
    EXPECT_FALSE(page()->Button_up->isEnabled()) << "what was chosen is used up";
    // Choosing again must work after the break, which shows that the page follows the new bag.
    tap(page()->Button_add);
    EXPECT_TRUE(page()->Button_up->isEnabled());
}

}  // namespace
