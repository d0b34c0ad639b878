#include "Globalsuoyin.ui.h"
#include "Godweapon.tables.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "WeaponMainView.ui.h"
#include "Weaponsalelist.ui.h"
#include "base/TagEnum.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"

class WeaponIconLogic : public WeaponIconBase {
    int quality() const { return item_ItemTemplateVO.getQuality(arg.weapontid); }
    bool isWorn() const { return WeaponModel::getWearedSWTId(arg.herouid) == arg.weapontid; }
    bool haveTheWeapon() const { return isWorn() || !WeaponModel::getWeaponlistByIdNowear(arg.weapontid).empty(); }

    void updateView() override {
        view->weapon->update({.type = TagEnum::ITEM, .id = arg.weapontid, .isshowcount = false, .callback = [this] { onWeaponClick(); }});
        view->weapon->itemimg->setGray(!haveTheWeapon());
        view->Text_lv->setString(l_lang->getText("OrnamentsUpgrade1Logic0", {quality() - 1}));
        view->Text_name->setString(item_ItemTemplateVO.getName(arg.weapontid));
        view->Image_use->setVisible(isWorn());
        view->Image_warn->setVisible(WeaponModel::checkweapondot(arg.weapontid, arg.herouid));
        view->Panel_5->setVisible(!haveTheWeapon());
    }

    void onWeaponClick() {
        if (!haveTheWeapon()) return;
        const auto needed = godweapon_GodWeaponStageTemplateVO.getNeedHeroLevel(quality());
        if (l_profile->hero->getHeroLevelByUUID(arg.herouid) < needed) return alert(l_lang->getText("WeaponIconLogic0", {needed}));
        if (!l_profile->formation->heroIsBattle(arg.herouid)) return alert("WeaponIconLogic4");
        open(Weaponsalelist{arg.weapontid, arg.herouid});
    }
    void onPanel_5Click() override { open(Globalsuoyin{.templateId = arg.weapontid}); }
};
LOGIC(WeaponIcon)
