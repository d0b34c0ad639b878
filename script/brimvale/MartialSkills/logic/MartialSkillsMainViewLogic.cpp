#include "Martial.tables.h"
#include "MartialSkillsMainView.ui.h"
#include "MartialSkillsinfo.ui.h"
#include "brimvale/global/model/Locked.h"
#include "profile/Profile_Martial.h"

class MartialSkillsMainViewLogic : public MartialSkillsMainViewBase {
    void setView() override {
        dot(view->Button_21_Copy, [] { return l_profile->martial->wuXingWarn(); });
        on({g_signal_wuJiData_back, g_signal_updata_wujidata}, [this] { updateView(); });
    }
    void updateView() override {
        for (int place = 0; place < view->Cell_.size(); ++place) view->Cell_[place]->update({place + 1});
        view->ProjectNode_43->update({});
    }

    void onButton_21_CopyClick() override { open("MartialSkills"); }
    void onButton_23Click() override {
        help({"MartialSkillsMainViewLogic0", "MartialSkillsMainViewLogic1", "MartialSkillsMainViewLogic2"});
    }
};
LOGIC(MartialSkillsMainView)

class MartialSkillscellLogic : public MartialSkillscellBase {
    void setView() override {
        showWhile(view->Image_199, [this] { return l_profile->martial->isArtOpen(arg.art) && l_profile->martial->wuJiWarnById(arg.art); });
    }
    void updateView() override {
        const auto& arts = martial_MartialTemplateVO;
        const int level = l_profile->martial->getArtLevel(arg.art), most = Profile_Martial::getMostLevel(arg.art);
        const bool isLocked = !l_profile->martial->isArtOpen(arg.art);
        view->Text_29->setString(arts.getName(arg.art));
        view->Image_131->loadTexture(formatText("image/ui/Martialskills/Martialskills%d.jpg", {arts.getIconId(arg.art)}));
        showLocked(*view->Image_131, isLocked);
        view->Image_130->setTouchEnabled(!isLocked);
        view->Panel_1->setVisible(isLocked);
        view->Text_53->setVisible(isLocked);
        view->Text_53->setString(l_lang->getText("MartialSkillscellLogic0", {arts.getName(arg.art - 1), arts.getOpenLevel(arg.art)}));
        view->Node_1->setVisible(!isLocked);
        view->Image_80->setVisible(!isLocked);
        view->Text_30->setString(formatText("%d/%d", {level, most}));
        view->LoadingBar_1->setPercent(most > 0 ? 100.f * level / most : 0);
    }
    void onImage_130Click() override { open(MartialSkillsinfo{arg.art}); }
};
LOGIC(MartialSkillscell)
