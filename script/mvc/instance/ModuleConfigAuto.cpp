#include "mvc/instance/ModuleConfig.h"

std::vector<ModuleConfigEntry> moduleConfigAuto() { return {}; }
