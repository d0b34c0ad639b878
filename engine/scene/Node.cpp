/*
 * Implements the tree of nodes: who belongs to whom, which life events come when, where each node
 * lies, what it plays and how it is painted. Handlers may change the tree while it is being
 * walked, so walks that call them go over copies and test the state again. Setters mark cached
 * transforms and draw orders as stale, and these are worked out when next asked for. The director
 * calls enterScene before finishEntering, and leaveScene before cleanUp.
 */
#include "engine/scene/Node.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Canvas.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"
#include "engine/scene/Growth.h"

namespace ui {

struct Node::Playing {
    Action::Run run;
    ActionPtr action;
};

Node::Node() = default;

Node::~Node() {
    // A child that is still held elsewhere must not point to a parent that is gone.
    for (auto& child : children) child->parent = nullptr;
}

// The tree

void Node::attach(Ref<Node> child) {
    const Keep self(this);
    // This comes before the new parent is set, since detach works through the old one. Adding a
    // child again to the same parent moves it to the end.
    child->removeFromParent();
    child->parent = this;
    children.push_back(child);
    orderStale = true;
    changed();
    childChanged(*child);
    if (inScene) child->enterScene();
    // If an enter handler has taken the child out of the scene again, finishEntering does nothing.
    if (opened) child->finishEntering();
}

void Node::removeFromParent() {
    if (parent) parent->detach(*this);
}

void Node::removeChild(Node* child) {
    if (child && child->parent == this) detach(*child);
}

// An unknown tag gives null, which removeChild ignores.
void Node::removeChildByTag(int t) { removeChild(getChildByTag(t)); }

void Node::removeAllChildren() {
    const Keep self(this);
    while (!children.empty()) detach(*children.back());
}

void Node::detach(Node& child) {
    const Keep self(this);
    const Ref<Node> held(&child);
    director().nodeWent(child);
    // The parent is still set here, so leave handlers can look up the tree.
    child.leaveScene();
    if (child.parent != this) return;  // a leave event has moved it already
    child.parent = nullptr;
    std::erase_if(children, [&](const Ref<Node>& c) { return c.get() == &child; });
    orderStale = true;
    changed();
    child.cleanUp();
    childChanged(child);
}

Node* Node::getChildByTag(int t) const {
    for (auto& child : children)
        if (child->tag == t) return child.get();
    return nullptr;
}

// Life

void Node::fire(Life event) {
    guarded([&] {
        switch (event) {
            case Life::enter: return onEnter();
            case Life::entered: return onEnterTransitionFinish();
            case Life::leaving: return onExitTransitionStart();
            case Life::leave: return onExit();
            case Life::cleanup: return onCleanup();
        }
    });
    // A listener may add another and make the vector move. The index stays good, the copy keeps
    // the running function alive, and the new listener hears this event too.
    for (size_t i = 0; i < lifeListeners.size(); ++i) {
        const auto listener = lifeListeners[i];
        guarded([&] { listener(event); });
    }
}

void Node::onLife(std::function<void(Life)> listener) { lifeListeners.push_back(std::move(listener)); }

void Node::enterScene() {
    if (inScene) return;
    const Keep self(this);
    inScene = true;
    if (!actions.empty()) director().nodeActs(*this);
    fire(Life::enter);
    const auto present = children;
    // A child added by onEnter has entered already through attach, and its second enterScene
    // returns at once. One that was taken away is passed over.
    for (auto& child : present)
        if (inScene && child->parent == this) child->enterScene();
}

void Node::finishEntering() {
    if (opened || !inScene) return;
    const Keep self(this);
    opened = true;
    const auto present = children;
    for (auto& child : present)
        if (opened && child->parent == this) child->finishEntering();
    if (opened) fire(Life::entered);
}

void Node::leaveScene() {
    if (!inScene) return;
    const Keep self(this);
    fire(Life::leaving);
    // Handlers of `leaving` still find the node running; those of `leave` don't, and their
    // children have left before them.
    inScene = opened = false;
    const auto present = children;
    for (auto& child : present) child->leaveScene();
    fire(Life::leave);
}

void Node::cleanUp() {
    const Keep self(this);
    // Actions end here and not in leaveScene, so those of a covered scene can go on when it enters
    // again.
    stopAllActions();
    const auto present = children;
    for (auto& child : present) child->cleanUp();
    fire(Life::cleanup);
}

// What is seen

void Node::moved() {
    transformStale = true;
    changed();
}

void Node::reshaped() {
    moved();
    if (parent) parent->childChanged(*this);
}

void Node::setPosition(Vec2 p) {
    // The exchange stores the new value and returns the old one; setting an equal value asks for
    // no new picture.
    if (std::exchange(position, p) != p) moved();
}

void Node::setRotation(float clockwiseDegrees) {
    if (std::exchange(rotation, clockwiseDegrees) != clockwiseDegrees) moved();
}

void Node::setAnchorPoint(Vec2 a) {
    if (std::exchange(anchor, a) != a) reshaped();
}

void Node::setContentSize(Size s) {
    if (std::exchange(size, s) != s) reshaped();
}

void Node::setScale(float x, float y) {
    if (std::exchange(scale, {x, y}) != Vec2{x, y}) reshaped();
}

void Node::setVisible(bool v) {
    if (std::exchange(visible, v) != v) reshaped();
}

bool Node::isShown() const {
    for (const Node* node = this; node; node = node->parent)
        if (!node->visible) return false;
    return inScene;
}

void Node::setLocalZOrder(int z) {
    if (std::exchange(zOrder, z) == z) return;
    if (parent) parent->orderStale = true;
    changed();
}

void Node::setOpacity(int o) {
    // Clamped before the cast, or 300 would wrap round to 44.
    const auto next = static_cast<uint8_t>(std::clamp(o, 0, 255));
    if (std::exchange(opacity, next) != next) changed();
}

void Node::setCascadeOpacity(bool c) {
    if (std::exchange(cascadeOpacity, c) != c) changed();
}

void Node::setColor(Color c) {
    if (std::exchange(color, c) != c) changed();
}

void Node::setClippingEnabled(bool c) {
    if (std::exchange(clipping, c) != c) changed();
}

// Places

const Affine& Node::toParent() const {
    if (!transformStale) return transform;
    transformStale = false;
    const Vec2 origin{anchor.x * size.width, anchor.y * size.height};
    Affine t{scale.x, 0, 0, scale.y, 0, 0};
    if (rotation != 0) {
        // Positive angles turn anticlockwise when y points up, hence the minus.
        const float radians = -rotation * 3.14159265358979f / 180;
        const float c = std::cos(radians), s = std::sin(radians);
        t = {c * scale.x, s * scale.x, -s * scale.y, c * scale.y, 0, 0};
    }
    // The anchor must land on the position. With size 100 x 40, anchor (0.5, 0.5), scale 2 and
    // position (200, 100), the origin (50, 20) becomes (100, 40), so the shift is (100, 60).
    const Vec2 shift = position - t.apply(origin);
    t.tx = shift.x;
    t.ty = shift.y;
    return transform = t;
}

Affine Node::toScreen() const {
    Affine t = toParent();
    for (const Node* node = parent; node; node = node->parent) t = node->toParent() * t;
    return t;
}

Rect Node::getBoundingBox() const { return toParent().bounds({0, 0, size.width, size.height}); }

Rect Node::getListRoom() const {
    const Size room = getContentSize();
    // Centred on the position whatever the anchor is; scale and rotation play no part.
    return {position.x - room.width / 2, position.y - room.height / 2, room.width, room.height};
}

bool Node::isHit(Vec2 screenPoint) const {
    const Affine t = toScreen();
    // The inverse would be all zeros and send every point to (0, 0), which lies inside any box
    // that has a size.
    if (t.a * t.d == t.b * t.c) return false;  // scaled to nothing
    return Rect{0, 0, size.width, size.height}.contains(t.inverse().apply(screenPoint));
}

// Actions

void Node::run(ActionPtr action, int actionTag) {
    if (actionTag != noTag) stopActionsByTag(actionTag);
    auto playing = std::shared_ptr<Playing>(new Playing{{*this, actionTag}, std::move(action)});
    playing->action->start(playing->run);
    // A node with other actions is known to the director already, and one outside the scene is
    // registered by enterScene.
    if (actions.empty() && inScene) director().nodeActs(*this);
    actions.push_back(std::move(playing));
}

void Node::after(float seconds, Callback callback, int actionTag) { run(sequence(delay(seconds), call(std::move(callback))), actionTag); }

void Node::stopAllActions() {
    // act() may be going over its own copy of the list, where the flag alone tells it to skip
    // these.
    for (auto& playing : actions) playing->run.stopped = true;
    actions.clear();
}

void Node::stopActionsByTag(int actionTag) {
    for (auto& playing : actions) playing->run.stopped |= playing->run.tag == actionTag;
    std::erase_if(actions, [](const auto& playing) { return playing->run.stopped; });
}

void Node::act(float seconds) {
    // The copy keeps an action alive even if it stops itself, and leaves those started meanwhile
    // for a later call.
    const auto present = actions;
    for (auto& playing : present) {
        if (playing->run.stopped || !inScene) continue;
        // An ended action returns the seconds left, 0 or more, while `running` is negative.
        if (playing->action->play(playing->run, seconds) >= 0) playing->run.stopped = true;
    }
    std::erase_if(actions, [](const auto& playing) { return playing->run.stopped; });
}

// Drawing

const std::vector<Node*>& Node::drawOrder() const {
    if (!orderStale) return ordered;
    orderStale = false;
    ordered.clear();
    for (auto& child : children) ordered.push_back(child.get());
    // Stable, so children of equal z keep the order in which they were added.
    std::ranges::stable_sort(ordered, {}, [](const Node* n) { return n->zOrder; });
    return ordered;
}

static bool growing = false;

bool isGrowing() { return growing; }

static bool hasSameSize(const Affine& one, const Affine& other) {
    // tx and ty are left out: a node that merely moves isn't growing.
    return one.a == other.a && one.b == other.b && one.c == other.c && one.d == other.d;
}

void Node::paint(Canvas& canvas) const {
    if (!visible) return;
    const Canvas::Place outer = canvas.place;
    // toParent() overwrites a stale transform, so the old one is copied first to compare with.
    const Affine before = transform;
    const bool outerGrows = growing;
    canvas.place.toScreen = outer.toScreen * toParent();
    growing = outerGrows || !hasSameSize(transform, before);
    // An opacity of 128 under a passed-on alpha of 128 gives 64.
    const int alpha = opacity * outer.alphaForChildren / 255;
    canvas.place.alpha = static_cast<uint8_t>(alpha);
    // Without cascading, the children get what the parents passed on, untouched by this node's own
    // opacity.
    canvas.place.alphaForChildren = cascadeOpacity ? canvas.place.alpha : outer.alphaForChildren;
    // When pushClip returns false, neither the node nor its children are drawn, and there is no
    // clip to pop.
    if (!clipping || canvas.pushClip({0, 0, size.width, size.height}, softFoot())) {
        const Canvas::Place own = canvas.place;
        bool drawn = false;
        const auto drawSelf = [&] {
            canvas.place = own;
            if (own.alpha > 0) draw(canvas);
            drawn = true;
        };
        for (const Node* child : drawOrder()) {
            // Children with a negative z are painted before the node's own look and so lie beneath
            // it.
            if (!drawn && child->zOrder >= 0) drawSelf();
            if (!showsChild(*child)) continue;
            canvas.place = own;
            child->paint(canvas);
        }
        // No child had a z of 0 or more, so the node's own look comes last.
        if (!drawn) drawSelf();
        if (clipping) canvas.popClip();
    }
    // The next sibling must start from the parent's place, not from this node's.
    canvas.place = outer;
    growing = outerGrows;
}

}  // namespace ui
