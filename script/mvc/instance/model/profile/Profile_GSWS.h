#pragma once

#include <string>

#include "base/Signal.h"
#include "network/danLadder.h"
#include "profile/Store.h"

namespace ui {
class Node;
}

inline constexpr Signal<> g_signal_updata_panel_info{49000};
inline constexpr Signal<> g_signal_updata_rank_info{49001};
inline constexpr Signal<> g_signal_updata_straight_data{49002};

// What the player was before he rose, to be shown beside what he is then.
struct DanPromotion {
    int groupRank = 0;
    std::string danRank;  // or that he had none
    int dayWins = 0, danIcon = 0;
};

struct GSWSState {
    using RankEntry = GCCountryUnparalleledRankMessage::RankInfos;
    GCCountryUnparalleledStatusMessage status{.status = 255};
    GCCountryUnparalleledPanelMessage panel;
    std::vector<RankEntry> danRank, crossRank;
    std::vector<UnparalleledGroupMember> enemies;
    DanPromotion promotion;
    bool isPlay = false;
};

// The dan ladder: rooms of ten players, of whom the best rise to the next dan. Dan 1 is the highest.
class Profile_GSWS : public Store<GSWSState> {
public:
    Profile_GSWS();

    bool getGswsActionOpen() const;
    int getGswsStatus() const { return status.status; }        // 255: closed
    int64_t getGswsEndTime() const { return status.endTime; }  // milliseconds

    // The player and his room
    const GCCountryUnparalleledPanelMessage& getPanelData() const { return panel; }
    const std::vector<UnparalleledGroupMember>& getGroupInfo() const { return panel.groupInfos; }

    enum Ranking { byDan, ofAllServers };
    void sendRankMsg(int rankType) { send(CG_COUNTRY_UNPARALLELED_RANK{rankType}); }
    const std::vector<RankEntry>& getDanRankData() const { return danRank; }
    const std::vector<RankEntry>& getKuaRankData() const { return crossRank; }
    int getOwnRank(int rankType) const;  // 0: he isn't among them

    // Who beats these rises at once.
    const std::vector<UnparalleledGroupMember>& getZhiShengData() const { return enemies; }
    void setBeforeUpData(const DanPromotion& before) { promotion = before; }
    const DanPromotion& getBeforeUpData() const { return promotion; }
    void setIsPlay(bool plays) { isPlay = plays; }  // such a fight is under way
    bool getIsPlay() const { return isPlay; }
    static void addBattleStart(ui::Node* node, float speed = 1);
};
