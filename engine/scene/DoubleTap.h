#pragma once

#include "engine/scene/Geometry.h"
#include "engine/scene/Ref.h"

namespace ui {

class Node;

// Who taps twice by mistake means both times what lay there at first. What the first tap brought there, such as a dialog or the next
// row of a list, gets nothing of the second: nobody can have seen it so soon.
class DoubleTap {
public:
    bool isMistake(Vec2 point);  // for a finger that comes down there
    void release(Vec2 point);

private:
    Weak<Node> target;
    Vec2 place;
    double time = -1;  // of the director's clock
    bool isIgnored = false;
};

}  // namespace ui
