#include "ASGChenghao.ui.h"
#include "Globalyesorno.ui.h"
#include "SysSettingLayer.ui.h"
#include "Title.tables.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_Title.h"

class SysSettingLayerLogic : public SysSettingLayerBase {
    void updateView() override {
        view->Check_music->setSelected(l_soundMananegr->isBackgroundOn());
        view->Check_effects->setSelected(l_soundMananegr->isEffectOn());
        view->Check_gold->setSelected(l_soundMananegr->isShowConstConfirm());
        const int worn = l_profile->title->getCurrentTitle();
        view->Row_title->setVisible(!l_profile->title->getOwnTitles().empty());
        view->Text_title->setString(worn ? title_TitleTemplateVO.getNameKey(worn) : l_lang->getText("SysSettingLayerLogic2"));
    }

    void onCheck_musicClick() override { l_soundMananegr->setBackgroundMusic(view->Check_music->isSelected()); }
    void onCheck_effectsClick() override { l_soundMananegr->setEffectMusic(view->Check_effects->isSelected()); }
    void onCheck_goldClick() override { l_soundMananegr->setIsShowConstConfirm(view->Check_gold->isSelected()); }
    void onBtn_titleClick() override {
        const auto own = l_profile->title->getOwnTitles();
        if (own.empty()) return updateView();  // the last one has run out meanwhile
        const int worn = l_profile->title->getCurrentTitle();
        close();
        open(ASGChenghao{worn ? worn : own.front(), true});
    }
    void onBtn_okClick() override { close(); }
    void onBtn_leaveClick() override {
        open(Globalyesorno{.dis = l_lang->getText("SysSettingLayerLogic0"), .callback = [] { l_profile->login->showLoginScene(); }});
    }
};
LOGIC(SysSettingLayer)
