#pragma once

#include <string>

// Large numbers in short.
namespace GlobalFunc {

struct BigNumber {
    double value;     // in the unit
    std::string dis;  // the unit's text
    int tag;          // 0: no unit, 1: thousands, 2: millions
};
BigNumber getBigBumValue(long long number);     // with five figures at most
std::string getBigNumberDec(long long number);  // the value and its unit: "250K"

}  // namespace GlobalFunc
