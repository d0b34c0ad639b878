/*
 * Writes bytes as "%" and two hexadecimal digits and reads them back, byte by byte, so that UTF-8
 * needs no care of its own.
 */
#include "base/util/Uri.h"

#include <charconv>

namespace {

bool isPlain(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '.' || c == '-'; }

}  // namespace

std::string encodeURI(std::string_view text) {
    constexpr std::string_view digits = "0123456789ABCDEF";
    std::string result;
    for (const char c : text) {
        // As a signed char, a byte from 0x80 on would give a negative index. 0xC3 becomes "%C3".
        const auto byte = static_cast<unsigned char>(c);
        if (isPlain(c))
            result += c;
        else if (c == ' ')
            result += '+';
        else
            result += {'%', digits[byte / 16], digits[byte % 16]};
    }
    return result;
}

std::string decodeURI(std::string_view text) {
    std::string result;
    while (!text.empty()) {
        unsigned char byte = 0;
        const char* code = text.data() + 1;
        // Both digits must be read: "%41" is "A", but "%4" at the end and "%zz" stay as they are.
        const bool escaped = text.size() > 2 && text.front() == '%' && std::from_chars(code, code + 2, byte, 16).ptr == code + 2;
        result += escaped ? static_cast<char>(byte) : text.front();
        text.remove_prefix(escaped ? 3 : 1);
    }
    return result;
}
