#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Signal.h"
#include "network/kingcraft.h"
#include "network/quest.h"
#include "profile/Store.h"

inline constexpr Signal<> g_signal_OPEN_KING_CRAFT{"OPEN_KING_CRAFT"};            // the player's score and ranks
inline constexpr Signal<> g_signal_SET_KING_CRAFT_STATE{"SET_KING_CRAFT_STATE"};  // the season
inline constexpr Signal<> g_signal_SET_KING_CRAFT_RECORD{"SET_KING_CRAFT_RECORD"};
inline constexpr Signal<> g_signal_SET_KING_CRAFT_RANK{"SET_KING_CRAFT_RANK"};
inline constexpr Signal<> g_signal_SET_KING_CRAFT_SKILL{"SET_KING_CRAFT_SKILL"};
inline constexpr Signal<> g_signal_SET_KING_CRAFT_TOP{"SET_KING_CRAFT_TOP"};
inline constexpr Signal<> g_signal_SET_KING_CRAFT_QUEST{"SET_KING_CRAFT_QUEST"};

struct KingState {
    using Skill = GCKingcraftSkillPanelMessage::KingCraftSkills;
    using Duel = GCKingCraftTopVersusMessage::TopVersus;
    using Quest = std::optional<GCDailyAchievementBonusInfoMessage>;

    GCKingcraftOpenPanelMessage mainInfo{.gradingId = 101};
    GCKingcraftStateMessage season;
    std::vector<NoticeEntry> records;
    GCKingcraftRankListMessage ranks;
    std::vector<Skill> skills;
    std::vector<Duel> topDuels;
    Quest dayQuest, seasonQuest;
};

// King craft: duels across servers for a score, which begins anew with each season.
class Profile_King : public Store<KingState> {
public:
    Profile_King();

    // The season
    bool isKingBattleOpen() const;  // for the player
    int getKingCraftState() const { return season.state; }
    int getKingCraftFinishTime() const { return season.stateFinishTimeSec; }
    bool isInTime() const;
    bool isGameIsRuning() const;

    // The player
    void openKingMain();
    int getKingSore() const { return mainInfo.score; }
    int getKingLocalServerRank() const { return mainInfo.localServerRank; }
    int getKingCrossServerRank() const { return mainInfo.crossServerRank; }
    int getKingGradingId() const { return mainInfo.gradingId; }
    void searchFight() { send(CG_KINGCRAFT_MATCH{}); }

    // Records of his duels, rankings, and the duels of the best
    void askforKingCraftRecord() { send(CG_KINGCRAFT_BATTLE_RECORDS{}); }
    const std::vector<NoticeEntry>& getKingCraftRecord() const { return records; }
    void askforRankList(int season) { send(CG_KINGCRAFT_RANK_LIST{season}); }
    const std::vector<GeneralRankPlayerInfo>& getLocalRank() const { return ranks.localRankList; }
    const std::vector<GeneralRankPlayerInfo>& getCrossRank() const { return ranks.crossRankList; }
    void askTopTen() { send(CG_KING_CRAFT_TOP_VERSUS{}); }
    const std::vector<Duel>& getTopTen() const { return topDuels; }

    // Skills, by their id
    void askforKingSkill() { send(CG_KINGCRAFT_SKILL_PANEL{}); }
    const std::vector<Skill>& getKingSkill() const { return skills; }
    void updateKingSkill(int skillId, int addExpCost) { send(CG_KINGCRAFT_SKILL_UP_LEVEL{skillId, addExpCost}); }

    // Quests of the day (1) and of the season (2). Nothing is known of them until the server has answered.
    void askKingQuest();
    void clearKingQuest() { dayQuest = seasonQuest = {}; }
    const Quest& getKingDayQuest() const { return dayQuest; }
    const Quest& getKingSeasonQuest() const { return seasonQuest; }
    static const std::vector<int64_t>& getQuestList(int countQuestType);
    void getQuestBonus(int dailyAchType, int templateId) { send(CG_DAILY_ACHIEVEMENT_BONUS_INFO_DRAW{dailyAchType, templateId}); }
    void setKingQuestType(int tab) { questTab = tab; }
    int getKingQuestType() const { return questTab; }

    static std::vector<std::string> getHelpText();

    // Red dots
    bool isQuestTypeWarn(int countQuestType) const;
    bool isDailyQuestWarn() const;
    bool isSeasonQuestWarn() const;
    bool isQuestWarn() const;
    static bool questWarn() { return false; }  // there are no others
    bool kingCraftWarn() const;
    void setRecordWarn(bool warn);  // there are new records of duels. Who shows them puts the dot out.
    bool getRecordWarn() const;

private:
    void hear(const GCDailyAchievementBonusInfoMessage& quest);

    int questTab = 2;
    OfRole<bool> recordWarn;  // the server tells it only once
};
