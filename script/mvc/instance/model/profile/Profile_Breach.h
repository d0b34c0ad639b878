#pragma once

#include <optional>

#include "base/util/Places.h"
#include "engine/scene/OwnedTimer.h"
#include "profile/CrossTeam.h"

namespace ui {
class Node;
class Text;
class Widget;
struct Touch;
}  // namespace ui

inline constexpr Signal<> g_signal_CREATE_BREACH_TEAM{"CREATE_BREACH_TEAM"};            // the team is another
inline constexpr Signal<> g_signal_SWAP_BREACH_TEAM_FINISH{"SWAP_BREACH_TEAM_FINISH"};  // two members have changed places
inline constexpr Signal<> g_signal_LEAVEL_BREACH_TEAM{"LEAVEL_BREACH_TEAM"};
inline constexpr Signal<> g_signal_RESET_EMENY_FIELD{"RESET_EMENY_FIELD"};              // the enemies are others
inline constexpr Signal<> g_signal_GC_BREACH_BATTLE_RESULT{"GC_BREACH_BATTLE_RESULT"};  // and the screen of the fight is open
inline constexpr Signal<> g_signal_OPEN_BREACH_RANK{"OPEN_BREACH_RANK"};

struct BreachState : CrossTeam {
    BreachState() : CrossTeam(breach, 3) {}
    int stageId = 1;
    std::vector<int64_t> npcTemplateIds, enemyList;
    BonusEntry bonus;  // what the team has just won
    GCBreachBattleResultMessage result;
    std::vector<CrossTeamer> fighters;              // the members when that fight ended
    std::optional<GCBreachTeamInfoMessage> parked;  // a new team, until the fight is shown
    GCCrossTeamRankListMessage rank;
    GCWatchCrossPlayerMessage crossPlayer;
};

// The breach: a team of three storms a stage. A fight has several rounds, and brings up to three stars.
class Profile_Breach : public CrossTeamStore<BreachState> {
public:
    Profile_Breach();
    void clear() override;

    // The team, and the stage that it is for
    void setStageId(int id) { stageId = id; }
    int getStageId() const { return stageId; }
    void createTeam() { create(stageId); }
    void autoFindCrossTeam() { findTeam(stageId); }
    void leftCrossTeam();
    void removePlayer(int position) { remove(position); }
    void swapTeamPosition(int from, int to) { send(CG_BREACH_SWAP_TEAMER_POSITION{from - 1, to - 1}); }
    void sendBuyBreachBonuseCount(int times) { buyBonusTimes(times); }
    void createBreachBuyTimes() const;  // asks how many, or tells that none is left today

    // The enemies. A screen goes on showing those that it has taken over with setEnemyList.
    const std::vector<int64_t>& getNpcTemplateIds() const { return npcTemplateIds; }
    void setEnemyList() { enemyList = npcTemplateIds; }
    const std::vector<int64_t>& getEnemyList() const { return enemyList; }
    void refreshNpc() { send(CG_REFRESH_OPPO_FORMATION{}); }

    // The last fight. Members, rounds and stars count from 1.
    using Round = GCBreachBattleResultMessage::BattleRecord;
    using StarBonus = GCBreachBattleResultMessage::StarBonuses;
    static void startFight() { open("BreachFightMain"); }
    const GCBreachBattleResultMessage& getBattelResult() const { return result; }
    const std::vector<CrossTeamer>& getTempTeamInfor() const { return fighters; }
    int getResultStar() const { return result.star; }
    int getPlayerHp(int member) const { return entryAt(result.playerHps, member); }
    const std::vector<Round>& getBattleRecord() const { return result.battleRecord; }
    bool isResultRight(int round) const { return round >= 1 && round <= std::ssize(result.battleRecord); }  // there was such a round
    bool isPlayerWin(int round) const { return entryAt(result.battleRecord, round).playerWin; }
    const std::vector<int>& getFightHurt(int round) const { return entryAt(result.battleRecord, round).damageHps; }
    int getWinerLeftHp(int round) const { return entryAt(result.battleRecord, round).winLeftHp; }
    int getBrilliant() const { return result.brilliant; }
    int getScore() const { return result.score; }
    const StarBonus& getStarBonuses(int star) const { return entryAt(result.starBonuses, star); }
    int getStarBonusesLeftTime(int star) const { return getStarBonuses(star).leftTime; }
    const std::vector<BonusEntry>& getStarBonusesList(int star) const { return getStarBonuses(star).bonuses; }
    void setBonus(const BonusEntry& item) { bonus = item; }
    const BonusEntry& getBonus() const { return bonus; }

    // Ranking, other players and rules
    void openBreachRank() { requestCrossTeamRank(); }
    std::string getBreachRank() const;  // the player's own
    const GCCrossTeamRankListMessage& getCrossTeamRank() const { return rank; }
    const std::vector<GCCrossTeamRankListMessage::RankLists>& getBreachRankList() const { return rank.rankLists; }
    static std::vector<int64_t> getBreachTitleList();
    void watchCrossPlayer(int64_t roleId) { send(CG_WATCH_CROSS_PLAYER{roleId}); }
    const GCWatchCrossPlayerMessage& getCrossPlayerInfo() const { return crossPlayer; }
    static std::vector<std::string> getHelpText();

    // Red dots
    static bool isOpen();
    bool mailWarn() const { return isOpen() && !newInvitations.empty(); }
    static bool shopWarn();
    static bool bonuseWarn();
    bool breachWarn() const { return mailWarn() || shopWarn() || bonuseWarn(); }

    // For screens
    static ui::Text* createHurtWorld(int hurt);  // rises and goes; null: there is nothing to show
    static void addBattleStart(ui::Node* node, float speed = 1);
    static void setTouchInView(ui::Widget* view, std::function<void(const ui::Touch&)> listener);

private:
    void hearTeam(const GCBreachTeamInfoMessage& team);
    void hearResult(const GCBreachBattleResultMessage& battle);
    void showResult();
    void swap(int from, int to);
    ui::OwnedTimer resultTimer;  // runs until the fight is shown
};
