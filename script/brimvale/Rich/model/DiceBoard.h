#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Node.h"

class HeroView;
namespace ui {
class ImageView;
}

// The round of the dice board as one sees it from a little above: the gate, which is place 0, and 35 blocks. The player's piece walks
// on it. The board stands on its middle.
class DiceBoard : public ui::Node {
public:
    static constexpr int places = 36;
    static constexpr ui::Size room{670, 430};  // with the piece

    DiceBoard(int hero, const std::function<void(int block)>& tapped);
    ui::ImageView* getBlock(int place) const { return blocks[static_cast<size_t>(place)]; }

    void stand(int place);                                // at once
    void walk(int steps, std::function<void()> arrived);  // a negative number goes back
    int getPlace() const { return place; }
    bool hasPiece() const { return piece->isVisible(); }

private:
    void addBlock(int place, const std::function<void(int block)>& tapped);
    void light(int goal);  // what one throw can reach, or where this one leads
    void face(int next);
    void step(int left, std::function<void()> arrived);

    std::vector<ui::ImageView*> blocks;
    ui::Node* piece;
    HeroView* figure;
    int place = 0;
};
