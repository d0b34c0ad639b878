#include <malloc.h>

#include <algorithm>
#include <cstdio>

#include "Bench.h"
#include "QuietGame.h"
#include "engine/draw/Pictures.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"

static double bytesAfter(const char* module, int times) {
    for (; times > 0; --times) {
        l_command->createModule(module, ModuleControl::sampleOf(module));
        ui::director().frame(0.05f);
        l_command->destoryModule(module);
        ui::director().frame(0.05f);
    }
    for (int second = 0; second < 60; ++second) ui::director().frame(1);  // until all that it has begun is over
    for (int round = 0; round < 2; ++round) ui::pictures().dropUnused();
    return static_cast<double>(mallinfo2().uordblks);
}

// The allocator keeps some of what is given back, now and then: only what grows each time is lost.
static double growthOf(const char* module) {
    const QuietGame game;
    double least = Figure::noLimit, before = bytesAfter(module, 10);
    for (int stretch = 0; stretch < 8 && least > 0; ++stretch) {
        const double after = bytesAfter(module, 90);
        least = std::min(least, after - std::exchange(before, after));
    }
    if (least > 0) std::fprintf(stderr, "%s takes %g bytes more each time\n", module, least / 90);
    return std::max(0., least);
}

static double measureGrowth() {
    double most = 0;
    for (const ModuleRow* row = moduleConfigAuto; row->name; ++row)
        if (!row->isCell) most = std::max(most, growthOf(row->name));
    return most / 90;
}

static const Figure growth("memory that is lost each time a module opens and closes", 0, "bytes", [] {
    static const double most = measureGrowth();  // the same in each run
    return most;
});
