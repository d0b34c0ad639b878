#pragma once

#include <numbers>

#include "brimvale/Rich/model/WheelGame.h"
#include "engine/scene/Node.h"

// The pointer of a prize wheel on its way from one prize to the next, slowly at first and at the end.
class Turn : public ui::Tween {
public:
    static ui::ActionPtr to(int from, int prize) { return ui::ActionPtr(new Turn(from, prize)); }
    static float radians(int sector) { return static_cast<float>(sector) * 2 * std::numbers::pi_v<float> / Wheel::sectors; }

private:
    static constexpr float seconds = 3, rounds = 8, step = 360.f / Wheel::sectors;
    const float begin, way;

    Turn(int from, int prize) : Tween(seconds), begin(Wheel::sectorOf(from) * step), way(between(from, prize) * step + rounds * 360) {}
    static int between(int from, int prize) { return (Wheel::sectorOf(prize) - Wheel::sectorOf(from) + Wheel::sectors) % Wheel::sectors; }
    void show(ui::Node& node, float share) override {
        const float left = 1 - share;
        node.setRotation(share < 1 ? begin + way * (share < 0.5f ? 2 * share * share : 1 - 2 * left * left) : begin + way - rounds * 360);
    }
};
