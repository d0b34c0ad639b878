/*
 * Keeps the start time and adds ten per processor second used.
 */
#include "base/GlobalConfig.h"

#include <ctime>

GlobalConfig::GlobalConfig() : servertime(static_cast<double>(std::time(nullptr))) {}

double GlobalConfig::time() const { return servertime + 10.0 * static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }
