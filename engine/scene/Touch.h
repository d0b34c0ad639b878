#pragma once

#include <vector>

#include "engine/scene/Geometry.h"
#include "engine/scene/Ref.h"

namespace ui {

class Node;

// One finger, in screen points. `ended` means released on the node; released elsewhere, taken away, or no longer wanted by the
// node is `canceled`.
struct Touch {
    enum Phase { began, moved, ended, canceled };
    Phase phase = began;
    Vec2 start, position;

    bool isStill() const { return (position - start).length() < tapDistance(); }  // near where it began
    bool isTap() const { return phase == ended && isStill(); }
    static float tapDistance();  // how far a finger may slide on the glass and still tap: a sixteenth of an inch, in points
};

// Brings the finger to the nodes beneath it, topmost first. A node that does not swallow the touch lets it go on to
// those beneath, and all of them keep receiving it: so a drag on a row scrolls its list, and one tap can have two
// effects. Hidden, disabled and clipped-away nodes get nothing.
class TouchDispatcher {
public:
    void press(Node* root, Vec2 point);
    void move(Vec2 point);
    void release(Vec2 point);
    void cancel();
    void setEnabled(bool e);
    bool isEnabled() const { return enabled; }
    static std::vector<Ref<Node>> nodesAt(Node* root, Vec2 point);  // who would get a touch there, topmost first

private:
    void send(Touch::Phase phase, Vec2 point);
    std::vector<Ref<Node>> touchedNodes;
    Vec2 start;
    bool enabled = true;
};

}  // namespace ui
