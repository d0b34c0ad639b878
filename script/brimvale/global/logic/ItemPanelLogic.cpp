#include "GlobalDetailBg.ui.h"
#include "Item.ui.h"
#include "brimvale/global/model/ItemInfo.h"
#include "profile/ItemCount.h"

class ItemPanelLogic : public ItemPanelBase {
    void updateView() override {
        view->ProjectNode_1->update({.type = arg.type, .id = arg.templateId, .isshowdetail = false});
        GlobalFunc::showName(view->Text_name, arg.type, arg.templateId);
        view->Text_desc->setString(GlobalFunc::getItemInfo(arg.type, arg.templateId).desc);
        const int64_t count = ShopFunc::getItemCount(arg.templateId, arg.type);
        if (count > 0) view->Text_count->setString(l_lang->getText("ItemPanelLogic0", {count}));
    }
};
LOGIC(ItemPanel)
