#pragma once

#include <array>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/Signal.h"
#include "mvc/framework/OnAnswer.h"
#include "network/world.h"
#include "profile/Store.h"

inline constexpr Signal<GCWorldCityDetailMessage> g_signal_onCityDetailInfo{33003};  // when nobody waits for it
inline constexpr Signal<int> g_signal_onFinishCityDetectFight{33004};                // a city, which was scouted
inline constexpr Signal<bool> g_signal_updateWorldPoint{33006};                      // all cities; true: as they were on the last day
inline constexpr Signal<> g_signal_updateCharacter{33007};
inline constexpr Signal<> g_signal_updateGaiKuangCountryView{33008};             // a city is another, which its
inline constexpr Signal<WorldCity> g_signal_updateCityViewAfterFight{33010};     // screens hear
inline constexpr Signal<WorldCity> g_signal_onCityInfoViewMayNeedUpdate{33015};  // in this order
inline constexpr Signal<> g_signal_updateEndTime{33013};
inline constexpr Signal<> g_signal_onDestroyChoose{33014};  // a country was chosen
inline constexpr Signal<> g_signal_onCwarMsgCityDetectList{33018};
inline constexpr Signal<> g_signal_refreshKingOrders{33020};
inline constexpr Signal<> g_signal_questDetail{33022};
inline constexpr Signal<> g_signal_questState{33023};
inline constexpr Signal<> g_signal_mineState{33024};

inline constexpr Signal<int> g_signal_ChangeScope{35000};  // which players the chat shows
inline constexpr Signal<> g_signal_ClearCountryScope{35001};

struct MoveAnswer {
    bool canMove;
    int startCityId = 0, targetCityId = 0;
};

struct CwarState {
    using Country = GCChooseCountryMessage::Countries;
    using Order = GCKingsorderListMessage::Kingsorders;

    bool isInWorld = false;
    std::vector<Country> countries;
    GCCharacterWorldInfoMessage characterWorldInfo;
    GCWorldInfoListMessage worldInfoList, lastDayWorldInfoList;
    std::vector<CityDetect> cityDetectInfoList;
    std::optional<GCWorldActCountdownMessage> cwarEndData;

    GCWorldQuestStatusMessage questState;
    GCWorldQuestDetailMessage questDetail;
    std::vector<Order> kingOrerList;

    bool CWAR_IS_IN_DUEL = false;
    int CWAR_DUEL_CITY = 0;
};

struct CwarRequests {
    OnAnswer<MoveAnswer> moveCallback;
    OnAnswer<GCWorldCityDetailMessage> cityDetailCallback;
    OnAnswer<GCViewDefencersMessage> defencersCallback;
    OnAnswer<GCWorldPopNoticePanelMessage> noticePanelCallback;
    OnAnswer<> questDetailCallback;
};

// The war of three countries over the cities of a map. A player chooses his country, then goes from city to city, scouts and attacks.
// Countries, cities, rounds and what stands in their lists of parameters count from 1.
class Profile_Cwar : public Store<CwarState, CwarRequests> {
public:
    Profile_Cwar();

    // The war
    bool isInCwar() const { return isInWorld; }                                       // the player has entered the map and not left it
    bool isCwarFinished() const;                                                      // for today
    const std::vector<Country>& getSelectCountriesInfo() const { return countries; }  // those to choose from
    const GCWorldInfoListMessage& getWorldInfoList() const { return worldInfoList; }
    const GCWorldInfoListMessage& getLastWorldInfoList() const { return lastDayWorldInfoList; }
    bool isLastDay() const { return worldInfoList.lastDay; }
    const std::optional<GCWorldActCountdownMessage>& getCwarEndData() const { return cwarEndData; }
    void
    sendQuit();  // when the map is closed, also before the server has answered. Who hasn't quit enters it again after a lost connection.
    void getCwarDetail(OnAnswer<GCWorldPopNoticePanelMessage> callback);  // what has happened
    using CwarState::CWAR_IS_IN_DUEL, CwarState::CWAR_DUEL_CITY;

    // Countries and cities; null: there is no such one
    const WorldCountry* getCountryStatueByid(int country) const;
    const WorldCity* getCityStatusById(int cityId) const;
    const CityDetect* getCityDetectInfo(int cityId) const;
    size_t getAllCityCount() const { return worldInfoList.citys.size(); }
    void requireCityDetail(const CG_WORLD_CITY_DETAIL& request, OnAnswer<GCWorldCityDetailMessage> callback);
    void requestDefencers(const CG_VIEW_DEFENCERS& request, OnAnswer<GCViewDefencersMessage> callback);

    // The player. Nothing is known of him before the cities are.
    const GCCharacterWorldInfoMessage* getCharacterWorldInfo() const { return worldInfoList.citys.empty() ? nullptr : &characterWorldInfo; }
    int getCountry() const;
    int getCharacterNowCity() const;
    int getPlayerCityNow() const { return getCharacterNowCity(); }
    bool isKing() const;
    void syncCharacter() { send(CG_SYNC_CHARACTER_WORLD_INFO{}); }

    // What he does
    void sendRequestMove(const CG_REQUEST_MOVE& request) { send(request); }
    void sendStartMove(const CG_START_MOVE& request, OnAnswer<MoveAnswer> callback);
    void detect(const CG_DETECT_CITY& request) { send(request); }
    void attack(const CG_ATTACK_CITY& request) { send(request); }
    void requestDuel(const CG_WORLD_SWIPE& request);
    void buyShadow(const CG_PLACE_PHANTOM& request) { send(request); }
    void addDef(const CG_ADD_CITY_DEFPOINT& request) { send(request); }
    void upgradeDef(const CG_UPDATE_CITY_DEFLEVEL& request) { send(request); }
    void addActPoint() { send(CG_BUY_ACTION_POINTS{}); }
    void revive(const CG_WORLD_REVIVE& request) { send(request); }

    // The quest of all countries, which has rounds with a reward each
    static bool isCWarQuestBigFuncOpen();
    static bool isWorldQuestFuncOpen() { return true; }  // for whoever is in the war
    bool isWorldQuestOpen() const;                       // it runs, or its result can be seen
    bool isWorldQuestNotFinish() const;
    int getNextWorldQuestTime() const { return questState.nextQuestTime; }
    enum MissionType { cities = 1, barbarians, arrows, mine };
    int getMissionType() const { return questDetail.questType; }  // 0: not known yet
    void requireWorldQuestDetail(OnAnswer<> callback);
    struct RoundNow {
        int round;  // 0: all are over
        int maxRound, finishTime;
    };
    RoundNow getRound() const;
    bool canGetReward() const;
    struct Reward {
        int rewardRound, nowRound;
        bool isWin;
    };
    std::optional<Reward> getFirstCanGetReward() const;
    void requestBonus(int round) { send(CG_GET_WORLD_QUEST_BONUS{round}); }
    void requireGetReward(int round) { requestBonus(round); }

    // Cities
    int getTarget(int round, int country) const;
    std::array<int, 3> getMission1CityCount() const;  // of each country

    // Barbarians, in three cities
    struct BarbarianCity {
        int cityId = 0, barbarianCount = 0, maxHp = 0, curHp = 0;
    };
    BarbarianCity getBarbarianCityInfo(int place) const;

    // Arrows, which the country borrows
    std::pair<int, int> getArrowNowAndTarget() const;
    int getArrowCD() const;
    void requestBorrowArrow(int operParam) { send(CG_WORLD_QUEST_OPER{arrows, 1, operParam}); }
    void requestRefreshArrow(int operParam) { send(CG_WORLD_QUEST_OPER{arrows, 2, operParam}); }

    // The mine and its boss. Without a round under way, all is 0.
    int getMineStatus() const { return mineStatus.status; }  // 0: there is none
    static int getMineCityId();
    std::pair<int, int> getMineNowAndTarget(int country) const;  // and the most that a country has
    int getMineStatusEndTime() const { return mineParam(1); }
    int getMineWinCountry() const { return mineParam(3); }
    std::pair<int, int> getBossCurHpAndMaxHp() const { return {mineParam(5), mineParam(4)}; }
    bool shouldShowMine() const { return isWorldQuestOpen() && (getMineStatus() == 1 || getMineStatus() == 2); }
    bool shouldShowMine2() const { return isWorldQuestOpen() && getMineStatus() != 0; }
    void requestFightMineBoss() {}  // the server has no request for it

    // The king's orders: cities that his country is to attack, for a time
    std::vector<Order> getKingOrders() const;
    bool cityHasBeenTarget(int cityId) const;
    bool sendMaxOrder() const { return getKingOrders().size() >= 3; }
    static std::string getAcceptKingOrderBonus();
    void requestSendKingOrder(int cityId) { send(CG_SEND_KINGSORDER{cityId}); }
    void requestAcceptOrder(int orderId) { send(CG_KINGSORDER_OPERATION{orderId, 1}); }
    void requestRefuseOrder(int orderId) { send(CG_KINGSORDER_OPERATION{orderId, 2}); }

private:
    using Round = GCWorldQuestDetailMessage::Rounds;

    bool isTooLate() const;
    void hear(const GCWorldInfoListMessage& list);
    void hear(const WorldCity& city);
    void reconnected();
    void hearQuests();
    const Round* roundAt(int place) const;
    const Round* lastRound() const { return roundAt(static_cast<int>(questDetail.rounds.size())); }
    const Round* roundNowOr(const Round* otherwise) const;  // when all are over
    bool isOver(const Round& round) const;
    bool isRewardLeft(const Round* round) const { return round && round->bonusGet == 0; }
    int ownStatus(const Round* round) const;
    int mineParam(int place) const;

    GCMineStatusMessage mineStatus;  // the server tells it only when it changes
    OfRole<bool> hasLeft;            // from then on only the player himself opens the map
};
