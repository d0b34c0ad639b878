#include "mvc/instance/view/Arrival.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Stars.ui.h"
#include "engine/scene/Director.h"
#include "mvc/framework/NodeSearch.h"

namespace {

// From small to its own size, a little further on the way. A point beside the node stays where it is.
class Grow : public ui::Tween {
public:
    Grow(const ui::Node& node, ui::Vec2 f, float s, float l = 0) : Tween(l + 0.22f), fixed(f), at(node.getPosition()), scale(node.getScale()), start(s), lag(l) {}

private:
    void show(ui::Node& node, float share) override {
        const float own = std::max(0.f, 1 - (1 - share) * (lag + 0.22f) / 0.22f), left = 1 - own;
        const float now = 1 - (1 - start) * left * (left * left - 0.3f * std::sin(std::numbers::pi_v<float> * own));
        node.setPosition(fixed + (at - fixed) * now);
        node.setScale(scale.x * now, scale.y * now);
    }
    const ui::Vec2 fixed, at, scale;
    const float start, lag;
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
