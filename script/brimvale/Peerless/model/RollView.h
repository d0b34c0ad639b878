#pragma once

#include <vector>

#include "engine/scene/Node.h"

// Nodes on a ring that is seen from a little above: the one in front is the largest and lies over the others. It begins with the first.
class RollView : public ui::Node {
public:
    RollView(std::vector<ui::Node*> nodes, ui::Size ring);  // takes them from where they are

    // Nodes are counted from 1; 0 is the last one.
    void jumpTo(int place);
    int getCurrentItemIdx() const { return current + 1; }
    enum class Way { left, right };
    void doSlider(Way way);  // turns until the next one is in front, or the one before

private:
    struct Turn;
    void showTurned(float angle);  // so far from where the current one is in front

    std::vector<ui::Node*> nodes;
    ui::Size ring;
    int current = 0;
};
