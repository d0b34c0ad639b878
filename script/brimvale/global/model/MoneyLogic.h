#pragma once

#include <string>

namespace MoneyLogic {

std::string getDesc(int currencyId);  // what a currency is good for

}  // namespace MoneyLogic
