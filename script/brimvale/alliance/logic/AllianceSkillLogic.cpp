/*
 * Owns the GuildSkills that the cards share and keeps it in step with the server. A full list
 * replaces all levels, a single update changes one, and both rebuild the cards. The texts about
 * guild and player also follow their own signals, which leave the cards alone.
 */
#include "AllianceSkill.ui.h"
#include "GlobalHelp.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Role.h"

class AllianceSkillLogic : public AllianceSkillBase {
    std::shared_ptr<GuildSkills> skills = std::make_shared<GuildSkills>();

    void setView() override {
        on(GC_GUILD_SKILLS, [this](auto& known) {
            // Emptied in place: cards and open questions hold the same pointer, and a new object
            // would leave them with old levels. A skill that is in only one of the two lists keeps
            // 0 as its other level.
            skills->levels.clear();
            for (const GuildSkill& skill : known.guildLevels) skills->levels[skill.skillId].maxLevel = skill.level;
            for (const GuildSkill& skill : known.playerLevels) skills->levels[skill.skillId].curLevel = skill.level;
            showSkills();
        });
        on(GC_GUILD_SKILL_UPDATE, [this](auto& change) {
            const int type = change.guildSkill.skillId;
            // The guild's change brings the new level, which is stored as it is. The player's adds
            // 1 to the level known here, and for a type that isn't in the map it changes nothing.
            if (change.guildOrPlayer) {
                skills->levels[type].maxLevel = change.guildSkill.level;
                send(CG_GUILD_DETAIL_PANEL{});  // it was paid with the guild's experience
            } else if (skills->levels.contains(type)) {
                ++skills->levels[type].curLevel;
            }
            showSkills();
        });
        on({g_signal_guildDetailInfo, g_signal_Property_change_number}, [this] { updateView(); });
    }
    void requestMsg() override { send(CG_GUILD_SKILLS{}); }

    void updateView() override {
        const GuildPanelInfo& guild = l_profile->alliance->getGuildInfo();
        view->Text_208->setString(guild.name);
        view->Text_209->setString(guild.level);
        view->Text_210->setString(guild.curExp);
        view->Text_211->setString(l_profile->role->getGongHui());
    }

    void showSkills() {
        updateView();
        asynLoadListView(view->Panel_inner, skills->getTypes(),
                         [this](int type) {
                             return create(AllianceSkillCell{skills, type});
                         },
                         {.columns = 2});
    }

    void onButton_helpClick() override { open(GlobalHelp{l_lang->getTexts("AllianceSkillLogic", 0, 3)}); }
};
LOGIC(AllianceSkill)
