#include "profile/ScreenHelpers.h"

#include <algorithm>
#include <cstdlib>

#include "GlobalDetailBg.ui.h"
#include "base/Services.h"
#include "engine/widget/ScrollView.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Holyanimal.h"

void ScreenHelpers::getItemWay(int type, int templateId) {
    l_command->createModule("Globalsuoyin", ItemWay{templateId, type, l_profile->bag->getItemCount(templateId)});
}

void ScreenHelpers::showGameInfo(int templateId, int type) {
    const ui::Ref<BaseControl> panel(ModuleControl::create(ItemPanel::module));
    panel->init(ItemPanel{templateId, type});
    l_command->createModule(GlobalDetailBg::module, GlobalDetailBg{panel});
}

int ScreenHelpers::getMaxNumForAll(int counter) { return l_profile->character->getDailyDataInfoByType(counter).maxCount; }

int ScreenHelpers::getNumHasBuy(int counter) {
    const auto& purchases = l_profile->character->getDailyDataInfoByType(counter);
    const bool countsUp = counter == DailyCounter::MAX_GUILD_CAVE_PRAY_COUT || counter == 82;
    return countsUp ? purchases.curCount : purchases.maxCount - purchases.curCount;
}

int ScreenHelpers::getBuyNumValue(int counter, int count) {
    const int made = getNumHasBuy(counter);
    return Profile_Character::getBuyNextCountCost(counter, made, std::min(count, getMaxNumForAll(counter) - made));
}

std::string ScreenHelpers::getAttName(int id) { return l_profile->holyanimal->getAttName(id); }
void ScreenHelpers::clearTuqianAtt() { l_profile->holyanimal->clearTuqianAtt(); }
void ScreenHelpers::setTuqianAtt(int id, double value) { l_profile->holyanimal->setTuqianAtt(id, value); }
const std::vector<AttributeSum>& ScreenHelpers::getTuqianAtt() { return l_profile->holyanimal->getTuqianAtt(); }

// A code is the number of the property and a sign, as in "306+".
ScreenHelpers::AttData ScreenHelpers::readAttData(const std::string& code, const std::string& value) {
    return {getAttName(std::atoi(code.c_str())), std::atof(value.c_str())};
}

void ScreenHelpers::listViewMoveByData(ui::ScrollView* list, int count, int index) {
    if (count <= 0) return;
    const int passed = index * 2 < count ? index - 1 : index;
    const bool isNearEnd = index > count - 3;
    list->scrollToPercentHorizontal(isNearEnd ? 100 : passed * 100 / count, 0.2f, false);
}
