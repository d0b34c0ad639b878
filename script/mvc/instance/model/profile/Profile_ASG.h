#pragma once

#include <functional>
#include <optional>

#include "network/countryContest.h"
#include "profile/DailyCounter.h"
#include "profile/ServerNames.h"
#include "profile/Store.h"

struct ASGState {
    using Opponent = GCContendScoreMatchOpponentInfoMessage::Opponets;
    using CountryRanks = GCContendScoreMatchTopRankListMessage::ChallengeListOfCountry;
    using Champion = GCContendEnterChimpionshipInfoMessage::ChallengeList;

    GCContendActInfoMessage actInfo;

    std::vector<Opponent> opponents;
    bool areOpponentsKnown = false;
    bool refresh = false;  // the newest opponents are others than before
    std::vector<CountryRanks> scoreMatchRankList;
    std::vector<ContendRankPlayer> top1s;  // by country
    std::vector<int> receivedIds;          // prizes that were drawn

    std::vector<Champion> challengeList;
    int selfRank = 0;    // when the challengeList came
    int newestRank = 0;  // the ranking may know a newer one
    std::vector<ContendRankPlayer> championRankList;
};
struct ASGRequests {
    std::function<void()> championCallback;
};

inline constexpr Signal<> g_signal_updateActInfo{38000};
inline constexpr Signal<> g_signal_updateScoreMatchOpponents{38001};
inline constexpr Signal<> g_signal_scoreMatchRankList{38002};
inline constexpr Signal<> g_signal_scoreMatchTop1s{38003};
inline constexpr Signal<> g_signal_invited{38004};
inline constexpr Signal<> g_signal_onDrawPrize{38005};
inline constexpr Signal<> g_signal_onChosenCountry{38006};
inline constexpr Signal<> g_signal_updateChampionMatchInfo{38010};
inline constexpr Signal<> g_signal_championRankList{38011};

// The contest of the countries, between players of all servers. First comes the score match, where each fights for his country and
// prizes wait for a number of wins, then the championship of the best and the invited.
class Profile_ASG : public Store<ASGState, ASGRequests>, DailyCounter {
public:
    Profile_ASG();

    bool isFuncOpen() const;     // for the player
    bool isBigFuncOpen() const;  // for everybody
    const GCContendActInfoMessage& getActInfo() const { return actInfo; }
    enum Phase { SCORE_MATCH = 2, CHAMPIONSHIP = 4, OVER };
    int getPhase() const { return actInfo.phase + 1; }
    void requestOpenPanel() { send(CG_CONTEND_OPEN_ACT_PANEL{}); }

    // The player
    int getCountry() const;  // 1 to 4; 0: not chosen yet
    std::string getCountryName() const;
    int getScore() const;
    int getMedal() const;
    int getScoreMatchRank() const;
    void requestChooseCountry(int country) { send(CG_CONTEND_CHOOSE_COUNTRY{country}); }

    // Score match
    const std::vector<Opponent>& getScoreMatchOpponents() const { return opponents; }
    bool needRefresh() const { return refresh; }
    void requestOpenScoreMatch() { send(CG_CONTEND_ENTER_SCORE_MATCH{}); }
    void requestRefreshOpponents() { send(CG_CONTEND_DUEL_REFRESH_OPPONENT{}); }
    void requestUpdateScoreMatch() { requestRefreshOpponents(); }
    void requestScoreMatchAttack(int index) { send(CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT{index}); }
    void requestBuyScoreMatchCount(int challageType, int buyCount) { send(CG_CONTEND_BUY_CHALLAGE_COUNT{challageType, buyCount}); }
    static int getWinScore(double power);

    const std::vector<CountryRanks>& getScoreMatchRankList() const { return scoreMatchRankList; }
    const ContendRankPlayer* getScoreMatchRankPlayer(int64_t charId, int country) const;
    void requestScoreMatchRank() { send(CG_CONTEND_SCORE_MATCH_TOP_RANK_LIST{}); }
    const std::vector<ContendRankPlayer>& getScoreMatchTop1s() const { return top1s; }
    const ContendRankPlayer* getTopDataByCountry(int country) const;
    void requestTop1s() { send(CG_CONTEND_SCORE_MATCH_COUNTRY_TOP_ONE{}); }

    bool havePrizeCanDraw() const;
    bool haveGottenPrize(int id) const;
    void requireGetPrize(int id) { send(CG_CONTEND_DRAW_WIN_COUNT_BONUS{id}); }

    // Championship
    const ASGState& getChampionMatchInfo() const { return *this; }  // challengeList, selfRank, championRankList
    const std::vector<Champion>& getChampionMatchChallengeList() const { return challengeList; }
    const Champion* getChampionMatchPlayerByRank(int rank) const;
    int getChampionRank() const { return selfRank; }  // the player's own, when these came; 0: he had none
    int getNewestChampionRank() const { return newestRank; }
    const std::vector<ContendRankPlayer>& getChampionMatchRankList() const { return championRankList; }
    const ContendRankPlayer* getChampionRankPlayer(int64_t charId) const;
    void requestOpenChampionMatch(std::function<void()> callback = nullptr);  // which is called once, when all this has come
    void requestAttackChampionMatch(int ownRank, int targetRank) { send(CG_CONTEND_CHALLENGE_CHAMPIONSHIP_RANK{ownRank, targetRank}); }
    void requestChampionMatchRankList() { send(CG_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST{}); }

    // The invitation to it, for a rank somewhere else
    bool isInvited() const;
    std::string getInvitePlace() const;
    int getInviteRank() const { return *invitation ? (*invitation)->value : 0; }

    // What a day allows: Max in all, Cur used, Remain left
    int getScoreMatchFreeRefreshMaxCount() const { return most(CROSS_CONTEND_SCORE_MATCH_REFRESH_OPPONENT); }
    int getScoreMatchFreeRefreshCurCount() const { return used(CROSS_CONTEND_SCORE_MATCH_REFRESH_OPPONENT); }
    int getScoreMatchFreeRefreshRemainCount() const { return left(CROSS_CONTEND_SCORE_MATCH_REFRESH_OPPONENT); }
    int getScoreMatchAttackMaxCount() const { return most(CROSS_CONTEND_SCORE_MATCH_ATK_COUNT); }
    int getScoreMatchAttackCurCount() const { return used(CROSS_CONTEND_SCORE_MATCH_ATK_COUNT); }
    int getScoreMatchAttackRemainCount() const { return left(CROSS_CONTEND_SCORE_MATCH_ATK_COUNT); }
    int getScoreMatchBuyMaxCount() const { return most(CROSS_CONTEND_BUY_SCORE_MATCH_ATK_COUNT); }
    int getScoreMatchBuyCurCount() const { return used(CROSS_CONTEND_BUY_SCORE_MATCH_ATK_COUNT); }
    int getScoreMatchBuyRemainCount() const { return left(CROSS_CONTEND_BUY_SCORE_MATCH_ATK_COUNT); }
    int getScoreMatchWinTime() const { return left(CONTEND_SCORE_MATCH_WIN_COUNT_TODAY); }  // this one counts up
    int getChampionMatchBuyMaxCount() const { return most(CONTEND_SCORE_BUY_CHAMPTIONSHIP_ATC_COUNT); }
    int getChampionMatchBuyCurCount() const { return used(CONTEND_SCORE_BUY_CHAMPTIONSHIP_ATC_COUNT); }
    int getChampionMatchBuyRemainCount() const { return left(CONTEND_SCORE_BUY_CHAMPTIONSHIP_ATC_COUNT); }
    int getChampionMatchAttackMaxCount() const { return most(CONTEND_CHAMPTIONSHIP_ATC_COUNT); }
    int getChampionMatchAttackCurCount() const { return used(CONTEND_CHAMPTIONSHIP_ATC_COUNT); }
    int getChampionMatchAttackRemainCount() const { return left(CONTEND_CHAMPTIONSHIP_ATC_COUNT); }

    // Red dots
    bool canShowScoreWarn() const;
    bool canShowChampionWarn() const;  // for the invited: others are refused
    bool canShowPrizeWarn() const;
    bool canShowFastPath() const;

    // The names of servers, also of those that the player can't log in to. The callback may come later.
    void getServerName(const ServerNames::Receiver& callback, int serverId) { serverNames.get(serverId, callback); }
    std::string getMyServerName() const;

private:
    void hear(const GCContendScoreMatchOpponentInfoMessage& info);
    void hear(const GCContendEnterChimpionshipInfoMessage& info);
    static int most(int counter);
    static int left(int counter);
    static int used(int counter) { return most(counter) - left(counter); }

    ServerNames serverNames;
    OfRole<std::optional<GCContendIntationLetterMessage::Letter>> invitation;
};
