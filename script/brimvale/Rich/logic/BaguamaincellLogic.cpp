#include <algorithm>
#include <cmath>

#include "BaguaMain.ui.h"
#include "Item.ui.h"
#include "base/Json.h"
#include "base/effect/EffectManager.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/ItemInfo.h"

// Narrows a card until it stands on its edge, and widens it again with its other side.
class Flip : public ui::Tween {
public:
    explicit Flip(ui::Callback onEdge) : Tween(0.5f), onEdge(std::move(onEdge)) {}

private:
    void show(ui::Node& card, float share) override {
        card.setScale(std::abs(1 - 2 * share), 1);
        if (share >= 0.5f && onEdge) std::exchange(onEdge, nullptr)();
    }
    ui::Callback onEdge;
};

class BaguamaincellLogic : public BaguamaincellBase {
    bool isBack = true;

    bool isCardBack() override { return isBack; }
    void revertToFront(BonusEntry card, bool isWon) override {
        appendBonus(card);
        turn(false);
        if (isWon && GlobalFunc::getItemInfo(card.bonusType, card.bonusId).qulity > 3) celebrate();
    }
    void revertToBack() override { turn(true); }

    void turn(bool toBack) {
        isBack = toBack;
        view->run(ui::ActionPtr(new Flip([this] {
            view->Image_3->setVisible(isBack);
            view->Image_1->setVisible(!isBack);
        })));
    }
    void appendBonus(const BonusEntry& card) {
        view->ProjectNode_1->update({.type = card.bonusType, .id = card.bonusId, .count = card.bonusCount, .isshowname = true});
        const int quality = static_cast<int>(json2tableOrNull(card.extraInfo)["quality"].toInt());
        view->Text_1->setString(l_lang->getText("BaguamaincellLogic" + std::to_string(std::clamp(quality, 1, 5) - 1)));
        view->Text_1->setTextColor(kQualityFontColor3b(quality));
    }
    void celebrate() {
        const auto [node, sprite] = EffectManager("58").play(1, 11, true);
        view->addChild(node.get(), 1)->setPosition(66, 122);
    }

    void onImage_3Click() override {
        if (arg.onClick) arg.onClick(arg.cardIndex);
    }
};
LOGIC(Baguamaincell)
