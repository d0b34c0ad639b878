#pragma once

#include "network/redPacket.h"
#include "profile/Store.h"

struct AllianceBonusState {
    using RedPacket = GCRedPacketListMessage::RedPacketList;
    std::vector<RedPacket> redPacketList;
};

// Red packets that members of the guild have sent.
class Profile_AllianceBonus : public Store<AllianceBonusState> {
public:
    Profile_AllianceBonus();
    const std::vector<RedPacket>& getRedPacketList() const { return redPacketList; }  // the one that lasts longest first
};
