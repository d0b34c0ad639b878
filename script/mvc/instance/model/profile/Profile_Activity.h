#pragma once

#include <array>
#include <functional>
#include <map>
#include <optional>

#include "base/Value.h"
#include "engine/scene/OwnedTimer.h"
#include "network/lottery.h"
#include "network/payment.h"
#include "network/player.h"
#include "network/quest.h"
#include "profile/GmActInfo.h"
#include "profile/Store.h"

// What the lucky charm's draws of a day have earned.
struct LuckyCharm {
    struct Box {
        enum State { TAKEN = 1, CLOSED, READY };
        int id;  // the number of draws that opens it
        State gainState;
    };
    std::vector<int> receivedTemplateIds;
    int totalSilver = 0;
    bool isKnown = false;
};

struct ActivityState {
    std::map<int, GCActivityListMessage> tActivityList;  // by kActType
    std::vector<GmActInfo> gmActList;
    std::optional<GCFestivalInfoMessage> pFestivalActInfo;
    std::vector<GmActInfo> pFestivalActDetailInfo;

    bool isShowActPanel = false;              // the next list opens the hub
    std::optional<int> curGainBonusTargetId;  // the target whose reward has been asked for
    float nActMainBottomY = 0;                // where the hub's panels end
    bool activityWarnIsShow = false;

    using CheckIn = GCDailyRegiestInfoMessage::RegiestInfos;
    std::optional<CheckIn> normalCheckIn, paidCheckIn;
    GCMammonInfoMessage mammonInfo;
    std::vector<int> tFundGetBonusList;
    int nFundBuyNum = 0;
    GCFirstChargeBonusStateMessage firstChargeState;
    GCFirstChargeIdsMessage cellFirstCharge;

    bool isRaceSeen = false;
    std::array<bool, 2> luxurySeen{};  // by tier
    bool luxuryToldAsSeen = false;
    LuckyCharm tLuckyCharm;
    std::vector<GCKongmingLightsMessage::Lights> kongmingList;
    GCWeixinShareListMessage tWeiXinSharList;
};

// A tab of the hub.
struct GmActTag {
    std::string icon, subPanel;  // the module that shows the activity
    int actType, actId, mark, startTime, endTime;
    bool isArenaBonus;
    std::string activityName, actContent;
};

struct ActivityUpdate {
    int actType, actId;
};
inline constexpr Signal<ActivityUpdate> g_signal_UpdateActivity{17003};

struct MammonUpdate {
    const GCMammonInfoMessage& mammonInfo;
    const DailyDataEntry& dailyDataInfo;  // the prayers of today
};
inline constexpr Signal<MammonUpdate> g_signal_UpdateMammonInfo{17001};

inline constexpr Signal<int> g_signal_GetFundBonusSucc{17004};
inline constexpr Signal<int> g_signal_GetFundServerCount{17005};
inline constexpr Signal<> g_signal_BuyActItem{17008};

// Activities that run for a time. Some belong to a festival, which has a view of its own: the others stand in the hub.
class Profile_Activity : public Store<ActivityState> {
public:
    Profile_Activity();

    const GCActivityListMessage* getActivityMsgInfoByType(int type) const;  // null: none has come
    const ActivityStateEntry* getFirstActivity(int type) const;             // many types have only one; null: none
    int getHuLaoActState() const;                                           // of the boss of the world

    // Activities that the server has made up
    const GmActInfo* getGmActInfoById(int actId) const;  // null: there is none, or it is over
    std::vector<GmActTag> getGMActTagList() const;
    static bool isArenaBounse(const ActivityStateEntry& activity);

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

    // The daily check-in. Kind 0 is the normal one, the others are paid for.
    int getChkinState(int day, int kind) const;
    bool getNormalChkinWarn() const;
    bool getSuperChkinWarn() const;
    static bool getNewSuperChkinWarn();  // the player has not looked at the new paid one
    static bool getYShopState();         // nor at this shop

    // The treasure bowl, which prayers fill
    static void requestMammonInfo() { send(CG_MAMMON_INFO{}); }
    enum MammonGain { PRAY, TAKE_HEAP };
    static void cgGainMammon(MammonGain gainType) { send(CG_GAIN_MAMMON{gainType}); }
    bool isShowJuBaoPenWarn() const;  // full, or the player can pray
    bool isBowlFull() const;          // only then it gives something

    // The fund: rewards by level for those who bought it, and rewards for all by how many did
    const std::vector<int>& getFundGetBonusList() const { return tFundGetBonusList; }
    int getFundBuyNum() const { return nFundBuyNum; }
    bool hasGetBonus(int64_t bonusId) const;
    bool isShowSingleFoundationWarn() const;
    bool isShowQuanMinFoundationWarn() const;

    // The first top-up
    const GCFirstChargeBonusStateMessage& getFirstChargeState() const { return firstChargeState; }
    const GCFirstChargeIdsMessage& getCellFirstCharge() const { return cellFirstCharge; }

    // Red dots of more tabs
    bool isShowDinnerWarn() const;
    static bool isShowLuxuryDinnerWarn();
    bool isShowOpenServerRaceWarn() const;
    void closeOpenServerRaceWarn() { isRaceSeen = true; }
    bool isShowTianTianFanliRedWarn() const;
    int getRebateDay() const;  // of the top-up rebate, from 1 on; 0: there is none
    bool getArenaWarn() const { return arenaWarn; }
    void setAreanWarn(bool isRed) { arenaWarn = isRed; }

    // The luxury login: two tiers are sold for a time, and give a reward on each day after it
    std::vector<int64_t> getLuxurylandingLoginKey() const;  // by tier, the days whose reward was taken: bit 0 is the first
    std::array<bool, 2> getLuxurylandingWarn() const;       // by tier: the reward of today waits
    std::array<bool, 2> getLuxuryCanBuy() const;            // by tier: the player has not bought it, nor looked at it
    bool isLuxurylandingWarn() const;
    void closeLuxuryCanBuyWarn(int tier);  // the player looks at it; from 1

    // The lucky charm
    const LuckyCharm& getLuckyCharmInfo() const { return tLuckyCharm; }
    std::vector<LuckyCharm::Box> getLuckyCharmBoxes() const;  // none until the server has told which were taken
    bool checkCanGetLuckyCharmBoxGift() const;
    bool isShowLuckyCharmRedWarn() const;

    // Lanterns
    const std::vector<GCKongmingLightsMessage::Lights>& getKongMingList() const { return kongmingList; }
    void updateKongMingList(int id);  // this one has been lit
    bool isKongmingWarn() const;

    // Rewards for sharing; none where the platform has no such thing
    const GCWeixinShareListMessage& getWeiXinShareList() const { return tWeiXinSharList; }
    bool isShowWeiXinShareRedWarn() const;

    // The lottery, which costs happy coins
    bool checkLotteryWarn() const;
    void setbtnState(bool isChosen) { lottery->paysWithGold = isChosen; }  // gold may stand in for them, without asking again
    bool getbtnState() const { return lottery->paysWithGold; }
    void happyBiByToken(int cost, std::function<void()> callback) const;  // runs it if the player can pay and wants to

    using ActivityState::isShowActPanel, ActivityState::curGainBonusTargetId, ActivityState::nActMainBottomY,
        ActivityState::activityWarnIsShow;

private:
    void hearOfGifts();
    void hearOfLuck();
    void hear(const GCActivityStateMessage& change);
    void hear(const GCUpdateActivityMessage& update);
    void hear(const GCFestivalInfoMessage& festival);
    void updateEntries(const GCUpdateActivityMessage& update);
    void refreshWarns(int updatedType);
    bool isOneReached(int type) const;  // a reward of such an activity waits
    void listGmActs();
    void setFestivalActDetailInfo();
    Value getFestivalCell(std::string_view column, int64_t itemId) const;
    bool isRed(const GmActInfo& festivalAct) const;

    bool canGainFundBonus(int type, int reached) const;
    bool canExchangeMedals() const;
    bool canGainLotteryBonus() const;

    // Events come in bursts. While a timer runs, it answers for those that follow.
    ui::OwnedTimer stateTimer, updateTimer, charmTimer;
    bool arenaWarn = true;
    struct Lottery {
        std::optional<GCLotteryBaseInfoMessage> info;
        bool paysWithGold = false;
    };
    OfRole<Lottery> lottery;
};
