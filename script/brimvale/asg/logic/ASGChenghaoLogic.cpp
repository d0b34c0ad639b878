#include "ASGChenghao.ui.h"
#include "AttributeList.ui.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/global/model/TitleLocalData.h"
#include "network/player.h"
#include "profile/Profile_Title.h"

class ASGChenghaoLogic : public ASGChenghaoBase {
    // A title that is taken off changes what the player is worth, and so may anything else that is told of him.
    void addSlot() override {
        on(GC_PROPERTY_CHANGED_NUMBER, [this] { close(); });
    }

    void updateView() override {
        const auto& titles = title_TitleTemplateVO;
        view->Text_Title->setString(titles.getNameKey(arg.id));
        view->Text_30->setString(titles.getTitleInnerDesc(arg.id));
        view->Text_56->setString(duration(titles.getDuration(arg.id)));
        view->Button_1->setVisible(arg.isDump);
        view->Node_attributes->update({TitleLocalData::getBuff(arg.id)});
    }

    static std::string duration(double days) {
        if (days == 0) return l_lang->getText("ASGChenghaoLogic0");
        return l_lang->getText("ASGChenghaoLogic1") + ASGFunc::getDaysText(static_cast<int>(days));
    }

    void onButton_1Click() override { l_profile->title->requireUnequipTitle(l_profile->title->getCurrentTitle()); }
};
LOGIC(ASGChenghao)
