#pragma once

#include <string>
#include <string_view>

// Texts within web addresses and forms. A space becomes "+" on the way out; on the way in a "+" stays.
std::string encodeURI(std::string_view text);
std::string decodeURI(std::string_view text);
