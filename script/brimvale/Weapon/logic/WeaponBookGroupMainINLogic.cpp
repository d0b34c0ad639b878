#include <algorithm>

#include "Godweapon.tables.h"
#include "WeaponBookGroupMainIN.ui.h"
#include "WeaponBookGroupMainOut.ui.h"
#include "WeaponBookGroupView.ui.h"
#include "base/util/Attribute.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "network/system.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Weapon.h"

class WeaponBookGroupMainINLogic : public WeaponBookGroupMainINBase {
    std::shared_ptr<Atlas> atlas;

    void setView() override {
        on(g_signal_godweapon_atlas_slot_operation, [this](auto& choice) { weaponAtlasSlotOperation(choice); });
        on(g_signal_godweapon_atlas_info, [this] { updatePanel(); });
        on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL}, [this] { beginAnew(); });
        on(g_signal_bagIsThere, [this] { beginAnew(); });
    }

    void updateView() override {
        const auto& halls = godweapon_GodWeaponAtlasListTemplateVO;
        if (!atlas || atlas->id != arg.id) atlas = std::make_shared<Atlas>(arg.id);
        l_profile->weapon->weapon_atlas_curatlasId = arg.id;
        view->Title->setString(halls.getImageName(arg.id));
        view->Image_wujiang->loadTexture(formatText("image/ui/generalWeapon/%d.png", {halls.getImage(arg.id)}));
        for (int slot = 0; slot < view->Node_slot.size(); ++slot)
            view->Node_slot[slot]->setVisible(slot < halls.getNeedGodWeaponCount(arg.id));
        updatePanel();
    }

    void destoryModule() override {
        if (atlas) atlas->send();
        l_profile->weapon->weapon_atlas_curatlasId = 0;
    }

    void beginAnew() {
        atlas->refresh();
        updatePanel();
    }
    void updatePanel() {
        if (atlas->isFeeding()) return;  // the answer to what is being fed does it
        atlas->refresh();
        const auto& hall = atlas->record();
        for (int slot = 0; slot < view->Node_slot.size(); ++slot) {
            view->Node_slot[slot]->logic->down(slot);
            if (slot < std::ssize(hall.slot) && hall.slot[slot] >= 0) view->Node_slot[slot]->logic->up(hall.slot[slot]);
        }
        view->Node_stars->update({hall.star, hall.maxStar});
        view->Text_tips->setVisible(hall.activate);
        view->Text_tips->setString(godweapon_GodWeaponAtlasTemplateVO.getTalentDescribe(atlas->starRow(std::min(hall.star, hall.maxStar))));
        view->Node_feeding->update({atlas, ui::Weak<ui::Node>(view->Image_wujiang), [this] { updateAttribute(); }});
        const bool isDone = atlas->isAtEnd() && atlas->isCurFullLevel();
        view->Node_feeding->setVisible(!isDone);
        view->Button_Up50->setVisible(!isDone);
        view->Text_1190->setVisible(isDone);
        updateAttribute();
    }

    void updateAttribute() {
        const auto once = godweapon_GodWeaponAtlasTemplateVO.getOnceAttribute(atlas->starRow(atlas->record().star));
        view->ProjectNode_17->update({CommonUtil::readKeys(once), atlas->getFed(), atlas->getCost()});
        view->Button_Up50->setString(l_lang->getText(atlas->isCurFullLevel() ? "EscortSkillCellLogic1" : "WeaponBookGroupMainINLogic3"));
    }

    void onButton_Up50Click() override {
        if (!atlas->isActive()) return alert("WeaponBookGroupMainINLogic1");
        if (atlas->isCurFullLevel()) {
            if (atlas->isAtEnd()) return alert("WeaponBookGroupMainINLogic7");
            atlas->send();  // the last fragment may still be on its way
            send(CG_GOD_WEAPON_ATLAS_LEVEL_UP_STAR{arg.id});
            return rest(view->Button_Up50, GC_UPDATE_GOD_WEAPON_ATLAS_INFO);
        }
        open(WeaponBookGroupViewUp50{atlas->getFragments(), atlas->getMissing(), [this, page = ui::Weak<ui::Node>(view)](auto& chosen) {
                                         if (!page) return;
                                         for (const auto& fragment : chosen) atlas->feed(fragment.item, fragment.item.count);
                                         view->Node_feeding->logic->godWeaponEatFragment();
                                     }});
    }

    // The weapon may have moved in the bag, and one that leaves may rest in another place than the one that was tapped.
    void weaponAtlasSlotOperation(const AtlasChoice& choice) {
        constexpr int putIn = 1, takeOut = 2;
        const auto& weapon = WeaponModel::getWeapon(choice.weapondata.uuid);
        if (weapon.templateId == 0) return;
        if (choice.isup) return send(CG_GOD_WEAPON_ATLAS_SLOT_OPERATION{arg.id, choice.slotIndex, putIn, weapon.index, weapon.uuid});
        const auto resting = l_profile->weapon->getAllIndexAtlas();
        if (const auto place = resting.find(weapon.index); place != resting.end())
            send(CG_GOD_WEAPON_ATLAS_SLOT_OPERATION{place->second.atlasId, place->second.slotIndex, takeOut, weapon.index, weapon.uuid});
    }

    void onButton_resetClick() override {
        if (atlas->record().bonusInfos.empty()) return alert("WeaponBookGroupMainINLogic8");
        open(WeaponBookGroupViewReset{atlas->record()});
    }
    void onButton_18Click() override { open(WeaponBookGroupViewShuxing{}); }
    void onButton_40Click() override {
        help({"WeaponBookGroupMainINLogic4", "WeaponBookGroupMainINLogic5", "WeaponBookGroupMainINLogic6"});
    }
};
LOGIC(WeaponBookGroupMainIN)
