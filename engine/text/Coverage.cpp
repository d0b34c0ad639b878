#include "engine/text/Coverage.h"

#include <algorithm>
#include <cmath>

namespace ui {

static void lay(const std::vector<uint8_t>& line, uint8_t* row) {
    for (size_t x = 0; x < line.size(); ++x) row[x] = std::max(row[x], line[x]);
}

// The pen is a pile of bars. Each row of the letter is widened step by step, from the shortest bar to the one in the pen's middle.
Coverage Coverage::traced(float radius) const {
    Coverage result(width, height);
    const int reach = static_cast<int>(std::ceil(radius));
    const float edge = radius + 0.5f;
    std::vector<uint8_t> line(width), wider(width), between(width);
    for (int y = reach; y < height - reach; ++y) {
        std::ranges::fill(line, 0);
        std::copy_n(row(y), width, wider.begin());
        int steps = 0;
        for (int away = reach; away >= 0; --away) {
            const auto up = static_cast<float>(away);
            const float bar = 0.5f + (up < edge ? std::sqrt(edge * edge - up * up) : edge - up);
            for (; steps + 1 <= bar; ++steps) {
                line.swap(wider);
                for (int x = 1; x < width - 1; ++x) wider[x] = std::max({line[x - 1], line[x], line[x + 1]});
            }
            const int share = static_cast<int>((bar - static_cast<float>(steps)) * 256);
            for (int x = 0; x < width; ++x) between[x] = std::max(line[x], static_cast<uint8_t>(wider[x] * share >> 8));
            lay(between, result.row(y - away));
            lay(between, result.row(y + away));
        }
    }
    return result;
}

Bitmap Coverage::white() const {
    Bitmap result(width, height);
    std::ranges::transform(pixels, result.pixels.begin(), [](uint8_t covered) { return Color{covered, covered, covered, covered}; });
    return result;
}

}  // namespace ui
