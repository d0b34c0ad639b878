#include <algorithm>

#include "AttributeList.ui.h"
#include "Godweapon.tables.h"
#include "Price.ui.h"
#include "Rewards.ui.h"
#include "WeaponBookGroupMainIN.ui.h"
#include "WeaponBookGroupView.ui.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Weapon.h"

class WeaponBookGroupViewShuxingLogic : public WeaponBookGroupViewShuxingBase {
    void updateView() override {
        const Atlas atlas(l_profile->weapon->weapon_atlas_curatlasId);
        view->Text_31->setVisible(!atlas.isActive());
        view->Node_attributes->update({atlas.isActive() ? CommonUtil::readKeys(sums(atlas)) : std::vector<AttributeLine>()});
    }

    // Each fragment counts, but of the stars only the last one that the weapons allow.
    static CommonUtil::Attributes sums(const Atlas& atlas) {
        const auto& stars = godweapon_GodWeaponAtlasTemplateVO;
        const auto& hall = atlas.record();
        const int reached = std::min(hall.star, hall.maxStar);
        auto sums = stars.getUpgradeExtraAttribute(atlas.starRow(reached));
        for (int star = 0; star <= reached; ++star) {
            const double fed = star == hall.star ? hall.costFragmentCount : stars.getCostFragmentCount(atlas.starRow(star));
            for (const auto& [code, value] : stars.getOnceAttribute(atlas.starRow(star))) sums[code] += value * fed;
        }
        return sums;
    }
};
LOGIC(WeaponBookGroupViewShuxing)

class WeaponBookGroupViewResetLogic : public WeaponBookGroupViewResetBase {
    const Items costs = Items::gold(100);

    void updateView() override {
        view->Panel_itemwithname->update({arg.atlas.bonusInfos});
        view->Node_price->update({costs});
    }
    void onButton_yesClick() override {
        if (payNow(costs, [this] { send(CG_GOD_WEAPON_ATLAS_RESET{arg.atlas.atlasId}); })) close();
    }
};
LOGIC(WeaponBookGroupViewReset)

class WeaponBookGroupViewUp50Logic : public WeaponBookGroupViewUp50Base {
    std::vector<AtlasFragment> eatlist;

    void updateView() override {
        view->CheckBox_1->setSelected(false);
        updateListview();
    }

    void updateListview() {
        eatlist.clear();
        int missing = arg.needCount;
        for (auto fragment : arg.allweapondata) {
            if (missing <= 0) break;
            if (fragment.isInUse && !view->CheckBox_1->isSelected()) continue;
            fragment.item.count = std::min(fragment.item.count, missing);
            missing -= fragment.item.count;
            eatlist.push_back(fragment);
        }
        const int wanted = arg.needCount, fed = wanted - std::max(0, missing);
        view->Text_sum->setString(fed ? l_lang->getText("WeaponBookGroupViewLogic0", {fed, wanted})
                                      : l_lang->getText("WeaponBookGroupViewLogic1"));
        view->Button_yes->setEnabled(fed > 0);
        asynLoadListView(view->Panel_itemwithname, eatlist,
                         [](const AtlasFragment& fragment) {
                             return create(WeaponBookGroupFragment{fragment.item.templateId, fragment.item.count, fragment.isInUse});
                         },
                         {.columns = 4});
    }

    void onCheckBox_1Click() override { updateListview(); }
    void onButton_yesClick() override {
        const auto feed = arg.callback;
        const auto chosen = eatlist;
        close();
        if (feed) feed(chosen);
    }
};
LOGIC(WeaponBookGroupViewUp50)
