#include "GlobalDetailBg.ui.h"
#include "Item.ui.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/ItemInfo.h"
#include "profile/ItemCount.h"

class ItemPanelLogic : public ItemPanelBase {
    void updateView() override {
        const auto info = GlobalFunc::getItemInfo(arg.type, arg.templateId);
        view->ProjectNode_1->update({.type = arg.type, .id = arg.templateId, .isshowdetail = false});
        view->Text_name->setTextColor(kQualityFontColor3b(info.qulity));
        view->Text_name->setString(info.itemname);
        view->Text_desc->setString(info.desc);
        const int64_t count = ShopFunc::getItemCount(arg.templateId, arg.type);
        if (count > 0) view->Text_count->setString(l_lang->getText("ItemPanelLogic0", {count}));
    }
};
LOGIC(ItemPanel)
