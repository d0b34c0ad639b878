#pragma once

#include <algorithm>
#include <numeric>
#include <utility>
#include <vector>

// Where somebody stands in his formation: 1 to 3 in front, 4 to 6 behind them, and 7 to 9 at the back.
struct Place {
    static constexpr int rows = 3, count = 9;
    explicit Place(int position)
        : column(std::clamp(position - 1, 0, count - 1) / rows), row(std::clamp(position - 1, 0, count - 1) % rows) {}
    int column, row;
};

// Where those of one side are seen: in two rows, so that nobody hides another.
struct Spot {
    bool isNear;    // to who looks at it: in the lower row, and larger
    int fromEnemy;  // 0: next to him
    int inRow;      // how many stand there
};
inline std::vector<Spot> spotsOf(const std::vector<int>& positions) {
    std::vector<size_t> order(positions.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::sort(order, {}, [&](size_t i) { return std::pair(Place(positions[i]).row, Place(positions[i]).column); });
    const auto middle = order.begin() + static_cast<std::ptrdiff_t>(order.size() / 2);
    std::vector<Spot> spots(positions.size());
    for (const auto& [begin, end] : {std::pair(order.begin(), middle), std::pair(middle, order.end())}) {
        std::sort(begin, end, [&](size_t a, size_t b) { return Place(positions[a]).column < Place(positions[b]).column; });
        for (auto i = begin; i != end; ++i) spots[*i] = {begin == middle, static_cast<int>(i - begin), static_cast<int>(end - begin)};
    }
    return spots;
}
