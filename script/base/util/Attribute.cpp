/*
 * Turns maps of attribute codes into lines for display. getPropertyIntr splits one code into
 * number and sign and looks the number up in a fixed table; readKeys does so for a whole map, and
 * formatAttr sorts its result once more. Names are fetched from l_lang as a line is built, while
 * valuestr writes the figure only when asked.
 */
#include "base/util/Attribute.h"

#include <algorithm>
#include <cstdlib>

#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "brimvale/language/Lang.h"

namespace CommonUtil {

// Zeros are skipped before sums[code] is touched, as that alone would create an entry. "301+" and
// "301*" are different keys and are summed apart.
void addAttributes(Attributes& sums, const Attributes& more) {
    for (const auto& [code, value] : more)
        if (value != 0) sums[code] += value;
}

struct Property {
    int id;
    // getPropertyIntr shows title, getPropertyName gives name; in some rows they differ, and some
    // have no title key.
    const char *title, *name;  // text keys
    bool isPercentage;
};

// They are named alike by all who list attributes.
static constexpr Property properties[] = {
    {301, "CommonUtil0", "CommonUtil38", false},
    {302, "CommonUtil1", "CommonUtil39", false},
    {303, "CommonUtil2", "CommonUtil2", false},
    {304, "CommonUtil3", "CommonUtil3", false},
    {305, "CommonUtil4", "CommonUtil4", false},
    {306, "CommonUtil5", "CommonUtil5", true},
    {307, "CommonUtil6", "CommonUtil6", true},
    {308, "CommonUtil7", "CommonUtil7", true},
    {309, "CommonUtil8", "CommonUtil8", true},
    {310, "CommonUtil9", "CommonUtil9", true},
    {311, "CommonUtil10", "CommonUtil10", true},
    {312, "CommonUtil11", "CommonUtil11", true},
    {313, "CommonUtil12", "CommonUtil40", false},
    {314, "CommonUtil13", "CommonUtil41", false},
    {315, "CommonUtil14", "CommonUtil42", false},
    {316, "CommonUtil15", "CommonUtil15", true},
    {317, "Profile_Equip2", "Profile_Equip2", true},
    {318, "Profile_Equip3", "Profile_Equip3", true},
    {417, "", "CommonUtil43", false},
    {617, "", "CommonUtil44", false},
    {618, "", "CommonUtil45", false},
    {619, "", "CommonUtil46", false},
    {620, "", "CommonUtil47", false},
};

// An unlisted number gives a row with empty keys, so callers needn't check. Both rows are static,
// which keeps the reference valid.
static const Property& propertyOf(int id) {
    static constexpr Property unknown{0, "", "", false};
    const auto found = std::ranges::find(properties, id, &Property::id);
    return found == std::end(properties) ? unknown : *found;
}

AttributeLine getPropertyIntr(const std::string& code, double value, double whole) {
    // atoi stops at the sign: "306+" gives 306. A code that doesn't begin with a number gives 0,
    // which no row has.
    const int id = std::atoi(code.c_str());
    const Property& property = propertyOf(id);
    const std::string symbol = code.ends_with('+') ? "+" : code.ends_with('*') ? "x" : "";
    const bool isInPoints = id == 316 && !symbol.empty();  // growth gives block so, while the server tells a share
    return {l_lang->getText(property.title), value, property.isPercentage && !isInPoints ? "%" : "", symbol, id, whole};
}

std::string getPropertyName(int id) { return l_lang->getText(propertyOf(id).name); }

std::vector<AttributeLine> readKeys(const Attributes& attributes, double whole) {
    std::vector<AttributeLine> lines;
    for (const auto& [code, value] : attributes) lines.push_back(getPropertyIntr(code, value, whole));
    // The map is ordered by text, the lines by number. "301*" and "301+" tie, and the stable sort
    // leaves them as the map had them.
    tableSortAsc(lines, &AttributeLine::order);
    return lines;
}

std::vector<AttributeLine> formatAttr(const Attributes& attributes, double whole) {
    auto lines = readKeys(attributes, whole);
    // Numbers not in last get 0 and stay in front, still in readKeys' order; the others follow by
    // their place in it. So 301, 302, 317 become 302, 301, 317, with keys 0, 4 and 6.
    tableSortAsc(lines, [](const AttributeLine& line) {
        static constexpr int last[] = {303, 304, 305, 301, 318, 317};
        const auto found = std::ranges::find(last, line.order);
        return found == std::end(last) ? 0 : found - last + 1;
    });
    return lines;
}

}  // namespace CommonUtil

std::string AttributeLine::valuestr() const {
    // A negative number brings its own minus. With whole = 10'000 a share of 500 reads "+5%", as
    // 0.05 does with whole = 1.
    const char* sign = symbol.empty() || value < 0 ? "" : "+";
    return isShare() ? formatText("%s%s%%", {sign, value / whole * 100}) : formatText("%s%s", {sign, value});
}
