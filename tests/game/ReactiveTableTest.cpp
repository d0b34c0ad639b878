#include <gtest/gtest.h>

#include <stdexcept>

#include "base/Json.h"
#include "base/ReactiveTable.h"

namespace {

struct ReactiveTableTest : testing::Test {
    ReactiveTable table;
    std::string log;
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
                log += e.key + "(";
                for (const auto& field : e.insertFields) log += "+" + field.key + table2json(field.newValue);
                for (const auto& field : e.modifyFields) log += "*" + field.key + table2json(field.oldValue) + table2json(field.newValue);
                for (const auto& field : e.removeFields) log += "-" + field.key + table2json(field.oldValue);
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
    put("baseInfo", R"({"rank":3})");
    EXPECT_EQ(heard(), R"(baseInfo:{"rank":3}>{"rank":3} )") << "a new record, the same rank";
    table.set("baseInfo.rank", 4);
    EXPECT_EQ(heard(), "rank:3>4 ");
    table.set("baseInfo.rank", 4);
    EXPECT_EQ(heard(), "");
    put("baseInfo", "{}");
    EXPECT_EQ(heard(), R"(rank:4>null baseInfo:{"rank":4}>{} )");
    table.set("baseInfo", 7);
    put("baseInfo.rank", "null");
    EXPECT_EQ(heard(), "baseInfo:{}>7 ");
    followValue("baseInfo");
    EXPECT_EQ(heard(), "baseInfo:null>7 ") << "told at once";
}

TEST_F(ReactiveTableTest, ABindingWaitsForItsPathAndSurvivesReplacedRecords) {
    followValue("d.e.f.g.h");
    table.set("d.e.f.g.h", 1);
    put("d", R"({"e":{"f":{"g":{"h":2}}}})");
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
    put("daily.45", R"({"cur":1,"max":9})");
    EXPECT_EQ(heard(), "");
    put("daily", R"({"45":{"cur":2,"new":[]}})");
    EXPECT_EQ(heard(), R"(45(+new[]*cur12-max9){"cur":2,"new":[]} )");
    table.set("daily.45.cur", 3);
    EXPECT_EQ(heard(), R"(45(*cur23){"cur":3,"new":[]} )");
    table.set("daily.45.deeper.still", 1);
    EXPECT_EQ(heard(), R"(45(+deeper{"still":1}){"cur":3,"new":[],"deeper":{"still":1}} )");
    table.set("daily.45.deeper.still", 2);
    EXPECT_EQ(heard(), "");
    followTable("daily.45.deeper");
    EXPECT_EQ(heard(), R"((){"still":2} )") << "told at once, without fields";
}

TEST_F(ReactiveTableTest, ChangesMadeInCallbacksAreSilentAndValuesComeBeforeTables) {
    ReactiveTable other;
    bindings.push_back(other.bindValueChange("x", [&](const ValueChangeEvent&) { log += "never "; }));
    followTable("a");
    bindings.push_back(table.bindValueChange("a.b", [&](const ValueChangeEvent&) {
        log += "value ";
        other.set("x", 1);
        table.set("a", Value::Map{{"b", 0}});
        followValue("a.b");
    }));
    table.set("a.b", 1);
    EXPECT_EQ(heard(), R"(value b:null>0 a(+b1){"b":1} )");
    EXPECT_EQ(other["x"].toInt(), 1);
}

TEST_F(ReactiveTableTest, ABindingEndsWithItsHolderEvenDuringACall) {
    ReactiveTable::Binding first, second;
    const auto endBoth = [&](const ValueChangeEvent&) {
        log += "once ";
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
