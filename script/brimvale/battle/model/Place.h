#pragma once

#include <algorithm>

// Where somebody stands in his line-up: 1 to 3 in front, 4 to 6 behind them.
struct Place {
    static constexpr int rows = 3;
    explicit Place(int position) : column(std::clamp(position - 1, 0, 5) / rows), row(std::clamp(position - 1, 0, 5) % rows) {}
    int column, row;
};
