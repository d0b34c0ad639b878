#include "GlobalCount.ui.h"
#include "GlobalHeCheng.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/Payment.h"
#include "network/hero.h"
#include "network/item.h"

class GlobalHeChengLogic : public GlobalHeChengBase {
    int cur = 1;
    int most() const { return static_cast<int>(arg.max); }

    void updateView() override {
        view->Panel_hero->update({.type = arg.type, .id = arg.id, .isshowcount = false, .isshowdetail = false});
        view->Text_HeroName->setString(item_ItemTemplateVO.getName(arg.id));
        view->Text_LevelNum->setString(most());
        view->Node_count->update({[this] { return most(); }, [this](int count) { cur = count; }});
        view->Button_yes->setEnabled(most() > 0);
    }

    void onButton_yesClick() override {
        constexpr int equipment = 51, hero = 53;
        const int kind = item_ItemTemplateVO.getTypeId(arg.id);
        payNow({TagEnum::ITEM, arg.id, item_ItemTemplateVO.getComposeNeedCount(arg.id) * cur}, [this, kind] {
            if (kind == hero) send(CG_BATCH_COMPOSITION_HERO{arg.id, cur});
            if (kind == equipment) send(CG_BATCH_EQUIP_COMPOSITION{arg.indexInBag, cur});
        });
        close();
    }
};
LOGIC(GlobalHeCheng)
