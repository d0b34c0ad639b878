#pragma once

#include <functional>

// Prices that rise with each purchase: a table has a row for each, with the purchase's number and its cost. Of a table with
// several kinds of purchase, give the rows of one.
namespace LocalDataUtil {

// The price of the purchases up to the `count`th, without the `nowCount` already made. Number and cost are members of a row.
template <class Rows, class Number, class Cost>
long long getBuyTimeCostFromNow(Rows&& rows, Number number, Cost cost, int count, int nowCount) {
    long long sum = 0;
    for (const auto& row : rows)
        if (std::invoke(number, row) > nowCount && std::invoke(number, row) <= count) sum += std::invoke(cost, row);
    return sum;
}

template <class Rows, class Number, class Cost>
long long getBuyTimeCostFrom0(Rows&& rows, Number number, Cost cost, int count) {
    return getBuyTimeCostFromNow(rows, number, cost, count, -1);  // some tables number from 0
}

}  // namespace LocalDataUtil
