#include "base/util/BigNumber.h"

#include <algorithm>
#include <climits>
#include <cstdlib>

#include "base/Services.h"
#include "brimvale/language/Lang.h"

namespace GlobalFunc {

// Rounded towards 0: nobody is shown more than he has.
static double inTenths(long long number, long long unit) { return static_cast<double>(number / (unit / 10)) / 10; }

BigNumber getBigBumValue(long long number) {
    const long long size = std::abs(std::max(number, -LLONG_MAX));  // the least number has no opposite
    if (size < 100'000) return {static_cast<double>(number), "", 0};
    if (size < 10'000'000) return {inTenths(number, 1'000), l_lang->getText("CommonUtil62"), 1};
    return {inTenths(number, 1'000'000), l_lang->getText("CommonUtil61"), 2};
}

std::string getBigNumberDec(long long number) {
    const auto [value, dis, tag] = getBigBumValue(number);
    return formatText("%s%s", {value, dis});
}

}  // namespace GlobalFunc
