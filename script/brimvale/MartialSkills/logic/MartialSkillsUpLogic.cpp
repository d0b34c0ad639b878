#include "AttributeList.ui.h"
#include "Martial.tables.h"
#include "MartialSkills.ui.h"
#include "base/theme/Palette.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Martial.h"

static constexpr const auto& thoughts = martial_IntelligentAttributeTemplateVO;

static CommonUtil::Attributes gainsOf(int thought, int level) {
    auto gains = thoughts.getAttributeList(thought);
    for (auto& [key, value] : gains) value *= level;
    return gains;
}

class MartialSkillsUpLogic : public MartialSkillsUpBase {
    void setView() override {
        on({g_signal_wuXingData_back, g_signal_updata_wuxingdian}, [this] { updateView(); });
    }
    void updateView() override {
        const int level = l_profile->martial->getThoughtLevel(arg.thought), most = static_cast<int>(thoughts.getLevelCeiling(arg.thought));
        const int points = l_profile->martial->getWuxingDian();
        const bool isDone = level >= most;
        view->Panel_skillIcon->loadTexture(formatText("image/ui/AllianceCity/%d.png", {thoughts.getItemId(arg.thought)}));
        view->Text_SkillName->setString(thoughts.getType(arg.thought));
        view->Text_SkillLevel->setString(l_lang->getText("MasterMainView5Logic0", {formatText("%d/%d", {level, most})}));
        view->Node_attributes->update({CommonUtil::readKeys(gainsOf(arg.thought, level)),
                                       isDone ? std::vector<AttributeLine>{} : CommonUtil::readKeys(gainsOf(arg.thought, level + 1))});
        view->Text_attTitle->setVisible(isDone);
        view->Node_2->setVisible(!isDone);
        view->Text_need->setString(formatText("%d/1", {points}));  // as prices are told: what there is, and what it takes
        view->Text_need->setTextColor(points > 0 ? palette::white : palette::red);
        view->Button_yes->setEnabled(!isDone);
    }

    void onButton_yesClick() override {
        if (!l_profile->martial->wuXingWarn()) return alert("MartialSkillsUpLogic0");
        payNow({}, {GC_UPDATE_MARTIAL, view->Button_yes}, [this] { send(CG_UPGRADE_MARTIAL{2, arg.thought}); });
    }
};
LOGIC(MartialSkillsUp)

class MartialSkillsaddLogic : public MartialSkillsaddBase {
    void updateView() override {
        CommonUtil::Attributes sums;
        for (const auto& [group, members] : l_profile->martial->getWujiAndWuXingData().wuxingData)
            for (const auto& [thought, level] : members) CommonUtil::addAttributes(sums, gainsOf(thought, level));
        const auto lines = CommonUtil::readKeys(sums);
        view->Text_30->setVisible(lines.empty());
        view->ListView_1->update({lines});
    }
};
LOGIC(MartialSkillsadd)
