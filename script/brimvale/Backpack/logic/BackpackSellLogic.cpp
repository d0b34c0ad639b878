#include "BackpackSell.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "Rewards.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "profile/Profile_Bag.h"

class BackpackSellLogic : public BackpackSellBase {
    // Its slot may be another one after a lost connection.
    const BagItem& thing() const { return l_profile->bag->getDataByUUID(arg.item.uuid, arg.item.bagId); }

    void setView() override {
        on(g_signal_bagChanged, [this] {
            if (!thing().templateId) close();  // it is gone, and the player would believe that he has sold it
        });
    }
    void updateView() override {
        const int id = arg.item.templateId;
        view->Item_thing->update({.type = TagEnum::ITEM, .id = id, .isshowdetail = false});
        GlobalFunc::showName(view->Text_name, TagEnum::ITEM, id);
        view->Text_desc->setString(item_ItemTemplateVO.getDesc(id));
        view->Row_price->update({item_ItemTemplateVO.getSellGiveBonusList(id)});
    }
    void onButton_yesClick() override {
        if (thing().templateId) send(CG_SELL_TREASURE_ITEM{thing().bagId, {thing().index}});
        close();
    }
};
LOGIC(BackpackSell)
