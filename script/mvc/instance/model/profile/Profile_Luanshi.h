#pragma once

#include <optional>

#include "base/Signal.h"
#include "network/ladder.h"
#include "profile/Store.h"

inline constexpr Signal<> g_signal_action_status_luanshi{"action_status_luanshi"};
inline constexpr Signal<> g_signal_luanshi_data_back{"luanshi_data_back"};
inline constexpr Signal<> g_signal_rizhi_data_back{"rizhi_data_back"};  // the log of battles

struct LuanshiState {
    GCLuanshiStatusMessage status;
    GCLuanshiPanelMessage panel;
    bool isPanelKnown = false;
    GCLuanshiRankMessage rank;
    GCLuanshiBattleLogMessage log;
    std::vector<int> dailyBoxes, danBoxes;  // those that were opened
    std::optional<int> localScore;
    LuanshiPlayer enemy;
    bool hasFought = false, attacks = false, hasWon = false;
};

// The ladder of troubled times: the player's city faces enemy cities on three tracks, and rises from dan to dan by beating them. The
// screens send the requests.
class Profile_Luanshi : public Store<LuanshiState> {
public:
    Profile_Luanshi();

    bool isFuncOpen() const;
    bool getLuanShiStatus() const { return isFuncOpen() && status.hp > 0; }  // the player's city still stands
    const GCLuanshiStatusMessage& getLuanShiData() const { return status; }
    const GCLuanshiPanelMessage& getLuanShiPanelData() const { return panel; }
    const GCLuanshiRankMessage& getLuanShiRankData() const { return rank; }
    const GCLuanshiBattleLogMessage& getRecordData() const { return log; }

    // Boxes for battles of the day (1) and for a dan (2). When some are opened, their ids are added.
    void setDailyBonus(const std::vector<int>& ids) { dailyBoxes = ids; }
    const std::vector<int>& getDailyBonus() const { return dailyBoxes; }
    void setDanBonus(const std::vector<int>& ids) { danBoxes = ids; }
    const std::vector<int>& getDanBonus() const { return danBoxes; }
    void setBonusType1(const std::vector<int>& ids);
    void setBonusType2(const std::vector<int>& ids);

    // What its screens and its battles tell each other
    void setLocalScore(int score) { localScore = score; }
    std::optional<int> getLocalScore() const { return localScore; }      // what the main screen has shown last
    void setEnermyData(const LuanshiPlayer& player) { enemy = player; }  // the next fight is against him
    const LuanshiPlayer& getEnemyData() const { return enemy; }
    void setBattleStatus(bool isOver) { hasFought = isOver; }
    bool getBattleStasus() const { return hasFought; }
    void setAttackHero(bool isAttacking) { attacks = isAttacking; }
    bool getAtkHeroStatus() const { return attacks; }
    void setBatteResult(bool won) { hasWon = won; }
    bool getBatteResult() const { return hasWon; }

    // Red dots: a box can be opened
    bool setDailyBonusWarn() const;
    bool setDanWarn() const;
    bool rewardWarn() const { return setDailyBonusWarn() || setDanWarn(); }

private:
    void setScore(int score);
};
