/*
 * Defines the one object behind the extern declaration, with its defaults.
 */
#include "base/HostConfig.h"

HostConfig hostConfig;
