#pragma once

#include <functional>

#include "engine/scene/Node.h"

// A hero on his mount, as he stands in a fight. He looks to the left; a negative horizontal scale turns him. It has no size: he stands
// on its position.
class HeroView : public ui::Node {
public:
    explicit HeroView(int hero);              // by his template
    HeroView(int horseId, int battleBodyId);  // rideModelId and battleBodyId of the hero table

    using ui::Node::run;
    void stand();  // breathes
    void run();    // gallops on the spot: whoever moves him on has him run
    void atk1();   // strikes once and stands again

private:
    void move(std::function<void(float age)> pose);  // asks for one in each frame
    ui::Node* figure;
};
