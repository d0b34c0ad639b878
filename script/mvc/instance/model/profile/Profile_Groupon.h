#pragma once

#include <functional>

#include "network/groupBuy.h"
#include "profile/Store.h"

struct GrouponState {
    GCGroupBuyInfoMessage groupBuyInfo;
    GCOpenNumPanelMessage numPanelInfo;
};
struct GrouponRequests {
    std::function<void()> panelCallback, numPanelCallback;
};

inline constexpr Signal<> g_signal_onOpenPanel{37000};
inline constexpr Signal<> g_signal_onUpdateGroupItem{37001};
inline constexpr Signal<> g_signal_onOpenNumPanel{37002};

// Buying together: the more players buy, the lower the price. Who bought early gets the difference back when the sale is over.
class Profile_Groupon : public Store<GrouponState, GrouponRequests> {
public:
    Profile_Groupon();

    // Ask the server, and run the callback once when the answer is here. It may come after the screen that asked has gone.
    void requestGroupBuyInfo(std::function<void()> callback);
    void requestOpenNumPanel(std::function<void()> callback);

    const GCGroupBuyInfoMessage& getGroupBuyMainData() const { return groupBuyInfo; }
    static void requestBuyGroupItem(int templateId) { send(CG_BUY_GROUP_ITEM{templateId}); }

    // Rewards for the number of buyers
    const GCOpenNumPanelMessage& getNumListData() const { return numPanelInfo; }
    const GCOpenNumPanelMessage& getRewardInfo() const { return getNumListData(); }
    static void requestGetNumBonus(int id) { send(CG_RECEIVE_BUY_NUM_BONUS{id}); }
    bool haveReward() const { return groupBuyInfo.receiveBuyNum; }

    bool isActionOpen() const;     // to buy, or to get gold back
    bool canRetrieveGold() const;  // the sale is over
    static void requireRetrieveGold() { send(CG_RECEIVE_PRICE_DIFF{}); }

private:
    int actState = 0;  // a kActStateType: of the sale, whoever plays
};
