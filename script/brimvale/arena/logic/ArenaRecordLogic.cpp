#include "ArenaRecord.ui.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "base/widget/LabelAtlas.h"
#include "brimvale/arena/model/ArenaModel.h"
#include "brimvale/global/model/NumberLabel.h"

class ArenaRecordLogic : public ArenaRecordBase {
    void updateView() override {
        constexpr int gold = 1, fading = 1;
        refill(view->Node_newrecord, createLabelAtlas(arg.maxRank));
        view->Text_2_Copy_Copy->setString(arg.lastRank);
        view->Panel_1->update({.type = TagEnum::CURRENCY, .id = gold, .count = ArenaModel::getGoldCnt(arg.maxRank, arg.lastRank)});
        view->run(ui::sequence(ui::delay(1), ui::fadeOut(2), ui::delay(0.1f), ui::call([] { close("ArenaRecord"); })), fading);
    }
    void onImage_1Click() override { close(); }
};
LOGIC(ArenaRecord)
