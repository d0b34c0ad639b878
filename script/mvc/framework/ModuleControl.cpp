#include "mvc/framework/ModuleControl.h"

#include <ranges>
#include <stdexcept>
#include <utility>

#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "engine/layout/Layout.h"
#include "engine/text/Text.h"
#include "mvc/framework/NodeSearch.h"
#include "mvc/framework/TouchBinding.h"
#include "mvc/instance/ModuleConfig.h"

ModuleControl::ModuleControl(const std::string& module, BaseLogic* l) : BaseControl(module), layout(ui::Layout::find(module)), logic(l) {
    logic->control = this;
    logic->ownName = module;
    if (!layout) throw std::runtime_error(module + " cannot be shown");  // its logic counts on the widgets
    layout->prepareRoot(*this);
}

ModuleControl* ModuleControl::create(const std::string& module) {
    const ModuleConfigEntry* entry = findModule(module);
    if (!entry) throw std::invalid_argument("there is no module " + module);
    return static_cast<ModuleControl*>(entry->control(module));
}

Argument ModuleControl::sampleOf(const std::string& module) {
    return findModule(module) ? ui::Ref<ModuleControl>(create(module))->logic->sample() : Argument();
}

void ModuleControl::createView(const Argument& argument) {
    layout->build(*this, fieldNames(), [this](ui::Widget& widget, const ui::LayoutItem& item) { added(widget, item); });
    argu = argument;
    logic->moduleName = name;
    logic->setView();
}

void ModuleControl::added(ui::Widget& widget, const ui::LayoutItem& item) {
    if (auto* module = dynamic_cast<ModuleControl*>(&widget)) {
        parts.emplace_back(module);
        module->name = name;
        module->init();
        if (item.caption) l_lang->setString(seekNodeByType<ui::Text>(module), logic->ownName + "_" + item.name.text());
    }
    if (item.field < 0) return;
    bind(item.field, &widget);
    if (!item.click) return;
    bindEventCallBack(&widget, [this, field = item.field] {
        const ui::Keep self(this);  // the tap may close it
        if (!isClosing()) tapped(field);
    });
}

void* ModuleControl::part(ui::Node* node, std::string_view name) {
    auto* module = dynamic_cast<ModuleControl*>(node);
    return module ? module->as(name) : nullptr;
}

void ModuleControl::onEnterTransitionFinish() {
    BaseControl::onEnterTransitionFinish();
    if (isTransitionFinished) fill();
}

// The logic keeps what it is given, and may have changed it by the time it is filled again.
void ModuleControl::fill() { logic->beginFilling(std::exchange(argu, {})); }

void ModuleControl::addSlot() {
    logic->startListening();
    logic->addSlot();
}

void ModuleControl::removeSlot() {
    logic->pauseListening();
    logic->removeSlot();
}

void ModuleControl::update(const Argument& argument) {
    if (!argument.empty()) argu = argument;
    fill();
}

void ModuleControl::askAgain() {
    if (closing) return;
    logic->requestMsg();
    if (isTransitionFinished) fill();  // a panel that still grows is filled when it has grown
}

void ModuleControl::show(const Argument& argument) {
    setVisible(true);
    logic->show(argument);
}

void ModuleControl::hide() {
    setVisible(false);
    logic->hide();
}

void ModuleControl::destoryModule() {
    end();
    BaseControl::destoryModule();
}

// Whatever the module holds is still seen while it shrinks, but must not be tapped a second time.
bool ModuleControl::isClosing() const {
    for (const ui::Node* node = this; node; node = node->getParent())
        if (auto* module = dynamic_cast<const ModuleControl*>(node); module && module->closing) return true;
    return false;
}

void ModuleControl::end() {
    closing = true;
    for (const auto& part : std::views::reverse(parts)) {
        if (!part) continue;
        part->end();
        part->stopAllActions();
        part->destory();
    }
    logic->destoryModule();
}
