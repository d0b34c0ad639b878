#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Geometry.h"

namespace ui {

class Node;

// What a node is doing over time. A node plays any number of actions at once (Node::run), each frame after the
// global timers. They rest while the node's scene is covered by another and end when the node is removed.
class Action {
public:
    // One run of an action on a node. `stopped` is set when the node's actions are stopped while this one plays.
    struct Run {
        Node& node;
        int tag;
        bool stopped = false;
    };
    static constexpr float running = -1;

    virtual ~Action() = default;
    virtual void start(Run&) {}
    // Plays `seconds` more. Returns what is left of them once the action has ended, else `running`.
    virtual float play(Run& run, float seconds) = 0;
};

using ActionPtr = std::unique_ptr<Action>;
using Callback = std::function<void()>;

ActionPtr delay(float seconds);
ActionPtr call(Callback callback);
ActionPtr moveTo(float seconds, Vec2 position);
ActionPtr moveBy(float seconds, Vec2 way);
ActionPtr scaleTo(float seconds, float scale);
ActionPtr fadeTo(float seconds, int opacity);
ActionPtr fadeIn(float seconds);
ActionPtr fadeOut(float seconds);
ActionPtr show();
ActionPtr hide();
ActionPtr removeSelf();
ActionPtr eachFrame(std::function<void(float seconds)> callback);  // for ever
ActionPtr forever(ActionPtr action);

ActionPtr sequenceOf(std::vector<ActionPtr> steps);
ActionPtr togetherOf(std::vector<ActionPtr> parts);
template <class... Actions>
std::vector<ActionPtr> actionList(Actions... actions) {
    std::vector<ActionPtr> list;
    (list.push_back(std::move(actions)), ...);
    return list;
}
template <class... Actions>
ActionPtr sequence(Actions... steps) {
    return sequenceOf(actionList(std::move(steps)...));
}
template <class... Actions>
ActionPtr together(Actions... parts) {
    return togetherOf(actionList(std::move(parts)...));
}

// An action that changes something evenly over a time. At its end the exact final value is set.
class Tween : public Action {
public:
    explicit Tween(float seconds) : duration(seconds) {}
    void start(Run&) override { elapsed = 0; }
    float play(Run& run, float seconds) final;

protected:
    virtual void show(Node& node, float share) = 0;  // share runs from 0 to 1

private:
    float duration, elapsed = 0;
};

}  // namespace ui
