#pragma once

#include "network/boardEvent.h"
#include "profile/Store.h"

struct fjtxAnjinZPState {
    GCRichBaseInfoMessage darkGold, colour;
    int elitePool = 0;
};

// The dark-gold and the colour wheel of the board event. They play for the same jackpot.
class Profile_fjtxAnjinZP : public Store<fjtxAnjinZPState> {
public:
    Profile_fjtxAnjinZP();

    const GCRichBaseInfoMessage& getRichBaseInfoAJZP() const { return darkGold; }
    const GCRichBaseInfoMessage& getRichBaseInfoCJZP() const { return colour; }
    // Asked for 2 or 3, a ring of the wheel
    int getPool(int ring) const { return ring == 2 || ring == 3 ? elitePool : 0; }
    int getCaiJinPool(int ring) const { return getPool(ring); }
};
