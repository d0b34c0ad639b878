#include "CounsellorListNone.ui.h"
#include "PatternCard.ui.h"
#include "Totem.tables.h"
#include "Totem_xq.ui.h"
#include "base/util/CommonUtil.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Bag.h"

using Pattern = Profile_Totem::Pattern;

class Totem_xqLogic : public Totem_xqBase {
    void setView() override {
        on({g_signal_bagChanged, g_signal_SET_TOTEM_PANEL}, [this] { updateView(); });
    }

    // First those that count twice in the slot, then the others of the bag, then those in totems.
    void updateView() override {
        auto patterns = l_profile->totem->getAllNoEquip();
        const auto use = [slot = arg.slotId](const Pattern& pattern) {
            return pattern.totemId ? 0 : Profile_Totem::isDoubleAttribute(pattern.item.templateId, slot) ? 2 : 1;
        };
        CommonUtil::tableSortDesc(patterns, use, [](const Pattern& pattern) { return pattern.item.templateId; });
        view->ProjectNode_21->setVisible(patterns.empty());
        asynLoadListView(view->ListView_2, std::move(patterns),
                         [this](const Pattern& pattern) {
                             return create(Totem_xqCell{pattern, arg.totemId, arg.slotId});
                         },
                         {.columns = 2});
    }
};
LOGIC(Totem_xq)

class Totem_xqCellLogic : public Totem_xqCellBase {
    void updateView() override {
        const auto& [item, totem, slot] = arg.pattern;
        const bool counts = Profile_Totem::isDoubleAttribute(item.templateId, arg.slotId);
        view->Node_card->update({item.templateId, item.count});
        view->Button_XQ->setVisible(totem == 0);
        view->txt_equip->setVisible(totem || counts);
        view->txt_equip->setString(totem ? totem_TotemTemplateVO.getName(totem) : l_lang->getText("Totem_xqCellLogic0"));
    }
    void onButton_XQClick() override {
        const auto slot = Profile_Totem::setSlotsVacancy(arg.totemId, arg.slotId);
        if (slot) l_profile->totem->askEquipTotem(arg.totemId, *slot, arg.pattern.item.index);
        l_command->destoryModule(Totem_xq::module);
    }
};
LOGIC(Totem_xqCell)
