/*
 * Actions change a node frame by frame. start() prepares an action, and play() takes the seconds
 * at hand and returns those left over when it is done, or else running, which counts as negative.
 * Sequence and Forever pass the rest on, so that no time is lost between steps. Actions that hold
 * others own them and look at run.stopped before they go on to the next.
 */
#include "engine/scene/Action.h"

#include <algorithm>
#include <cmath>

#include "engine/platform/Log.h"
#include "engine/scene/Node.h"

namespace ui {
namespace {

// Shows nothing, while Tween::play() still counts the time.
class Delay : public Tween {
    using Tween::Tween;
    void show(Node&, float) override {}
};

class Call : public Action {
public:
    explicit Call(Callback c) : callback(std::move(c)) {}
    // Takes no time: all seconds go on to the next step in the same frame. A callback that throws
    // counts as done.
    float play(Run&, float seconds) override {
        guarded(callback);
        return seconds;
    }

private:
    Callback callback;
};

class EachFrame : public Action {
public:
    explicit EachFrame(std::function<void(float)> c) : callback(std::move(c)) {}
    float play(Run&, float seconds) override {
        guarded([&] { callback(seconds); });
        // Never done by itself, so a step behind it in a Sequence isn't reached.
        return running;
    }

private:
    std::function<void(float)> callback;
};

class Move : public Tween {
public:
    Move(float seconds, Vec2 v, bool by) : Tween(seconds), target(v), relative(by) {}
    void start(Run& run) override {
        Tween::start(run);
        // Read at the start and not when the action is made, so that a move begins where earlier
        // steps have left the node. From x 10 to x 30 the way is 20, and a share of 0.25 gives 15.
        from = run.node.getPosition();
        way = relative ? target : target - from;
    }
    // The end is the target itself, as from + way may miss it by a rounding error.
    void show(Node& node, float share) override { node.setPosition(!relative && share == 1 ? target : from + way * share); }

private:
    Vec2 target, from, way;
    bool relative;
};

class Scale : public Tween {
public:
    Scale(float seconds, float to) : Tween(seconds), target(to) {}
    void start(Run& run) override {
        Tween::start(run);
        from = run.node.getScale();
    }
    void show(Node& node, float share) override {
        // Both axes end at the same target, even from an uneven scale: from (1, 2) to 3, half the
        // way is (2, 2.5).
        const auto mix = [&](float start) { return share == 1 ? target : start + (target - start) * share; };
        node.setScale(mix(from.x), mix(from.y));
    }

private:
    Vec2 from;
    float target;
};

class Fade : public Tween {
public:
    Fade(float seconds, int to) : Tween(seconds), target(to) {}
    void start(Run& run) override {
        Tween::start(run);
        from = run.node.getOpacity();
    }
    // Rounded, not cut off: halfway from 255 to 0 is 127.5 and gives 128.
    void show(Node& node, float share) override { node.setOpacity(static_cast<int>(std::lround(from + (target - from) * share))); }

private:
    int target, from = 0;
};

class Sequence : public Action {
public:
    explicit Sequence(std::vector<ActionPtr> s) : steps(std::move(s)) {}
    void start(Run& run) override {
        // Back to the first step, so that Forever can run the sequence again. The others start
        // when their turn comes.
        next = 0;
        if (!steps.empty()) steps[0]->start(run);
    }
    float play(Run& run, float seconds) override {
        while (next < steps.size()) {
            // If a delay has 0.1 seconds to go and the frame brings 0.3, the next step starts now
            // and plays the remaining 0.2. An empty sequence returns all seconds.
            seconds = steps[next]->play(run, seconds);
            if (seconds < 0 || run.stopped) return running;
            if (++next < steps.size()) steps[next]->start(run);
        }
        return seconds;
    }

private:
    std::vector<ActionPtr> steps;
    size_t next = 0;
};

class Together : public Action {
public:
    explicit Together(std::vector<ActionPtr> p) : parts(std::move(p)) {}
    void start(Run& run) override {
        // Forgets the round before, or a repeated action would skip its parts.
        done.assign(parts.size(), false);
        for (auto& part : parts) part->start(run);
    }
    float play(Run& run, float seconds) override {
        float left = seconds;
        bool all = true;
        for (size_t i = 0; i < parts.size() && !run.stopped; ++i) {
            // Playing a finished part again would repeat its callback or its last picture.
            if (done[i]) continue;
            const float rest = parts[i]->play(run, seconds);
            done[i] = rest >= 0;
            all = all && done[i];
            // The part that ends last decides: parts of 0.2 and 0.5 seconds in a frame of 1 leave
            // 0.8 and 0.5, so 0.5 is handed on.
            if (done[i]) left = std::min(left, rest);
        }
        return all && !run.stopped ? left : running;
    }

private:
    std::vector<ActionPtr> parts;
    std::vector<bool> done;
};

class Forever : public Action {
public:
    explicit Forever(ActionPtr a) : action(std::move(a)) {}
    void start(Run& run) override { action->start(run); }
    float play(Run& run, float seconds) override {
        while (!run.stopped) {
            const float rest = action->play(run, seconds);
            if (rest < 0 || run.stopped) return running;
            // Started again before any return below, so that the next frame finds it ready.
            action->start(run);
            // An equal rest means that no time was used, and going on would never end. An action
            // of 0.3 seconds in a frame of 0.7 leaves 0.4, then 0.1, and is under way in its third
            // round.
            if (rest <= 0 || rest == seconds) return running;  // an action without length plays once a frame
            seconds = rest;
        }
        return running;
    }

private:
    ActionPtr action;
};

// For changes that need nothing but the node: they happen at once and pass all seconds on.
ActionPtr callOn(void (*change)(Node&)) {
    class Change : public Action {
    public:
        explicit Change(void (*c)(Node&)) : change(c) {}
        float play(Run& run, float seconds) override {
            change(run.node);
            return seconds;
        }
        void (*change)(Node&);
    };
    return std::make_unique<Change>(change);
}

}  // namespace

float Tween::play(Run& run, float seconds) {
    elapsed += seconds;
    // A duration of 0 fails this test and goes straight to the end, so nothing is divided by 0.
    if (elapsed < duration) {
        show(run.node, elapsed / duration);
        return running;
    }
    // The end is shown exactly, however long the frame was. With 0.9 of 1 second gone, a frame of
    // 0.25 leaves 0.15 for what follows.
    show(run.node, 1);
    return elapsed - duration;
}

ActionPtr delay(float seconds) { return std::make_unique<Delay>(seconds); }
ActionPtr call(Callback callback) { return std::make_unique<Call>(std::move(callback)); }
ActionPtr moveTo(float seconds, Vec2 position) { return std::make_unique<Move>(seconds, position, false); }
ActionPtr moveBy(float seconds, Vec2 way) { return std::make_unique<Move>(seconds, way, true); }
ActionPtr scaleTo(float seconds, float scale) { return std::make_unique<Scale>(seconds, scale); }
ActionPtr fadeTo(float seconds, int opacity) { return std::make_unique<Fade>(seconds, opacity); }
ActionPtr fadeIn(float seconds) { return fadeTo(seconds, 255); }
ActionPtr fadeOut(float seconds) { return fadeTo(seconds, 0); }
ActionPtr show() {
    return callOn([](Node& n) { n.setVisible(true); });
}
ActionPtr hide() {
    return callOn([](Node& n) { n.setVisible(false); });
}
ActionPtr removeSelf() {
    return callOn([](Node& n) { n.removeFromParent(); });
}
ActionPtr eachFrame(std::function<void(float)> callback) { return std::make_unique<EachFrame>(std::move(callback)); }
ActionPtr forever(ActionPtr action) { return std::make_unique<Forever>(std::move(action)); }
ActionPtr sequenceOf(std::vector<ActionPtr> steps) { return std::make_unique<Sequence>(std::move(steps)); }
ActionPtr togetherOf(std::vector<ActionPtr> parts) { return std::make_unique<Together>(std::move(parts)); }

}  // namespace ui
