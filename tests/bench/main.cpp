#include <algorithm>
#include <chrono>
#include <cstdio>
#include <vector>

#include "Bench.h"

static std::vector<Figure>& figures() {
    static std::vector<Figure> all;
    return all;
}

Figure::Figure(const char* n, double l, const char* u, std::function<double()> m) : name(n), limit(l), unit(u), measure(std::move(m)) {
    figures().push_back(*this);
}

double milliseconds(const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

double bestOfTen(const std::function<double()>& measure) {
    double best = measure();
    for (int run = 1; run < 10; ++run) best = std::min(best, measure());
    return best;
}

int main() {
    bool kept = true;
    for (const Figure& figure : figures()) {
        const double value = bestOfTen(figure.measure);
        const bool missed = value > figure.limit;
        std::printf("%-60s %8.2f %s", figure.name, value, figure.unit);
        if (figure.limit < Figure::noLimit) std::printf("  of at most %g%s", figure.limit, missed ? ": MISSED" : "");
        std::puts("");
        kept = kept && !missed;
    }
    return kept ? 0 : 1;
}
