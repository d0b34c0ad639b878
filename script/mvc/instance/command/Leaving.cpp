#include "mvc/instance/command/Leaving.h"

#include "base/Services.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/instance/command/Command.h"

void leaveModule(const std::string& module) {
    auto* control = dynamic_cast<ModuleControl*>(l_command->getModuleByName(module));
    auto* asking = control ? control->calls<AsksFirst>() : nullptr;
    if (!asking || asking->mayLeave()) l_command->destoryModule(module);
}
