#include <algorithm>
#include <cstdio>

#include "Allocations.h"
#include "Bench.h"
#include "QuietGame.h"
#include "engine/draw/Pictures.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"

static long thingsAfter(const char* module, int times) {
    for (; times > 0; --times) {
        l_command->createModule(module, ModuleControl::sampleOf(module));
        ui::director().frame(0.05f);
        l_command->destoryModule(module);
        ui::director().frame(0.05f);
    }
    for (int second = 0; second < 60; ++second) ui::director().frame(1);  // until all that it has begun is over
    for (int round = 0; round < 2; ++round) ui::pictures().dropUnused();
    return thingsInMemory();
}

// Lists grow by leaps, and some things are kept for next time: only what comes to more each time is lost.
static double growthOf(const char* module) {
    constexpr int times = 30;
    const QuietGame game;
    long before = thingsAfter(module, 10), least = times;
    for (int stretch = 0; stretch < 8 && least > 0; ++stretch) {
        const long after = thingsAfter(module, times);
        least = std::min(least, after - std::exchange(before, after));
    }
    if (least > 0) std::fprintf(stderr, "%s leaves %ld things behind in %d times\n", module, least, times);
    return std::max(0., static_cast<double>(least) / times);
}

static double measureGrowth() {
    double most = 0;
    for (const ModuleRow* row = moduleConfigAuto; row->name; ++row)
        if (!row->isCell) most = std::max(most, growthOf(row->name));
    return most;
}

static const Figure growth("things that stay in memory each time a module opens and closes", 0, "", [] {
    static const double most = measureGrowth();  // the same in each run
    return most;
});
