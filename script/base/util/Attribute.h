#pragma once

#include <map>
#include <string>
#include <vector>

// An attribute of heroes or equipment, as lists show it: formatText("%s %s", {line.name, line.valuestr()}) reads "Attack +500".
struct AttributeLine {
    std::string name;
    double value;
    std::string tag;     // "%" for a property that is a share
    std::string symbol;  // "+" for an amount, "x" for a factor; empty for a code without a sign
    int order;           // the number of the property
    double whole = 1;    // the value that stands for 100 %
    bool isShare() const { return !tag.empty() || symbol == "x"; }
    std::string valuestr() const;  // "+500"; shares and factors read "+5%"
};

// Tables name an attribute by a code: the number of the property, then "+" for an amount to add or "*" for a factor, as in "306+".
namespace CommonUtil {

using Attributes = std::map<std::string, double>;              // by their codes, as tables give them: {{"301+", 20}, {"306*", 0.1}}
void addAttributes(Attributes& sums, const Attributes& more);  // what gives 0 doesn't come in

// Most tables hold shares of 1. What the server tells of weapons, and some of their tables, are ten-thousandths: whole = 10'000.
std::vector<AttributeLine> readKeys(const Attributes& attributes, double whole = 1);    // in the order of the properties
std::vector<AttributeLine> formatAttr(const Attributes& attributes, double whole = 1);  // what counts most in a fight comes last
AttributeLine getPropertyIntr(const std::string& code, double value, double whole = 1);
std::string getPropertyName(int id);  // as messages call it

}  // namespace CommonUtil
