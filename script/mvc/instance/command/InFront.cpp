#include "mvc/instance/command/InFront.h"

#include <algorithm>

#include "base/Services.h"
#include "base/TagEnum.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"

bool isCovered(int layer) {
    return std::ranges::any_of(l_command->getAllModule(), [layer](const std::string& module) {
        const int its = findModule(module)->layerTag;
        return its >= layer && its <= TagEnum::lvUpTag && its != TagEnum::tipsTag && l_command->getModuleByName(module);
    });
}
