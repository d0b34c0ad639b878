#pragma once

#include <map>

#include "base/Signal.h"
#include "base/util/Records.h"
#include "network/leitai.h"
#include "profile/Store.h"

inline constexpr Signal<> g_signal_panel_data_back{"panel_data_back"};
inline constexpr Signal<GCResponseLeitaiInfoMessage> g_signal_leitai_data_back{"leitai_data_back"};  // a stage

struct MatchState {
    struct Holder {
        std::string name;  // empty: nobody holds the stage
        int quality = 0;
    };
    GCLeitaiPanelMessage panel;
    GCResponseLeitaiInfoMessage stage;
    int chapter = 1;
    int ownStage = 0;
    int64_t holderId = 0;
    std::map<int, Holder> holders;  // by stage
};

// The challenge platforms: stages that one player holds for a time, against all others. The screens send the requests.
class Profile_Match : public Store<MatchState> {
public:
    Profile_Match();
    static bool getRewardTimes();  // there are rewards left today

    const GCLeitaiPanelMessage& getPanelData() const { return panel; }
    const std::vector<GCLeitaiPanelMessage::StageObjectInfo>& getStageData() const { return panel.stageObjectInfo; }
    int64_t getCdTime() const { return panel.cdTime; }  // when the player may fight again, in milliseconds

    // The stage that was looked at last
    const GCResponseLeitaiInfoMessage& getLeiTaiData() const { return stage; }
    int64_t getLeiTaiEndTime() const { return stage.stageInfo.endTime; }  // milliseconds

    void setChapter(int number) { chapter = number; }
    int getChapter() const { return chapter; }
    void setLeitaiId(int stageId) { ownStage = stageId; }
    int getLeiTaiId() const { return ownStage; }  // the stage that the player holds; 0: none
    void setLeiZhuUUID(int64_t roleId) { holderId = roleId; }
    int64_t getLeiZhuUUID() const { return holderId; }

    // Who holds a stage, or was the last to do so
    void setEveryLeizhuInfo(const GCResponseLeitaiInfoMessage& record);
    void setEveryLeizhuInfo(int stageId) { holders[stageId] = {}; }                             // his time is over
    const Holder* returnLeizhuInfoById(int stageId) const { return findIn(holders, stageId); }  // null: not known
};
