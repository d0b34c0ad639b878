#include "Godweapon.tables.h"
#include "WeaponBookGroupMainIN.ui.h"
#include "WeaponBookGroupMainOut.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Weapon.h"

static const auto& halls = godweapon_GodWeaponAtlasListTemplateVO;

class WeaponBookGroupMainOutLogic : public WeaponBookGroupMainOutBase {
    void updateView() override {
        asynLoadListView(view->ListView_1, halls.getKeyList(),
                         [](auto hall) { return create(WeaponBookGroupCell{static_cast<int>(hall)}); });
    }
    void onButton_23Click() override {
        help({"WeaponBookGroupMainINLogic4", "WeaponBookGroupMainINLogic5", "WeaponBookGroupMainINLogic6"});
    }
};
LOGIC(WeaponBookGroupMainOut)

class WeaponBookGroupCellLogic : public WeaponBookGroupCellBase {
    void setView() override {
        on(g_signal_godweapon_atlas_info, [this] { showStars(); });
        showWhile(view->Image_199, [this] { return l_profile->weapon->isRedDotAtlasId(arg.id); });
    }
    void updateView() override {
        view->Text_29->setString(halls.getImageName(arg.id));
        view->Text_28->setString(halls.getDescribe(arg.id));
        view->Image_131->loadTexture(formatText("image/ui/generalWeapon/%d.png", {halls.getImage(arg.id)}));
        showStars();
    }
    void showStars() {
        const auto* hall = l_profile->weapon->getWeaponAtlaById(arg.id);
        view->Node_stars->update(hall ? WeaponBookGroupStars{hall->star, hall->maxStar} : WeaponBookGroupStars{});
    }
    void onImage_130Click() override { open(WeaponBookGroupMainIN{arg.id}); }
};
LOGIC(WeaponBookGroupCell)

class WeaponBookGroupStarsLogic : public WeaponBookGroupStarsBase {
    void updateView() override {
        for (int place = 0; place < view->Image_.size(); ++place) {
            view->Image_[place]->setVisible(place < arg.star);
            view->Image_suo[place]->setVisible(place >= arg.maxStar);
            view->Image_frame[place]->setVisible(place < arg.maxStar);
        }
    }
};
LOGIC(WeaponBookGroupStars)
