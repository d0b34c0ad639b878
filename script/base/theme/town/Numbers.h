#pragma once

#include <array>
#include <string_view>

namespace town {

// The numbers in a picture's name, in their order; 0 for those that are missing.
template <size_t count>
std::array<int, count> numbersIn(std::string_view name) {
    std::array<int, count> numbers{};
    bool inNumber = false;
    for (size_t next = 0; const char c : name) {
        const bool digit = c >= '0' && c <= '9';
        if (inNumber && !digit) ++next;
        inNumber = digit;
        if (next == count) break;
        if (digit && numbers[next] < 100000) numbers[next] = numbers[next] * 10 + (c - '0');
    }
    return numbers;
}

}  // namespace town
