#pragma once

#include <map>
#include <optional>

#include "base/effect/EffectManager.h"
#include "base/util/Records.h"
#include "brimvale/enum/kFuGuoQiangBingType.h"
#include "mvc/instance/model/cfg2profile/GameTable.h"
#include "network/boardEvent.h"
#include "profile/Store.h"

struct FuguoqiangbingState {
    std::map<int, int> statuses;  // by game
    GCRichRankPanelMessage ranking;

    // A number below 0 is still to come.
    int bagScore = 0;
    std::vector<RichBought> bagPurchases;
    int laps = -1;
    std::vector<int> lapsRewarded;
    int patrolScore = -1;
    std::vector<int> patrolRewarded;
};

inline constexpr Signal<> g_signal_OPEN_FUGUOQIANGB_RANK{"OPEN_FUGUOQIANGB_RANK"};
inline constexpr Signal<int> g_signal_MNLM_SEND_LUCK{"MNLM_SEND_LUCK"};  // the face that the player has chosen for his die

// The board event, a group of games (kFuGuoQiangBingType): which are open, who leads, and what the dice board, the market patrol and
// the lucky bags have to remember.
class Profile_Fuguoqiangbing : public Store<FuguoqiangbingState> {
public:
    Profile_Fuguoqiangbing();

    enum Status { CLOSED, OPEN, OVER };  // over: there are still rewards to take
    int getFGQBstatus(int game) const { return valueOf(statuses, game); }
    bool isPlayed(int game) const { return getFGQBstatus(game) == OPEN; }
    bool isOver(int game) const { return getFGQBstatus(game) == OVER; }
    bool isOpen(int game) const { return isPlayed(game) || isOver(game); }
    bool isOpen() const;  // one of them is

    // The ranking of a game. g_signal_OPEN_FUGUOQIANGB_RANK tells that the one asked for has come.
    static void openActionRank(int game = kFuGuoQiangBingType::DICE_BOARD) { send(CG_OPEN_RICH_RANK_PANEL{game}); }
    const std::vector<RichRankRow>& getRankList() const { return ranking.ranks; }
    std::vector<RichRankRow> getEliteRankList() const;
    std::vector<RichRankRow> getjsEliteRankList() const { return getEliteRankList(); }
    int getEliteScore() const { return ranking.eliteScore; }  // who has it belongs to the elite
    int getOwnRank() const { return ranking.ownRank.rank; }
    int getOwnScore() const { return ranking.ownRank.score; }

    // Its rewards: for all, for the elite, and both together
    struct RankBonus {
        int min, max;  // ranks
        std::vector<GameTable::Bonus> bonuses;
    };
    static std::vector<RankBonus> getBonuseNormalList(int game);
    static std::vector<RankBonus> getBonuseEliteList(int game);
    static std::vector<RankBonus> getBonusejsEliteList(int game);
    static std::optional<RankBonus> getBonuseNormalByRankAndType(int game, int rank);
    static std::optional<RankBonus> getBonuseEliteByRankAndType(int game, int rank);
    static std::optional<RankBonus> getBonusejsEliteByRankAndType(int game, int rank);

    // The dice board
    static int getMNLMEventType(int block);
    static std::string getMNLMEventParam(int block);
    static std::string getMNLMEventDesc(int block);
    static std::string getMNLMPicture(int block);                               // of what waits there
    const std::vector<int>& getMNLMRoundBonus() const { return lapsRewarded; }  // rewards for laps that were taken
    bool isMNLMNeedRound() const;                                               // one waits
    static bool isMNLMHasFreeCount();
    bool isMNLMWarn() const;

    // The market patrol
    const std::vector<int>& getJSScoreBonus() const { return patrolRewarded; }  // rewards for points that were taken
    bool isJsNeedBonus() const;                                                 // one waits
    static bool isJsHasFreeCount();
    bool isJSWarn() const;
    static EffectManager::Played getXunchaEffect();

    // The lucky bags
    int getFuDaiScore() const { return bagScore; }
    using ShopItem = GCRichTravelInfoMessage::ShopItems;  // as the shop of the dice board has them
    std::vector<ShopItem> getFuDaiShopList() const;
    static EffectManager::Played getBoxEffect();

    bool isShowWarn() const { return isMNLMWarn() || isJSWarn(); }

private:
    void hearOfGames();
};
