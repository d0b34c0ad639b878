#include "ArenaRecord.ui.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "base/effect/EffectManager.h"
#include "brimvale/arena/model/ArenaModel.h"
#include "brimvale/global/model/FreePlace.h"
#include "brimvale/global/model/NumberLabel.h"
#include "engine/scene/Director.h"
#include "network/battle.h"

class ArenaRecordLogic : public ArenaRecordBase {
    void setView() override {
        on(GC_BATTLE_VS_INFO, [this] { close(); });  // or it would go on after the fight
    }
    void updateView() override {
        constexpr int gold = 1, fading = 1;
        auto* rank = refill(view->Node_newrecord, createLabelAtlas(arg.maxRank));
        const ui::Size size = rank->getContentSize();
        rank->addChild(EffectManager("22").play(1, 8).node.get(), -1)->setPosition(size.width / 2, size.height / 2);
        view->Text_2_Copy_Copy->setString(arg.lastRank);
        const int64_t earned = ArenaModel::getGoldCnt(arg.maxRank, arg.lastRank);
        view->Panel_1->update({.type = TagEnum::CURRENCY, .id = gold, .count = earned, .isshowdetail = false});
        view->Image_1->setPosition(findFreePlace(view->Image_1->getContentSize(), ui::director().screen.center()));
        letFade(view);
        view->run(ui::sequence(ui::delay(1), ui::fadeOut(2), ui::delay(0.1f), ui::call([] { close("ArenaRecord"); })), fading);
    }
    static void letFade(ui::Node* node) {
        node->setCascadeOpacity(true);
        for (const auto& child : node->getChildren()) letFade(child.get());
    }
    void onImage_1Click() override { close(); }
};
LOGIC(ArenaRecord)
