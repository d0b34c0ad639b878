#pragma once

#include <array>
#include <functional>
#include <map>

#include "network/xiangfan.h"
#include "profile/Store.h"

struct XiangfanProgress {
    int passId;  // the roadblock farthest on that is passed; 0: none
};
inline constexpr Signal<XiangfanProgress> g_signal_UPDATE_DIFFICULT{47056};
inline constexpr Signal<XiangfanProgress> g_signal_UPDATE_XINGFAN_PANEL_INFO{47057};

struct AssaultExtState {
    int difficultyNow = 1, topScore = 0;
    std::map<int, int> roadMasks;  // at which difficulties a roadblock is passed: bit 0 for the first
    int entryTemplateId = 0;
    GCAchievementXiangfanMessage achieveLists;
    std::vector<int> passedRoadblocks;
    bool achievementsReady = false;
};
struct AssaultExtRequests {
    bool requestsSent = false;
    std::function<void()> pendingCallback;
};

inline constexpr Signal<> g_signal_ACHEVEMENT_INFO{47059};

// The decisive engagement: roadblocks in layers, each passed at one or more of ten difficulties. Roadblock 302 is in layer 3.
class Profile_AssaultExt : public Store<AssaultExtState, AssaultExtRequests> {
public:
    Profile_AssaultExt();
    static bool isOpen();  // the server and the player's level allow it

    // Asks for all there is to know, once, and calls back when the achievements are known.
    void requestmsg(std::function<void()> callback = {});
    static void requestPanel();
    static void requestAchievement();
    static void selectDifficult(int difficulty) { send(CG_CHANGE_XIANGFAN_DECISIVE_ENGAGEMENT_DIFFICULTY{difficulty}); }
    static void getBonusByType(int achieveId) { send(CG_ACHIEVEMENT_XIANGFAN_CLAIM{achieveId}); }

    int getNowdifficult() const { return difficultyNow; }
    int getTopDifficultyScore() const { return topScore; }
    const std::vector<int>& getPassIds() const { return passedRoadblocks; }
    int getBattleTemplateId() const { return entryTemplateId; }  // the roadblock that the player has entered

    // Roadblocks
    int getTheBestNewRoad() const;                               // as in XiangfanProgress
    std::map<int, int> getRoadIdlist() const;                    // by layer, the last that is passed
    bool getDifficultInfoByDifficult(int roadblockId) const;     // passed at the difficulty of now
    bool getNowDifficultIsShowLightView(int roadblockId) const;  // passed at any, or the first of all
    static std::array<bool, 10> posInt32ToBufTable(int mask);    // at which difficulties one is passed, in AssaultExtState::roadMasks
    void initData() { resetRoadList(); }
    void resetRoadList() { roadMasks.clear(); }

    // Achievements
    const GCAchievementXiangfanMessage& getAchievementInfo() const { return achieveLists; }
    bool isCanGetbonus(int achieveId) const;
    bool isGotBonusById(int achieveId) const;
    struct Plan {
        int nowplan, allplan;  // how much is done, of how much
    };
    // Kind 1: all layers at a difficulty; others: so many roadblocks.
    Plan getPlanById(int kind, int achieveId, int target) const;

    // Red dots
    bool haveBonusGet() const { return !achieveLists.canClaimIds.empty(); }
    static bool haveChallengeCount();
    bool redDot() const { return isOpen() && (haveBonusGet() || haveChallengeCount()); }

private:
    void hear(const GCOpenXiangfanDecisiveEngagementMessage& panel);
};
