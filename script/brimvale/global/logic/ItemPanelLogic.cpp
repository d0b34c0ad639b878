#include "GlobalDetailBg.ui.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "base/util/AttributeText.h"
#include "brimvale/global/model/ItemInfo.h"
#include "profile/ItemCount.h"
#include "profile/Profile_Equip.h"

class ItemPanelLogic : public ItemPanelBase {
    void updateView() override {
        view->ProjectNode_1->update({.type = arg.type, .id = arg.templateId, .isshowdetail = false});
        GlobalFunc::showName(view->Text_name, arg.type, arg.templateId);
        view->Text_desc->setString(GlobalFunc::getItemInfo(arg.type, arg.templateId).desc);
        const int64_t count = ShopFunc::getItemCount(arg.templateId, arg.type);
        if (count > 0) view->Text_count->setString(l_lang->getText("ItemPanelLogic0", {count}));
        const auto gives = arg.type == TagEnum::ITEM ? Profile_Equip::getEquipAttributesWithDis(arg.templateId) : Profile_Equip::Lines();
        view->Text_gives->setVisible(!gives.empty());
        view->Text_gives->setString(inWords(gives));
    }
};
LOGIC(ItemPanel)
