#pragma once

#include <map>

#include "network/camp.h"
#include "network/campaign.h"
#include "profile/Store.h"

struct CampState {
    using CampPointEntry = GCOpenCampPanelMessage::CampInfos;
    int currCheckPointId = 0, leftTime = 0;
    int currCostTemplateId = 0;  // the reward that waits; 0 and -1: none
    std::map<int64_t, CampPointEntry> campInfos;
    GCSwipeResultMessage swipData;
};

inline constexpr Signal<> g_signal_swip_end_shenji{"swip_end_shenji"};

// The counsellors' camp: levels of twelve points, in four rows of three, that other players hold.
class Profile_Camp : public Store<CampState> {
public:
    Profile_Camp();
    using CampState::CampPointEntry;

    int getCurrBigLev() const { return currCheckPointId; }
    int getCurrCheckPointId() const { return currCheckPointId; }
    int getLeftTime() const { return leftTime; }
    int getCurrCostTemplateId() const { return currCostTemplateId; }
    bool checkHasWard() const { return currCostTemplateId != 0 && currCostTemplateId != -1; }
    const GCSwipeResultMessage& getCampSwipData() const { return swipData; }  // of the last sweep

    const std::map<int64_t, CampPointEntry>& getCampLevelInfo() const { return campInfos; }  // the points of this level, by key
    const CampPointEntry* getCampLevelInfoById(int64_t point) const;
    int64_t getPointTemplateIdByIndex(int index) const;  // 1 to 12
    int64_t getMaxPassPointTemplateId() const;           // -1: none is passed
    int getMaxVerticalId() const;                        // its row
    bool checkCanPassCurBigLev() const;

    static bool checkIsShowFastPath();
    struct DropItem {
        int type, id, minCnt, maxCnt;
        bool isSure = true;  // else one of the others may come
    };
    static std::vector<DropItem> getDropGroupItemListInfo(int boxId);
};
