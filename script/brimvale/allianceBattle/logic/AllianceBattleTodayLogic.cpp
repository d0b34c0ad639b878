#include "AllianceBattleLook.ui.h"
#include "AllianceBattleToday.ui.h"
#include "AllianceBattleView.ui.h"
#include "Alliancewar.tables.h"
#include "Person.ui.h"
#include "brimvale/allianceBattle/model/GuildWar.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"
#include "profile/Profile_Role.h"

class AllianceBattleTodayLogic : public AllianceBattleTodayBase {
    GCGuildWarViewSnapMessage snap;

    void setView() override {
        on(GC_GUILD_WAR_VIEW_SNAP, [this](auto& news) {
            snap = news;
            updateGuildInfo();
            updateSelfInfo();
        });
        l_lang->setString(view->Btn_change, GuildWar::isLeader() ? "AllianceBattleTodayLogic0" : "AllianceBattleTodayLogic1");
        view->Btn_what->setEnabled(false);
    }
    void requestMsg() override { send(CG_GUILD_WAR_VIEW_SNAP{}); }
    void updateView() override {
        const auto& guild = l_profile->alliance->getGuildInfo();
        view->Node_leader->update({l_profile->role->getIcon(), guild.name});
        view->img_logo->loadTexture(GlobalFunc::getEmblem(guild.icon));
    }

    void updateGuildInfo() {
        const auto& guild = snap.guildSnap;
        view->Text_def_Copy->setString(l_lang->getText("AllianceBattleTodayLogic2", {guild.round}));
        view->Text_totalTitle->setString(int64_t{guild.dailyAttackScore} + guild.dailyDefenceScore);
        view->Text_attack->setString(guild.dailyAttackScore);
        view->Text_Defense->setString(guild.dailyDefenceScore);
        view->Text_Exp->setString(formatText("+%d", {guild.dailyExp}));
        view->Btn_what->setEnabled(true);
    }
    void updateSelfInfo() {
        const auto& role = *l_profile->role;
        const RoleBrief own{.charId = role.getRoleUUID(), .name = role.getName(), .icon = role.getIcon(), .quality = role.getQuality()};
        refill(view->ProjectNode_9, create(AllianceBattleLookCell3Inside{
                                        {.character = own, .totalScore = snap.selfSnap.totalScore, .dailyScore = snap.selfSnap.dailyScore},
                                        l_lang->getText("AllianceBattleTodayLogic4"),
                                        0,
                                        644}));
    }

    void onBtn_changeClick() override {
        open(AllianceBattleView{});
        close();
    }
    void onBtn_whatClick() override { open(AllianceBattleTodayDefense{snap.guildSnap}); }
};
LOGIC(AllianceBattleToday)

class AllianceBattleTodayDefenseLogic : public AllianceBattleTodayDefenseBase {
    void updateView() override {
        const auto& guild = l_profile->alliance->getGuildInfo();
        view->Text_Aname->setString(guild.name);
        view->Image_logo->loadTexture(GlobalFunc::getEmblem(guild.icon));
        int64_t sum = 0;
        for (int gate = Profile_AllianceBattle::kLeft; gate <= Profile_AllianceBattle::kInner; ++gate) {
            const auto& held = arg.guildSnap.defTimes;
            const int64_t times = gate <= std::ssize(held) ? held[gate - 1] : 0;
            const int64_t exp = times * alliancewar_GuildWarWallTemplateVO.getCoeff(gate);
            sum += exp;
            view->Text_gate[gate - 1]->setString(l_profile->allianceBattle->getGateInfoByType(gate).name);
            view->Text_getExp[gate - 1]->setString(l_lang->getText("AllianceBattleTodayDefenseLogic0", {times, exp}));
        }
        view->Text_defense->setString(sum);
    }
};
LOGIC(AllianceBattleTodayDefense)
