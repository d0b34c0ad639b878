#include "BackpackSell.ui.h"
#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "base/Services.h"
#include "mvc/framework/SignalListener.h"
#include "network/treasure.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Hero.h"

class BagTest : public GameTest, protected SignalListener {
protected:
    Profile_Bag& bag = *l_profile->bag;

    void fill(int bagId, std::vector<BagItem> items) {
        for (int i = 0; auto& item : items) item.index = i++;
        receive(GCBagUpdateMessage{bagId, 100, items});
    }
    std::vector<int> templates(int bagId, bool noSort = false) const {
        std::vector<int> ids;
        for (const auto& item : bag.getBagListByType(bagId, noSort)) ids.push_back(item.templateId);
        return ids;
    }
};

using Ids = std::vector<int>;

// Used up on another device while the connection was lost, say.
TEST_F(BagTest, OnlyWhatTheSheetShowsIsSold) {
    const BagItem bell{.uuid = "A1", .templateId = 30361, .count = 1}, ring{.uuid = "B2", .templateId = 30251, .count = 1};
    setBag(Profile_Bag::TREASURE, {bell});
    auto* sheet = GameTest::open(BackpackSell{*l_profile->bag->getDataByIndex(1, Profile_Bag::TREASURE)});
    setBag(Profile_Bag::TREASURE, {ring, bell});
    press(sheet->Button_yes);
    EXPECT_TRUE(sent(CG_SELL_TREASURE_ITEM{Profile_Bag::TREASURE, {2}})) << "it has another slot now";
    sheet = GameTest::open(BackpackSell{*l_profile->bag->getDataByIndex(2, Profile_Bag::TREASURE)});
    setBag(Profile_Bag::TREASURE, {ring});
    press(sheet->Button_yes);
    EXPECT_FALSE(sent(CG_SELL_TREASURE_ITEM{Profile_Bag::TREASURE, {2}}) || sent(CG_SELL_TREASURE_ITEM{Profile_Bag::TREASURE, {1}}));
    EXPECT_EQ(floatingText(), "You no longer have this.");
}

TEST_F(BagTest, ThingsAreFoundBySlotUuidAndTemplate) {
    receive(GCBagUpdateMessage{2, 100, {{.uuid = "a", .bagId = 2, .index = 7, .templateId = 11, .count = 1}}});
    receive(GCBagUpdateExtraMessage{2, 0, {{.uuid = "b", .bagId = 2, .index = 8, .templateId = 11, .count = 1}}});
    receive(GCBagUpdateMessage{1, 50, {{.uuid = "c", .bagId = 1, .index = 7, .templateId = 11, .count = 5, .weared = true}}});
    EXPECT_EQ(bag.getItemCount(11), 7);
    EXPECT_EQ(bag.getItemsById(11).size(), 3);
    EXPECT_EQ(bag.getDataByIndex(8, 2)->uuid, "b");
    EXPECT_EQ(bag.getDataByUUID("c", 1).count, 5);
    EXPECT_EQ(bag.getBagCapacityAndNowAmountBuyBagtype(2).capacity, 100);
    EXPECT_EQ(bag.getBagCapacityAndNowAmountBuyBagtype(2).amount, 2);

    receive(GCItemUpdateMessage{{.uuid = "d", .bagId = 2, .index = 7, .templateId = 12, .count = 1}});
    EXPECT_EQ(templates(2, true), (Ids{12, 11})) << "the new thing takes the place of the old one";
    EXPECT_EQ(bag.getBagIndex(2, 12), 7);
    EXPECT_EQ(bag.getItemCount(11), 6);
    EXPECT_EQ(bag.getDataByUUID("a", 2).templateId, 0);
    EXPECT_EQ(bag.getEquipUUidByTid(12), "d");

    receive(GCRemoveItemMessage{0, 2, 7});
    receive(GCRemoveItemMessage{0, 2, 7});
    receive(GCRemoveItemMessage{0, 99, 1});
    EXPECT_EQ(templates(2), Ids{11});
    EXPECT_EQ(bag.getDataByIndex(7, 2), nullptr);
    EXPECT_EQ(bag.getItemById(12), nullptr);
    EXPECT_EQ(bag.getItemIndexByTemplateId(12), std::nullopt);

    receive(GCBagUpdateMessage{2, 100, {}});
    EXPECT_EQ(bag.getDataByUUID("b", 2).uuid, "");
    l_profile->clear();
    EXPECT_EQ(bag.getItemCount(11), 0);
    EXPECT_TRUE(templates(1).empty());
}

TEST_F(BagTest, AWholeBagIsToldWhenAllOfItIsThere) {
    std::string told;
    on(g_signal_bagIsThere, [&] { told += "all " + std::to_string(bag.getItemCount(11)) + " "; });
    on(g_signal_bagChanged, [&] { told += "changed "; });
    receive(GCBagUpdateMessage{2, 300, {{.bagId = 2, .index = 1, .templateId = 11, .count = 1}}});
    receive(GCBagUpdateExtraMessage{2, 300, {{.bagId = 2, .index = 2, .templateId = 11, .count = 1}}});
    EXPECT_EQ(told, "");
    advance(0.4f);
    EXPECT_EQ(told, "all 2 changed ");
    receive(GCRemoveItemMessage{0, 2, 1});
    EXPECT_EQ(told, "all 2 changed changed ");
}

TEST_F(BagTest, ThingsMayChangeTheirSlots) {
    const auto put = [&](const char* uuid, int slot) { receive(GCItemUpdateMessage{{.uuid = uuid, .bagId = 2, .index = slot}}); };
    const auto slotOf = [&](const char* uuid) { return bag.getDataByUUID(uuid, 2).index; };
    put("a", 1);
    put("b", 2);
    put("b", 1);
    put("a", 2);
    EXPECT_EQ(slotOf("a"), 2);
    EXPECT_EQ(slotOf("b"), 1);

    put("a", 3);
    receive(GCRemoveItemMessage{0, 2, 2});
    EXPECT_EQ(slotOf("a"), 3) << "its old slot is emptied later";
    put("a", 4);
    receive(GCRemoveItemMessage{0, 2, 4});
    EXPECT_EQ(slotOf("a"), 3);
}

TEST_F(BagTest, AListingMayBeWhatAScreenHasSelected) {
    fill(1, {{.bagId = 1, .templateId = 11}});
    bag.setDaoJuDataAferSelected({{.templateId = 13}, {.templateId = 12}});
    const auto items = bag.getBagListByType(1, false, true);
    ASSERT_EQ(items.size(), 2);
    EXPECT_EQ(items[0].templateId, 13);
}

TEST_F(BagTest, ScreensHearOfEachChangeAndOnceOfRemovals) {
    Ids added, changed, removed;
    on(g_signal_bagMainAddItem, [&](const BagItem& item) { added.push_back(item.index); });
    on(g_signal_bagMainUpdateAmount, [&](const BagItem& item) { changed.push_back(item.count); });
    on(g_signal_bagMainRemoveItem, [&](const BagSlot& slot) { removed.push_back(slot.index); });

    receive(GCItemUpdateMessage{{.bagId = 1, .index = 3, .templateId = 5, .count = 1}});
    receive(GCItemUpdateMessage{{.bagId = 1, .index = 3, .templateId = 5, .count = 2}});
    EXPECT_EQ(added, Ids{3});
    EXPECT_EQ(changed, Ids{2});

    for (const int slot : {1, 2, 3}) {
        receive(GCRemoveItemMessage{0, 1, slot});
        advance(0.2f);
    }
    EXPECT_TRUE(removed.empty());
    advance(1);
    EXPECT_EQ(removed, Ids{3});
}

TEST_F(BagTest, RedDotsOfHeroesAreWorkedOutAnewWhenTheirThingsChange) {
    const TestTables tables("create table Item_ItemTemplateVO as select 11 key, 4 typeId");
    Ids dots;
    on(g_signal_Hero_Dot_CacheInfo, [&](HeroDot dot) { dots.push_back(static_cast<int>(dot)); });
    for (const int bagId : {1, 2, 3, 4, 5, 7, 11, 12, 21}) receive(GCBagUpdateMessage{bagId});
    EXPECT_EQ(dots, (Ids{1, 1, 1, 3, 7, 7}));
    dots.clear();

    const BagItem boots{.bagId = 2, .templateId = 11, .quality = 3, .canEnhance = true};
    BagItem worn = boots, old = boots;
    worn.weared = true;
    old.canEnhance = false;
    receive(GCItemUpdateMessage{boots});  // nobody wears any
    l_profile->hero->equipweardqulity = {{4, 2}};
    receive(GCItemUpdateMessage{worn});
    receive(GCItemUpdateMessage{old});
    EXPECT_TRUE(dots.empty());
    receive(GCItemUpdateMessage{boots});
    EXPECT_EQ(dots, Ids{1});
}

TEST_F(BagTest, PiecesOfTreasuresAreCountedByTheirFormulas) {
    const TestTables tables(R"(create table Item_ItemTemplateVO (key);
        create table Robtreasure_TreasureFormulaTemplateVO as select 1 key, 301 pieces0, 302 pieces1, 0 pieces2, 303 pieces3)");
    receive(GCTreasurePiecesListMessage{{
        {.formulaId = 1, .pieces = {{302, 2}, {301, 1}, {304, 0}}},
        {.formulaId = 2, .pieces = {{303, 1}, {302, 3}}},
    }});
    EXPECT_EQ(templates(6, true), (Ids{301, 302, 303}));
    EXPECT_EQ(bag.getItemCount(302), 3);

    receive(GCTreasureFormulaMessage{{.formulaId = 1, .pieces = {{301, 0}, {302, 4}, {304, 1}, {305, 0}}}});
    EXPECT_EQ(templates(6, true), (Ids{302, 303, 304})) << "what is used up isn't shown";
    EXPECT_EQ(bag.getBagListDataByType(6).getItems().size(), 4);

    receive(GCRemoveTreasureFormulaMessage{1});
    EXPECT_EQ(templates(6, true), (Ids{303, 304}));
}

TEST_F(BagTest, FragmentsOfWhichThereAreEnoughComeFirst) {
    const TestTables tables(R"(create table Item_ItemTemplateVO (key, composeNeedCount);
        insert into Item_ItemTemplateVO values (1, 10), (2, 10), (3, 10), (4, 10), (5, 10))");
    fill(3, {
                {.templateId = 1, .count = 9, .quality = 9},
                {.templateId = 4, .count = 10, .quality = 2},
                {.templateId = 3, .count = 99, .quality = 2},
                {.templateId = 2, .count = 10, .quality = 3},
                {.templateId = 5, .count = 0},
            });
    EXPECT_FALSE(bag.haveCanComposeFragment());
    EXPECT_EQ(templates(3, true), (Ids{1, 4, 3, 2}));
    EXPECT_TRUE(bag.haveCanComposeEquip());
    EXPECT_FALSE(bag.haveCanComposeHero());
    EXPECT_EQ(templates(3), (Ids{2, 3, 4, 1}));
}

TEST_F(BagTest, WhatIsWornComesFirstThenWhatIsBest) {
    const TestTables tables(R"(
        create table Item_ItemTemplateVO as select 91 key, 6 quality union all select 92, 7;
        create table Item_EquipGoldTemplateVO as select 150 key, 91 goldTemplateId;
        create table Item_EquipDarkGoldTemplateVO as select 205 key, 92 darkGoldItemTemplateId;
        create table Item_TreasureGoldTemplateVO as select 38 key, 92 goldTemplateId;
        create table Heroflag_FlagGemTemplateVO as select 2 key, 5 level)");
    fill(2, {
                {.templateId = 1, .quality = 5},
                {.templateId = 2, .quality = 5, .goldTemplateId = 151},
                {.templateId = 3, .quality = 5, .goldTemplateId = 150},
                {.templateId = 4, .quality = 5, .goldTemplateId = 150, .darkGoldTemplateId = 205},
                {.templateId = 5, .quality = 1, .weared = true},
                {.templateId = 6, .enhanceLevel = 2, .quality = 5},
                {.templateId = 7, .refineLevel = 1, .quality = 5},
            });
    EXPECT_EQ(templates(2), (Ids{5, 4, 3, 6, 7, 1, 2}));
    fill(5, {
                {.templateId = 1, .quality = 6},
                {.templateId = 2, .quality = 5, .treasureGoldTemplateId = 38},
                {.templateId = 3, .quality = 1, .weared = true},
            });
    EXPECT_EQ(templates(5), (Ids{3, 2, 1}));
    fill(12, {{.templateId = 1, .weared = true}, {.templateId = 2}});
    EXPECT_EQ(templates(12), (Ids{2, 1}));
    EXPECT_EQ(bag.getDataByIndex(1, 12)->templateId, 2) << "things are found after they were sorted";
}

TEST_F(BagTest, ATreasureIsUntouchedUntilItGrows) {
    const TestTables tables(R"(
        create table Item_TreasureStarUpTemplateVO as select 70 key, 5 itemId, 1 stars, 0 steps union all select 71, 5, 0, 0)");
    const BagItem treasure{.templateId = 5, .enhanceLevel = 1, .treasureDarkUpStarTemplateId = 71};
    EXPECT_TRUE(Profile_Bag::isBlackTreasure(treasure));
    BagItem refined = treasure, golden = treasure, starry = treasure;
    refined.refineLevel = 1;
    golden.treasureGoldTemplateId = 19;
    starry.treasureDarkUpStarTemplateId = 70;
    for (const auto& grown : {refined, golden, starry}) EXPECT_FALSE(Profile_Bag::isBlackTreasure(grown));
}

TEST_F(BagTest, KindsOfItemsHaveNames) {
    const TestTables tables(R"(create table Item_ItemTemplateVO (key, typeId);
        insert into Item_ItemTemplateVO values (1, 1), (2, 13), (3, 14), (4, 51), (5, 52))");
    for (const auto& [item, name] : {std::pair{1, "Weapon"}, {2, "Silver"}, {3, "Stone"}, {4, "Equipment fragment"}, {5, ""}, {6, ""}})
        EXPECT_EQ(Profile_Bag::getItemTypeNameById(item), name);
}
