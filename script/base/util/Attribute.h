#pragma once

#include <map>
#include <string>
#include <vector>

// Attributes of heroes and equipment. Tables name one by a code: the number of the property, then "+" for an amount to add
// or another sign for a factor, as in "306+".
namespace CommonUtil {

using Attributes = std::map<std::string, double>;              // by their codes, as tables give them: {{"301+", 20}, {"306*", 0.1}}
void addAttributes(Attributes& sums, const Attributes& more);  // what gives 0 doesn't come in

struct PropertyIntro {
    std::string title, suffix;  // the suffix is "%" or empty
    double value;
    std::string operatorSign;  // "+" or "x"
};
PropertyIntro getPropertyIntr(const std::string& code, double value, bool scaled = false);  // scaled: 1234 reads 12.3 %
std::string getPropertyName(int id);                                                        // as messages call it

struct AttributeRow {
    int wight;
    std::string name;
    double value;
    std::string symbol;  // "%" or empty
};
std::vector<AttributeRow> formatAttr(const Attributes& attributes);  // values of one name and sign added up

}  // namespace CommonUtil
