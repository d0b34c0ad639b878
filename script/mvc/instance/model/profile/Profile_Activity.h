#pragma once

#include <map>
#include <optional>

#include "base/Value.h"
#include "engine/scene/OwnedTimer.h"
#include "profile/GmActInfo.h"
#include "profile/Store.h"

struct ActivityState {
    std::map<int, GCActivityListMessage> tActivityList;  // by kActType
    std::vector<GmActInfo> gmActList;
    std::optional<GCFestivalInfoMessage> pFestivalActInfo;
    std::vector<GmActInfo> pFestivalActDetailInfo;

    bool isShowActPanel = false;              // the next list opens the hub
    std::optional<int> curGainBonusTargetId;  // the target whose reward has been asked for
    float nActMainBottomY = 0;                // where the hub's panels end
    bool activityWarnIsShow = false;
};

// A tab of the hub.
struct GmActTag {
    std::string icon, subPanel;  // the module that shows the activity
    int actType, actId, mark, startTime, endTime;
    bool isArenaBonus;
    std::string activityName, actContent;
};

// What g_signal_UpdateActivity brings.
struct ActivityUpdate {
    int actType, actId;
};

// Activities that run for a time. Some belong to a festival, which has a view of its own: the others stand in the hub.
class Profile_Activity : public Store<ActivityState> {
public:
    Profile_Activity();

    const GCActivityListMessage* getActivityMsgInfoByType(int type) const;  // null: none has come
    int getHuLaoActState() const;                                           // of the boss of the world

    // Activities that the server has made up
    const GmActInfo* getGmActInfoById(int actId) const;  // null: there is none, or it is over
    std::vector<GmActTag> getGMActTagList();             // the records are made anew

    // Red dots. They ask about activities of the festival or about the others, never both; without an id, about all of a type.
    bool checkGMActRedWarn(int type, int actId = 0, bool festival = false) const;
    bool checkGMActRedState(const GmActInfo& activity, bool festival = false) const;
    bool isShowGmLoginGiftWarn(int actId = 0, bool festival = false) const;
    bool isShowAccumulatedChargeWarn(int actId = 0, bool festival = false) const;
    bool isShowFuncJoinWarn(int actId = 0, bool festival = false) const;
    bool isShowSingleChargeWealWarn(int actId = 0, bool festival = false) const;
    bool isShowFestivalConvertWarn() const;
    bool isShowFestivalActRedWarn(int actId = 0) const;

    // The festival
    bool checkFestivalActIsOpen() const;
    bool checkFestivalActIsOver() const;  // open, or over and still to be seen
    const std::vector<GmActInfo>& getFestivalActDetailInfo() const { return pFestivalActDetailInfo; }
    bool checkIsFestivalAct(int actId) const;
    std::optional<GmActInfo> getActInfoByTypeAndId(int type, int actId) const;  // also of one that is over

    using ActivityState::isShowActPanel, ActivityState::curGainBonusTargetId, ActivityState::nActMainBottomY,
        ActivityState::activityWarnIsShow;

private:
    void hear(const GCActivityStateMessage& change);
    void hear(const GCUpdateActivityMessage& update);
    void hear(const GCFestivalInfoMessage& festival);
    void updateEntries(const GCUpdateActivityMessage& update);
    void refreshWarns(int updatedType);
    void listGmActs();
    void setFestivalActDetailInfo();
    Value getFestivalCell(std::string_view column, int64_t itemId) const;
    bool isRed(const GmActInfo& festivalAct) const;

    // Events come in bursts. While a timer runs, it answers for those that follow.
    ui::OwnedTimer stateTimer, updateTimer;
};
