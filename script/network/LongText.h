#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

class Value;

// Ids and other numbers of 64 bits as keys and JSON texts hold them, for server and client alike: below 2^53 in decimal,
// larger and negative ones as 16 hexadecimal digits.
std::string longToText(int64_t n);

// Reads hexadecimal digits, the form in which the server writes such numbers into texts, also short ones: "100" is 256. Nothing: the
// text holds something else.
std::optional<int64_t> textToLong(std::string_view digits);

// An id out of a JSON text, where it is a number or such digits. 0: there is none.
int64_t idOf(const Value& value);
