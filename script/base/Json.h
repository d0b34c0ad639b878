#pragma once

#include <string>
#include <string_view>

#include "base/Value.h"

// JSON texts, as they stand in many fields of the server's records (`extraInfo`). A member that is null counts as missing.
Value json2table(std::string_view text);        // throws a std::exception when the text is no JSON
Value json2tableOrNull(std::string_view text);  // for a text that may as well be empty
std::string table2json(const Value& value);
