#pragma once

#include <algorithm>

// Where somebody stands in his formation: 1 to 3 in front, 4 to 6 behind them, and 7 to 9 at the back.
struct Place {
    static constexpr int rows = 3, count = 9;
    explicit Place(int position)
        : column(std::clamp(position - 1, 0, count - 1) / rows), row(std::clamp(position - 1, 0, count - 1) % rows) {}
    int column, row;
};
