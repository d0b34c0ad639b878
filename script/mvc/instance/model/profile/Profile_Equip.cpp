#include "profile/Profile_Equip.h"

#include <cstdlib>

#include "base/util/Attribute.h"
#include "base/util/CommonUtil.h"
#include "engine/platform/Log.h"

std::string AttributeLine::valuestr() const { return formatText("%s%s%s", {symbol, tag.empty() ? value : value * 100, tag}); }

std::vector<AttributeLine> Profile_Equip::readKeys(const std::map<std::string, double>& attributes) {
    std::vector<AttributeLine> lines;
    for (const auto& [code, value] : attributes) lines.push_back(readKey(code, value));
    CommonUtil::tableSortAsc(lines, &AttributeLine::order);
    return lines;
}

AttributeLine Profile_Equip::readKey(const std::string& code, double value) {
    constexpr int block = 316;  // growth gives it in points
    const auto intro = CommonUtil::getPropertyIntr(code, value);
    const int property = std::atoi(code.c_str());
    return {intro.title, value, property == block ? "" : intro.suffix, getCalculateSymbol(code), property};
}

std::string Profile_Equip::getCalculateSymbol(std::string_view code) {
    if (code.ends_with('+')) return "+";
    return code.ends_with('*') ? "x" : "";
}

Profile_Equip::Calculation Profile_Equip::getCalculateFunc(std::string_view code, bool withBase) {
    if (getCalculateSymbol(code).empty()) return nullptr;
    if (withBase) return [](double base, double value, double level) { return base + value * level; };
    return [](double, double value, double level) { return value * level; };
}
