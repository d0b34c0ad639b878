#pragma once

#include "network/activity.h"
#include "network/terrace.h"
#include "profile/Store.h"

struct TQTState {
    GCTongquePanelMessage panel;
    std::vector<int> recoverQuests;
};

inline constexpr Signal<GCUpdateActivityMessage> g_signal_UPDATE_RED_POINT{"UPDATE_RED_POINT"};  // quests have changed
inline constexpr Signal<> g_signal_UPDATE_TQT_RED{"UPDATE_TQT_RED"};                             // a red dot may have changed
inline constexpr Signal<> g_signal_actList_Back{"actList_Back"};                                 // the activity has come

// The bronze terrace, an activity in which quests raise a building. Boxes open at certain heights, and the terrace ascends from level
// to level.
class Profile_TQT : public Store<TQTState> {
public:
    Profile_TQT();

    static const GCActivityListMessage* getActList();                           // null: it has not come
    static const std::vector<ActivityTargetState>& getActData();                // the quests
    static int getCurState(int targetId);                                       // of a quest: a kActGainStateType
    const std::vector<int>& getRecoverQuests() const { return recoverQuests; }  // that were missed, and can still be bought
    static bool isRunning();                                                    // for somebody
    static bool isOpen();                                                       // for the player

    const GCTongquePanelMessage& getPanel() const { return panel; }  // how high it is, and the boxes that were taken
    bool getAcountNum() const { return panel.canAscendNum > 0; }     // it can ascend
    static bool canAccent();                                         // the reward of a quest waits
    bool buildBox() const;                                           // a box waits

    // The level that the player has seen
    void setCurTongQueTaiLevel(int level) { *seenLevel = level; }
    int getCurTongQueTaiLevel() const { return *seenLevel; }

private:
    OfRole<int> seenLevel;
};
