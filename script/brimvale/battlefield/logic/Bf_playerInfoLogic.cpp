#include "Bf_playerInfo.ui.h"
#include "Person.ui.h"
#include "brimvale/battlefield/model/BattleFieldAttack.h"
#include "brimvale/global/model/ServerLabel.h"
#include "profile/Profile.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_BattleField.h"

class Bf_playerInfoLogic : public Bf_playerInfoBase {
    void updateView() override {
        const auto& player = arg.player;
        const auto& self = l_profile->battlefield->getSelfData();
        view->Node_player->update({player.icon, player.quality, player.name, player.firstAtk});
        view->Text_guild->setString(player.guildId ? player.allianceName : l_lang->getText("CwarKingRankCellLogic1"));
        showServerName(view->Text_server, player.serverId);
        view->Text_soldiers->setString(formatText("%d/%d", {player.soldiers, player.defaultSoldiers}));
        view->Text_food->setString(formatText("%d/%d", {player.food, player.defaultFood}));
        view->Button_yes->setVisible(player.charId != self.charId && (!player.guildId || player.guildId != self.guildId));
    }
    void onButton_yesClick() override {
        if (!l_profile->battle->expect(arg.player.name)) return;
        send(CG_ATTACK_TARGET_POSITION{BattleFieldAttack::player, BattleFieldAttack::free, arg.player.charId, 0});
        close();
    }
};
LOGIC(Bf_playerInfo)

class Bf_guildInfoLogic : public Bf_guildInfoBase {
    void setView() override {
        on(g_signal_alliance_detail, [this] { showGuard(); });
    }
    void updateView() override {
        send(CG_GET_ALLIANCE_DETAIL{arg.guild.guildId});
        const auto& guild = arg.guild;
        view->Text_guild->setString(guild.allianceName);
        showServerName(view->Text_server, guild.serverId);
        view->Text_level->setString(guild.level);
        view->Text_defence->setString(formatText("%d/%d", {guild.defenseValue, guild.defaultDefenseValue}));
        view->Button_yes->setVisible(guild.guildId != l_profile->battlefield->getSelfData().guildId);
        showGuard();
    }
    bool isGuardKnown() const { return l_profile->battlefield->getAllianceDetail().guildId == arg.guild.guildId; }
    void showGuard() {
        const auto& guard = l_profile->battlefield->getAllianceDetail();
        view->Node_guard->setVisible(isGuardKnown());
        if (isGuardKnown())
            view->Node_guard->update({guard.hairImg, guard.quality, guard.name, guard.firstAtk, l_lang->getText("Bf_guildInfoLogic0")});
    }
    void onButton_yesClick() override {
        if (!l_profile->battle->expect(isGuardKnown() ? l_profile->battlefield->getAllianceDetail().name : "")) return;
        send(CG_ATTACK_TARGET_POSITION{BattleFieldAttack::guild, BattleFieldAttack::free, arg.guild.guildId, 0});
        close();
    }
};
LOGIC(Bf_guildInfo)
