#pragma once

#include "network/shared.h"
#include "profile/Store.h"

struct BreachState {
    BonusEntry bonus;  // what the team has just won
};

class Profile_Breach : public Store<BreachState> {
public:
    void setBonus(const BonusEntry& item) { bonus = item; }
    const BonusEntry& getBonus() const { return bonus; }
};
