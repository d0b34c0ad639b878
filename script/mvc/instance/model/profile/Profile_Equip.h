#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "profile/Store.h"

// What an attribute does, as lists show it.
struct AttributeLine {
    std::string name;
    double value;
    std::string tag;               // "%" or empty
    std::string symbol;            // "+" or "x"; empty for a code without a sign
    int order;                     // the number of the property
    std::string valuestr() const;  // "+120", "x0.5"; percentages are shares there: 0.05 reads "+5%"
};

class Profile_Equip : public BaseStore {
public:
    // Attributes by their codes, as the tables have them: {{"301+", 20}, {"306*", 0.1}}. See also base/util/Attribute.h.
    static std::vector<AttributeLine> readKeys(const std::map<std::string, double>& attributes);  // in the order of the properties
    static AttributeLine readKey(const std::string& code, double value);
    static std::string getKeyName(const std::string& code) { return readKey(code, 0).name; }
    static std::string getCalculateSymbol(std::string_view code);

    // What an attribute comes to when a table gives its value for one level; null for a code without a sign.
    using Calculation = double (*)(double base, double value, double level);
    static Calculation getCalculateFunc(std::string_view code, bool withBase = false);  // without: only what the levels add
};
