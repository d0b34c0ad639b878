#pragma once

#include <string_view>

// The rule for names of guilds, which StringUtil::trim has freed from spaces: what is wrong with one, as a text key. "": nothing.
inline const char* faultOfGuildName(std::string_view name) {
    constexpr size_t shortest = 6;  // bytes, which two Chinese characters have
    if (name.empty()) return "AllianceCreateViewLogic0";
    return name.size() < shortest ? "AllianceCreateViewLogic3" : "";
}
