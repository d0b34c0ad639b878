#include "mvc/framework/PanelStack.h"

#include <cmath>

#include "base/PanelEnum.h"
#include "base/Services.h"
#include "brimvale/guide/model/GuideModel.h"
#include "engine/scene/Director.h"
#include "engine/widget/ListView.h"
#include "mvc/framework/BaseControl.h"
#include "mvc/framework/NodeSearch.h"
#include "mvc/instance/command/Command.h"

static bool isOpen(const ui::Weak<BaseControl>& control) { return control && l_command->getModuleByName(control->name) == control.get(); }

static void lowerTop(ui::Node& node, float by) {
    const ui::Size size = node.getContentSize();
    node.setContentSize({size.width, size.height - by});
    node.setPositionY(node.getPosition().y - std::floor(by * node.getAnchorPoint().y));
}

// Takes the excess from the panel's list or scroll view, and with it from all that it stands in. What is listed before it, and so
// stands above it, comes down. False when the panel has none.
static bool fit(BaseControl& control, float height) {
    ui::Node* child = seekNodeByType<ui::ScrollView>(&control);
    if (!child) child = seekNodeByType<ui::ListView>(&control);
    if (!child) return false;
    const float excess = std::floor(control.getBoundingBox().height - height);
    lowerTop(*child, excess);
    for (; child != &control; child = child->getParent()) {
        ui::Node& parent = *child->getParent();
        if (parent.getContentSize().height <= 0) continue;
        lowerTop(parent, excess);
        for (auto& above : parent.getChildren()) {
            if (above.get() == child) break;
            above->setPositionY(above->getPosition().y - excess);
        }
    }
    return true;
}

void PanelStack::setPanelSize(BaseControl& control, float height, float centerY, bool resizeOnly) {
    if (!control.isTransitionFinished || panel.get() == &control) return;
    if (!fit(control, height)) centerY = ui::director().screen.center().y;
    if (resizeOnly) return;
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
