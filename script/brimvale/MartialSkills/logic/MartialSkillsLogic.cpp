#include "Globalyesorno.ui.h"
#include "Martial.tables.h"
#include "MartialSkills.ui.h"
#include "brimvale/global/model/Locked.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/martial.h"
#include "profile/Profile_Martial.h"

static int pointsBefore(int group) { return l_profile->martial->getSpentPoints(group - 1); }
static bool isLocked(int group) { return group > 1 && pointsBefore(group) < martial_IntelligentTemplateVO.getNumericalValue(group); }

class MartialSkillsLogic : public MartialSkillsBase {
    void setView() override {
        on(g_signal_wuXingData_back, [this] { updateView(); });
        on(g_signal_updata_wuxingdian, [this] { showPoints(); });
    }
    void updateView() override {
        const auto groups = martial_IntelligentTemplateVO.getKeyList();
        const auto isSpent = [](auto group) { return l_profile->martial->getSpentPoints(static_cast<int>(group)) > 0; };
        showPoints();
        view->Button_help->setEnabled(std::ranges::any_of(groups, isSpent));
        asynLoadListView(view->ListView_level, groups, [](auto group) { return create(MartialSkillslist{static_cast<int>(group)}); });
    }
    void showPoints() { view->Text_34->setString(l_profile->martial->getWuxingDian()); }

    void onButton_helpClick() override {
        open(Globalyesorno{.dis = l_lang->getText("MartialSkillsLogic0"), .callback = [] { send(CG_RESET_INTELLIGENT_NUM{}); }});
    }
    void onButton_19Click() override { open("MartialSkillsadd"); }
};
LOGIC(MartialSkills)

class MartialSkillslistLogic : public MartialSkillslistBase {
    void updateView() override {
        const int needed = static_cast<int>(martial_IntelligentTemplateVO.getNumericalValue(arg.group));
        view->Text_title->setString(martial_IntelligentTemplateVO.getName(arg.group));
        view->suo->setVisible(isLocked(arg.group));
        view->Text_suo->setString(l_lang->getText("MartialSkillslistLogic0", {pointsBefore(arg.group), needed}));
        for (int place = 0; place < view->Node_point.size(); ++place)
            view->Node_point[place]->update({arg.group * 100 + place + 1, isLocked(arg.group)});
    }
};
LOGIC(MartialSkillslist)

class MartialSkills_pointLogic : public MartialSkills_pointBase {
    void updateView() override {
        const auto& thoughts = martial_IntelligentAttributeTemplateVO;
        view->Img_skill->loadTexture(formatText("image/ui/AllianceCity/%d.jpg", {thoughts.getItemId(arg.thought)}));
        showLocked(*view->Img_skill, arg.isLocked);
        view->Img_Frame->setTouchEnabled(!arg.isLocked);
        view->Text_LV->setString(
            formatText("%d/%d", {l_profile->martial->getThoughtLevel(arg.thought), thoughts.getLevelCeiling(arg.thought)}));
    }
    void onImg_FrameClick() override { open(MartialSkillsUp{arg.thought}); }
};
LOGIC(MartialSkills_point)
