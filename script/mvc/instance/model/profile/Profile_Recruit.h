#pragma once

#include <functional>

#include "base/util/Records.h"
#include "network/recruit.h"
#include "profile/Store.h"

struct RecruitingState {
    std::vector<RecruitState> info;  // by recruitType
    std::string extraInfo;
};

inline constexpr Signal<> g_signal_RESET_RECRUIT_TIME{"RESET_RECRUIT_TIME"};

// How far the player has come with each way of recruiting heroes.
class Profile_Recruit : public Store<RecruitingState> {
public:
    Profile_Recruit();

    RecruitState getRecruitMsg(int recruitType) const;  // an empty one until the server has told
    static bool hasLetters(int64_t way);                // as many as pay for it
    const std::string& getExtraInfo() const { return extraInfo; }

    static void buyRecruitToken(int count) { send(CG_BUY_RECRUIT_TOKEN{count}); }
    // Runs the action, which recruits. Who has too few tokens is asked first: each that is missing costs one gold.
    static void recruitByToken(int need, std::function<void()> action);
};
