#include "profile/Profile_AllianceBonus.h"

#include <algorithm>
#include <functional>

Profile_AllianceBonus::Profile_AllianceBonus() {
    on(GC_RED_PACKET_LIST, [this](auto& list) {
        redPacketList = list.redPacketList;
        std::ranges::stable_sort(redPacketList, std::greater(), &RedPacket::expireTimestamp);
    });
}
