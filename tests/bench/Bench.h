#pragma once

#include <functional>
#include <limits>

// A figure that the player feels, and the limit that it has to keep. ./bench measures every one that is defined in this
// folder and fails when one misses its limit. The best of ten runs counts, since the machine has other work too.
//
//     static const Figure list("a list of 240 cards is built", 30, "ms", [] { return milliseconds(buildList); });
struct Figure {
    static constexpr double noLimit = std::numeric_limits<double>::infinity();
    Figure(const char* name, double limit, const char* unit, std::function<double()> measure);

    const char* name;
    double limit;
    const char* unit;
    std::function<double()> measure;
};

double milliseconds(const std::function<void()>& work);
double bestOfTen(const std::function<double()>& measure);
