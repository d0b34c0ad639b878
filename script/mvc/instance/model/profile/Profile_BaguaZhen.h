#pragma once

#include <optional>
#include <string>

#include "base/Signal.h"
#include "network/fiveElements.h"
#include "profile/FightRun.h"

struct GCBattleResultMessage;

inline constexpr Signal<> g_signal_five_properties_databack{"five_properties_databack"};
inline constexpr Signal<> g_signal_bagauzhen_shopdata_back{"bagauzhen_shopdata_back"};
inline constexpr Signal<> g_signal_zhanqu_Rank_update{"zhanqu_Rank_update"};
inline constexpr Signal<bool> g_signal_baguazhen_battle_end{"baguazhen_battle_end"};  // the player has won

struct BaguaZhenState {
    GCWxbgStatusMessage status;
    GCWxbgPanelInfoMessage panel;
    bool isPanelKnown = false;
    GCWxbgBuygoodOpenRespondMessage goods;
    std::optional<int> zoneRank;
    bool isBoxSelected = false, hasEntered = false;
    std::string atkNpcId;
    std::optional<int> currentChapter;
    int shownChapter = 0;  // whose opponents the player fights
};

// The trial of the five elements: checkpoints of five opponents each, in six difficulties. The screens send the requests.
class Profile_BaguaZhen : public Store<BaguaZhenState>, public FightRun {
public:
    Profile_BaguaZhen();
    void clear() override;

    static bool isFuncOpen();
    using BaguaZhenState::isPanelKnown;
    enum Status { closed, running, settlement };
    const GCWxbgStatusMessage& getStatus() const { return status; }
    const GCWxbgPanelInfoMessage& getPanelInfo() const { return panel; }
    const GCWxbgBuygoodOpenRespondMessage& getShopData() const { return goods; }
    std::optional<int> getZhanquRank() const { return zoneRank; }  // -1: the player has none; null: not known
    static int getBaGuaZhenBuyCostByNum(int count);                // in gold, of that many more attempts

    // What its screens and its fights tell each other
    void setBoxSelected(bool isSelected) { isBoxSelected = isSelected; }
    bool getBoxState() const { return isBoxSelected; }  // the player wants the reward of the checkpoints that he enters
    void setEnterState(bool entered) { hasEntered = entered; }
    bool getEnterState() const { return hasEntered; }  // a checkpoint was chosen from the list
    void setCurrentChapter(int checkpoint);            // before its opponents are shown, for others may have been beaten
    void setCurrentChapter();                          // the highest that was passed
    std::optional<int> getCurrentChapter() const { return currentChapter; }
    void setAtkNpcIndex(int place) { attacked = place; }
    int getNpcId() const { return attacked; }
    void setAtkNpcId(const std::string& id) { atkNpcId = id; }
    const std::string& getAtkNpcId() const { return atkNpcId; }  // "12,3": checkpoint 12, place 3. "-1,2": who guards difficulty 2.

    // Red dots
    bool baguaCanReceiveBonus() const;  // on its screens: a task is done
    bool baguaWarnFunc() const;         // outside: a task was done before the last checkpoint, or rewards are left today

private:
    void hear(const GCWxbgStatusMessage& change);
    void hear(const GCBattleResultMessage& fight);
    bool hasTask(int64_t passed) const;
    bool canReceive() const;
};
