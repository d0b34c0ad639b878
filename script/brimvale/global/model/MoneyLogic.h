#pragma once

#include <string>

// The currencies, by their numbers.
namespace MoneyLogic {

std::string getName(int currencyId);
std::string getDesc(int currencyId);  // what it is good for

}  // namespace MoneyLogic
