#pragma once

#include <string>

#include "profile/Bonus.h"

namespace MoneyLogic {

inline std::string getName(int currencyId) { return CommonUtil::getCurrencyNameById(currencyId); }
std::string getDesc(int currencyId);  // what a currency is good for

}  // namespace MoneyLogic
