/*
 * Checks the store of soldier books without windows: which hero carries which book, what the
 * digits of a soul mean, when a better book or soul, or enough pages, raise a warning, and which
 * requests are sent. The fixture sets up a role, seven heroes and six battle columns; the tests
 * add books with server messages and pages or souls with fillBag(). Warnings compare what is worn
 * with what is free or in the bag, so both sides have to be set before a query.
 */
#include <algorithm>

#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "network/formation.h"
#include "network/hero.h"
#include "network/item.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_GbBook.h"

// Souls are of quality 4, those with a 2 in their last place but one of quality 5; books 101 to 104 of quality 3, 4, 4 and 5.
class SoldierBookTest : public GameTest, protected SignalListener {
protected:
    SoldierBookTest() {
        setSwitches({kSysFuncTypeSwitch::GBR_ZHENGZHANJIUZHOU});
        setRole(RoleProperty::LEVEL, 105);
        std::vector<HeroRecord> heroes;
        // Hero 3 has 104 where the others have 105, and so may not carry a book. The qualities
        // fall from 8 for hero 1 to 2 for hero 7.
        for (int i = 1; i <= 7; ++i)
            heroes.push_back(
                {.heroUUID = i, .leader = i == 1, .quality = static_cast<int8_t>(9 - i), .intProperties = {{604, i == 3 ? 104 : 105}}});
        receive(GCHeroListMessage{7, heroes});
        std::vector<BattleColumn> columns;
        // Column and hero numbers are the same here; hero 7 stands in no column.
        for (int i = 1; i <= 6; ++i) columns.push_back({.index = static_cast<int8_t>(i), .heroUuid = i});
        receive(GCBattleColumnListMessage{columns});
    }
    void fillBag(int bagId, std::vector<std::pair<int, int>> things) {
        std::vector<BagItem> items;
        for (const auto& [id, count] : things)
            items.push_back(
                {.bagId = static_cast<int16_t>(bagId), .index = static_cast<int16_t>(items.size() + 1), .templateId = id, .count = count});
        receive(GCBagUpdateMessage{static_cast<int16_t>(bagId), 100, items});
    }
    Profile_GbBook& books = *l_profile->gbBook;
};

TEST_F(SoldierBookTest, BooksAreFreeUntilAColumnOrAnotherBookCarriesThem) {
    int told = 0;
    on(g_signal_RESET_BOOK_INFO, [&] { ++told; });
    receive(GCSoldierBookInfoMessage{{.id = 101, .heroColumnIndex = -1}});
    // 101 is with column 2. 103 has column -1 but is carried by book 102, so it isn't free, while
    // 102 itself is.
    receive(GCSoldierBookListMessage{{{101, 2}, {102, -1, {}, {103, 0}}, {103, -1}}});
    receive(GCSoldierBookListMessage{{{104, -1}}});  // a list may come in parts
    EXPECT_EQ(books.getBookUnEquip(), (std::vector{102, 104}));
    EXPECT_EQ(books.getUUidFormBook(101), 2);
    // 0 is the answer both for a free book and for an unknown one.
    EXPECT_EQ(books.getUUidFormBook(102), 0);
    EXPECT_EQ(books.getUUidFormBook(999), 0);
    // 0 means that the hero could carry a book and has none; nullopt means that it can't carry
    // one.
    EXPECT_EQ(books.getBookInHeroByuuid(1), 0);
    EXPECT_EQ(books.getBookInHeroByuuid(2), 101);
    EXPECT_EQ(books.getBookInHeroByuuid(3), std::nullopt) << "it has not the level";
    EXPECT_EQ(books.getBookInHeroByuuid(7), std::nullopt) << "it doesn't fight";
    // Six columns less hero 3.
    EXPECT_EQ(books.getBookToHeroList().size(), 5);

    // The message replaces what was known of 101: it leaves its hero, and of its three holes just
    // the first holds a soul, as 0 and -1 are none.
    receive(GCSoldierBookInfoMessage{{.id = 101, .heroColumnIndex = -1, .warsouls = {81111, 0, -1}}});
    EXPECT_EQ(books.getGbBookList().size(), 4);
    EXPECT_EQ(books.getBookInHeroByuuid(2), 0);
    EXPECT_EQ(books.getAllSoulInBook().size(), 1);
    EXPECT_TRUE(books.isSoulInBook(81111));
    EXPECT_FALSE(books.isSoulInBook(-1));
    // One signal for each of the four messages.
    EXPECT_EQ(told, 4);

    l_profile->clear();
    EXPECT_TRUE(books.getGbBookList().empty());
}

TEST_F(SoldierBookTest, TheDigitsOfASoulTellWhatItIs) {
    // The last digit is the level and the second one the country: 8-2-26-5 is level 5 of country
    // 2.
    EXPECT_EQ(Profile_GbBook::getSoulLevel(82265), 5);
    EXPECT_EQ(Profile_GbBook::getCountryId(82265), 2);
    // Holes without a soul hold one of these two, so both must be answered without a table row.
    for (const int none : {0, -1}) {
        EXPECT_EQ(Profile_GbBook::getSoulLevel(none), -1);
        EXPECT_EQ(Profile_GbBook::getQualityLevel(none), 5);
    }
    const auto souls = Profile_GbBook::getSoulDataFromTempLate(2);
    ASSERT_EQ(souls.high.size(), 16);
    EXPECT_EQ(souls.high.front(), 82111);
    EXPECT_EQ(souls.high.back(), 82128);
    // The first two holes are bound to country 1; the others take souls of other countries, too.
    EXPECT_EQ(Profile_GbBook::getHoleInformation(101), (std::vector{1, 1, 5, 5, 5, 5, 5, 5, 5, 5}));
    EXPECT_EQ(Profile_GbBook::getBookTuQian().at(2), (std::vector{101, 102, 104}));
    EXPECT_EQ(Profile_GbBook::getGeneralBookData(101).size(), 2);
    EXPECT_EQ(Profile_GbBook::getBeneralBookSkill(101).size(), 3);
    EXPECT_TRUE(Profile_GbBook::getBeneralBookSkill(0).empty());
}

TEST_F(SoldierBookTest, TheHomeScreenKnowsWhenOneOfTheFirstHeroesCanHaveMore) {
    EXPECT_FALSE(books.homeMainWarn());
    // The free book 102 has quality 4. Hero 1 carries one of quality 3 and could do better, hero 2
    // has 4 already, and hero 4 has none at all.
    receive(GCSoldierBookListMessage{{{101, 1}, {102, -1}, {103, 2}, {104, 5}}});
    EXPECT_TRUE(books.gbBookUnEquipWarn(1));
    EXPECT_FALSE(books.gbBookUnEquipWarn(2)) << "what is free is no better";
    EXPECT_TRUE(books.gbBookUnEquipWarn(4));
    EXPECT_TRUE(books.homeMainWarn());
    // One level less for the role silences the warning, though the books are the same.
    setRole(RoleProperty::LEVEL, 104);
    EXPECT_FALSE(books.homeMainWarn());
    setRole(RoleProperty::LEVEL, 105);

    // All but the sixth hero, which has no place on the screen of the books
    l_profile->gbBook->clear();
    // Heroes 1, 2, 4 and 5 have books and hero 3 may not carry one, so the free 106 could go to
    // hero 6 alone, which the home screen leaves out.
    receive(GCSoldierBookListMessage{{{101, 1}, {103, 2}, {104, 4}, {105, 5}, {106, -1}}});
    EXPECT_TRUE(books.gbBookUnEquipWarn(6));
    EXPECT_FALSE(books.homeMainWarn());

    // Pages of books 101 and 102
    fillBag(Profile_Bag::GBBOOKPIECE, {{54001, 99}, {54002, 19}});
    EXPECT_FALSE(books.homeMainWarn());
    // The player has no book 102, and 20 pages make one; 19 didn't. 101 is there already, and its
    // 99 pages warn of nothing.
    fillBag(Profile_Bag::GBBOOKPIECE, {{54001, 99}, {54002, 20}});
    EXPECT_TRUE(books.homeMainWarn());
    EXPECT_FALSE(books.isGbPeiceCanMerage(54001));
    EXPECT_TRUE(books.isGbPeiceCanMerage(54002));
}

TEST_F(SoldierBookTest, ASoulIsBetterWhenItFitsTheHole) {
    // The first two holes of book 101 take souls of country 1.
    const auto warns = [&](std::vector<int> set, int soul) {
        receive(GCSoldierBookListMessage{{{101, 1, std::move(set)}}});
        fillBag(Profile_Bag::GBBOOKSOUL, {{soul, 1}});
        return books.gbSoulUnEquipWarn(1);
    };
    EXPECT_TRUE(warns({0, 0}, 81111));
    EXPECT_FALSE(warns({0, -1}, 82111)) << "of another country";
    // The third hole isn't bound to country 1, so what was refused above now fits.
    EXPECT_TRUE(warns({0, 0, 0}, 82111));
    // 81121 has quality 5 against 4. In the next line the level is 5 against 1, but the quality is
    // equal, and that doesn't warn.
    EXPECT_TRUE(warns({81111, 81111}, 81121));
    EXPECT_FALSE(warns({81111, 81111}, 81115)) << "only the level is better";
    EXPECT_FALSE(books.gbSoulUnEquipWarn(2)) << "it has no book";

    // The book still has the two souls 81111 from the last call of warns(). The second argument
    // below is the country that a hole takes, not the number of the hole.
    books.setChooseBookId(101);
    EXPECT_TRUE(books.isGoodSoulForHole(81111, 1));
    EXPECT_FALSE(books.isGoodSoulForHole(81115, 1));
    EXPECT_FALSE(books.isGoodSoulForHole(81111, 2));
    EXPECT_TRUE(books.isGoodSoulForHole(0, Profile_GbBook::anyCountry));
    EXPECT_FALSE(books.isGoodSoulForHole(82111, Profile_GbBook::anyCountry)) << "the book has a soul of that hero in another hole";
}

TEST_F(SoldierBookTest, SoulsMergeUpToTheLevelOfTheirQuality) {
    // Gives these souls their qualities for this test: 81125 and 81124 have 3 here, unlike
    // elsewhere.
    const TestTables tables(
        "create table Item_ItemTemplateVO as select 81117 key, 4 quality union all select 81118, 4 union all select 81125, 3 union all "
        "select 81124, 3");
    fillBag(Profile_Bag::GBBOOKSOUL, {{81117, 1}, {81118, 1}, {81125, 1}, {81124, 1}});
    std::string can;
    for (const int soul : {81116, 81117, 81118, 81124, 81125, 0, -1}) can += Profile_GbBook::isSoulInHeroCanMerge(soul) ? '1' : '0';
    // Merging takes another of the same soul from the bag, and 81116 has none there. Quality 4
    // ends at level 8, so 7 can rise and 8 can't; quality 3 ends at 5, so 4 can and 5 can't.
    EXPECT_EQ(can, "0101000");
    receive(GCSoldierBookListMessage{{{101, 1, {0, 81117}}, {102, 2, {0, 81118}}}});
    EXPECT_TRUE(books.isSoulInHeroCanMergeForUUID(1));
    EXPECT_FALSE(books.isSoulInHeroCanMergeForUUID(2));
}

TEST_F(SoldierBookTest, RequestsNameWhatIsChosen) {
    books.setEquitGbBook();
    // With nothing chosen, no request may go out, not even one full of zeros.
    EXPECT_FALSE(sent(CG_EQUIP_SOLDIER_BOOK{0, 0, true}));
    books.setChooseHeroId(2);
    books.setChooseBookId(103);
    books.setChooseHoleId(4);
    books.setEquitGbBook();
    EXPECT_TRUE(sent(CG_EQUIP_SOLDIER_BOOK{103, 2, true}));
    books.unSetSoul();
    // The soul -1 empties the hole that was chosen.
    EXPECT_TRUE(sent(CG_EQUIP_SOLDIER_BOOK_SOUL{103, 4, -1}));
    books.mergeSoulFree(81111, 3);
    EXPECT_TRUE(sent(CG_MERGE_WARSOUL{81111, 3, -1}));

    fillBag(Profile_Bag::GBBOOKPIECE, {{7, 5}});
    books.destoryDestoryBookPiece(7, 2);
    // The server is told the bag, the slot and the count: item 7 lies in slot 1. Item 8 isn't in
    // the bag, and so nothing is sent for it.
    EXPECT_TRUE(sent(CG_DECOMPOSE_ITEM{18, 1, 2}));
    books.destoryDestoryBookPiece(8, 2);
    EXPECT_FALSE(sent(CG_DECOMPOSE_ITEM{18, 0, 2}));
}

TEST_F(SoldierBookTest, MergingAllIsShownBeforeItIsDone) {
    // An empty preview ends in a hint to the player; one with contents keeps its cost for the
    // window that asks for consent.
    receive(GCBatchMergeWarsoulPreviewMessage{{}, 0});
    EXPECT_EQ(floatingText(), "There are no war souls to merge yet.");
    receive(GCBatchMergeWarsoulPreviewMessage{{{2, 81112, 1}}, 500});
    EXPECT_EQ(books.getPreviewCost(), 500);
    EXPECT_EQ(takeErrors(), "");
}
