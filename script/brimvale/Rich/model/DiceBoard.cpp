#include "brimvale/Rich/model/DiceBoard.h"

#include <cstdlib>

#include "base/Services.h"
#include "brimvale/global/model/HeroView.h"
#include "engine/platform/Log.h"
#include "engine/widget/ImageView.h"
#include "mvc/framework/TouchBinding.h"
#include "profile/Profile.h"
#include "profile/Profile_Fuguoqiangbing.h"

static constexpr int columns = 11, rows = 9;      // of the round
static constexpr float right = 33, down = 17.5f;  // from one block to the next

static int wrap(int place) { return (place % DiceBoard::places + DiceBoard::places) % DiceBoard::places; }

// The gate lies in front. From there it goes to the left, up, and around.
static ui::Vec2 cell(int place) {
    constexpr int width = columns - 1, height = rows - 1;
    if (place <= width) return {static_cast<float>(width - place), height};
    if (place <= width + height) return {0, static_cast<float>(height - (place - width))};
    if (place <= 2 * width + height) return {static_cast<float>(place - width - height), 0};
    return {width, static_cast<float>(place - 2 * width - height)};
}

static ui::Vec2 spot(int place) {
    const ui::Vec2 at = cell(place);
    return {(at.x - at.y - (columns - rows) / 2.f) * right, ((columns + rows - 2) / 2.f - at.x - at.y) * down};
}

static int depth(int place) { return static_cast<int>(cell(place).x + cell(place).y) * 2; }

static int kindOf(int place) { return place == 0 ? 0 : Profile_Fuguoqiangbing::getMNLMEventType(place); }

namespace {

// It takes taps where it is seen: the corners of its picture belong to its neighbours.
class Block : public ui::ImageView {
    bool isHit(ui::Vec2 point) const override {
        const ui::Size size = getContentSize();
        const ui::Vec2 at = convertFromScreen(point);
        return std::abs(at.x / size.width - 0.5f) + std::abs(at.y / size.height - 0.5f) <= 0.5f;
    }
};

}  // namespace

DiceBoard::DiceBoard(int hero, const std::function<void(int block)>& tapped) {
    addChild(new ui::ImageView("image/ui/fair/garden.png"), -1);
    for (int at = 0; at < places; ++at) addBlock(at, tapped);
    piece = addChild(new ui::Node);
    piece->addChild(new ui::ImageView("image/ui/common/shadow.png"))->setScale(0.4f);
    figure = piece->addChild(new HeroView(people::Figure{hero}));
    piece->setVisible(false);
}

void DiceBoard::addBlock(int at, const std::function<void(int block)>& tapped) {
    auto* block = addChild(new Block, depth(at));
    blocks.push_back(block);
    block->setPosition(spot(at));
    if (at == 0) return;
    block->setTouchEnabled(true);
    bindEventCallBack(block, [tapped, at] { tapped(at); });
    if (!kindOf(at)) return;
    auto* sign = block->addChild(new ui::ImageView(Profile_Fuguoqiangbing::getMNLMPicture(at)));
    sign->setContentSize({30, 30});
    sign->setPosition(34, 38);
}

void DiceBoard::light(int goal) {
    const auto stateOf = [&](int at) {
        const int ahead = wrap(at - place);
        if (at == goal) return "goal";
        return ahead > 0 && ahead <= 6 ? "lit" : "dark";
    };
    for (int at = 0; at < places; ++at) getBlock(at)->loadTexture(formatText("image/ui/fair/%s/block%d.png", {stateOf(at), kindOf(at)}));
}

void DiceBoard::face(int next) {
    constexpr float size = 0.5f;
    figure->setScale(spot(next).x < spot(place).x ? size : -size, size);
}

void DiceBoard::stand(int at) {
    piece->stopAllActions();
    piece->setVisible(true);
    place = wrap(at);
    piece->setPosition(spot(place));
    piece->setLocalZOrder(depth(place) + 1);
    face(wrap(place + 1));
    figure->stand();
    light(place);
}

void DiceBoard::walk(int steps, std::function<void()> arrived) {
    light(wrap(place + steps));
    if (steps != 0) figure->run();
    step(steps, std::move(arrived));
}

void DiceBoard::step(int left, std::function<void()> arrived) {
    constexpr float hop = 0.5f, rest = 0.2f;
    if (left == 0) {
        figure->stand();
        return arrived();
    }
    const int way = left > 0 ? 1 : -1, next = wrap(place + way);
    face(next);
    piece->setLocalZOrder(std::max(depth(place), depth(next)) + 1);
    place = next;
    piece->run(ui::sequence(ui::moveTo(hop, spot(next)), ui::delay(rest),
                            ui::call([this, left = left - way, arrived = std::move(arrived)] { step(left, arrived); })));
}
