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

    void updateView() override {
        const int id = arg.item.templateId;
        view->Item_thing->update({.type = TagEnum::ITEM, .id = id, .isshowdetail = false});
        GlobalFunc::showName(view->Text_name, TagEnum::ITEM, id);
        view->Text_desc->setString(item_ItemTemplateVO.getDesc(id));
        view->Row_price->update({item_ItemTemplateVO.getSellGiveBonusList(id)});
    }
    void onButton_yesClick() override {
        if (thing().templateId)
            send(CG_SELL_TREASURE_ITEM{thing().bagId, {thing().index}});
        else
            alert("BackpackSellLogic0");
        close();
    }
};
LOGIC(BackpackSell)
