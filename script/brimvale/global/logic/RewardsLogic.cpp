#include <algorithm>

#include "Rewards.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/widget/ListView.h"

class RewardsLogic : public RewardsBase {
    ui::Size most;

    void setView() override { most = view->getContentSize(); }

    void updateView() override {
        constexpr float gap = 10;
        const auto count = static_cast<float>(arg.items.size());
        const float share = fit(count * (most.height + gap) - gap), high = most.height * share;
        auto* icons = new ui::Box(ui::Box::row, gap * share);
        for (const Item& item : arg.items) {
            auto* icon = icons->addChild(GlobalFunc::getItemView(item));
            icon->setScale(high / icon->getContentSize().height);
        }
        const float width = icons->getContentSize().width;
        const ui::Size size{most.width > 0 ? std::min(width, most.width) : width, most.height};
        view->List_icons->removeAllItems();
        view->List_icons->pushBackCustomItem(icons);
        view->List_icons->setContentSize(size);
        view->setContentSize(size);
    }

    // Rather a little smaller than cut off. Where there are many more, one scrolls.
    float fit(float width) const {
        constexpr float smallest = 0.75f;
        if (most.width <= 0 || width <= most.width) return 1;
        const float share = most.width / width;
        return share < smallest ? 1 : share;
    }
};
LOGIC(Rewards)

class RewardBoxLogic : public RewardBoxBase {
    BoxState state() const { return arg.isTaken ? BoxState::taken : arg.have >= arg.need ? BoxState::ready : BoxState::closed; }

    void updateView() override {
        const char* pictures[] = {"image/ui/global/box/readybox.png", "image/ui/global/box/box.png", "image/ui/global/box/openbox.png"};
        view->Img_box->loadTexture(pictures[static_cast<int>(state()) - 1]);
        view->Text_need->setString(GlobalFunc::getBigNumberDec(arg.need));
    }
    void onImg_boxClick() override {
        if (arg.tap) std::function(arg.tap)(state());
    }
};
LOGIC(RewardBox)

// The boxes stand at even distances, since some needs lie close together and others far apart. The bar fills up to the middle of a box
// that is reached.
class RewardBarLogic : public RewardBarBase {
    void updateView() override {
        const ui::Size size = view->getContentSize();
        auto* row = refill(view, new ui::Panel);
        for (size_t i = 0; i < arg.boxes.size(); ++i) {
            RewardBox box = arg.boxes[i];
            box.have = arg.have;
            auto* shown = row->addChild(create(box));
            shown->setPosition(size.width * middleOf(i) - shown->getContentSize().width / 2, 14);
        }
        view->Bar_have->setPercent(100 * share());
    }

    // As a part of the bar's length; the last box ends where the bar does.
    float middleOf(size_t place) const {
        constexpr float halfABox = 36;
        return static_cast<float>(place + 1) / arg.boxes.size() - halfABox / view->getContentSize().width;
    }

    float share() const {
        int64_t before = 0;
        float reached = 0;
        for (size_t i = 0; i < arg.boxes.size(); ++i) {
            const int64_t need = arg.boxes[i].need;
            if (arg.have < need) return reached + (middleOf(i) - reached) * static_cast<float>(arg.have - before) / (need - before);
            before = need;
            reached = middleOf(i);
        }
        return 1;
    }
};
LOGIC(RewardBar)
