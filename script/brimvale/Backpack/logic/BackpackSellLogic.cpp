#include "BackpackSell.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "Rewards.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "profile/Profile_Bag.h"

class BackpackSellLogic : public BackpackSellBase {
    void updateView() override {
        const int id = arg.item.templateId;
        view->Item_thing->update({.type = TagEnum::ITEM, .id = id, .isshowdetail = false});
        GlobalFunc::showName(view->Text_name, TagEnum::ITEM, id);
        view->Text_desc->setString(item_ItemTemplateVO.getDesc(id));
        view->Row_price->update({item_ItemTemplateVO.getSellGiveBonusList(id)});
    }
    void onButton_yesClick() override {
        const auto* there = l_profile->bag->getDataByIndex(arg.item.index, arg.item.bagId);  // may be another thing by now
        if (there && there->uuid == arg.item.uuid && there->templateId == arg.item.templateId)
            send(CG_SELL_TREASURE_ITEM{there->bagId, {there->index}});
        close();
    }
};
LOGIC(BackpackSell)
