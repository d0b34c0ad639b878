/*
 * Shows the map of the guild war: the player's own guild and up to two enemies, each as a city.
 * The screen asks the server for the panel and redraws the cities from the war profile when the
 * guilds arrive. A cell draws the guild it was given, and a tap on an enemy's city opens the
 * battle there if the player may fight.
 */
#include "AllianceBattleCity.ui.h"
#include "AllianceBattleMain.ui.h"
#include "base/effect/EffectManager.h"
#include "base/util/TimeUtil.h"
#include "brimvale/allianceBattle/model/GuildWar.h"
#include "brimvale/global/model/ServerLabel.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"

class AllianceBattleCityLogic : public AllianceBattleCityBase {
    void setView() override {
        on(GC_GUILD_WAR_GUILDS, [this] { updateList(); });
    }
    void requestMsg() override { send(CG_GUILD_WAR_PANEL{}); }
    void updateView() override { updateList(); }

    void updateList() {
        const auto& war = *l_profile->allianceBattle;
        const auto enemies = GuildWar::getEnemies();
        const auto* own = war.getGuildInfoById();
        showCity(view->Node_City1, own);
        // With a single enemy the third city gets a null pointer. The pointers lead into the local
        // list, so showCity() must be done with them before this method ends.
        showCity(view->Node_City2, enemies.empty() ? nullptr : &enemies[0]);
        showCity(view->Node_City3, enemies.size() < 2 ? nullptr : &enemies[1]);
        view->Text_TimeTitle->setString(l_lang->getText("AllianceBattleCityLogic0", {war.guildWarStatusInfo.round}));
        TimeUtil::countdown(view->Text_time, war.guildWarStatusInfo.nextStatusTime);
    }
    // Null hides the city, so neither a short list of enemies nor an unknown own guild needs a
    // case of its own.
    static void showCity(AllianceBattleCityCellControl* city, const GuildWarGuildInfo* guild) {
        city->setVisible(guild);
        if (guild) city->update({*guild});
    }
};
LOGIC(AllianceBattleCity)

class AllianceBattleCityCellLogic : public AllianceBattleCityCellBase {
    void updateView() override {
        const auto& guild = arg.guildWarGuild;
        const bool isOwn = guild.guildId == l_profile->alliance->getGuildInfo().id;
        const bool hasFallen = guild.status == Profile_AllianceBattle::kFall;
        view->Node_gateBar2->setVisible(!isOwn);
        // The own city takes no touch, so onImage_city2Click() only has to deal with other guilds.
        view->Image_city2->setTouchEnabled(!isOwn);
        view->Image_city2->setGray(hasFallen);
        // A fallen city has an empty bar, whatever points its data still hold.
        view->LoadingBar_gate2->setPercent(hasFallen ? 0 : GuildWar::getPercent(guild.defPoints, GuildWar::getFullDefence()));
        view->Text_gateName2->setString(guild.guildName);
        showServerName(view->Text_server2, guild.serverId);
        showFire();
    }
    void showFire() {
        const auto* own = l_profile->allianceBattle->getGuildInfoById();
        // A setFireGuild of 0 counts as no target; without this test it would match a guild with
        // the id 0.
        const bool burns = own && own->setFireGuild && own->setFireGuild == arg.guildWarGuild.guildId;
        view->Image_fire->setVisible(burns);
        view->Node_light->setVisible(burns);
        // Updates come often, but the effect may be added only once: exchange() sets hasLight and
        // returns what it was before. The && keeps a city that doesn't burn from using up that one
        // time. Later on, only the visibility changes.
        if (burns && !std::exchange(hasLight, true)) view->Node_light->addChild(EffectManager("27").play(1, 8).node.get());
    }
    bool hasLight = false;
    void onImage_city2Click() override {
        if (!GuildWar::mayFight()) return alert(l_lang->getText("AllianceMainViewLogic14", {Profile_AllianceBattle::NEED_ROLE_LEVEL}));
        open(AllianceBattleMain{arg.guildWarGuild.guildId});
    }
};
LOGIC(AllianceBattleCityCell)
