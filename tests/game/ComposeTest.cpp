/*
 * Checks what becomes of things in the bag: books that heroes read, fragments that are made into
 * heroes or equipment, boxes, and gifts to choose from. The test with GameTest fills the bag
 * itself and looks only at the requests that are sent. Those with PracticeTest let a practice
 * server answer, so they wait with comes() and compare the profile with counts taken before the
 * tap.
 */
#include "BackpackUse.ui.h"
#include "Backpackmain.ui.h"
#include "BagSelectOnePopup.ui.h"
#include "GameTest.h"
#include "GlobalCount.ui.h"
#include "GlobalHeCheng.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "mvc/instance/command/Command.h"
#include "network/hero.h"
#include "network/item.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"
#include "profile/RoleProperty.h"

TEST_F(PracticeTest, ABookIsForWhoeverThePlayerHasChosen) {
    enter();
    constexpr int book = 234;
    const int64_t leader = l_profile->hero->getLeaderHero().heroUUID;  // who can't learn: no hero is better than the player
    auto* dialog = GameTest::open(BackpackUse{book, leader});
    EXPECT_FALSE(dialog->Button_yes->isEnabled()) << "nobody else gets it unasked";
    EXPECT_EQ(dialog->Text_hero->getString(), "Tap the hero who shall read it.");
    // The cell is looked up at each call, so after askAgain() the check sees the row as it is then
    // and not a cell from before.
    const auto head = [&] { return cells<Item>(dialog->Row_heroes).at(1); };
    tap(head()->itemimg);
    dialog->askAgain();
    EXPECT_TRUE(head()->Image_choose->isVisible());
    EXPECT_TRUE(dialog->Button_yes->isEnabled());

    // The list is built before the loop starts, so its second value is the level the player had
    // before it was set to 1. At level 1 the button goes off. Back at the old level it is on again
    // without another tap, so the choice has been kept.
    for (const int level : {1, l_profile->role->getLevel()}) {
        setRole(RoleProperty::LEVEL, level);
        dialog->askAgain();
        EXPECT_EQ(dialog->Button_yes->isEnabled(), level > 1) << "whoever can learn again is still the one";
    }
}

// Heroes are made by the fragment's number, equipment by its place in the bag.
TEST_F(GameTest, SeveralThingsAreMadeAtOnce) {
    setBag(Profile_Bag::HERO_FRAGMENT, {{.templateId = 61001, .count = 1000}});
    setBag(Profile_Bag::EQUIP_FRAGMENT, {{.templateId = 40412, .count = 1000}});
    // The most that can be made is a fraction. Adding ten stops at the whole part, so 7.6 gives 7.
    auto* heroes = open(GlobalHeCheng{.id = 61001, .type = 2, .max = 7.6});
    tap(heroes->Node_count->Button_add10);
    tap(heroes->Button_yes);
    EXPECT_TRUE(sent(CG_BATCH_COMPOSITION_HERO{61001, 7}));
    l_loadingView->removeLoading();  // the server has answered something
    // The loading view is gone, so it can't be what holds back the second request. The bag still
    // has its 1000 fragments, and the same order must not go out again for them.
    heroes = open(GlobalHeCheng{.id = 61001, .type = 2, .max = 7.6});
    tap(heroes->Node_count->Button_add10);
    tap(heroes->Button_yes);
    EXPECT_FALSE(sent(CG_BATCH_COMPOSITION_HERO{61001, 7})) << "the fragments haven't gone yet";

    // Equipment goes out with indexInBag, here 5, and not with the template id. The count begins
    // at 1.
    tap(open(GlobalHeCheng{.id = 40412, .type = 2, .max = 3, .indexInBag = 5})->Button_yes);
    EXPECT_TRUE(sent(CG_BATCH_EQUIP_COMPOSITION{5, 1}));
    // Half a thing can't be made, so the button is off when max is below 1.
    EXPECT_FALSE(open(GlobalHeCheng{.id = 40412, .type = 2, .max = 0.5})->Button_yes->isEnabled());
}

TEST_F(PracticeTest, FragmentsInTheBagBecomeHeroes) {
    enter();
    constexpr int keepsakes = 4;
    auto* bag = GameTest::open(Backpackmain{});
    // Tabs are counted from 0, so the fourth is at 3.
    tap(cells<GlobalTab>(bag).at(keepsakes - 1)->Button_1);
    // Returns a copy of the first entry, so the count in before stays as it was while the bag
    // changes.
    const auto fragments = [] { return l_profile->bag->getBagListByType(Profile_Bag::HERO_FRAGMENT).at(0); };
    const auto before = fragments();
    const int hero = item_ItemTemplateVO.getComposeTargetId(before.templateId), owned = l_profile->hero->getCurHaveHeroCount(hero);
    tap(cells<Item>(bag->ListView_1).at(0)->itemimg);
    tap(bag->Button_use);
    // The order is given only now, so that the connection breaks on the answer to the composition
    // and not on an earlier change of the bag.
    practice.obey("cut GC_ITEM_UPDATE");
    tap(opened<GlobalHeCheng>()->Button_yes);
    ASSERT_TRUE(comes([] { return !isInGame() && isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);  // connects again
    // Exactly one more hero is asked for: the composition must not be lost with the connection,
    // nor be made twice after it.
    EXPECT_TRUE(comes([&] { return isInGame() && l_profile->hero->getCurHaveHeroCount(hero) == owned + 1; })) << practice.log();
    EXPECT_LT(fragments().count, before.count);
}

TEST_F(PracticeTest, ThingsAreUsedOutOfTheBag) {
    enter();
    auto* bag = GameTest::open(Backpackmain{});
    const auto owned = [](int id) { return l_profile->bag->getItemCount(id); };
    const auto tapThing = [&](int id) {
        advance(1);
        const auto things = l_profile->bag->getBagListByType(Profile_Bag::PRIM);
        // The cell has the same place as the thing has in the bag's list, so this holds only while
        // the screen shows that list in the same order. The second's wait above lets the screen
        // catch up after the last thing was used.
        tap(cells<Item>(bag->ListView_1).at(std::ranges::find(things, id, &BagItem::templateId) - things.begin())->itemimg);
        tap(bag->Button_use);
    };

    constexpr int box = 323, choice = 331, book = 234;
    tapThing(box);
    tap(opened<BackpackUse>()->Node_count->Button_add10);
    tap(opened<BackpackUse>()->Button_yes);
    // All boxes are used in one go. With none left the dialog closes by itself, before the rewards
    // are looked at.
    EXPECT_TRUE(comes([&] { return owned(box) == 0 && !isOpen("BackpackUse") && isOpen("GlobalBonus"); })) << practice.log();
    l_command->destoryModule("GlobalBonus");

    // Adds up all kinds of fragments, as the test doesn't say which hero it takes.
    const auto keepsakes = [] {
        int64_t all = 0;
        for (const BagItem& kind : l_profile->bag->getBagListByType(Profile_Bag::HERO_FRAGMENT)) all += kind.count;
        return all;
    };
    const int64_t before = keepsakes();
    tapThing(choice);
    tap(opened<BagSelectOnePopup>()->Button_take);  // a hero whom one has leaves these
    EXPECT_TRUE(comes([&] { return owned(choice) == 0 && keepsakes() > before && isOpen("GlobalBonus"); })) << practice.log();
    l_command->destoryModule("GlobalBonus");

    // There are several books and just one is read, so the count goes down by one. Unlike with the
    // boxes, the dialog stays open for the rest.
    const auto books = owned(book);
    tapThing(book);
    tap(cells<Item>(opened<BackpackUse>()->Row_heroes).at(0)->itemimg);
    tap(opened<BackpackUse>()->Button_yes);
    EXPECT_TRUE(comes([&] { return owned(book) == books - 1; })) << practice.log();
    EXPECT_TRUE(isOpen("BackpackUse")) << "there are more";
}
