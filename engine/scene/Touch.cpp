#include "engine/scene/Touch.h"

#include <ranges>

#include "engine/platform/Log.h"
#include "engine/scene/Ambient.h"
#include "engine/scene/Director.h"
#include "engine/widget/ScrollView.h"

namespace ui {

float Touch::tapDistance() {
    const Screen& screen = director().screen;
    return 2 * screen.dpi / (screen.scaleX + screen.scaleY) / 16;
}

static bool gather(Node& node, Vec2 point, std::vector<Ref<Node>>& found);

// One of its children: who swallows the touch keeps it from all but the lists that it lies in.
static bool gatherChild(Node& node, Node& child, Vec2 point, std::vector<Ref<Node>>& found) {
    if (!gather(child, point, found)) return false;
    if (node.takesTouch() && dynamic_cast<ScrollView*>(&node)) found.emplace_back(&node);
    return true;
}

// Gathers the nodes that get the touch, topmost first. True once one of them swallows it.
static bool gather(Node& node, Vec2 point, std::vector<Ref<Node>>& found) {
    if (!node.isVisible()) return false;
    if (node.isClippingEnabled() && !node.isHit(point)) return false;
    const std::vector<Node*> order = node.keepsTouch() ? std::vector<Node*>() : node.drawOrder();
    const auto front = std::ranges::find_if(order, [](Node* n) { return n->getLocalZOrder() >= 0; });
    for (auto child = order.end(); child != front;)
        if (gatherChild(node, **--child, point, found)) return true;
    if (node.takesTouch() && node.isHit(point)) {
        found.emplace_back(&node);
        if (node.swallowsTouch()) return true;
    }
    for (auto child = front; child != order.begin();)
        if (gatherChild(node, **--child, point, found)) return true;
    return false;
}

std::vector<Ref<Node>> TouchDispatcher::nodesAt(Node* root, Vec2 point) {
    std::vector<Ref<Node>> found;
    if (root) gather(*root, point, found);
    return found;
}

void TouchDispatcher::press(Node* root, Vec2 point) {
    cancel();
    wakeAmbient();
    if (!enabled) return;
    start = point;
    touchedNodes = nodesAt(root, point);
    send(Touch::began, point);
}

void TouchDispatcher::move(Vec2 point) { send(Touch::moved, point); }

void TouchDispatcher::release(Vec2 point) {
    send(Touch::ended, point);
    touchedNodes.clear();
}

void TouchDispatcher::cancel() {
    send(Touch::canceled, start);
    touchedNodes.clear();
}

void TouchDispatcher::setEnabled(bool e) {
    if (!e) cancel();
    enabled = e;
}

void TouchDispatcher::send(Touch::Phase phase, Vec2 point) {
    const auto receivers = touchedNodes;  // a handler may close screens or start another touch
    bool isSwallowed = false;
    for (const auto& node : receivers) {
        const bool isKept = std::exchange(isSwallowed, isSwallowed || node->swallowsTouch());  // a list only follows the finger then
        if (!node->isRunning()) continue;
        const bool missed = phase == Touch::ended && (isKept || !node->isHit(point) || !node->takesTouch());
        guarded([&] { node->touched({missed ? Touch::canceled : phase, start, point}); });
    }
}

}  // namespace ui
