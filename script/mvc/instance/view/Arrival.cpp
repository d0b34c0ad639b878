#include "mvc/instance/view/Arrival.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Stars.ui.h"
#include "engine/scene/Director.h"
#include "mvc/framework/NodeSearch.h"

namespace {

// After a wait, from a part of its size to the whole, a little further on the way. A point beside the node stays where it is.
class Grow : public ui::Tween {
public:
    Grow(const ui::Node& node, ui::Vec2 fixedPoint, float firstPart, float waitingTime = 0)
        : Tween(waitingTime + growingTime),
          fixed(fixedPoint),
          place(node.getPosition()),
          scale(node.getScale()),
          first(firstPart),
          wait(waitingTime) {}

private:
    static constexpr float growingTime = 0.22f;

    void show(ui::Node& node, float share) override {
        const float grown = std::max(0.f, (share * (wait + growingTime) - wait) / growingTime), left = 1 - grown;
        const float part = 1 - (1 - first) * left * (left * left - 0.3f * std::sin(std::numbers::pi_v<float> * grown));
        node.setPosition(fixed + (place - fixed) * part);
        node.setScale(scale.x * part, scale.y * part);
    }
    const ui::Vec2 fixed, place, scale;
    const float first, wait;
};

class Turn : public ui::Tween {
public:
    Turn() : Tween(12) {}

private:
    void show(ui::Node& node, float share) override { node.setRotation(80 * share * (2 - share)); }
};

ui::Vec2 middleOf(const ui::Node& node) { return {node.getContentSize().width / 2, node.getContentSize().height / 2}; }

// Each star, and the innermost parts: icons, cards, badges.
void findThings(ui::Node& node, std::vector<ui::Node*>& things) {
    if (!node.isVisible()) return;
    if (auto* stars = dynamic_cast<StarsControl*>(&node)) {
        for (auto& star : stars->Row_stars->getChildren()) things.push_back(star.get());
        return;
    }
    const size_t before = things.size();
    for (auto& child : node.getChildren()) findThings(*child.get(), things);
    if (things.size() == before && dynamic_cast<ModuleControl*>(&node)) things.push_back(&node);
}

// What is in a thing grows, not the thing: it keeps its place in its row.
void comeOneByOne(ui::Node& module) {
    std::vector<ui::Node*> things;
    findThings(module, things);
    const float apart = std::min(0.07f, 0.7f / static_cast<float>(things.size()));
    for (size_t place = 0; place < things.size(); ++place)
        for (auto& part : things[place]->getChildren())
            part->run(std::make_unique<Grow>(*part.get(), middleOf(*things[place]), 0.01f, apart * static_cast<float>(place)));
}

}  // namespace

void arrive(BaseControl& module, bool isWindow) {
    ui::Node* rays = seekNodeByName(&module, "Rays");
    if (rays && rays->isVisible()) {
        rays->run(std::make_unique<Turn>());
        comeOneByOne(module);
    } else if (isWindow) {
        module.run(std::make_unique<Grow>(module, ui::director().screen.center(), 0.84f));
    }
}
