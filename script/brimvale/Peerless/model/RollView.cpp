#include "brimvale/Peerless/model/RollView.h"

#include <cmath>
#include <numbers>

RollView::RollView(std::vector<ui::Node*> taken, ui::Size size) : nodes(std::move(taken)), ring(size) {
    for (ui::Node* node : nodes) {
        const ui::Ref<ui::Node> kept(node);
        node->removeFromParent();
        addChild(kept);
    }
    showTurned(0);
}

struct RollView::Turn : ui::Tween {
    RollView& view;
    const float from;
    Turn(RollView& v, float angle) : Tween(0.4f), view(v), from(angle) {}
    void show(ui::Node&, float share) override { view.showTurned(from * (1 - share) * (1 - share)); }
};

void RollView::jumpTo(int place) {
    const int count = static_cast<int>(nodes.size());
    stopAllActions();
    current = ((place - 1) % count + count) % count;
    showTurned(0);
}

void RollView::doSlider(Way way) {
    const int step = way == Way::right ? 1 : -1;
    jumpTo(current + 1 + step);
    const float angle = step * 2 * std::numbers::pi_v<float> / nodes.size();
    showTurned(angle);
    run(ui::ActionPtr(new Turn(*this, angle)));
}

void RollView::showTurned(float turned) {
    for (size_t place = 0; place < nodes.size(); ++place) {
        const float angle = 2 * std::numbers::pi_v<float> * (static_cast<float>(place) - current) / nodes.size() + turned;
        const float depth = std::cos(angle);  // 1 in front
        nodes[place]->setPosition(std::sin(angle) * ring.width / 2, -depth * ring.height / 2);
        nodes[place]->setScale(std::max(0.9f, 0.95f + 0.1f * depth));
        nodes[place]->setLocalZOrder(static_cast<int>(std::lround(depth * 10)));
    }
}
