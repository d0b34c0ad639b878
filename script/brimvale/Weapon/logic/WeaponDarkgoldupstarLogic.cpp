#include <cstdlib>

#include "AttributeList.ui.h"
#include "Godweapon.tables.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "Stars.ui.h"
#include "WeaponDarkgoldupstar.ui.h"
#include "WeaponPicture.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Locked.h"
#include "brimvale/global/model/Payment.h"
#include "network/godWeapon.h"
#include "profile/Profile_Bag.h"

class WeaponDarkgoldupstarLogic : public WeaponDarkgoldupstarBase {
    static constexpr int maxStarLv = 5;

    bool isMaxStarLv() const { return weapon().starLv >= maxStarLv; }
    int starRow() const { return weapon().quality * 100 + weapon().starLv + 1; }
    int fragment() const { return std::atoi(item_ItemTemplateVO.getCompositionNeedItemIds(weapon().templateId).c_str()); }
    Items cost() const { return {TagEnum::ITEM, fragment(), godweapon_GodWeaponDarkGoldStarTemplateVO.getNeedFragmentCount(starRow())}; }

    void setView() override {
        on(g_signal_bagChanged, [this] { updateView(); });
    }

    void updateView() override {
        view->Image_418->update({.uuid = uuid});
        updateStar();
        updateAttrs();
        updateConsume();
    }

    void updateStar() {
        view->Node_stars->update({static_cast<double>(weapon().starLv), maxStarLv});
        const auto open = godweapon_GodWeaponDarkGoldStarTemplateVO.getSlotCount(starRow());
        for (int ball = 0; ball < view->Image_ball.size(); ++ball) showLocked(*view->Image_ball[ball], ball >= open);
        view->Text_LvFull->setVisible(isMaxStarLv());
        view->Node_1->setVisible(!isMaxStarLv());
    }

    void updateAttrs() {
        const auto attributes = [&](int star) { return WeaponModel::getAJSWStarAttrs(star, weapon().quality); };
        view->Node_attributes->update(
            {attributes(weapon().starLv), isMaxStarLv() ? WeaponModel::Lines{} : attributes(weapon().starLv + 1)});
    }

    void updateConsume() {
        view->Panel_1->update({.type = TagEnum::ITEM, .id = fragment(), .isshowcount = false});
        GlobalFunc::showName(view->Text_71, TagEnum::ITEM, fragment());
        view->Text_53->update({cost()});
    }

    void onButton_upClick() override {
        if (isMaxStarLv()) return alert("WeaponDarkgoldupstarLogic0");
        if (!hasAll(cost())) return alert("EquipLevelUpLogic4");
        payNow(cost(), {GC_ITEM_UPDATE, view->Button_up, uuid}, [this] { send(CG_GOD_WEAPON_DARK_GOLD_UP_STAR{weapon().index, uuid}); });
    }
};
LOGIC(WeaponDarkgoldupstar)
