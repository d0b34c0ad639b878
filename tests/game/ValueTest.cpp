#include <gtest/gtest.h>

#include "base/Dump.h"
#include "base/Json.h"

TEST(Value, ReadsAndWritesJson) {
    const std::string text = R"({"z":1,"a":[true,2.5,"ü",{}],"id":9007199254740993})";
    const Value value = json2table(text);
    EXPECT_EQ(table2json(value), text) << "members keep their order, whole numbers their digits";
    EXPECT_EQ(value["id"].toInt(), 9007199254740993);
    EXPECT_EQ(value["a"][2].toDouble(), 2.5);
    EXPECT_EQ(value["a"].pairs().size(), 4u);
    EXPECT_TRUE(json2table(R"({"a":null})").pairs().empty());
}

TEST(Value, ABadTextIsAnErrorThatCanBeCaught) {
    for (const std::string& text : {std::string(), std::string("{"), std::string("{} x"), std::string("nil"), std::string("\"\xff\""),
                                    std::string(1000, '[') + std::string(1000, ']')}) {
        EXPECT_THROW(json2table(text), std::exception) << text.substr(0, 10);
        EXPECT_TRUE(json2tableOrNull(text).isNull());
    }
}

TEST(Value, ReadsWhatIsNotThereAsNothing) {
    const Value value = json2table(R"({"count":"12","rate":"0.5","2":{"x":1.9}})");
    EXPECT_EQ(value["count"].toInt(), 12);
    EXPECT_EQ(value["rate"].toDouble(), 0.5);
    EXPECT_EQ(value[2]["x"].toInt(), 1);
    EXPECT_EQ(value[2]["x"].toText(), "1.9");
    EXPECT_EQ(value["none"]["deeper"][7].toInt(), 0);
    EXPECT_EQ(value["count"]["deeper"].toText(), "");
    EXPECT_EQ(Value(1e30).toText(), "1e+30");
}

TEST(Value, HasNumbersAndTextsForKeys) {
    Value value = Value::Map{{"2", "text"}, {2, "number"}, {1, "first"}, {"n", Value::Map{{4, true}}}};
    EXPECT_EQ(value[2].toText() + value["2"].toText(), "numbertext");
    EXPECT_EQ(dump(1, "2"), "1\t\"2\"\t");
    EXPECT_EQ(dump(value, Value()), R"({
    "2" = "text"
    2 = "number"
    1 = "first"
    "n" = {
        4 = true
    }
}
)"
                                    "\t");
    std::string sequence;
    for (const auto& [place, element] : value.sequencePairs()) {
        value.set(place, {});  // the loop goes on with what was there
        sequence += place.toText() + element.toText() + " ";
    }
    EXPECT_EQ(sequence, "1first 2number ");
    EXPECT_EQ(table2json(value), R"({"2":"text","n":{"4":true}})");
}
