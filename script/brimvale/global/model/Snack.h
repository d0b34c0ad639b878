#pragma once

#include <cstdint>

// What brings back food or energy when they are short: it lies in the bag, or the mall sells some more of it each day.
struct Snack {
    int goods;  // of the mall
    int item() const;
    int64_t have() const;
    int left() const;  // how many more can be bought today
    int price() const;
};
inline constexpr Snack bread{10010}, coffee{10090};  // for food and for energy
