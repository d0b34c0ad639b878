#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <string_view>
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

int main(int count, char** arguments) {
    const std::string_view wanted = count > 1 ? arguments[1] : "";
    std::FILE* const report = fdopen(dup(STDOUT_FILENO), "w");
    const bool quiet = std::freopen("/dev/null", "w", stdout);  // what the client says while it is measured
    bool kept = quiet, found = false;
    for (const Figure& figure : figures()) {
        if (std::string_view(figure.name).find(wanted) == std::string_view::npos) continue;
        found = true;
        const double value = bestOfTen(figure.measure);
        const bool missed = value > figure.limit;
        std::fprintf(report, "%-60s %8.2f %s", figure.name, value, figure.unit);
        if (figure.limit < Figure::noLimit) std::fprintf(report, "  of at most %g%s", figure.limit, missed ? ": MISSED" : "");
        std::fputs("\n", report);
        std::fflush(report);
        kept = kept && !missed;
    }
    if (!found) std::fprintf(stderr, "No figure has \"%s\" in its name.\n", wanted.data());
    return kept && found ? 0 : 1;
}
