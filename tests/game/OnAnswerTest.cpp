#include <gtest/gtest.h>

#include <stdexcept>

#include "mvc/framework/OnAnswer.h"
#include "tests/ErrorLog.h"

TEST(OnAnswer, IsCalledOnceAndForTheNewestOnly) {
    std::string heard;
    OnAnswer<int> onPrice(nullptr, [&](int) { heard += "never "; });
    onPrice = {nullptr, [&](int price) { heard += std::to_string(price) + " "; }};
    EXPECT_TRUE(onPrice(5));
    EXPECT_FALSE(onPrice(6));
    EXPECT_EQ(heard, "5 ");

    onPrice = {nullptr, [&](int) { onPrice = {nullptr, [&](int price) { heard += std::to_string(price); }}; }};
    onPrice(7);
    onPrice(8);
    EXPECT_EQ(heard, "5 8") << "it may ask anew";
}

TEST(OnAnswer, DiesWithItsScreenAndMayFail) {
    int calls = 0;
    OnAnswer<> onList;
    EXPECT_FALSE(onList());
    ui::Ref<ui::Node> screen = new ui::Node;
    onList = {screen.get(), [&] { ++calls; }};
    screen = nullptr;
    EXPECT_FALSE(onList());
    EXPECT_EQ(calls, 0);

    ErrorLog log;
    onList = {nullptr, [] { throw std::runtime_error("a broken screen"); }};
    EXPECT_TRUE(onList());
    EXPECT_NE(log.errors, "");
}
