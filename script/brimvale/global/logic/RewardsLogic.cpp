#include <algorithm>

#include "Rewards.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/widget/ListView.h"

class RewardsLogic : public RewardsBase {
    ui::Size most;

    void setView() override { most = view->getContentSize(); }

    void updateView() override {
        auto* icons = new ui::Box(ui::Box::row, 10);
        for (const Item& item : arg.items) {
            auto* icon = icons->addChild(GlobalFunc::getItemView(item));
            icon->setScale(most.height / icon->getContentSize().height);
        }
        const float width = icons->getContentSize().width;
        const ui::Size size{most.width > 0 ? std::min(width, most.width) : width, most.height};
        view->List_icons->removeAllItems();
        view->List_icons->pushBackCustomItem(icons);
        view->List_icons->setContentSize(size);
        view->setContentSize(size);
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

// The boxes stand at even distances, since some needs lie close together and others far apart.
class RewardBarLogic : public RewardBarBase {
    void updateView() override {
        const ui::Size size = view->getContentSize();
        auto* row = refill(view, new ui::Panel);
        for (size_t i = 0; i < arg.boxes.size(); ++i) {
            RewardBox box = arg.boxes[i];
            box.have = arg.have;
            auto* shown = row->addChild(create(box));
            shown->setPosition(size.width * (i + 1) / arg.boxes.size() - shown->getContentSize().width, 14);
        }
        view->Bar_have->setPercent(100 * share());
    }

    float share() const {
        int64_t before = 0;
        float reached = 0;
        for (const RewardBox& box : arg.boxes) {
            if (arg.have < box.need) return (reached + static_cast<float>(arg.have - before) / (box.need - before)) / arg.boxes.size();
            before = box.need;
            ++reached;
        }
        return 1;
    }
};
LOGIC(RewardBar)
