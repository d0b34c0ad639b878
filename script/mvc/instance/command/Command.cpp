#include "mvc/instance/command/Command.h"

#include <algorithm>

#include "base/Services.h"
#include "base/TagEnum.h"
#include "brimvale/guide/model/GuideModel.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"
#include "mvc/framework/BaseControl.h"
#include "mvc/framework/Emit.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "mvc/instance/command/Leaving.h"
#include "mvc/instance/view/BgEnum.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_Role.h"

static void playSound(const ModuleConfigEntry& entry, const std::string& sound) {
    if (entry.layerTag == TagEnum::uiTag) l_soundMananegr->playEffect(sound);
}

Command::Command() {
    if (l_command) printError("l_command");
    engine.plugIn();
}

void Command::createModule(const std::string& name, const Argument& argument) {
    if (const ModuleConfigEntry* entry = findModule(name)) {
        playSound(*entry, entry->openSound);
        engine.createModule(name, argument);
    } else {
        printInfo("moduleInfo %s", name);
    }
    emit(g_signal_Hero_OneKey_Stop);
}

void Command::destoryModule(const std::string& name) {
    const ModuleConfigEntry* entry = findModule(name);
    if (!entry) return;
    playSound(*entry, entry->closeSound);
    engine.destoryModule(name);
}

bool Command::isOpen(std::initializer_list<const char*> names) const {
    return std::ranges::any_of(names, [this](const char* name) { return getModuleByName(name); });
}

void Command::destoryModulesOnOtherLayer(const std::vector<int>& keptLayers) {
    for (int tag = TagEnum::bgTag; tag <= TagEnum::adjustTag; ++tag)
        if (std::ranges::find(keptLayers, tag) == keptLayers.end()) engine.destoryModuleOnLayer(tag);
}

void Command::showGameMain() {
    for (const std::string& name : getAllModule())
        if (name != "HomeMainView" && name != "Guide" && name != "ChatMainView") destoryModule(name);
    l_profile->allianceCity->clear();
}

// The back key

void Command::setCurrentScene(ui::Scene* scene) {
    std::erase_if(stacks, [](const BackStack& stack) { return !stack.scene; });
    const auto known = std::ranges::find_if(stacks, [&](const BackStack& stack) { return stack.scene.get() == scene; });
    if (known == stacks.end())
        stacks.push_back({scene, {}});
    else
        std::rotate(known, known + 1, stacks.end());
}

std::vector<Command::BackStackEntry>& Command::backStack() {
    auto& modules = stacks.back().modules;
    while (!modules.empty() && !getModuleByName(modules.back().moduleName)) modules.pop_back();
    return modules;
}

void Command::pushModule(const std::string& name, bool forceCloseByPhoneBack) {
    auto& modules = backStack();
    std::erase_if(modules, [&](const BackStackEntry& entry) { return entry.moduleName == name; });  // it was open before
    modules.push_back({name, forceCloseByPhoneBack});
}

// New players first follow the guide.
static bool mayGoBack() {
    const int level = l_profile->role->getLevel();
    return !l_guideModel->isRunning() && (l_guideModel->isFinished() || level < 1 || level > 6);
}

bool Command::popModule() {
    if (!mayGoBack() || backStack().empty()) return false;
    const auto [name, force] = backStack().back();
    if (force || canCloseByPhoneBack(findModule(name)->bgType)) leaveModule(name);
    return true;
}

bool Command::isTopModule(const ui::Node* node) {
    if (backStack().empty()) return true;
    for (node = node->getParent(); node; node = node->getParent()) {
        const auto* control = dynamic_cast<const IControl*>(node);
        if (control && control->getoduleName() == backStack().back().moduleName) return true;
    }
    return false;
}
