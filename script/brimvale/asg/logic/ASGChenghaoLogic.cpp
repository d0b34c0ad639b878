#include <algorithm>

#include "ASGChenghao.ui.h"
#include "AttributeList.ui.h"
#include "base/util/Records.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/global/model/TitleLocalData.h"
#include "network/player.h"
#include "profile/Profile_Title.h"
#include "profile/RoleProperty.h"

class ASGChenghaoLogic : public ASGChenghaoBase {
    Profile_Title& own = *l_profile->title;

    void addSlot() override {
        on(GC_PROPERTY_CHANGED_NUMBER, [this](auto& change) {
            const bool isOther = findBy(change.properties, &IntKeyValue::key, RoleProperty::TITLE_IN_USE);
            if (change.roleType == 1 && isOther) close();
        });
        on({g_signal_onActivateTitle, g_signal_onStateList}, [this] { updateView(); });
    }

    void updateView() override {
        const auto& titles = title_TitleTemplateVO;
        view->Text_Title->setString(titles.getNameKey(arg.id));
        view->Text_30->setString(titles.getTitleInnerDesc(arg.id));
        view->Text_56->setString(duration(titles.getDuration(arg.id)));
        view->Button_1->setVisible(arg.isDump);
        l_lang->setString(view->Button_1, own.canEquipTitle(arg.id)      ? "ASGChenghaoLogic2"
                                          : own.canActivateTitle(arg.id) ? "ASGChenghaoLogic3"
                                                                         : "FashionClothesViewLogic0");
        for (ui::Button* arrow : {view->Btn_prev, view->Btn_next}) arrow->setVisible(arg.isDump && own.getOwnTitles().size() > 1);
        view->Node_attributes->update({TitleLocalData::getBuff(arg.id)});
    }
    void turn(ptrdiff_t step) {
        const std::vector<int> all = own.getOwnTitles();
        if (all.empty()) return;
        const auto count = std::ssize(all), place = std::ranges::find(all, arg.id) - all.begin();
        arg.id = all[(place + count + step) % count];
        updateView();
    }
    void onBtn_prevClick() override { turn(-1); }
    void onBtn_nextClick() override { turn(1); }

    static std::string duration(double days) {
        if (days == 0) return l_lang->getText("ASGChenghaoLogic0");
        return l_lang->getText("ASGChenghaoLogic1") + ASGFunc::getDaysText(static_cast<int>(days));
    }

    void onButton_1Click() override {
        if (own.canEquipTitle(arg.id)) return own.requireEquipTitle(arg.id);
        if (own.canActivateTitle(arg.id)) return own.requireActivateTitle(arg.id);
        own.requireUnequipTitle(own.getCurrentTitle());
    }
};
LOGIC(ASGChenghao)
