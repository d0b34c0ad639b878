/*
 * Draws one guild skill as a card and sends the two requests that raise it: one for the player's
 * own level, which he pays for, and one for the level up to which the guild teaches it, which is
 * offered to officers. Both levels are read from the GuildSkills that the card shares with its
 * screen, and the table row for a level from rowOf(), where 0 means that there is none. The card
 * changes no level itself.
 */
#include "Alliance.tables.h"
#include "AllianceSkill.ui.h"
#include "AttributeList.ui.h"
#include "Globalyesorno.ui.h"
#include "Price.ui.h"
#include "base/theme/Palette.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "profile/Profile_Alliance.h"

class AllianceSkillCellLogic : public AllianceSkillCellBase {
    static constexpr const auto& rows = alliance_GuildSkillTemplateVO;
    using Skills = std::shared_ptr<GuildSkills>;

    void updateView() override {
        const auto [maxLevel, curLevel] = arg.skills->of(arg.type);
        const int64_t now = GuildSkills::rowOf(arg.type, curLevel), next = GuildSkills::rowOf(arg.type, curLevel + 1);
        // Past the last level there is no next row, so name and icon come from the highest one. In
        // a skill that ends at 3, curLevel 3 gives next = 0 and level 3 is shown.
        const int64_t shown = next ? next : GuildSkills::rowOf(arg.type, GuildSkills::getHighestLevel(arg.type));
        view->Text_lianmengdengji->setString(rows.getName(shown));
        view->Image_32->loadTexture(formatText("image/item/%d.png", {rows.getIcon(shown)}));
        view->Num_dqsx_Copy->setString(formatText("%d/%d", {curLevel, maxLevel}));
        // The player may have learnt more than the guild teaches. 5/3 is red, and showButtons()
        // disables learning, as 5 < 3 is false.
        view->Num_dqsx_Copy->setTextColor(curLevel > maxLevel ? palette::red : palette::white);
        // An unlearnt skill has no row of its own, so it borrows the next level's lines with their
        // values at 0; both lists then name the same attributes.
        view->Node_effect->update({now ? effectOf(now) : nothingOf(next), effectOf(next)});
        view->Text_xh->setVisible(next != 0);
        view->Node_cost->setVisible(next != 0);
        view->Node_cost->update({learnCosts()});
        showButtons(maxLevel, curLevel);
    }
    static std::vector<AttributeLine> effectOf(int64_t row) { return CommonUtil::readKeys(rows.getBaseAttributes(row)); }
    static std::vector<AttributeLine> nothingOf(int64_t row) {  // before it is learnt
        auto lines = effectOf(row);
        for (AttributeLine& line : lines) line.value = 0;
        return lines;
    }

    void showButtons(int maxLevel, int curLevel) {
        const bool isOfficer = l_profile->alliance->getkPrivilege() != kGuildPrivilege::kMember;
        view->Button_shenqing->setEnabled(curLevel < maxLevel);
        // Hidden from plain members, and from officers too once the guild teaches the highest
        // level that getHighestLevel() finds.
        view->Button_tisheng_mengzhu->setVisible(isOfficer && maxLevel < GuildSkills::getHighestLevel(arg.type));
        l_lang->setString(view->Button_tisheng_mengzhu, maxLevel > 0 ? "AllianceSkillCellLogic1" : "AllianceSkillCellLogic0");
    }

    // Learning: for the player
    Items learnCosts() const {
        constexpr int contribution = 7;
        // The price of the level after the present one. It is worked out again at the click, so it
        // fits the level known then.
        return {TagEnum::CURRENCY, contribution, rows.getLearnCost(GuildSkills::rowOf(arg.type, arg.skills->of(arg.type).curLevel + 1))};
    }
    void onButton_shenqingClick() override {
        pay(learnCosts(), [type = arg.type] { send(CG_GUILD_SKILL_UPDATE{type, false}); });
    }

    // Raising: for all members
    void onButton_tisheng_mengzhuClick() override { raise(arg.skills, arg.type); }

    // Static, with the skills shared, so that the question's callback needs no card: the list may
    // have been rebuilt before it is answered.
    static void raise(const Skills& skills, int type) {
        const int64_t row = GuildSkills::rowOf(type, skills->of(type).maxLevel + 1);
        const int cost = static_cast<int>(rows.getOpenCost(row)), city = static_cast<int>(rows.getRequireCityLevel(row));
        // Tested before the prices, as cost and city mean nothing without a row.
        if (row == 0) return alert("AllianceSkillCellLogic3");
        if (cost > l_profile->alliance->getGuildInfo().curExp) return alert("AllianceSkillCellLogic4");
        if (city > l_profile->alliance->getGuildCityInfo().cityLevel) return alert(l_lang->getText("AllianceSkillCellLogic9", {city}));
        // Another officer may raise it while this one thinks, and the next level costs more.
        open(Globalyesorno{.dis = l_lang->getText("AllianceSkillCellLogic5", {cost}), .callback = [skills, type, row] {
                               // If the question was about level 4 and maxLevel has meanwhile
                               // become 4, rowOf() now gives the row of level 5. The checks and
                               // the question then start over with its price, and nothing is sent.
                               if (GuildSkills::rowOf(type, skills->of(type).maxLevel + 1) != row) return raise(skills, type);
                               send(CG_GUILD_SKILL_UPDATE{type, true});
                           }});
    }
};
LOGIC(AllianceSkillCell)
