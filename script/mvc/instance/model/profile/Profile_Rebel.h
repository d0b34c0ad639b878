#pragma once

#include "base/Signal.h"
#include "mvc/framework/OnAnswer.h"
#include "network/rebel.h"
#include "profile/Store.h"

inline constexpr Signal<> g_signal_UPDATE_RANK_INFO{"UPDATE_RANK_INFO"};  // the player's place in a ranking is known

struct RebelState {
    using Armies = std::vector<GCRebelPanelInfoMsgMessage::RebelArmyInfo>;
    using Ranking = std::vector<RebelDamageRankRow>;
    std::vector<GCAccumulativeDemageBonusMessage::BonusState> gifts;
    OnAnswer<Armies> onArmies;
};

struct RebelRequests {
    OnAnswer<RebelState::Ranking> onExploits, onBlows;
};

// Rebel armies, which players find and attack. All damage together is the player's exploits, which earn gifts. There are rankings of
// exploits and of single blows.
class Profile_Rebel : public Store<RebelState, RebelRequests> {
public:
    Profile_Rebel();

    void getRebelList(OnAnswer<Armies> callback);  // hears of every later change, too, until its screen has gone
    void getRebelGXRankList(OnAnswer<Ranking> callback);
    void getRebelSHRankList(OnAnswer<Ranking> callback);

    // What a place in a ranking earns: rows of rebel_RebelAccumulativeDamageRankBonusTemplateVO, and of rebel_RebelMaxDamageRankBonus...
    static std::vector<int64_t> getRebelGXGift(int rank);
    static std::vector<int64_t> getRebelSHGift(int rank);

    enum GiftState { ready = 1, outOfReach, taken };
    struct Gift {
        int64_t id;  // of rebel_RebelAccumulativeDamageBonusTemplateVO
        GiftState state;
        int64_t needExploits;
    };
    std::vector<Gift> getRebelGiftList() const;
    bool checkHasBonus() const;  // a gift is ready
};
