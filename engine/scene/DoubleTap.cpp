/*
 * Remembers the topmost node of the last accepted press and refuses a quick press close by that
 * would reach another.
 */
#include "engine/scene/DoubleTap.h"

#include "engine/scene/Director.h"

namespace ui {

bool DoubleTap::isMistake(Vec2 point) {
    const auto nodes = TouchDispatcher::nodesAt(director().runningScene(), point);
    Node* top = nodes.empty() ? nullptr : nodes.front().get();
    const bool isSecond = director().clock() - time < 0.3 && (point - place).length() < 4 * Touch::tapDistance();
    isIgnored = isSecond && top != target.get();
    if (!isIgnored) target = top;
    return isIgnored;
}

void DoubleTap::release(Vec2 point) {
    // An ignored tap doesn't prolong the 0.3 seconds.
    if (isIgnored) return;
    place = point;
    time = director().clock();
}

}  // namespace ui
