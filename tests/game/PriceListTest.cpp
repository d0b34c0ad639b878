#include <algorithm>

#include "Consume.tables.h"
#include "GameTest.h"
#include "Tmall.tables.h"

// Price lists are written by hand, and their readers agree only on lists of one form.
class PriceListTest : public GameTest {};

TEST_F(PriceListTest, PurchasesOfADayCostSomethingAndStepsRise) {
    const auto& prices = consume_DailyConsumeTemplateVO;
    for (const auto key : prices.getKeyList()) {
        if (key == 6 || key == 10) continue;  // read by position
        int last = 0;
        while (last < 19 && prices.getConsumesCost(key, last + 1) > 0) ++last;
        EXPECT_GE(last, 1) << "one step is too few in row " << key;
        EXPECT_LE(last, key == 48 ? 4 : 18) << "too many steps in row " << key;
        EXPECT_EQ(prices.getConsumesTimes(key, 0), 0) << key;
        EXPECT_GT(prices.getConsumesCost(key, 0), 0) << key;
        for (int step = 1; step <= last; ++step) {
            EXPECT_GT(prices.getConsumesTimes(key, step), prices.getConsumesTimes(key, step - 1)) << key;
            EXPECT_GE(prices.getConsumesCost(key, step), prices.getConsumesCost(key, step - 1)) << key;
        }
        for (int step = last + 1; step < 20; ++step) EXPECT_EQ(prices.getConsumesTimes(key, step), 0) << key;
    }
}

TEST_F(PriceListTest, MallPricesLeaveOutNoPurchase) {
    const auto& prices = tmall_MallItemPriceTemplateVO;
    for (const auto key : prices.getKeyList()) {
        double next = 1;
        for (int band = 0; band < 40 && prices.getPriceOfTimesTimeHight(key, band) > 0; ++band) {
            EXPECT_EQ(prices.getPriceOfTimesTimeLow(key, band), next) << "row " << key << ", band " << band;
            EXPECT_GT(prices.getPriceOfTimesPrice(key, band), 0) << key;
            next = prices.getPriceOfTimesTimeHight(key, band) + 1;
        }
        EXPECT_GT(next, 1) << key;
        EXPECT_TRUE(std::ranges::count(tmall_MallItemTemplateVO.getKeyList(), key)) << key << " is sold nowhere";
    }
}
