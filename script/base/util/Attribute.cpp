#include "base/util/Attribute.h"

#include <algorithm>
#include <cstdlib>

#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "brimvale/language/Lang.h"

namespace CommonUtil {

void addAttributes(Attributes& sums, const Attributes& more) {
    for (const auto& [code, value] : more)
        if (value != 0) sums[code] += value;
}

struct Property {
    int id;
    const char *title, *name;  // text keys
    bool isPercentage;
};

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

static const Property& propertyOf(int id) {
    static constexpr Property unknown{0, "", "", false};
    const auto found = std::ranges::find(properties, id, &Property::id);
    return found == std::end(properties) ? unknown : *found;
}

PropertyIntro getPropertyIntr(const std::string& code, double value, bool scaled) {
    const Property& property = propertyOf(std::atoi(code.c_str()));
    if (property.isPercentage && scaled) value = roundOff(value / 100, -1);
    return {l_lang->getText(property.title), property.isPercentage ? "%" : "", value, code.ends_with('+') ? "+" : "x"};
}

std::string getPropertyName(int id) { return l_lang->getText(propertyOf(id).name); }

// The place of an attribute in a list; those without one come first.
static int weightOf(const std::string& name) {
    static constexpr int order[] = {303, 304, 305, 301, 318, 317};
    const auto found = std::ranges::find(order, name, [](int id) { return l_lang->getText(propertyOf(id).title); });
    return found == std::end(order) ? 0 : static_cast<int>(found - order) + 1;
}

std::vector<AttributeRow> formatAttr(const Attributes& attributes) {
    std::map<std::pair<std::string, std::string>, AttributeRow> groups;
    for (const auto& [code, value] : attributes) {
        const PropertyIntro intro = getPropertyIntr(code, value);
        const AttributeRow first{weightOf(intro.title), intro.title, 0, intro.suffix};
        groups.try_emplace({intro.title, intro.operatorSign}, first).first->second.value += value;
    }
    std::vector<AttributeRow> rows;
    for (auto& [key, row] : groups) rows.push_back(row);
    tableSortAsc(rows, &AttributeRow::wight);
    return rows;
}

}  // namespace CommonUtil
