#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "WeaponMainViewdetail.ui.h"
#include "WeaponSellMain.ui.h"
#include "WeaponShopMain.ui.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "network/formation.h"
#include "network/godWeapon.h"
#include "network/hero.h"
#include "profile/Profile_Bag.h"

namespace {

constexpr int sword = 50000, hammer = 50100, darkSplinter = 52701;

struct WeaponStorageTest : GameTest {
    using GameTest::open;

    static void own(std::vector<BagItem> weapons) { setBag(Profile_Bag::WEAPON, std::move(weapons)); }
    static std::vector<std::string> uuids(ui::Node* screen) {
        std::vector<std::string> found;
        for (auto* cell : cells<WeaponShopCell>(screen)) found.push_back(cell->Text_number_Copy->getString());
        return found;
    }
};

std::string rows(int count) {
    std::string list;
    for (int i = 0; i < count; ++i) list += i ? ",[1,0,20]" : "[1,0,20]";
    return R"({"gwSlots":{"prop":[)" + list + "]}}";
}

TEST_F(WeaponStorageTest, TheBestWeaponsComeFirstAfterThoseThatAreWorn) {
    receive(GCHeroListMessage{1, {{.heroUUID = 1, .heroTempID = 61001}}});
    receive(GCBattleColumnListMessage{{{.index = 2, .heroUuid = 1, .godWeaponUuid = "worn"}}});
    own({{.uuid = "a", .templateId = sword + 3, .quality = 3, .score = 9, .extraInfo = rows(1)},
         {.uuid = "b", .templateId = sword + 3, .quality = 3, .score = 1, .extraInfo = rows(2)},
         {.uuid = "worn", .columnIndex = 2, .templateId = hammer + 1, .quality = 1, .weared = true, .extraInfo = rows(4)},
         {.uuid = "d", .templateId = sword + 7, .quality = 7, .extraInfo = rows(3)}});
    auto* storage = open(WeaponShopMain{});
    EXPECT_EQ(uuids(storage), (std::vector<std::string>{"4", "3", "2", "1"})) << "rows, before any answer has come";
    EXPECT_EQ(storage->Text_bagVol->getString(), "4/200");
    const auto* worn = cells<WeaponShopCell>(storage).at(0);
    EXPECT_TRUE(worn->Text_55->getString().ends_with(" wears it"));
    EXPECT_FALSE(cells<WeaponShopCell>(storage).at(1)->Button_1->isVisible());

    press(worn->Panel_itemwithnumber->itemimg);
    EXPECT_TRUE(isOpen("WeaponMainViewdetail"));
    receive(GCRemoveItemMessage{.bagId = Profile_Bag::WEAPON, .index = 4});
    advance(0.5f);
    EXPECT_EQ(uuids(storage), (std::vector<std::string>{"4", "2", "1"}));
}

TEST_F(WeaponStorageTest, WhoTakesWeaponsApartChoosesAmongDarkOnes) {
    own({{.uuid = "a", .templateId = sword + 6, .quality = 6},
         {.uuid = "b", .templateId = sword + 7, .quality = 7},
         {.uuid = "c", .templateId = sword + 9, .quality = 9, .weared = true}});
    auto* storage = open(WeaponShopMain{"selectWeapon"});
    EXPECT_FALSE(storage->Button_29->isVisible());
    EXPECT_EQ(storage->Text_bagVol->getString(), "3/200");
    const auto weapons = cells<WeaponShopCell>(storage);
    ASSERT_EQ(weapons.size(), 2);
    EXPECT_FALSE(weapons[0]->Button_1->isVisible()) << "somebody wears it";
    press(weapons[1]->Button_1);
    EXPECT_FALSE(isOpen("WeaponShopMain"));
}

TEST_F(WeaponStorageTest, EnoughFragmentsMakeAWeapon) {
    setBag(Profile_Bag::WEAPONCHIP,
           {{.templateId = darkSplinter + 1, .count = 59, .quality = 7}, {.templateId = darkSplinter, .count = 60, .quality = 7}});
    auto* storage = open(WeaponShopMain{});
    EXPECT_TRUE(sent(CG_GENERAL_HANDBOOK_INFO{1}));
    press(storage->Button_29_Copy);
    const auto first = [&] { return cells<WeaponShopCellsuipian>(storage).at(0); };
    EXPECT_EQ(first()->Text_number->getString(), "60/60");
    EXPECT_TRUE(cells<WeaponShopCellsuipian>(storage).at(1)->Button_1->isVisible()) << "tells where to get more";
    press(first()->Button_2);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_DARK_GOLD_COMPOSITION{2}));

    own({{.uuid = "a", .templateId = sword + 7, .quality = 7}});
    receive(GCGodWeaponDarkGoldCompositionMessage{2});
    EXPECT_TRUE(sent(CG_GENERAL_HANDBOOK_INFO{1})) << "it may have one more";
    receive(GCGainItemPopupMessage{});
    receive(GCGeneralHandbookInfoMessage{1, {sword + 7}});
    advance(0.5f);
    EXPECT_FALSE(storage->Button_29_Copy->isEnabled()) << "the player stays with the fragments";
    press(first()->Button_2);
    EXPECT_FALSE(sent(CG_GOD_WEAPON_DARK_GOLD_COMPOSITION{2}));
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_DARK_GOLD_COMPOSITION{2})) << "he wants another one";
}

TEST_F(WeaponStorageTest, TheHandbookRemembersWeaponsThatAreGone) {
    auto* storage = open(WeaponShopMain{});
    EXPECT_TRUE(sent(CG_GENERAL_HANDBOOK_INFO{1}));
    press(storage->Button_29);
    const auto set = [&] { return cells<WeaponTuJianCell2>(storage).at(0); };
    const auto dark = set()->Text_att01->getTextColor();
    const std::vector<int> had{sword + 4, hammer + 4, 50204};
    receive(GCGeneralHandbookInfoMessage{2, had});
    EXPECT_EQ(set()->Text_att01->getTextColor(), dark) << "this is another handbook";
    receive(GCGeneralHandbookInfoMessage{1, had});
    EXPECT_NE(set()->Text_att01->getTextColor(), dark);
    press(cells<WeaponTuJianCell>(storage).at(1)->Panel_Hero);
    EXPECT_TRUE(isOpen("WeaponMainViewdetail"));
}

struct WeaponSaleTest : WeaponStorageTest {
    WeaponSellMain::Control* sale;
    WeaponSaleTest() {
        own({{.uuid = "a", .templateId = sword + 1, .quality = 1},
             {.uuid = "b", .templateId = sword + 2, .quality = 2},
             {.uuid = "c", .templateId = sword + 2, .quality = 2},
             {.uuid = "d", .templateId = sword + 4, .quality = 4},
             {.uuid = "worn", .templateId = sword + 4, .quality = 4, .weared = true},
             {.uuid = "dark", .templateId = sword + 7, .quality = 7}});
        sale = open(WeaponSellMain{});
    }
    void toggle(int place) { press(cells<WeaponSellCell>(sale).at(place)->CheckBox_1); }
    std::string sum() const { return sale->Text_selectNum->getString() + " for " + sale->Text_getNum->getString(); }
};

TEST_F(WeaponSaleTest, WeaponsAreTickedOneByOneOrByStage) {
    EXPECT_EQ(cells<WeaponSellCell>(sale).size(), 4);
    press(sale->Button_sell);
    EXPECT_EQ(floatingText(), "Choose weapons first.");
    toggle(0), toggle(3), toggle(3);
    EXPECT_EQ(sum(), "1 for 8000");

    press(sale->Button_select);
    press(cells<WeaponTypeSellCell>(opened<WeaponTypeSell>()).at(0)->CheckBox_1);
    press(opened<WeaponTypeSell>()->Button_ok);
    EXPECT_EQ(sum(), "2 for 4000") << "these replace what was ticked by hand";
    EXPECT_FALSE(cells<WeaponSellCell>(sale).at(0)->CheckBox_1->isSelected());
    EXPECT_TRUE(cells<WeaponSellCell>(sale).at(1)->CheckBox_1->isSelected());
}

TEST_F(WeaponSaleTest, OnlyWhatWasChosenIsSoldWhereverItLiesByThen) {
    toggle(0), toggle(1), toggle(2), toggle(3);
    press(sale->Button_sell);
    receive(GCGainItemPopupMessage{});
    EXPECT_EQ(sum(), "0 for 0");
    own({{.uuid = "new", .templateId = sword + 5, .quality = 5},
         {.uuid = "d", .templateId = sword + 4, .quality = 4},
         {.uuid = "c", .templateId = sword + 2, .quality = 2, .weared = true}});
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_SALE{{2}}));

    receive(GCGainItemPopupMessage{});
    toggle(0);
    press(sale->Button_sell);
    own({});
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_FALSE(sent(CG_GOD_WEAPON_SALE{{1}})) << "nothing of it is left";
}

TEST_F(PracticeTest, FragmentsBecomeAWeaponAndSimpleOnesSilver) {
    enter();
    auto* storage = GameTest::open(WeaponShopMain{});
    tap(storage->Button_29_Copy);
    const auto count = [] { return l_profile->bag->getBagListDataByType(Profile_Bag::WEAPON).getItems().size(); };
    const auto weapons = count();
    tap(cells<WeaponShopCellsuipian>(storage).at(0)->Button_2);
    if (isOpen("Globalyesorno")) tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return count() == weapons + 1; }));

    auto* sale = GameTest::open(WeaponSellMain{});
    tap(cells<WeaponSellCell>(sale).at(0)->CheckBox_1);
    const auto silver = l_profile->role->getSilver();
    practice.obey("cut GC_GAIN_ITEM_POPUP");
    tap(sale->Button_sell);
    tap(opened<Globalyesorno>()->Button_yes);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << "the connection is lost";
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return l_profile->role->getSilver() > silver && count() == weapons; })) << practice.log();
}

}  // namespace
