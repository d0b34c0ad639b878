/*
 * Fills the card of one pattern from just its template id and count, reading the name, the level
 * and the attributes from that id, so the same card fits any list that knows these two.
 */
#include "AttributeList.ui.h"
#include "Item.ui.h"
#include "PatternCard.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "profile/Profile_Totem.h"

class PatternCardLogic : public PatternCardBase {
    void updateView() override {
        view->Panel_item->update({.type = TagEnum::ITEM, .id = arg.templateId, .count = arg.count});
        GlobalFunc::showName(view->Text_nametext, TagEnum::ITEM, arg.templateId);
        view->Text_lv->setString(l_lang->getText("ActGMMainCellLogic1", {Profile_Totem::getTotemLevel(arg.templateId)}));
        view->Node_attributes->update({CommonUtil::readKeys(Profile_Totem::getZQAttributesEnhance(arg.templateId))});
    }
};
LOGIC(PatternCard)
