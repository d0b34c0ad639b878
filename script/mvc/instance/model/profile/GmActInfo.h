#pragma once

#include "network/activity.h"

// The levels of the role and of its VIP card only say who may take part. A state that doesn't list them hasn't reached them.
constexpr bool isPrecondition(int condKey) { return condKey == 4 || condKey == 39; }

// What an activity asks of the player, with its reward and how far he has come.
struct GmActTarget : ActivityTargetInfo {
    ActivityTargetState state;
    bool isConditionOk = true;  // no condition falls short

    const ActivityCondition* findCondition(int condKey) const;
    int getCondVal(int condKey) const;  // 0: there is no such condition; the last counts
    bool canGain() const;               // the reward waits
};

// An activity that the server has made up, as the panels show it.
struct GmActInfo {
    GmActInfo(int type, const ActivityTemplateEntry& activity, const ActivityStateEntry& state);

    int actType, actId;
    int actState;  // a kActStateType
    int mark;      // the badge of its tab
    int startTime, endTime;
    bool isCountDown;  // the panels count down to the end; else they tell its date
    std::string activityName, actContent;
    std::vector<GmActTarget> targetMsgInfo;  // first those whose reward waits, last those whose reward was taken
};
