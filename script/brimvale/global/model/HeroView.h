#pragma once

#include <functional>

#include "base/theme/people/FigurePicture.h"
#include "engine/scene/Node.h"

namespace ui {
class Sprite;
}

// A hero as he stands in a fight, on his mount or on foot. He looks to the left; a negative horizontal scale turns him. It has no size:
// he stands on its position. On foot he is some 150 high.
class HeroView : public ui::Node {
public:
    explicit HeroView(int hero);              // on his mount, by his template
    HeroView(int horseId, int battleBodyId);  // rideModelId and battleBodyId of the hero table
    explicit HeroView(const people::Figure& figure);

    using ui::Node::run;
    void stand();   // breathes
    void rest();    // stands still, which costs nothing
    void run();     // gallops on the spot: whoever moves him on has him run
    void atk1();    // strikes once and stands again
    void cheer();   // raises his weapon and leaps for joy
    void suffer();  // staggers once, with a white edge behind him
    bool strikesFromAfar() const { return blow == people::Pose::shoot || blow == people::Pose::raise; }

private:
    void show(people::Pose pose);
    void move(std::function<void(float age)> pose);  // asks for one in each frame
    void place(ui::Sprite* sprite, const people::Figure& shown) const;

    const people::Figure look;
    const people::Pose blow;
    ui::Node* figure;
    ui::Sprite* body;
};
