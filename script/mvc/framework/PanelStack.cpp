#include "mvc/framework/PanelStack.h"

#include "base/Services.h"
#include "base/PanelEnum.h"
#include "brimvale/guide/model/GuideModel.h"
#include "engine/scene/Director.h"
#include "mvc/framework/BaseControl.h"
#include "mvc/instance/command/Command.h"

static bool isOpen(const ui::Weak<BaseControl>& control) { return control && l_command->getModuleByName(control->name) == control.get(); }

void PanelStack::setPanelSize(BaseControl& control, float /*height*/, float centerY) {
    if (!control.isTransitionFinished || panel.get() == &control) return;
    control.isPanel = true;
    control.isTransitionFinished = false;
    control.setAnchorPoint({0.5f, 0.5f});
    control.setPosition(ui::director().screen.center().x, centerY);
    control.setScale(0.2f);
    control.run(ui::sequence(ui::scaleTo(0.15f, 1.1f), ui::scaleTo(0.05f, 1), ui::call([this, &control] { transitionFinished(control); })));
}

void PanelStack::transitionFinished(BaseControl& control) {
    control.isTransitionFinished = true;
    control.after(1 / 60.f, [&control] {
        control.onEnterTransitionFinish();
        l_guideModel->trigger(GuideModel::Condition::PANEL_OPEN, control.name);
    });
    if (control.panelType == PANEL_ALERT) return;
    if (isOpen(panel)) pushPnale(*panel.get());
    panel = &control;
}

void PanelStack::pushPnale(BaseControl& control) {
    panels.push_back(&control);
    control.setVisible(false);
}

void PanelStack::panelClosed() {
    if (isOpen(panel)) return;
    panel = {};
    while (!panels.empty() && !isOpen(panel)) {
        panel = panels.back();
        panels.pop_back();
    }
    if (isOpen(panel)) panel->setVisible(true);
}

BaseControl* PanelStack::popPanel() {
    if (isOpen(panel)) l_command->destoryModule(panel->name);
    return panel.get();
}

bool PanelStack::closeAllPanel() {
    const bool any = isOpen(panel);
    while (isOpen(panel)) popPanel();
    return any;
}
