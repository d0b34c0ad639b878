#pragma once

#include <string>
#include <vector>

#include "base/Signal.h"
#include "brimvale/global/model/Items.h"
#include "profile/GmActInfo.h"

// A target as its cell shows it.
struct GMTargetCellData {
    int actId = 0, actType = 0;
    GmActTarget target;
};
inline constexpr Signal<GMTargetCellData> g_signal_UpdateActCell{17007};  // this one has changed, and the list stays as it is

// Conditions of targets that the panels know; see also isPrecondition.
struct ActCondition {
    enum { ROLE_LEVEL = 4, BUYS_OF_PLAYER = 27, VIP_LEVEL = 39, TOP_UP, TOP_UPS_MADE = 44, REWARDS_TAKEN };
};

// What a target asks for: that a count, named by the key of its condition, reaches a value. 0: it asks for nothing.
struct ActAim {
    int key = 0;
    int64_t value = 0;
};
ActAim findLastAim(const ActivityTargetInfo& target);   // of a target with several, the lists of targets show this one
ActAim findFirstAim(const ActivityTargetInfo& target);  // and the ladders this
int getTargetValue(const ActivityTargetInfo& target, int key);

// Each top-up of such a target earns a reward, up to a number.
struct ActTopUps {
    explicit ActTopUps(const GmActTarget& target);
    int most, made, taken;
};

std::string describeAim(int key, const std::string& value);      // "Win 5 fights in the arena". Empty: nobody has described it.
std::string describeUnmetConditions(const GmActTarget& target);  // who may take part, if the player may not

constexpr int aChoice = 7;                                    // the kind of a reward of which the player takes one thing
Items unfoldChoices(const std::vector<BonusEntry>& rewards);  // with up to four of the things to choose from
int findChoice(const std::vector<BonusEntry>& rewards);       // 0: there is nothing to choose

// Takes a reward. If there is something to choose, the player is asked first.
void claimBonus(int actId, int targetId, int choiceBox = 0);
