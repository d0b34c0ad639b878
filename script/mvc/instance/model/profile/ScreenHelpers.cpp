#include "profile/ScreenHelpers.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <map>
#include <utility>

#include "AlertTxt.ui.h"
#include "Consume.tables.h"
#include "GlobalDetailBg.ui.h"
#include "Globalsuoyin.ui.h"
#include "Globalyesorno.ui.h"
#include "base/Services.h"
#include "base/effect/EffectManager.h"
#include "base/util/StringUtil.h"
#include "base/widget/ScreenLog.h"
#include "brimvale/battle/model/ARModel.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/NumberLabel.h"
#include "engine/platform/Device.h"
#include "engine/scene/Director.h"
#include "engine/widget/ScrollView.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"
#include "profile/Profile.h"
#include "profile/Profile_ASG.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Holyanimal.h"
#include "profile/Profile_Role.h"

// Questions and messages

void ScreenHelpers::yesOrNo(const std::string& text, Action callback) {
    l_command->createModule(Globalyesorno::module, Globalyesorno{.dis = text, .callback = std::move(callback)});
}

void ScreenHelpers::onSystemMessage(const std::string& text) { l_command->createModule(AlertTxt::module, AlertTxt{text}); }

// Timers

static std::map<int, ui::Scheduler::Timer> countdowns;

void ScreenHelpers::startCdTime(int slot, Action everySecond) {
    stopCdTime(slot);
    countdowns[slot] = ui::director().scheduler.every(1, std::move(everySecond));
}

void ScreenHelpers::stopCdTime(int slot) { ui::director().scheduler.cancel(std::exchange(countdowns[slot], 0)); }

void ScreenHelpers::delayRun(ui::Node* node, float seconds, Action action) {
    if (node && action) node->after(seconds, std::move(action));
}

int64_t ScreenHelpers::getFinishTime(int64_t end) { return end - Profile_Role::getClientTimeStamp(); }
std::string ScreenHelpers::showFinishTime(int64_t seconds, bool withUnits) { return StringUtil::formatDuration(seconds, withUnits); }

// Numbers and texts

std::string ScreenHelpers::getAtkWord(int64_t number) { return GlobalFunc::getBigNumberDec(number); }

void ScreenHelpers::addPrower(ui::Node* node, int64_t number) {
    node->removeAllChildren();
    node->addChild(createZhanliLabel(number));
}

ui::Text* ScreenHelpers::getRankNum(int lowest, int highest) { return ::getRankNum(lowest, highest); }

std::string ScreenHelpers::clearEnterChar(const std::string& text) { return StringUtil::clearEnterChar(text); }

void ScreenHelpers::getServerName(std::function<void(const std::string&)> callback, int serverId) {
    l_profile->asg->getServerName(callback, serverId);
}

std::deque<std::string>& ScreenHelpers::getDebugContent() { return screenLogLines(); }

bool ScreenHelpers::isWindows() { return device().platform() == Platform::Windows; }
bool ScreenHelpers::isMacOs() { return device().platform() == Platform::Mac; }

// Things

void ScreenHelpers::getItemWay(int type, int templateId) {
    l_command->createModule(Globalsuoyin::module, Globalsuoyin{templateId, type, l_profile->bag->getItemCount(templateId)});
}

void ScreenHelpers::showGameInfo(int templateId, int type) {
    l_command->createModule(GlobalDetailBg::module, GlobalDetailBg{createModule(ItemPanel::module, ItemPanel{templateId, type})});
}

int ScreenHelpers::getMaxNumForAll(int counter) { return l_profile->character->getDailyDataInfoByType(counter).maxCount; }

int ScreenHelpers::getNumHasBuy(int counter) {
    const auto& purchases = l_profile->character->getDailyDataInfoByType(counter);
    const bool countsUp = counter == DailyCounter::MAX_GUILD_CAVE_PRAY_COUT || counter == DailyCounter::MAP_BOUNTY_PURCHASES;
    return countsUp ? purchases.curCount : purchases.maxCount - purchases.curCount;
}

int ScreenHelpers::getBuyNumValue(int counter, int count) {
    if (consume_DailyConsumeTemplateVO.getRowData(counter).isEmpty()) return 0;  // else it would cost what the last counter does
    const int made = getNumHasBuy(counter);
    return Profile_Character::getBuyNextCountCost(counter, made, std::min(count, getMaxNumForAll(counter) - made));
}

std::string ScreenHelpers::getAttName(int id) { return l_profile->holyanimal->getAttName(id); }
void ScreenHelpers::clearTuqianAtt() { l_profile->holyanimal->clearTuqianAtt(); }
void ScreenHelpers::setTuqianAtt(int id, double value) { l_profile->holyanimal->setTuqianAtt(id, value); }
std::vector<AttributeLine> ScreenHelpers::getTuqianAtt() { return l_profile->holyanimal->getTuqianAtt(); }

void ScreenHelpers::addTouchEvent(ui::Widget* widget, Action onBegan, Action onMoved, Action onEnded) {
    widget->setTouchEnabled(true);
    widget->onTouch([=](const ui::Touch& touch) {
        const auto call = [](const Action& action) {
            if (action) action();
        };
        if (touch.phase == ui::Touch::began) call(onBegan);
        if (touch.phase == ui::Touch::moved && std::abs(touch.position.x - touch.start.x) > 10) call(onMoved);
        if (touch.phase == ui::Touch::ended) call(onEnded);
    });
}

void ScreenHelpers::addTouchToView(ui::Node* view, std::function<void(const ui::Touch&)> listener) {
    struct Layer : ui::Widget {
        bool isHit(ui::Vec2) const override { return true; }
    };
    auto* layer = view->addChild(new Layer, 10);
    layer->setTouchEnabled(true);
    layer->setSwallowTouches(false);
    layer->onTouch(std::move(listener));
}

ui::Ref<ui::Node> ScreenHelpers::playerAction(const std::string& effect, int frames) { return EffectManager(effect).play(1, frames).node; }

void ScreenHelpers::playerFighting(ui::Node* node, ui::Vec2 position, Action onDone) {
    ARModel::playShamFighting(node, position, std::move(onDone));
}

void ScreenHelpers::listViewMoveTo(ui::ScrollView* list, float percent, bool vertical, float seconds) {
    if (vertical)
        list->scrollToPercentVertical(0, seconds, false);
    else
        list->scrollToPercentHorizontal(std::min(percent, 100.f), seconds, false);
}

void ScreenHelpers::listViewMoveByData(ui::ScrollView* list, int count, int index) {
    const int passed = index * 2 < count ? index - 1 : index;
    if (count > 0) listViewMoveTo(list, static_cast<float>(passed * 100 / count));
}

BaseControl* ScreenHelpers::createModule(const std::string& name, const Argument& argument) {
    BaseControl* control = ModuleControl::create(name);
    control->init(argument);
    return control;
}
