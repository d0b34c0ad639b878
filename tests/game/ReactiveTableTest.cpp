/*
 * Pins down when a ReactiveTable calls its bindings and in what order. The tests change the table
 * by dotted path, callbacks write their events into one log, and heard() hands the log over and
 * empties it, so a comparison covers just the changes since the one before. Value bindings follow
 * what stands at a path; table bindings follow the fields directly inside it. Changes made within
 * callbacks are stored but not told.
 */
#include <gtest/gtest.h>

#include <stdexcept>

#include "base/Json.h"
#include "base/ReactiveTable.h"

namespace {

struct ReactiveTableTest : testing::Test {
    ReactiveTable table;
    std::string log;
    // A binding lasts as long as its object is held. Declared last, the vector is destroyed first,
    // so no callback outlives the log it writes to.
    std::vector<ReactiveTable::Binding> bindings;

    void put(const std::string& path, const char* json) { table.set(path, json2table(json)); }
    void followValue(const std::string& path, bool now = true) {
        bindings.push_back(table.bindValueChange(
            path, [this](const ValueChangeEvent& e) { log += e.key + ":" + table2json(e.oldValue) + ">" + table2json(e.newValue) + " "; },
            now));
    }
    void followTable(const std::string& path, bool now = true) {
        bindings.push_back(table.bindTableModify(
            path,
            [this](const TableModifyEvent& e) {
                // Signs in the log: + for a new field, * for a changed one with old and new value
                // run together, - for a removed one. So *cur12 means that cur went from 1 to 2.
                log += e.key + "(";
                for (const auto& field : e.insertFields) log += "+" + field.key.toText() + table2json(field.newValue);
                for (const auto& field : e.modifyFields)
                    log += "*" + field.key.toText() + table2json(field.oldValue) + table2json(field.newValue);
                for (const auto& field : e.removeFields) log += "-" + field.key.toText() + table2json(field.oldValue);
                log += ")" + table2json(e.table) + " ";
            },
            now));
    }
    std::string heard() { return std::exchange(log, {}); }
};

}  // namespace

TEST_F(ReactiveTableTest, AValueTellsOnlyWhenItIsAnother) {
    followValue("baseInfo.rank");
    followValue("baseInfo");
    EXPECT_EQ(heard(), "") << "nothing there yet";
    put("baseInfo", R"({"rank":3})");
    EXPECT_EQ(heard(), R"(rank:null>3 baseInfo:null>{"rank":3} )");
    // A replaced record counts as another value even when its content is equal, while the number
    // inside is compared by content. In turn, changing rank inside the record doesn't call the
    // binding on baseInfo.
    put("baseInfo", R"({"rank":3})");
    EXPECT_EQ(heard(), R"(baseInfo:{"rank":3}>{"rank":3} )") << "a new record, the same rank";
    table.set("baseInfo.rank", 4);
    EXPECT_EQ(heard(), "rank:3>4 ");
    table.set("baseInfo.rank", 4);
    EXPECT_EQ(heard(), "");
    put("baseInfo", "{}");
    EXPECT_EQ(heard(), R"(rank:4>null baseInfo:{"rank":4}>{} )");
    table.set("baseInfo", 7);
    // Null below something that isn't a table changes nothing: the 7 stays.
    put("baseInfo.rank", "null");
    EXPECT_EQ(heard(), "baseInfo:{}>7 ");
    followValue("baseInfo");
    EXPECT_EQ(heard(), "baseInfo:null>7 ") << "told at once";
}

TEST_F(ReactiveTableTest, ABindingWaitsForItsPathAndSurvivesReplacedRecords) {
    followValue("d.e.f.g.h");
    table.set("d.e.f.g.h", 1);
    put("d", R"({"e":{"f":{"g":{"h":2}}}})");
    // {} is a null value here, not an empty table, so h goes away with its parents.
    table.set("d.e", {});
    put("d.e.f", R"({"g":{"h":3}})");
    EXPECT_EQ(heard(), "h:null>1 h:1>2 h:2>null h:null>3 ");
    table.set("d.e.f.gg", 5);
    EXPECT_EQ(heard(), "");
}

TEST_F(ReactiveTableTest, ATableTellsWhatChangedInItOncePerChange) {
    followTable("daily.45");
    put("daily.45", R"({"cur":1,"max":9})");
    EXPECT_EQ(heard(), R"(45(+cur1+max9){"cur":1,"max":9} )");
    // Table bindings compare field by field, so an equal record is silent here, unlike with a
    // value binding.
    put("daily.45", R"({"cur":1,"max":9})");
    EXPECT_EQ(heard(), "");
    table.set("daily", Value::Map{{45, json2table(R"({"cur":2,"new":{}})")}});
    EXPECT_EQ(heard(), R"(45(+new{}*cur12-max9){"cur":2,"new":{}} )");
    table.set("daily.45.cur", 3);
    EXPECT_EQ(heard(), R"(45(*cur23){"cur":3,"new":{}} )");
    table.set("daily.45.deeper.still", 1);
    EXPECT_EQ(heard(), R"(45(+deeper{"still":1}){"cur":3,"new":{},"deeper":{"still":1}} )");
    // Only direct fields count. deeper is still the same table, so daily.45 hears nothing of a
    // change within it.
    table.set("daily.45.deeper.still", 2);
    EXPECT_EQ(heard(), "");
    followTable("daily.45.deeper");
    EXPECT_EQ(heard(), R"((){"still":2} )") << "told at once, without fields";
}

TEST_F(ReactiveTableTest, ElementsOfAListAreSetAndFollowedOneByOne) {
    put("ranks", R"([{"score":5},{"score":3}])");
    followValue("ranks.2.score", false);
    followTable("ranks", false);
    table.set("ranks.2.score", 4);
    EXPECT_EQ(heard(), "score:3>4 ");
    table.set("ranks.3", 7);
    // Positions start at 1. Taking out the second leaves 1 and 3, and with this gap the list is
    // written as an object with keys.
    table.set("ranks.2", {});
    EXPECT_EQ(heard(), R"(ranks(+37)[{"score":5},{"score":4},7] score:4>null ranks(-2{"score":4}){"1":{"score":5},"3":7} )");
}

TEST_F(ReactiveTableTest, ANumberAndItsDigitsAreDifferentKeys) {
    followValue("2");
    followValue("\"2\"");
    table.set("2", 1);
    // Quotes within the path make a text key, which stands beside the number 2 as an entry of its
    // own.
    table.set("\"2\"", 3);
    EXPECT_EQ(heard(), R"(2:null>1 "2":null>3 )");
    EXPECT_EQ(table[2].toInt() * 10 + table["2"].toInt(), 13);
    EXPECT_EQ(table.getPlainTable().pairs().size(), 2u);
}

TEST_F(ReactiveTableTest, ATableWithinCanBeUsedByItself) {
    // Neither a nor b exists yet. The handle still works after a is put as a whole, and its
    // changes reach bindings made through the outer table.
    ReactiveTable record = table.at("a.b");
    bindings.push_back(record.bindValueChange("c.d", [this](const ValueChangeEvent& e) { log += e.newValue.toText(); }));
    followTable("a.b.c");
    put("a", R"({"b":{"c":{"d":1}}})");
    record.set("c.d", 2);
    EXPECT_EQ(heard(), R"(1c(+d1){"d":1} 2c(*d12){"d":2} )");
    EXPECT_EQ(record["c"]["d"].toInt(), 2);
}

TEST_F(ReactiveTableTest, ATableMadeInACallbackGetsItsBindingsWithTheNextFromOutside) {
    followValue("a.b", false);
    bindings.push_back(table.bindValueChange("x", [&](const ValueChangeEvent&) { put("a", R"({"b":1})"); }));
    table.set("x", 1);
    // Setting a number doesn't attach the waiting binding; the table put at an unrelated path
    // does.
    table.set("a.b", 2);
    EXPECT_EQ(heard(), "");
    put("beside", "{}");
    table.set("a.b", 3);
    EXPECT_EQ(heard(), "b:2>3 ");
}

TEST_F(ReactiveTableTest, ChangesMadeInCallbacksAreSilentAndValuesComeBeforeTables) {
    ReactiveTable other;
    bindings.push_back(other.bindValueChange("x", [&](const ValueChangeEvent&) { log += "never "; }));
    followTable("a");
    bindings.push_back(table.bindValueChange("a.b", [&](const ValueChangeEvent&) {
        log += "value ";
        other.set("x", 1);
        // Replaces the table while its own change is being told. The binding added next is told 0
        // at once, and the table event, which comes afterwards, reports b as 0 instead of 1.
        table.set("a", Value::Map{{"b", 0}});
        followValue("a.b");
    }));
    table.set("a.b", 1);
    EXPECT_EQ(heard(), R"(value b:null>0 a(+b0){"b":0} )");
    EXPECT_EQ(other["x"].toInt(), 1);
}

TEST_F(ReactiveTableTest, ABindingEndsWithItsHolderEvenDuringACall) {
    ReactiveTable::Binding first, second;
    const auto endBoth = [&](const ValueChangeEvent&) {
        log += "once ";
        // Drops the running callback's own binding and the one still due for this change, which is
        // then skipped.
        first = second = nullptr;
    };
    first = table.bindValueChange("a", endBoth);
    second = table.bindValueChange("a", endBoth);
    table.set("a", 1);
    table.set("a", 2);
    EXPECT_EQ(heard(), "once ");
}

TEST_F(ReactiveTableTest, AFailingCallbackReachesTheCallerAndLaterChangesAreTold) {
    auto failing = table.bindValueChange("a", [](const ValueChangeEvent&) { throw std::runtime_error("x"); });
    EXPECT_THROW(table.set("a", 1), std::runtime_error);
    // The 1 was stored despite the exception, as the old value below shows. With the binding kept,
    // the next set would throw again.
    failing = nullptr;
    followValue("a", false);
    table.set("a", 2);
    EXPECT_EQ(heard(), "a:1>2 ");
}

TEST_F(ReactiveTableTest, ACallbackMayReplaceTheTable) {
    bindings.push_back(table.bindValueChange("a", [&](const ValueChangeEvent&) { table = ReactiveTable(); }));
    followValue("a", false);
    table.set("a", 1);
    EXPECT_EQ(heard(), "a:null>1 ");
    table.set("a", 2);
    EXPECT_EQ(heard(), "") << "bindings stay with the old table";
}
