#include <benchmark/benchmark.h>
#include <unistd.h>

#include <filesystem>

#include "engine/platform/Settings.h"

// A player of many months has some hundred settings.
static void settingsAreRead(benchmark::State& state) {
    const std::string path = std::filesystem::temp_directory_path() / ("settings-bench." + std::to_string(getpid()));
    Settings settings;
    settings.open(path);
    for (int key = 0; key < 500; ++key) settings.setInteger("a setting of usual length " + std::to_string(key), key);
    settings.flush();
    for (auto round : state) settings.open(path);
    std::filesystem::remove(path);
}
BENCHMARK(settingsAreRead)->Unit(benchmark::kMillisecond);
