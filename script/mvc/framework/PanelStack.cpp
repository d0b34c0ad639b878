/*
 * Shrinks a panel to a height, lets it grow on the screen and keeps the covered ones in a stack.
 * setPanelSize starts the growth, whose last action calls transitionFinished: this makes the panel
 * the current one and hides the one before. When a module closes, panelClosed brings back the
 * newest hidden panel that is still open. The references are weak, so isOpen decides whether an
 * entry still counts.
 */
#include "mvc/framework/PanelStack.h"

#include <cmath>

#include "base/PanelEnum.h"
#include "base/Services.h"
#include "brimvale/guide/model/GuideModel.h"
#include "engine/layout/Box.h"
#include "engine/scene/Director.h"
#include "engine/widget/ListView.h"
#include "mvc/framework/BaseControl.h"
#include "mvc/framework/NodeSearch.h"
#include "mvc/instance/command/Command.h"

// A living control is not enough: the module of that name must be this very object, not one opened
// again.
static bool isOpen(const ui::Weak<BaseControl>& control) { return control && l_command->getModuleByName(control->name) == control.get(); }

static void lowerAllBefore(const ui::Node& node, float by) {
    for (const auto& above : node.getParent()->getChildren()) {
        if (above.get() == &node) return;
        above->setPositionY(above->getPosition().y - by);
    }
}

// Takes the excess from the panel's list or scroll view, and with it from all that it stands in. What is listed before it, and so
// stands above it, comes down; but what a row or column holds, that arranges itself. False when the panel has no list.
static bool fit(BaseControl& control, float height) {
    ui::Node* child = seekNodeByType<ui::ScrollView>(&control);
    if (!child) child = seekNodeByType<ui::ListView>(&control);
    if (!child) return false;
    const float excess = std::floor(control.getBoundingBox().height - height);
    std::vector<std::pair<ui::Node*, float>> shrinking;  // with their new heights
    // The new heights are worked out before a size changes, since a column may shrink by itself as
    // soon as its child does.
    for (ui::Node* node = child; node != control.getParent(); node = node->getParent())
        if (node->getContentSize().height > 0) shrinking.emplace_back(node, node->getContentSize().height - excess);

    for (const auto& [node, newHeight] : shrinking) {
        const ui::Size size = node->getContentSize();
        if (size.height > newHeight) node->setContentSize({size.width, newHeight});  // a column has done so itself
        if (dynamic_cast<ui::Box*>(node->getParent())) continue;
        // Keeps the bottom edge where it was: with an excess of 100 and an anchor of 0.5 the node
        // moves down 50 and its top 100.
        node->setPositionY(node->getPosition().y - std::floor(excess * node->getAnchorPoint().y));
        if (node != &control && node->getParent()->getContentSize().height > 0) lowerAllBefore(*node, excess);
    }
    return true;
}

void PanelStack::setPanelSize(BaseControl& control, float height) {
    setPanelSize(control, height, ui::director().screen.height - height / 2);
}

void PanelStack::setPanelSize(BaseControl& control, float height, float centerY, bool resizeOnly) {
    if (!control.isTransitionFinished || panel.get() == &control) return;
    // Without a list nothing can shrink, so the panel goes to the middle of the screen whatever
    // centerY says.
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
    if (panel) pushPnale(*panel.get());
    panel = &control;
}

void PanelStack::pushPnale(BaseControl& control) {
    if (!isOpen(&control)) return;
    panels.push_back(&control);
    control.setVisible(false);
}

void PanelStack::panelClosed() {
    if (isOpen(panel)) return;
    panel = {};
    // Entries of hidden panels that have closed stay until they are reached here. With A and B
    // hidden under C, closing B and then C drops B and shows A.
    while (!panels.empty() && !isOpen(panel)) {
        panel = panels.back();
        panels.pop_back();
    }
    if (isOpen(panel)) panel->setVisible(true);
}

// The result is the panel beneath only if panelClosed has run by the time destoryModule returns.
BaseControl* PanelStack::popPanel() {
    if (isOpen(panel)) l_command->destoryModule(panel->name);
    return panel.get();
}

bool PanelStack::closeAllPanel() {
    const bool any = isOpen(panel);
    while (isOpen(panel)) popPanel();
    return any;
}
