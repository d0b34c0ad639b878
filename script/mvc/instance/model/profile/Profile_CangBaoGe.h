#pragma once

#include <map>

#include "network/sixDoor.h"
#include "profile/Profile_Equip.h"
#include "profile/Store.h"

// A treasure, owned or not. The rest of it stands in its row of sixdoor_SixDoorTemplateVO.
struct TreasureEntry {
    int templateid, door, quality;
    int64_t upgradeConsumeId;
    bool activate = false;  // the player has it
    int star = 0;
    int64_t curid() const { return upgradeConsumeId + star; }  // the row of its star in sixdoor_SixDoorUpgradeConsumeTemplateVO
};

struct CangBaoGeState {
    std::map<int, TreasureEntry> treasures;
};
struct CangBaoGeRequests {
    bool isAsked = false;  // for those of the player
};

// The treasures of the six doors. Whoever first wants to know something makes the store ask the server for those of the player.
class Profile_CangBaoGe : public Store<CangBaoGeState, CangBaoGeRequests> {
public:
    Profile_CangBaoGe();
    bool initData();  // asks the server once. True: only now

    using Treasures = std::vector<TreasureEntry>;
    Treasures getSixdoorInfo(int door);
    Treasures getSixdoorInfoByQuality(int quality);
    const TreasureEntry* getSixdoorInfoByTemplateId(int templateId);  // null: there is none

    static int getSourceId(int templateId) { return templateId + 600000; }  // its fragment
    static std::vector<AttributeLine> getAttrsById(int64_t row);            // what a star gives; empty: there is no such star

    // Pieces of one treasure that the next star of another, or its own, can take besides those that it takes anyway
    int64_t getSpareFragments(int templateId, int raised);

    // Red dots
    static bool isCanActivate(int templateId);  // there are enough fragments for it
    bool isShowRedDot(int templateId);          // it can be had, or get its next star
    bool tabRedDot(int door);
    bool allRedDot();

private:
    void learn(const SixDoorTreasure& treasure);
};

struct SixDoorChange {
    bool refreshall;                        // the player has one more, or all have come
    const SixDoorTreasure* data = nullptr;  // the one that has changed
};
inline constexpr Signal<SixDoorChange> g_signal_GC_UPDATE_SIX_DOOR_TREASURE_INFO{"GC_UPDATE_SIX_DOOR_TREASURE_INFO"};
