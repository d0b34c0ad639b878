/*
 * Converts 64-bit ids to and from text, leaving decimal where a double would lose digits.
 */
#include "network/LongText.h"

#include <charconv>
#include <cstdio>

#include "base/Value.h"

std::string longToText(int64_t n) {
    if (n >= 0 && n < int64_t{1} << 53) return std::to_string(n);
    char digits[17];
    std::snprintf(digits, sizeof digits, "%016llX", static_cast<unsigned long long>(n));
    return digits;
}

std::optional<int64_t> textToLong(std::string_view digits) {
    // Unsigned, so that sixteen F's can be read and become -1.
    uint64_t n = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), n, 16);
    // Empty text, a sign or trailing characters give nothing.
    if (error != std::errc() || end != digits.data() + digits.size()) return {};
    return static_cast<int64_t>(n);
}

int64_t idOf(const Value& value) {
    return std::holds_alternative<std::string>(value.getHeld()) ? textToLong(value.toText()).value_or(0) : value.toInt();
}
