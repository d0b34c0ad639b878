#pragma once

#include "profile/CrossTeam.h"

namespace ui {
class Node;
}

inline constexpr Signal<> g_signal_LEAVEL_CROSS_TEAM{"LEAVEL_CROSS_TEAM"};
inline constexpr Signal<Value> g_signal_SHOW_TEAM_BATTLE{"SHOW_TEAM_BATTLE"};  // the schedule of the fight
inline constexpr Signal<> g_signal_SET_CROSS_TEAM_LOG{"SET_CROSS_TEAM_LOG"};

struct ASGPState : CrossTeam {
    ASGPState() : CrossTeam(battle, 3) { teamPos = 0; }
    int honor = 0;
    bool newTeam = true;
    GCTeamBattleFormationInfoMessage formation;
    GCCrossTeamRankListMessage rank;
    std::vector<GCCrossTeamBattleLogMessage::Logs> logs;
    int selectIndex = 0;               // 0: none
    std::vector<int64_t> heroPosUUID;  // the heroes that already stand in the formation
};

// The team battle, three against three across servers. All heroes of a team's members make up one formation.
class Profile_ASGP : public CrossTeamStore<ASGPState> {
public:
    Profile_ASGP();
    static bool isAsgpOpen();

    // The team
    void createCrossTeam() { create(0); }
    void autoFindCrossTeam() { findTeam(0); }
    void leftCrossTeam();
    void removePlayer(int member) { remove(member - 1); }
    int getPlayerHonorTemplateId(int member) const;
    int getHonor() const { return honor; }
    const std::vector<int>& getBoneAddList() const { return getDetailBonusAddPres(); }
    void sendBuyCorssBonuseCount(int times) { buyBonusTimes(times); }
    void setNewTeam(bool isNew) { newTeam = isNew; }
    bool getIsNewTeam() const { return newTeam; }
    void setSelectIndex(int index = 1) { selectIndex = index; }
    int getSelectIndex() const { return selectIndex; }

    // Its heroes, the best first
    struct TeamHero : CrossHeroInfo {
        std::string roleName;  // whose hero it is
    };
    std::vector<TeamHero> getAllCrossHeroList() const;
    std::vector<TeamHero> getHeroList() const { return getAllCrossHeroList(); }
    std::vector<TeamHero> getCrossHeroInFormat() const;  // those that can still be put into the formation
    std::vector<CrossHeroInfo> getHeroListFromId(int member) const;
    using ASGPState::heroPosUUID;

    // Of some heroes a team may bring only one.
    static std::vector<int> getOnlyOneHeroList();
    static int isOnlyOneHero(int heroId);  // its place in that list, from 1 on; 0: it isn't there
    template <class Heroes>
    static int getOnlyOneHeroInFormat(const Heroes& heroes) {
        return static_cast<int>(std::ranges::count_if(heroes, [](auto& hero) { return isOnlyOneHero(hero.templateId) > 0; }));
    }
    static bool isHeroFitFormatPos(const std::string& types, int heroId);  // its type is one of these, as in "1,3"
    static bool isBraveHero(int heroId) { return isHeroFitFormatPos("1", heroId); }

    // The fight
    void autoFindBattleTeam() { send(CG_AUTO_FIND_BATTLE_TEAM{}); }
    void changeFindBattleTeam() { send(CG_CANCAL_FIND_BATTLE_TEAM{}); }
    void crossTeamReady(int formationId, const std::vector<int64_t>& heroUuids) { send(CG_CROSS_TEAM_READY{formationId, heroUuids}); }
    const std::vector<TeamBattleHero>& getOurTeam() const { return formation.selfBattleHeros; }
    const std::vector<TeamBattleHero>& getEnemyTeam() const { return formation.enemyBattleHeros; }
    int getBattleStasus() const { return formation.battleTeamStaus; }
    int getBattleTime() const { return formation.leftTime; }
    int getSelfHeroCount() const { return formation.selfHeroCount; }
    void reClearBattleTeam() { formation = {}; }
    void clearBattleTeam();  // if the team is new

    // Ranking, log and rules
    const GCCrossTeamRankListMessage& getCrossTeamRank() const { return rank; }
    void sendCrossTeamLog() { send(CG_CROSS_TEAM_BATTLE_LOG{}); }
    const std::vector<GCCrossTeamBattleLogMessage::Logs>& getCrossTeamLog() const { return logs; }
    static int getIndexByRank(int rank, int honor);  // the level of honour that this earns; one more than there are: none; 0: no rank
    static std::vector<int64_t> getRankBonuseList();
    static std::vector<int64_t> getRankHonorList();
    static std::vector<std::string> getHelpText();
    static int getItemCanBuyNum(int shopType, int goodsId);

    // Whether the player is ready as soon as he is in a team. Holds for this device.
    static void saveAutoReally(int choice);
    static int loadAutoReally();

    // Red dots
    static bool bonuseWarn();
    bool mailWarn() const { return !newInvitations.empty(); }
    bool asgpWarn() const;

    // For screens
    static void addPrower(ui::Node* node, int64_t power);  // fills the node with a number and its unit
    static std::vector<ui::Node*> getHeroHead(ui::Node* node);
};
