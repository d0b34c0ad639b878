#include "brimvale/homemain/model/House.h"

#include <algorithm>
#include <utility>

#include "AlertTxt.ui.h"
#include "base/Services.h"
#include "mvc/instance/command/Command.h"
#include "profile/FuncHints.h"
#include "profile/Jump.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Common.h"

static std::span<const House> allHouses() {
    static const size_t count = [] {
        size_t number = 0;
        while (housesAuto[number].module) ++number;
        return number;
    }();
    return {housesAuto, count};
}

bool House::isThere() const {
    const auto& common = *l_profile->common;
    const auto* func = common.getGameFuncInfo(function);
    const bool isAllowed = switchedBy < 0 || common.checkSysFuncIsOpen(switchedBy);
    return isAllowed && (!isRunning || isRunning()) && (!func || !func->hide || common.isGameFuncPreviewOpen(function));
}

bool House::isOpen() const { return isThere() && (!function || l_profile->common->isGameFuncOpen(function)); }

int levelOf(int function) {
    constexpr int byLevel = 1;
    const auto* func = l_profile->common->getGameFuncInfo(function);
    const bool isKnown = func && !func->conditions.empty() && func->conditions[0].type == byLevel;
    return isKnown ? std::max(0, func->conditions[0].param) : 0;
}

int House::openingLevel() const { return isOpen() ? 0 : levelOf(function); }

// The guild's house leads to the list of guilds then, where nothing is news.
static bool lacksGuild(const House& house) {
    return house.module == std::string_view("AllianceMainView") && !Profile_Alliance::isPalyerJoinAlliance();
}

bool House::hasNews() const { return dot && isOpen() && !lacksGuild(*this) && l_profile->isLit(*dot); }

void House::enter() const {
    if (function && !l_profile->common->isGameFuncOpen(function))
        return l_command->createModule(AlertTxt::module, AlertTxt{CommonUtil::getDisabledFuncTips(function)});
    if (lacksGuild(*this)) return l_command->createModule("AllianceListView");
    Jump(*parameter ? std::string(module) + "," + parameter : module).go();
}

std::vector<const House*> housesIn(HousePlace place) {
    std::vector<const House*> found;
    for (const House& house : allHouses())
        if (house.place == place && house.isThere()) found.push_back(&house);
    std::ranges::stable_sort(found, {}, [](const House* house) { return std::pair(house->first, levelOf(house->function)); });
    return found;
}

const House* houseOf(std::string_view module) {
    const auto found = std::ranges::find(allHouses(), module, &House::module);
    return found == allHouses().end() ? nullptr : &*found;
}

const House* houseOf(int function) {
    const auto found = std::ranges::find(allHouses(), function, &House::function);
    return !function || found == allHouses().end() ? nullptr : &*found;
}
