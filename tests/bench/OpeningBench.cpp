#include <algorithm>
#include <cstdio>
#include <ctime>
#include <map>
#include <string>

#include "Bench.h"
#include "QuietGame.h"
#include "engine/draw/Canvas.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"

// The work of this thread alone: other programs may be busy meanwhile.
static double processorTime(const std::function<void()>& work) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    const double start = now();
    work();
    return now() - start;
}

// From the tap to the first picture, with the module's sample.
static double openingTime(const std::string& module) {
    ui::Canvas canvas;
    const Argument sample = ModuleControl::sampleOf(module);
    const double time = processorTime([&] {
        l_command->createModule(module, sample);
        ui::director().frame(1 / 60.f);
        canvas.clear(ui::director().screen.size());
        ui::director().runningScene()->paint(canvas);
    });
    l_command->destoryModule(module);
    ui::director().frame(1);
    return time;
}

// Each module's best run counts: the others may have found the machine busy.
static double slowestOpening() {
    std::map<std::string, double> best;
    for (int run = 0; run < 10; ++run) {
        const QuietGame game;
        for (const ModuleRow* row = moduleConfigAuto; row->name; ++row) {
            if (row->isCell) continue;
            const double time = openingTime(row->name);
            const auto known = best.try_emplace(row->name, time).first;
            known->second = std::min(known->second, time);
        }
    }
    const auto slowest = std::ranges::max_element(best, {}, &std::pair<const std::string, double>::second);
    std::fprintf(stderr, "%s takes longest to open\n", slowest->first.c_str());
    return slowest->second;
}

static const Figure opening("the slowest module opens", 30, "ms", [] {
    static const double most = slowestOpening();  // the same in each run
    return most;
});
