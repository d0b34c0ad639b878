#include "mvc/instance/command/Turns.h"

#include <algorithm>
#include <deque>
#include <string>
#include <vector>

#include "base/Services.h"
#include "base/TagEnum.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"
#include "engine/scene/OwnedTimer.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/InFront.h"
#include "mvc/instance/view/BgEnum.h"

namespace {

struct Turn {
    std::function<void()> show;
    const void* news;
};
std::deque<Turn> waiting;
const void* last = nullptr;      // the news that was shown last
std::vector<std::string> shown;  // what it has opened
bool isShowing = false;
ui::OwnedTimer timer;

bool isRead() {
    return std::ranges::none_of(shown, [](const std::string& module) { return l_command->getModuleByName(module); });
}

bool mayShow() {
    const ui::Scene* scene = ui::director().runningScene();
    const bool isInGame = scene && scene->isNamed("GameScene");  // not in a fight, nor still at the gate
    return isInGame && isRead() && !isCovered(TagEnum::windowTag);
}

std::vector<std::string> openModules() {
    auto modules = l_command->getAllModule();
    std::erase_if(modules, [](const std::string& module) { return !l_command->getModuleByName(module); });
    return modules;
}

// A screen that has taken the place of another: the player stays there for as long as he likes.
bool isPlace(const std::string& module) {
    const int bgType = findModule(module)->bgType;
    return bgType == BG_FULL || bgType == BG_TREE;
}

void goOn() {
    while (!isShowing && !waiting.empty() && mayShow()) {
        const auto [show, news] = waiting.front();
        waiting.pop_front();
        last = news;
        const auto before = openModules();
        isShowing = true;
        guarded(show);
        isShowing = false;
        shown = openModules();
        std::erase_if(shown, [&](const std::string& module) { return isPlace(module) || std::ranges::count(before, module); });
    }
    if (waiting.empty()) timer.stop();
}

}  // namespace

void turns::add(std::function<void()> show, const void* news) {
    if (news && (std::ranges::count(waiting, news, &Turn::news) || (news == last && !isRead()))) return;
    waiting.push_back({std::move(show), news});
    goOn();
    if (!waiting.empty() && !timer.isRunning()) timer.every(0.1, goOn);
}

void turns::clear() {
    waiting.clear();
    timer.stop();
}
