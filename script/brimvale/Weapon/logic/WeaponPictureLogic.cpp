/*
 * Draws one weapon with name, picture and aura, taking what is known in order: the owned weapon by
 * uuid, else the template, else the shadow for a class. templateId serves as the switch
 * throughout, and 0 means that there is no weapon to show, just a place for one.
 */
#include "Item.tables.h"
#include "WeaponPicture.ui.h"
#include "base/effect/EffectManager.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/Locked.h"
#include "network/item.h"

class WeaponPictureLogic : public WeaponPictureBase {
    void updateView() override {
        const auto& weapon = WeaponModel::getWeapon(arg.uuid);
        const int templateId = weapon.templateId ? weapon.templateId : arg.templateId;
        const int quality = weapon.templateId ? weapon.quality : item_ItemTemplateVO.getQuality(templateId);
        const auto name = weapon.templateId ? WeaponModel::getChenghaoNameByUUid(arg.uuid) : item_ItemTemplateVO.getName(templateId);

        // Without a template the class picks a shadow image; an empty result hides the picture
        // instead of loading a texture without a name.
        const auto model = templateId ? WeaponModel::getModelIconByweaponId(templateId) : WeaponModel::getModelShadowIcon(arg.shadeOfClass);
        view->Image_weapon->setVisible(!model.empty());
        if (!model.empty()) view->Image_weapon->loadTexture("image/GodWeapon/" + model + ".png");
        showLocked(*view->Image_weapon, templateId == 0);
        view->Image_namebg->setVisible(templateId != 0);
        view->Text_weaponname->setString(name);
        view->Text_weaponname->setTextColor(kQualityFontColor3b(quality));
        // Removing the old aura first keeps repeated updates from stacking effects.
        view->Node_aura->removeAllChildren();
        if (templateId)
            view->Node_aura->addChild(EffectManager("4007").play(1, 10, false, nullptr, 0.1f, formatText("0%d", {quality - 1})).node.get());
    }
};
LOGIC(WeaponPicture)
