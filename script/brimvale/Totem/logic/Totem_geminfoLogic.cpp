#include "AttributeList.ui.h"
#include "Item.ui.h"
#include "Totem_gemUpgrade.ui.h"
#include "Totem_geminfo.ui.h"
#include "Totem_xq.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "profile/Profile_Totem.h"

class Totem_geminfoLogic : public Totem_geminfoBase {
    int slot() const { return Profile_Totem::setSlotsVacancy(arg.totemId, arg.slotId).value_or(-1); }
    int pattern() const { return l_profile->totem->getPattern(arg.totemId, slot()); }

    void setView() override {
        on(g_signal_SET_TOTEM_PANEL, [this] { pattern() ? updateView() : close(); });
        dot(view->Button_6, [this] { return Profile_Totem::totemStrengWarn(pattern()); });
    }

    void updateView() override {
        const int id = pattern(), level = Profile_Totem::getTotemLevel(id);
        if (!id) return;
        const bool isDoubled = Profile_Totem::isDoubleAttribute(id, arg.slotId), isHighest = level >= Profile_Totem::highestLevel;
        view->Panel_item->update({.type = TagEnum::ITEM, .id = id, .isshowcount = false});
        GlobalFunc::showName(view->Text_name, TagEnum::ITEM, id);
        view->Text_lv->setString(l_lang->getText("ActGMMainCellLogic1", {level}));
        view->Node_attributes->update({CommonUtil::readKeys(Profile_Totem::getZQAttributesEnhance(id, isDoubled))});
        view->Text_tip->setVisible(isDoubled);
        view->Text_lv_max->setVisible(isHighest);
        view->Button_6->setVisible(!isHighest);
    }

    void onButton_1Click() override {
        open(Totem_xq{arg.totemId, arg.slotId});
        close();
    }
    void onButton_2Click() override {
        l_profile->totem->TakeOffTotem(arg.totemId, slot());
        close();
    }
    void onButton_6Click() override {
        if (Profile_Totem::isBreakthrough(Profile_Totem::getTotemLevel(pattern())))
            open(Totem_gemTP{arg.totemId, arg.slotId});
        else
            open(Totem_gemUpgrade{arg.totemId, arg.slotId});
    }
};
LOGIC(Totem_geminfo)
