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

    // The own guild comes last in the store, and is nearest here.
    void updateList() {
        const auto& war = *l_profile->allianceBattle;
        const auto& guilds = war.guildWarGuilds;
        size_t place = 0;
        for (auto* city : {view->Node_City2, view->Node_City3, view->Node_City1}) {
            city->setVisible(place < guilds.size());
            if (place < guilds.size()) city->update({guilds[place]});
            ++place;
        }
        view->Text_TimeTitle->setString(l_lang->getText("AllianceBattleCityLogic0", {war.guildWarStatusInfo.round}));
        TimeUtil::countdown(view->Text_time, war.guildWarStatusInfo.nextStatusTime);
    }
};
LOGIC(AllianceBattleCity)

class AllianceBattleCityCellLogic : public AllianceBattleCityCellBase {
    void updateView() override {
        const auto& guild = arg.guildWarGuild;
        const bool isOwn = guild.guildId == l_profile->alliance->getGuildInfo().id;
        const bool hasFallen = guild.status == Profile_AllianceBattle::kFall;
        view->Node_gateBar2->setVisible(!isOwn);
        view->Image_city2->setTouchEnabled(!isOwn);
        view->Image_city2->setGray(hasFallen);
        view->LoadingBar_gate2->setPercent(hasFallen ? 0 : GuildWar::getPercent(guild.defPoints, GuildWar::getFullDefence()));
        view->Text_gateName2->setString(guild.guildName);
        showServerName(view->Text_server2, guild.serverId);
        showFire();
    }
    void showFire() {
        const auto* own = l_profile->allianceBattle->getGuildInfoById();
        const bool burns = own && own->setFireGuild && own->setFireGuild == arg.guildWarGuild.guildId;
        view->Image_fire->setVisible(burns);
        view->Node_light->setVisible(burns);
        if (burns && !std::exchange(hasLight, true)) view->Node_light->addChild(EffectManager("27").play(1, 8).node.get());
    }
    bool hasLight = false;
    void onImage_city2Click() override {
        if (!GuildWar::mayFight()) return alert(l_lang->getText("AllianceMainViewLogic14", {Profile_AllianceBattle::NEED_ROLE_LEVEL}));
        open(AllianceBattleMain{arg.guildWarGuild.guildId});
    }
};
LOGIC(AllianceBattleCityCell)
