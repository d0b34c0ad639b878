/*
 * Holds three building blocks for the guild war: a set of buttons, the scores with the count of
 * attacks, and a gate with its bar. The buttons open other screens or the help. The scores are
 * read from the war profile again after each of four server messages, while a gate depends on
 * nothing but its arg.
 */
#include "AllianceBattle.ui.h"
#include "AllianceBattleFire.ui.h"
#include "AllianceBattleLook.ui.h"
#include "AllianceBattleRank.ui.h"
#include "AllianceBattleReward.ui.h"
#include "FormationMain.ui.h"
#include "MapPlace.ui.h"
#include "brimvale/allianceBattle/model/GuildWar.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"

class AllianceBattleButtonsLogic : public AllianceBattleButtonsBase {
    void setView() override {
        // Choosing the target of the fire is left to those whom isLeader() accepts.
        view->Button_target->setVisible(GuildWar::isLeader());
        dot(view->Button_reward, [] { return Profile_Alliance::isShowGuildWarQuestRedWarn(); });
    }
    void onButton_HelpClick() override { Profile_AllianceBattle::showHelpInfo(); }
    void onButton_LookClick() override { open(AllianceBattleLook{}); }
    void onButton_rewardClick() override { open(AllianceBattleReward{}); }
    void onButton_formatClick() override { open(FormationMain{}); }
    void onButton_rankClick() override { open(AllianceBattleRank{}); }
    void onButton_targetClick() override { open(AllianceBattleFire{}); }
};
LOGIC(AllianceBattleButtons)

class AllianceBattleScoresLogic : public AllianceBattleScoresBase {
    void setView() override {
        // The player's numbers and the guild's come in different messages. Each redraws everything
        // from the profile, so their order doesn't matter.
        on({GC_GUILD_WAR_SELF_INFO, GC_GUILD_WAR_ADD_TIME}, [this] { updateBattleCount(); });
        on({GC_GUILD_WAR_GUILDS, GC_VIEW_GUILD_WAR_DETAIL}, [this] { updateBattleCount(); });
    }
    void updateView() override { updateBattleCount(); }
    void updateBattleCount() {
        const auto& war = *l_profile->allianceBattle;
        const auto* guild = war.getGuildInfoById();
        // Who may not fight sees 0 for both of his own scores and no count of attacks, whatever
        // the profile holds. The guild's total is shown to him all the same.
        const bool fights = GuildWar::mayFight();
        view->Text_allianceRecord->setString(GlobalFunc::getBigNumberDec(guild ? guild->totalScore : 0));
        view->Text_playerRecord->setString(GlobalFunc::getBigNumberDec(fights ? war.guildWarSelfInfo.totalScore : 0));
        view->Text_playerDayRecord->setString(GlobalFunc::getBigNumberDec(fights ? war.guildWarSelfInfo.dailyScore : 0));
        view->Text_count->setString(war.guildWarSelfInfo.attackTimes);
        view->Node_count->setVisible(fights);
    }
    void onButton_countAddClick() override { Profile_AllianceBattle::buyBattleCount(view->Button_countAdd); }
};
LOGIC(AllianceBattleScores)

class AllianceBattleGateLogic : public AllianceBattleGateBase {
    void updateView() override {
        view->Place->update({arg.name, "gate", arg.note, arg.isLit});
        // A negative defence stands for no bar: 0 shows an empty one, -1 none. A gate that isn't
        // lit has none either.
        view->Image_gateBarBg->setVisible(arg.isLit && arg.defence >= 0);
        view->LoadingBar_gate->setPercent(arg.defence);
    }
};
LOGIC(AllianceBattleGate)
