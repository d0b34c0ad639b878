#pragma once

#include "engine/scene/Node.h"

// A hero on his mount, as he stands in a fight. He looks to the left; a negative horizontal scale turns him. It has no size: he stands
// on its position.
class HeroView : public ui::Node {
public:
    explicit HeroView(int hero);              // by his template
    HeroView(int horseId, int battleBodyId);  // rideModelId and battleBodyId of the hero table
    void stand();                             // breathes

private:
    ui::Node* figure;
};
