#pragma once

#include "network/shop.h"
#include "profile/Store.h"

struct SysBonusState {
    std::vector<GCSysBonusInfoMessage::BoxList> boxes;
    bool inited = false;                          // the server has listed them
    std::vector<GCSysBonusRemoveMessage> opened;  // the server has taken them away, but the player hasn't seen yet what was in them
};

// Boxes that the server has left for the player.
class Profile_SysBonus : public Store<SysBonusState> {
public:
    Profile_SysBonus();
    const std::vector<GCSysBonusInfoMessage::BoxList>& getSysBonusList() const { return boxes; }

private:
    void refreshBonusList();
};
