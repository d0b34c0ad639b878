#include "engine/scene/Touch.h"

#include <ranges>

#include "engine/platform/Log.h"
#include "engine/scene/Director.h"

namespace ui {

float Touch::tapDistance() {
    const Screen& screen = director().screen;
    return 2 * screen.dpi / (screen.scaleX + screen.scaleY) / 16;
}

// Gathers the nodes that get the touch, topmost first. True once one of them swallows it.
static bool gather(Node& node, Vec2 point, std::vector<Ref<Node>>& found) {
    if (!node.isVisible()) return false;
    if (node.isClippingEnabled() && !node.isHit(point)) return false;
    const std::vector<Node*> order = node.keepsTouch() ? std::vector<Node*>() : node.drawOrder();
    const auto front = std::ranges::find_if(order, [](Node* n) { return n->getLocalZOrder() >= 0; });
    for (auto child = order.end(); child != front;)
        if (gather(**--child, point, found)) return true;
    if (node.takesTouch() && node.isHit(point)) {
        found.emplace_back(&node);
        if (node.swallowsTouch()) return true;
    }
    for (auto child = front; child != order.begin();)
        if (gather(**--child, point, found)) return true;
    return false;
}

std::vector<Ref<Node>> TouchDispatcher::nodesAt(Node* root, Vec2 point) {
    std::vector<Ref<Node>> found;
    if (root) gather(*root, point, found);
    return found;
}

void TouchDispatcher::press(Node* root, Vec2 point) {
    cancel();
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
    for (const auto& node : receivers) {
        if (!node->isRunning()) continue;
        const bool missed = phase == Touch::ended && (!node->isHit(point) || !node->takesTouch());
        guarded([&] { node->touched({missed ? Touch::canceled : phase, start, point}); });
    }
}

}  // namespace ui
