#include <algorithm>

#include "AttributeList.ui.h"
#include "Item.ui.h"
#include "WeaponMainView.ui.h"
#include "WeaponMainViewdetail.ui.h"
#include "WeaponPicture.ui.h"
#include "Weaponcell.ui.h"
#include "base/TagEnum.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/formation.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Fashion.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

class WeaponMainViewLogic : public WeaponMainViewBase {
    void setView() override {
        on({GC_BATTLE_FORMATION_LIST, GC_BATTLE_COLUMN_LIST, GC_BATTLE_COLUMN_UPDATE, g_signal_bagChanged}, [this] { updateAll(); });
    }
    void updateAll() {
        if (view->isVisible()) updateView();
    }

    void updateView() override {
        updateHeroIcon();
        updateSwItems();
        updateAttrs();
    }

    void updateHeroIcon() {
        const auto* hero = l_profile->hero->getHeroDataByUUID(arg.heroUUID);
        view->ProjectNode_29->setVisible(hero);
        if (!hero) return;
        const int head = hero->leader ? Profile_Fashion::getFashionHeadIconId(hero->heroTempID) : hero->heroTempID;
        view->ProjectNode_29->update({.type = TagEnum::HERO, .id = head, .quality = hero->quality});
        if (hero->leader) view->ProjectNode_29->Text_name->setString(l_profile->role->getName());
    }

    void updateSwItems() {
        auto weapons = WeaponModel::getWeaponIdsByClassId(WeaponModel::getClassOf(arg.heroUUID));
        asynLoadListView(view->ListView_1, std::move(weapons), [hero = arg.heroUUID](int weapon) {
            return create(WeaponIcon{weapon, hero});
        });
    }

    void updateAttrs() {
        const auto& weapon = WeaponModel::getWeapon(WeaponModel::getWearedSWUId(arg.heroUUID));
        const bool isThere = weapon.templateId != 0;
        view->Image_337->update({.uuid = weapon.uuid, .shadeOfClass = isThere ? 0 : WeaponModel::getClassOf(arg.heroUUID)});
        view->Node_1->setVisible(isThere);
        view->Text_no1->setVisible(!isThere);
        if (!isThere) return l_lang->setString(view->Text_no1, hasWeaponForHim() ? "WeaponMainViewLogic0" : "WeaponMainViewLogic1");
        view->Node_attributes->update({WeaponModel::getBaseAttrs(weapon)});
        view->ProjectNode_26->update({weapon.quality});
        view->Text_26->setString(weapon.quality - 1);
    }

    bool hasWeaponForHim() const {
        return std::ranges::any_of(WeaponModel::getWeaponIdsByClassId(WeaponModel::getClassOf(arg.heroUUID)),
                                   [](int weapon) { return !WeaponModel::getWeaponlistByIdNowear(weapon).empty(); });
    }

    void onImage_337Click() override {
        const auto& uuid = WeaponModel::getWearedSWUId(arg.heroUUID);
        if (!uuid.empty()) open(WeaponMainViewdetail{uuid});
    }
};
LOGIC(WeaponMainView)
