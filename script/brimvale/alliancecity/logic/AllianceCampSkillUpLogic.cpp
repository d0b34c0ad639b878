#include "AllianceCampSkillMain.ui.h"
#include "AllianceCity.tables.h"
#include "AttributeList.ui.h"
#include "Price.ui.h"
#include "base/theme/Palette.h"
#include "base/util/TimeUtil.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_Role.h"

class AllianceCampSkillUpLogic : public AllianceCampSkillUpBase {
    static constexpr const auto& skills = allianceCity_GuildCitySkillTemplateVO;
    int price() const { return static_cast<int>(skills.getCostSkillPoint(CampSkills::rowOf(arg.skill, 1))); }
    static int points() { return l_profile->role->getGuileSkillPoint(); }

    void updateView() override {
        const auto& camps = *l_profile->allianceCity;
        const int row = CampSkills::rowOf(arg.skill, 1), level = camps.getSkillTreeInfo(arg.skill);
        const bool isOpen = camps.isSkillOpen(arg.skill);
        view->Panel_skillIcon->loadTexture(formatText("image/ui/AllianceCity/%d.png", {skills.getSkilIcon(row)}));
        view->Text_SkillName->setString(skills.getNameKey(row));
        view->Text_SkillLevel->setString(isOpen ? l_lang->getText("AllianceCampSkillUpLogic0", {levelText(level)})
                                                : l_lang->getText("CwarQuestCellLogic0"));
        view->Node_attributes->update({CampSkills::gainsOf(arg.skill, level), CampSkills::gainsOf(arg.skill, level + 1)});
        view->Text_lockHelp->setVisible(!isOpen);
        view->Node_2->setVisible(isOpen);
        view->Node_btn->setVisible(isOpen);
        view->Text_need->setString(formatText("%d/%d", {points(), price()}));  // as prices are told: what there is, and what it takes
        view->Text_need->setTextColor(points() < price() ? palette::red : palette::white);
        if (isOpen) return;
        const auto before = skills.getPreSkillId(row);
        view->Text_lockHelp->setString(
            l_lang->getText("AllianceCampSkillUpLogic1", {skills.getNameKey(before), skills.getSkilLevel(before)}));
    }
    static std::string levelText(int level) { return formatText("%d/%d", {level, CampSkills::highestLevel}); }

    void onButton_yesClick() override {
        if (points() < price()) return alert("KingFireCellLogic3");
        l_profile->allianceCity->levelupSkill(arg.skill);
        close();
    }
};
LOGIC(AllianceCampSkillUp)

class AllianceCampResetLogic : public AllianceCampResetBase {
    static Items price() { return Items::gold(20); }

    void updateView() override { view->Node_price->update({price()}); }

    void onButton_yesClick() override {
        if (!canPay(price())) return;
        const int64_t left =
            l_profile->role->getCdInfoByType(Profile_Role::RESET_GUILD_TREE_CD).value_or(0) - Profile_Role::getClientTimeStamp();
        if (left > 0) return alert(l_lang->getText("AllianceCampResetLogic0", {TimeUtil::formatTimeInterval4(left)}));
        if (payNow(price(), [] { l_profile->allianceCity->resetSkillTree(); })) close();
    }
};
LOGIC(AllianceCampReset)
