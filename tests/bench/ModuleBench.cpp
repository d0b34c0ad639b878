#include <malloc.h>

#include <cstdio>

#include "Bench.h"
#include "QuietGame.h"
#include "engine/draw/Pictures.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"

static size_t bytesAfter(const char* module, int times) {
    for (; times > 0; --times) {
        l_command->createModule(module, ModuleControl::sampleOf(module));
        ui::director().frame(0.05f);
        l_command->destoryModule(module);
        ui::director().frame(0.05f);
    }
    for (int second = 0; second < 60; ++second) ui::director().frame(1);  // until all that it has begun is over
    for (int round = 0; round < 2; ++round) ui::pictures().dropUnused();
    return mallinfo2().uordblks;
}

static double measureGrowth() {
    double most = 0;
    for (const ModuleRow* row = moduleConfigAuto; row->name; ++row) {
        if (row->isCell) continue;
        const QuietGame game;
        const auto first = static_cast<double>(bytesAfter(row->name, 10)), growth = static_cast<double>(bytesAfter(row->name, 90)) - first;
        if (growth > 0) std::fprintf(stderr, "%s: %g\n", row->name, growth);
        most = std::max(most, growth);
    }
    return most / 1024;
}

static const Figure growth("memory that opening a module takes from the 11th time to the 100th", 0, "KB", [] {
    static const double most = measureGrowth();  // the same each time
    return most;
});
