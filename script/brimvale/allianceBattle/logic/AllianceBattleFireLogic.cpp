/*
 * Offers up to two enemy guilds as targets for fire. The screen fills its cells from the list of
 * enemies when it is set up. Each cell compares its guild with the present target in the war
 * profile, and its button sends the choice and closes the screen.
 */
#include "AllianceBattleFire.ui.h"
#include "brimvale/allianceBattle/model/GuildWar.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"

class AllianceBattleFireLogic : public AllianceBattleFireBase {
    void setView() override {
        const auto enemies = GuildWar::getEnemies();
        size_t place = 0;
        for (auto* target : {view->ProjectNode_1, view->ProjectNode_2}) {
            // With one enemy the second cell is hidden and not updated, so enemies[1] isn't read
            // past the end.
            target->setVisible(place < enemies.size());
            if (place < enemies.size()) target->update({enemies[place]});
            ++place;
        }
    }
};
LOGIC(AllianceBattleFire)

class AllianceBattleFireCellLogic : public AllianceBattleFireCellBase {
    void updateView() override {
        const auto& guild = arg.guildWarGuild;
        const auto* own = l_profile->allianceBattle->getGuildInfoById();
        // A guild id of 0 doesn't count as burning, even while setFireGuild is 0 too. The guild
        // that is already the target can't be chosen again, as its button is disabled below.
        const bool burns = own && guild.guildId && own->setFireGuild == guild.guildId;
        view->Image_logo->loadTexture(GlobalFunc::getEmblem(guild.icon));
        view->Text_name->setString(guild.guildName);
        view->Text_def->setString(guild.defPoints);
        view->LoadingBar_1->setPercent(GuildWar::getPercent(guild.defPoints, GuildWar::getFullDefence()));
        l_lang->setString(view->Btn_select, burns ? "AllianceBattleFireLogic1" : "AllianceBattleFireLogic0");
        view->Btn_select->setEnabled(!burns);
    }
    void onBtn_selectClick() override {
        send(CG_GUILD_WAR_SETFIRE{arg.guildWarGuild.guildId});
        close("AllianceBattleFire");
    }
};
LOGIC(AllianceBattleFireCell)
