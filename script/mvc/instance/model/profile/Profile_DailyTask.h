#pragma once

#include <map>
#include <string>

#include "network/quest.h"
#include "profile/Store.h"

struct DailyTaskState {
    using Quests = std::vector<QuestState>;
    Quests quests, achievements, bonuses, cwar_quests, cwar_bonuses;
    std::map<int, Quests> questListsByType;
    int score = 0, cwar_score = 0;
};

inline constexpr Signal<> g_signal_Receive_Update_Back{13001};
inline constexpr Signal<> g_signal_Daily_Task_Change{13003};
inline constexpr Signal<> g_signal_UP_DATA_CWAR_WARN{"UP_DATA_CWAR_WARN"};

// The player's quests: those of the day, the main ones (achievements), those of the country war, and the boxes (bonuses) that
// the points of the day and of the war open. What the guild and the battlefield ask for, the server lists by type.
class Profile_DailyTask : public Store<DailyTaskState> {
public:
    Profile_DailyTask();

    // The type in a quest's row. There are others, without a name.
    enum s_questType {
        daily = 1,
        achieve,
        bonus,
        cwar_daily,
        cwar_bonus,
        alliance_daily,
        alliacne_bonus,
        map_daily = 14,
        battlefield_daily
    };
    enum Status { underWay = 1, reached, rewarded };
    using DailyTaskState::Quests;

    const Quests& getDailyList() const { return quests; }
    const Quests& getAchievementsList() const { return achievements; }
    const Quests& getBonuses() const { return bonuses; }  // the cheapest first
    const Quests& getCWarBonuses() const { return cwar_bonuses; }
    int getScore() const { return score; }
    int getCWarScore() const { return cwar_score; }

    // These sort the list itself if asked to.
    int currentQuestType = daily;  // what the quest screen shows: these, or else achievements
    const Quests& getCurrentData(bool sorted = false);
    const Quests& getCWarCurrentData(bool sorted = false);
    using Order = bool (*)(const QuestState& a, const QuestState& b);  // a stands before b
    const Quests& getQuestByType(int type, bool sorted = false, Order order = nullptr);

    // a stands before b: what brings a reward now goes first, what has brought it last, and what isn't open yet behind its equals.
    static bool questSortFun(const QuestState& a, const QuestState& b);      // the newest first
    static bool cwarQuestSortFun(const QuestState& a, const QuestState& b);  // the oldest first
    static bool isQuestOpen(int questID);
    template <class Record>
    static bool openSortFun(const Record& a, const Record& b) {  // what is open goes first
        return a.open > b.open;
    }
    static std::string getItemName(int kind, int id);  // of a currency or an item; "" for other rewards

    bool hasReward() const;      // for a quest of today, an achievement, or points
    bool isCWarShowWar() const;  // the country war has a reward for the player
    static void setCwarWarInfor();
    static void sendQuestGetMessage(int questId) { send(CG_GET_QUEST_BONUS{questId}); }

private:
    Quests* listOf(int type);
    void updateKind(const QuestState& quest, int type);
    void tellBox(int type, int num, int newScore);
    void updateTyped(const QuestState& quest, int type);
};

struct BonusesUpdate {
    int num;    // the box's place, from 1
    int score;  // the points of the day or of the war
};
inline constexpr Signal<BonusesUpdate> g_signal_Bonuses_Update_Back{13002};
