#include "mvc/framework/BaseLogic.h"

#include <algorithm>
#include <utility>

#include "GlobalHelp.ui.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "engine/widget/Button.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/RefreshLimit.h"
#include "network/item.h"
#include "network/login.h"
#include "network/system.h"
#include "profile/FuncHints.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

// Tags of what the base has put somewhere, to find it again.
static constexpr int refillTag = 900001, everySecondTag = 900002, dotTag = 900003, showWhileTag = 900004, restTag = 900005;

void BaseLogic::help(std::initializer_list<const char*> texts) {
    GlobalHelp help;
    for (const char* text : texts) help.texts.push_back(l_lang->getText(text));
    open(help);
}

bool BaseLogic::requireGameFunc(int funcId) {
    const bool isOpen = l_profile->common->isGameFuncOpen(funcId);
    if (!isOpen) alert(CommonUtil::getDisabledFuncTips(funcId));
    return isOpen;
}

ModuleControl* BaseLogic::create(const std::string& module, const Argument& argument) {
    ModuleControl* made = ModuleControl::create(module);
    made->init(argument);
    return made;
}

void BaseLogic::listen(SignalKey key, ui::Ref<Slot> slot) {
    const auto same = std::ranges::find_if(heard, [&](const Heard& h) { return h.key == key && h.slot->lambda == slot->lambda; });
    if (same == heard.end())
        heard.push_back({key, slot, turn});
    else if (std::exchange(*same, {key, slot, turn}).since == turn)
        reportTwins(key);
    if (listening) replaceOrAdd(key, std::move(slot));
}

void BaseLogic::startListening() {
    ++turn;
    if (std::exchange(listening, true)) return;
    for (const Heard& h : heard) replaceOrAdd(h.key, h.slot);
}

void BaseLogic::pauseListening() {
    listening = false;
    stopListening();
}

void BaseLogic::wait(float seconds, std::function<void()> callback, const void* line) {
    control->after(seconds, std::move(callback), static_cast<int>(reinterpret_cast<intptr_t>(line)));
}

void BaseLogic::everySecond(ui::Node* label, std::function<void()> callback) {
    callback();
    label->run(ui::forever(ui::sequence(ui::delay(1), ui::call(std::move(callback)))), everySecondTag);
}

void BaseLogic::putInto(ui::Node* holder, ui::Node* node) {
    holder->removeChildByTag(refillTag);
    if (node) holder->addChild(node, node->getLocalZOrder(), refillTag);
}

void BaseLogic::removeNode(const ui::Weak<ui::Node>& node) {
    if (node) node->removeFromParent();
}

void BaseLogic::show(const Argument& argument) {
    if (!argument.empty()) control->update(argument);
}

void BaseLogic::dot(ui::Node* widget, std::function<bool()> rule) {
    widget->removeChildByTag(dotTag);
    auto* dot = widget->addChild(new ui::ImageView("image/ui/common/dot.png"), 1, dotTag);
    dot->setVisible(false);
    const ui::Size size = widget->getContentSize();
    dot->setPosition(size.width - 8, size.height - 8);
    showWhile(dot, std::move(rule));
}

void BaseLogic::showWhile(ui::Node* widget, std::function<bool()> rule) {
    const auto ask = [this, widget, rule = std::move(rule)] {
        if (control->isTransitionFinished) widget->setVisible(rule());  // before, `arg` isn't there
    };
    widget->run(ui::forever(ui::sequence(ui::call(ask), ui::delay(0.5f))), showWhileTag);
}

// Lies over a button and takes its taps.
class Rest : public ui::Panel, SignalListener {
public:
    Rest(ui::Size size, float longest) {
        setContentSize(size);
        setTouchEnabled(true);
        after(longest, [this] { removeFromParent(); });
    }
    Rest(ui::Size size, SignalKey answer, const std::string& item) : Rest(size, 20) {
        if (item.empty())
            on({answer}, [this] { removeFromParent(); });
        else
            on(GC_ITEM_UPDATE, [this, item](auto& update) {
                if (update.item.uuid == item) removeFromParent();
            });
        on({GC_LOGIC_OPERATE_FAIL, GC_FAILED_MSG, GC_LOGIN_NOTIC_FINISHED, g_signal_refused}, [this] { removeFromParent(); });
    }
};

static void cover(ui::Button* button, Rest* rest) {
    button->removeChildByTag(restTag);
    button->addChild(rest, 1, restTag);
}
void BaseLogic::rest(ui::Button* button, SignalKey answer, const std::string& item) {
    cover(button, new Rest(button->getContentSize(), answer, item));
}
void BaseLogic::rest(ui::Button* button) { cover(button, new Rest(button->getContentSize(), 0.4f)); }
