/*
 * Checks how game tables are read from SQL files: getters such as getQuality, rows shared in
 * memory, searches by value, access by a getter's name, and the choice among several files that
 * may hold the same table. Most tests lay out files with TestTables and then ask the global table
 * objects, while two walk through cfg2profileAuto and check the client's own tables. Search paths
 * are changed in some tests and put back by hand at the end of each pass.
 */
#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <filesystem>
#include <map>

#include "GameTest.h"
#include "Hero.tables.h"
#include "Item.tables.h"
#include "Quest.tables.h"
#include "TestTables.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "base/util/Attribute.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Files.h"
#include "mvc/instance/model/BattleChecksums.h"
#include "mvc/instance/model/cfg2profile/Cfg2Profile.h"
#include "mvc/instance/model/cfg2profile/ClientDataProxy.h"
#include "mvc/instance/model/cfg2profile/TableQuery.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"

// It has to be a reference: the address that find() gives is compared with &items, and a copy
// would have another one.
static const auto& items = item_ItemTemplateVO;

class TableTest : public GameTest {
protected:
    // The platform is read from a member, so that a test can change it after the fixture is built.
    // The last test becomes a phone only when its files are in place.
    Platform platform() const override { return machine; }
    Platform machine = Platform::Linux;
};

TEST_F(TableTest, WhatIsMissingOrNoNumberReadsAsNothing) {
    // The columns have no declared types, so numbers, texts and nulls can stand in the same
    // column: quality is 12.5 in row 2, the text '7' in row 3 and null in row 6.
    const TestTables tables(R"(create table Item_ItemTemplateVO (key integer primary key, quality, compositionNeedItemIds, name);
        insert into Item_ItemTemplateVO values (1, 4, 'a', 'Sword'), (2, 12.5, 12, 'CommonUtil34'), (3, '7', '', null),
            (4, 'abc', 'b', ''), (5, '', null, 'It''s'), (6, null, 0, 0))");
    // getQuality cuts 12.5 to 12, reads the text '7' as 7 and gives 0 for what is no number.
    // getName looks a text key up, so CommonUtil34 becomes "now". A key may be a whole number, a
    // fraction or a text: 1.0 and "1" find row 1, while 1.5, "1; drop" and the keys 7 and -1 find
    // no row and read as 0 and an empty text.
    const struct {
        GameTable::Key key;
        double quality;
        std::string text, name;
    } cases[] = {
        {1, 4, "a", "Sword"}, {2, 12, "12", "now"},   {3, 7, "", ""},  {4, 0, "b", ""},        {5, 0, "", "It's"},
        {6, 0, "0", "0"},     {7, 0, "", ""},         {-1, 0, "", ""}, {"1", 4, "a", "Sword"}, {1.0, 4, "a", "Sword"},
        {1.5, 0, "", ""},     {"1; drop", 0, "", ""}, {"", 0, "", ""},
    };
    for (int time = 1; time <= 2; ++time)  // from the file, then from memory
        for (const auto& [key, quality, text, name] : cases) {
            EXPECT_EQ(items.getQuality(key), quality) << key.value;
            EXPECT_EQ(items.getCompositionNeedItemIds(key), text) << key.value;
            EXPECT_EQ(items.getName(key), name) << key.value;
            EXPECT_EQ(items.getIconId(key), 0) << "the file has no such column";
        }
    const auto& cells = l_cfg2profile->common;
    // Read cell by cell, the number keeps its fraction, and a null cell or an unknown table gives
    // the fallback, here 9, where getQuality gives 0.
    EXPECT_EQ(cells.getIntValueByRowKey("Item_ItemTemplateVO", 2, "quality", 9), 12.5);
    EXPECT_EQ(cells.getIntValueByRowKey("Item_ItemTemplateVO", 6, "quality", 9), 9);
    EXPECT_EQ(cells.getIntValueByRowKey("Item_NoSuchVO", 6, "quality", 9), 9);
    EXPECT_EQ(cells.getStringByRowKey("Item_ItemTemplateVO", 5, "name", "?"), "It's");
    // The name in row 3 is null, so the fallback steps in, and it is looked up as a text key, too.
    EXPECT_EQ(cells.getLangStringByRowKey("Item_ItemTemplateVO", 3, "name", "CommonUtil34"), "now");
}

TEST_F(TableTest, ExperienceIsABonusWithoutANumberOfItsOwn) {
    // The bonus has type 4 and the id 0. Leaving out whatever has no id would lose the 100.
    const TestTables tables(
        "create table Quest_QuestTemplateVO as select 7 key, 4 bonuses_bonusType0, 0 bonuses_bonusId0, 100 bonuses_bonusCount0");
    const auto bonuses = quest_QuestTemplateVO.getBonuses(7);
    ASSERT_EQ(bonuses.size(), 1u);
    EXPECT_EQ(bonuses[0].count, 100);
}

TEST_F(TableTest, ListsAndRowsAreShared) {
    const TestTables tables(R"(create table Item_ItemTemplateVO (key integer primary key, id, quality, name);
        insert into Item_ItemTemplateVO values (4, 4, 5, null), (3, 3, 12.5, 'c'), (1, 1, 4, null), (2, 2, 5, 'b');
        create table Item_EquipSuitTemplateVO (key integer primary key))");
    EXPECT_EQ(items.getKeyList(), (std::vector<int64_t>{1, 2, 3, 4}));
    // This sorts the table's own list and not a copy, so the next call begins with 4.
    std::ranges::sort(items.getKeyList(), std::greater());
    EXPECT_EQ(items.getKeyList().front(), 4);
    EXPECT_TRUE(item_EquipSuitTemplateVO.getKeyList().empty());

    GameTable::Row& row = items.getRowData("3");
    // The id 3, the quality 12.5 and the name c, joined as texts, make 312.5c: a row keeps the
    // fraction that getQuality cuts off.
    EXPECT_EQ(row["id"].toText() + row["quality"].toText() + row["name"].toText(), "312.5c");
    EXPECT_TRUE(items.getRowData(1)["name"].isNull());
    EXPECT_TRUE(items.getRowData(5).isEmpty());
    // What is set here lands in the shared row, so getQuality and a later getRowData see it. That
    // holds even for nowLevel, a column the table doesn't have.
    row.set("quality", 6);
    row.set("nowLevel", 9);
    EXPECT_EQ(items.getQuality(3), 6);
    EXPECT_EQ(items.getRowData(3)["nowLevel"].toInt(), 9);

    // The keys come in ascending order, although row 4 was inserted first and the shared list has
    // just been sorted the other way. The search for a single row takes the lowest key, 2.
    EXPECT_EQ(items.keysWith("quality", 5), (std::vector<int64_t>{2, 4}));
    // Searches go by what the file holds, not by what was set in memory: 6 finds nothing, 12.5
    // still finds row 3, and the greatest quality stays 12.5.
    EXPECT_TRUE(items.keysWith("quality", 6).empty());
    EXPECT_EQ(items.searchRowByKeyValue("quality", 5).key, 2);
    EXPECT_EQ(items.searchRowByKeyValue("quality", "12.5").key, 3);
    // The addresses are equal because a search hands out the same shared row as getRowData.
    EXPECT_EQ(&items.searchRowByKeyValue("name", "b"), &items.getRowData(2));
    // The first value has to be taken as plain text. If its quote ended the text within the SQL,
    // the condition would hold for every row.
    for (const char* none : {"x' or 1 --", ""}) EXPECT_TRUE(items.searchRowByKeyValue("name", none).isEmpty()) << none;
    EXPECT_TRUE(items.searchRowByKeyValue("none", "none").isEmpty());
    EXPECT_EQ(items.getMaxValueColumn("quality", 0), 12.5);
    EXPECT_EQ(items.getMaxValueColumn("potential", 31), 31) << "the file has no such column";
    EXPECT_EQ(item_EquipSuitTemplateVO.getMaxValueColumn("id", 31), 31);
}

TEST_F(TableTest, ColumnsCanBeWalkedAndFoundByName) {
    // Columns that differ in their last number belong to the elements of one list. Bonus 0 has the
    // type 0 and the second amendKey is empty, so both must be left out of the results.
    const TestTables tables(R"(create table Item_ItemTemplateVO as select 7 key, 'CommonUtil34' name, 5 useEffectParam1,
        0 sellGiveBonusList_bonusType0, 3 sellGiveBonusList_bonusId0,
        2 sellGiveBonusList_bonusType1, 30 sellGiveBonusList_bonusId1, 1.5 sellGiveBonusList_bonusCount1,
        '302+' baseAttributes_amendKey0, '10' baseAttributes_amendValue0, '' baseAttributes_amendKey1, '5' baseAttributes_amendValue1,
        '302+' baseAttributes_amendKey2, '2.5' baseAttributes_amendValue2)");
    EXPECT_EQ(items.getUseEffectParam(7, 1), 5);
    // The file has no useEffectParam2, and no column can belong to -1. Both read as 0.
    EXPECT_EQ(items.getUseEffectParam(7, 2), 0);
    EXPECT_EQ(items.getUseEffectParam(7, -1), 0);
    const auto bonuses = items.getSellGiveBonusList(7);
    ASSERT_EQ(bonuses.size(), 1u);
    // One sum checks three fields: 2 * 100 + 30 + 1.5.
    EXPECT_EQ(bonuses[0].type * 100 + bonuses[0].id + bonuses[0].count, 231.5);
    // Values under the same key are added up: 10 + 2.5 makes 12.5 for 302+.
    EXPECT_EQ(items.getBaseAttributes(7), (std::map<std::string, double>{{"302+", 12.5}}));

    const GameTable* table = l_cfg2profile->find("item_ItemTemplateVO");
    ASSERT_EQ(table, &items);
    EXPECT_EQ(table->get("getUseEffectParam1", "7").toInt(), 5);
    EXPECT_EQ(table->get("getName", 7).toText(), "now");
    // A getter's name is get and the column with a capital in place of the underscore and the
    // small letter behind it, so this one reads sellGiveBonusList_bonusCount1.
    EXPECT_EQ(table->get("getSellGiveBonusListBonusCount1", 7).toDouble(), 1.5);
    // Names that nearly fit must be refused: a small letter after get, a missing get, a missing
    // number, and getKey although the file has a column key.
    for (const char* none : {"getUseEffectParam2", "getuseEffectParam1", "useEffectParam1", "getUseEffectParam", "getKey", "get", ""}) {
        EXPECT_FALSE(table->has(none)) << none;
        EXPECT_TRUE(table->get(none, 7).isNull()) << none;
    }
}

TEST_F(TableTest, AnotherModuleMayAnswerForSomeRows) {
    const TestTables tables("create table Item_ItemTemplateVO as select 7 key, 'Sword' name, 4 quality union select 8, 'Axe', 3");
    // A null Value means that there is no answer and the file is asked. So key 8 keeps Axe and 3,
    // while key 7 gives Lantern and 6, which makes 9 in the sum below.
    items.answerInstead([](std::string_view column, GameTable::Key key) {
        if (key.value != 7) return Value();
        return column == "name" ? Value("Lantern") : column == "quality" ? Value(6) : Value();
    });
    EXPECT_EQ(items.getName(7) + items.getName(8), "LanternAxe");
    EXPECT_EQ(items.getQuality(7) + items.getQuality(8), 9);
    EXPECT_EQ(l_cfg2profile->find("item_ItemTemplateVO")->get("getName", 7).toText(), "Lantern");
    // getRowData doesn't ask the other module and shows what the file holds.
    EXPECT_EQ(items.getRowData(7)["name"].toText(), "Sword");
}

TEST_F(TableTest, NoTableOrColumnIsLost) {
    // The column's type serves as the index into columns, so Int, String and Lang must lie between
    // 0 and 2. A fourth type would need a larger array.
    int tables = 0, listed = 0, columns[3] = {};
    // The list has no count; a null pointer ends it.
    for (const GameTable* const* table = cfg2profileAuto; *table; ++table) {
        ++tables;
        listed += (*table)->listed;
        for (const auto& column : (*table)->columns) ++columns[column.type];
        EXPECT_FALSE((*table)->getKeyList().empty()) << (*table)->name << " has no rows";
    }
    // These are lower limits: tables and columns may be added freely, but the test fails when
    // fewer are left.
    EXPECT_GE(tables, 554);
    EXPECT_GE(listed, 525);
    EXPECT_GE(columns[GameTable::Int], 5914);
    EXPECT_GE(columns[GameTable::String], 1111);
    EXPECT_GE(columns[GameTable::Lang], 310);
    // The name must fit to the letter. A small first letter is right for item_ItemTemplateVO and
    // wrong for this table.
    EXPECT_EQ(l_cfg2profile->find("hero_HeroLandTemplateVO"), nullptr);
    EXPECT_EQ(l_cfg2profile->find("Hero_HeroLandTemplateVO"), &hero_HeroLandTemplateVO);
    EXPECT_EQ(l_cfg2profile->find("nothing"), nullptr);
    EXPECT_EQ(l_cfg2profile->find(""), nullptr);
}

// A text without spaces that begins with a capital and ends in a number is a key: "CommonUtil34".
static bool isKnownText(const std::string& text) {
    // An answer equal to the question counts as unknown. front() and back() need a text that isn't
    // empty, which the condition in the query below ensures.
    return !std::isupper(text.front()) || !std::isdigit(text.back()) || text.find(' ') != text.npos || l_lang->getText(text) != text;
}
// atoi stops at the first character that is no digit, so "302+" asks for property 302.
static bool isKnownProperty(const std::string& code) { return !CommonUtil::getPropertyName(std::atoi(code.c_str())).empty(); }

TEST_F(TableTest, RowsNameTextsAndPropertiesThatAreKnown) {
    for (const GameTable* const* table = cfg2profileAuto; *table; ++table)
        for (const auto& [column, type] : (*table)->columns) {
            const std::string name = column, from = (*table)->name;
            const bool isProperty = name.find("amendKey") != name.npos;
            if (type != GameTable::Lang && !isProperty) continue;
            // The condition leaves out null and empty cells, and distinct has each text of a
            // column checked once, however many rows use it.
            TableQuery texts(dataProxy->getdb(from), "select distinct " + name + " from " + from + " where " + name + " > ''");
            while (texts.next())
                EXPECT_TRUE((isProperty ? isKnownProperty : isKnownText)(texts.text(0))) << from << ' ' << name << ' ' << texts.text(0);
        }
}

// The quality tells which of several files was read, since the key is 7 in all of them.
static std::string itemOf(int quality) {
    return "create table Item_ItemTemplateVO as select 7 key, " + std::to_string(quality) + " quality";
}

TEST_F(TableTest, ADownloadedTableComesFirstAndASingleOneLast) {
    const std::string single = "config/Item_ItemTemplateVO.txt";
    const struct {
        bool downloads;
        std::string files;  // d: downloaded, s: the shared one, p: a single one in the package
        // The downloaded file wins only while IS_DOWNLOAD_PACKAGE is set. Next comes the shared
        // config.txt, and the single file in the package is last: without downloads "dp" skips d
        // and gives 3.
        int expected;
    } cases[] = {{true, "dsp", 1}, {false, "dsp", 2}, {true, "sp", 2}, {false, "dp", 3}, {true, "p", 3}};
    for (const auto& [downloads, given, expected] : cases) {
        const TestTables tables("");
        hostConfig.IS_DOWNLOAD_PACKAGE = downloads;
        hostConfig.DOWNLOAD_PATH = tables.folder + "download/";
        // exchange hands back the old paths, which the end of the pass restores. The check in
        // between has to be an EXPECT: an ASSERT would return at once and leave this case's folder
        // in the search paths.
        const auto paths = std::exchange(files().searchPaths, {tables.folder});  // not the client's own tables
        if (given.find('d') != given.npos) tables.write("download/" + single, itemOf(1));
        if (given.find('s') != given.npos) tables.write("config/config.txt", itemOf(2));
        if (given.find('p') != given.npos) tables.write(single, itemOf(3));
        EXPECT_EQ(items.getQuality(7), expected) << given;
        files().searchPaths = paths;
    }
}

TEST_F(TableTest, BadFilesAreNamedOnceAndReadAsNothing) {
    const auto damage = [](const std::string& path, const std::string& how) {
        if (how == "missing") std::filesystem::remove(path);
        if (how == "foreign") Files::write(path, std::string(5000, '?'));
        // What remains still begins like a proper file, so the damage can't be told from its first
        // bytes.
        if (how == "cut") std::filesystem::resize_file(path, 6000);
        if (how == "empty") std::filesystem::resize_file(path, 0);
    };
    for (const std::string how : {"missing", "foreign", "cut", "empty"}) {
        std::string sql = "create table Item_ItemTemplateVO (key integer primary key, quality);";
        // 2000 rows make the file longer than the 6000 bytes that "cut" leaves. With a few rows
        // resize_file would lengthen it instead.
        for (int key = 1; key <= 2000; ++key) sql += "insert into Item_ItemTemplateVO values (" + std::to_string(key) + ", 4);";
        const TestTables tables(sql);
        const auto paths = std::exchange(files().searchPaths, {tables.folder});
        damage(tables.folder + "config/config.txt", how);
        EXPECT_EQ(items.getQuality(2000), 0) << how;
        EXPECT_EQ(items.getQuality(1999), 0) << how;
        EXPECT_EQ(items.getMaxValueColumn("quality", 31), 31) << how;
        // Three reads have failed by now, but the errors must consist of a single line that names
        // both the table and the file.
        const std::string error = takeErrors();
        EXPECT_NE(error.find("Item_ItemTemplateVO"), error.npos) << error;
        EXPECT_NE(error.find("config.txt"), error.npos) << error;
        EXPECT_EQ(std::ranges::count(error, '\n'), 1) << error;
        if (how == "missing") {
            // A missing file must not be remembered as missing for good: once it is there, the
            // same table object reads 5 from it.
            tables.write("config/config.txt", itemOf(5));
            EXPECT_EQ(items.getQuality(7), 5) << "it may come later";
        }
        files().searchPaths = paths;
    }
}

TEST_F(TableTest, APhoneCopiesTheTablesOutOfItsPackageAndTellsOfChangedFiles) {
    const TestTables tables(itemOf(1));
    // The package says 2 where the copy outside, made by TestTables, says 1, so the 2 read below
    // shows that the copy was replaced. The hero table also has a downloaded file of its own,
    // whose 4 goes before the 3 in the shared one.
    tables.write("assets/cached_res/config/config.txt", itemOf(2) + "; create table Hero_HeroTemplateVO as select 1 key, 3 sex");
    tables.write("config/Hero_HeroTemplateVO.txt", "create table Hero_HeroTemplateVO as select 1 key, 4 sex");
    hostConfig.DOWNLOAD_PATH = tables.folder;
    hostConfig.IS_DOWNLOAD_PACKAGE = true;
    machine = Platform::Android;
    CDN_BATTLE_CONFIG_MD5S = {{"config/Hero_HeroTemplateVO.txt", "0123_7"}};

    // Capturing begins before the first read, because the reads themselves replace the copy and
    // print both messages.
    testing::internal::CaptureStdout();
    EXPECT_EQ(items.getQuality(7), 2) << "the copy was changed";
    EXPECT_EQ(hero_HeroTemplateVO.getSex(1), 4) << "a wrong checksum is only told";
    const std::string log = testing::internal::GetCapturedStdout();
    EXPECT_NE(log.find("not match cdn file when read this config: config/Hero_HeroTemplateVO.txt"), log.npos) << log;
    EXPECT_NE(log.find("try to change local config.txt,but revert by us!"), log.npos) << log;

    CDN_BATTLE_CONFIG_MD5S["config/Item_ItemTemplateVO.txt"] = "";
    // Gives back what one call of checkBaseConfig prints, so an empty text means that it had
    // nothing to tell.
    const auto check = [](const char* table) {
        testing::internal::CaptureStdout();
        dataProxy->checkBaseConfig(table);
        return testing::internal::GetCapturedStdout();
    };
    EXPECT_EQ(check("Hero_HeroTemplateVO"), "") << "it has a file of its own";
    EXPECT_NE(check("Item_ItemTemplateVO"), "");
    // The change comes after the last message, so it is told anew. The call after that meets the
    // same file and stays silent.
    Files::write(tables.folder + "config/config.txt", "changed");
    EXPECT_NE(check("Item_ItemTemplateVO"), "");
    EXPECT_EQ(check("Item_ItemTemplateVO"), "") << "it has been said";
}
