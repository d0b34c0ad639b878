/*
 * Gives the rest of the program typed access to the daily and weekly counters. Nearly all getters
 * are thin views on one stored entry, through getDailyDataInfoByType or the private helpers
 * current, most and used. There are three ways to follow the daily counters: reading them,
 * listening for a signal, or binding a callback to one type. Reading before the server has spoken
 * is allowed and gives zeros, so a zero alone doesn't show whether a counter is used up or still
 * unknown.
 */
#pragma once

#include <optional>
#include <unordered_map>

#include "base/ReactiveTable.h"
#include "network/player.h"
#include "profile/DailyCounter.h"
#include "profile/Store.h"

// What belongs to one player. The table of observers stands outside it, in the class, because it
// has to survive a change of player.
struct CharacterState {
    using WeeklyDataEntry = GCWeeklyDataInfoMessage::WeeklyDatas;
    // By dailyDataType. A missing key means that the server hasn't told this counter yet, which
    // needShowWSResetWarn tells apart from a zero.
    std::unordered_map<int, DailyDataEntry> dailyData;
    // By weeklyDataType, apart from the daily ones because both number their types on their own.
    // No signal or binding follows these.
    std::unordered_map<int, WeeklyDataEntry> weeklyData;
};

// These signals carry no value: whoever hears one reads the counter from the store, which is
// already up to date. Except for g_signal_Daily_Data_Info, they are sent for a counter that was
// known before, not for its first value.
inline constexpr Signal<> g_signal_UPDATE_BABEL_OPEN_COUNT{46000};
inline constexpr Signal<> g_signal_UPDATE_CHALLENGE_COUNT{47058};
inline constexpr Signal<> g_signal_alliancecityext_shopcount_refresh{48015};
// Comes once for each daily message, after all its entries, even if none of them has changed. It
// is the one to use for first values, too.
inline constexpr Signal<> g_signal_Daily_Data_Info{90003};
inline constexpr Signal<> g_signal_GeneralShopRefrsh{90008};
inline constexpr Signal<> g_signale_RANK_LIKE_UPDATE{90014};
inline constexpr Signal<> g_signal_FIVE_BAGUAZHEN_BUY_TIMES_UPDATE{"FIVE_BAGUAZHEN_BUY_TIMES_UPDATE"};
inline constexpr Signal<> g_signal_fuguoqiangbing_anjinzhuanpancount_update{"fuguoqiangbing_anjinzhuanpancount_update"};
// Two separate ranges of roulette counters share this signal, so it doesn't tell which of them has
// changed.
inline constexpr Signal<> g_signal_fuguoqiangbing_colorzhuanpancount_update{"fuguoqiangbing_colorzhuanpancount_update"};

// How often the player has done, or may still do, what a day or a week limits. Most counters count down: curCount is what is left,
// and maxCount - curCount what was used. All is 0 until the server has told it.
class Profile_Character : public Store<CharacterState>, public DailyCounter {
public:
    Profile_Character();
    // Bound callbacks are called during this, with zeros for each counter that was known.
    void clear() override;
    enum WeeklyCounter { BATTLE_BOSS_ATK_TIMES = 1 };

    // The next message for the same type overwrites the entry in place, so copy it if you want to
    // compare old and new numbers.
    const DailyDataEntry& getDailyDataInfoByType(int type) const;

    // Calls back when a counter becomes another, and at once if it is known. Keep the binding for as long as you want to hear of it.
    using Binding = ReactiveTable::Binding;
    using Callback = std::function<void(const DailyDataEntry&)>;
    // A callback must cope with zeros, which it gets when the store is cleared. Letting go of the
    // result ends the calls, hence the nodiscard.
    [[nodiscard]] Binding bindDailyDataChange(int type, Callback callback, bool callNow = true);

    void printDailyDataTable(std::optional<int> type = {}) const;  // to the log, all of them or one

    // What the next purchase costs, and what several in a row cost, when so many have been made.
    static int getBuyNextCost(int type, int purchases);
    // Pass the purchases already made, as the getters based on used give them, not those that are
    // left; otherwise the price starts at the wrong step.
    static int getBuyNextCountCost(int type, int purchases, int count);

    // Heroes and generals
    const DailyDataEntry& getRecruitFreeCnt() const { return getDailyDataInfoByType(RECRUIT_FREE_COUNT); }
    // Getters that return the whole entry leave the choice to the caller: what is left, the
    // maximum, or extraInfo, which the int getters don't reach.
    const DailyDataEntry& getRecruitCountyrCount() const { return getDailyDataInfoByType(RECRUIT_COUNTRY_COUNT); }
    const DailyDataEntry& getJiangXingCount() const { return getDailyDataInfoByType(JIANGXING_COUNT); }
    int getKingOrderFreeTime() const { return current(KINGSORDER_FREE_COUNT); }
    int getKingOrderReceiveTime() const { return current(KINGSORDER_GET_COUNT); }
    int getMingjiangTime() const { return current(FAMOUS_ATTACK_COUNT); }

    // Friends, rewards of the day
    const DailyDataEntry& getJingLiTime() const { return getDailyDataInfoByType(FRIEND_DRAW_VIGOR_TIMES); }
    // Read as a state rather than a number of times: getMeiriFuliWarn lights up for anything but
    // 0.
    int getMeiriFuliState() const { return current(VIP_DAILY_BONUS); }
    bool getMeiriFuliWarn() const { return getMeiriFuliState() != 0; }
    const DailyDataEntry& getNewSignCount() const { return getDailyDataInfoByType(EXPEDITION_REGIST_COUNT); }
    int getHusongTime() const { return current(CONVOY_HELP); }

    // Board events
    int getJSFreeCount() const { return current(RICH_DISCOVER_FREE_COUNT); }
    int getJSCostCount() const { return current(RICH_DISCOVER_GOLD_COUNT); }
    int getBagSmallCount() const { return current(RICH_LUCKY_BAG_SMALL_COUNT); }
    int getBagBigCount() const { return current(RICH_LUCKY_BAG_BIG_COUNT); }
    int getMuniuLiumaFreeCount() const { return current(RICH_TRAVEL_FREE_COUNT); }
    int getMuniuliumaValueCostCount() const { return current(RICH_TRAVEL_GOLD_COUNT); }

    // Guild
    int getGuildPrayState() const { return current(DAILY_GUILD_PRAY); }
    int getGuildPrayGiftBoxState() const { return current(GUILD_PRAY_BONUS); }
    // This and the next split one counter. With a maximum of 5 and 3 left, this gives 3 and
    // getGuildHasBuyCnt gives 2.
    int getGuildCanByCnt() const { return current(GUILD_RAID_BUY_CHALLENGE_COUNT); }
    int getGuildHasBuyCnt() const { return used(GUILD_RAID_BUY_CHALLENGE_COUNT); }
    // Attacks and the purchase of attacks are separate counters, so buying one isn't reflected
    // here until the server sends this counter, too.
    int getLMDKAttackTimes() const { return current(GUILD_CAVE_ATTACK_TIMES); }
    int getLMDKBuyTimes() const { return current(GUILD_CAVE_BUY_TIMES); }
    int getLMDKHasBuyCnt() const { return used(GUILD_CAVE_BUY_TIMES); }
    int getLMDKMaxBuyCnt() const { return most(GUILD_CAVE_BUY_TIMES); }
    int getBuildingShopFreeTime() const { return current(GUILD_BUILDING_SHOP_FREE_COUNT); }
    int getLeiTaiRewardTimes() const { return current(LEI_TAI_CHALLENGE_TIMES); }

    // Guild battlefield
    const DailyDataEntry& getBattleFieldYanWu() const { return getDailyDataInfoByType(BATTLE_FIELD_YAN_WU); }
    int getBattleFieldZhengBing() const { return current(BATTLE_FIELD_ZHENG_BING); }
    int getBattleHadZhengBingTimes() const { return used(BATTLE_FIELD_ZHENG_BING); }
    int getBattleFieldQianYi() const { return current(BATTLE_FIELD_QIAN_YI); }
    int getBattleFieldBuyYanWuLing() const { return current(BATTLE_FIELD_BUY_YAN_WU); }
    int getBattleHadBuyYanWuTimes() const { return used(BATTLE_FIELD_BUY_YAN_WU); }
    const DailyDataEntry& getBattleFieldShiLian() const { return getDailyDataInfoByType(BATTLE_FIELD_SHI_LIAN); }

    // Stages and towers
    int getWsResetTime() const { return current(KINGDOM_RESET); }
    int getWsMaxResetCount() const { return most(KINGDOM_RESET); }
    // False as well while the counter is unknown or the function isn't open yet.
    bool needShowWSResetWarn() const;  // none is used yet
    int getCampResetTime() const { return current(CAMP_RESET_TIMES); }
    int getCampMaxResetCount() const { return most(CAMP_RESET_TIMES); }
    // The plays that are left. The three after getXiaoRenCanBuyCnt's counter deal with buying
    // more, not with playing.
    int getXiaoRenCnt() const { return current(FLAG_GAME_TIME); }
    int getXiaoRenCanBuyCnt() const { return current(FLAG_GAME_BUY_TIME); }
    int getXiaoRenHasBuyCnt() const { return used(FLAG_GAME_BUY_TIME); }
    int getXiaoRenMaxCnt() const { return most(FLAG_GAME_BUY_TIME); }
    int getTARNAttackCnt() const { return current(FLAG_GAME_TARN_ATTACK); }
    // Left, maximum and used of one counter, while getTARNAttackCnt reads another.
    int getTARNquickResetTime() const { return current(FLAG_GAME_TARN); }
    int getTARNquickMaxResetCount() const { return most(FLAG_GAME_TARN); }
    int getTARNHasBuyCnt() const { return used(FLAG_GAME_TARN); }
    int getBABELOpenCount() const { return current(BABEL_OPEN_COUNT); }
    int getBABELMaxCount() const { return most(BABEL_OPEN_COUNT); }
    int getRequestHelpCount() const { return current(BABEL_REQUEST_HELP_COUNT); }
    int getRequestHelpMaxCount() const { return most(BABEL_REQUEST_HELP_COUNT); }
    int getHelpCount() const { return current(BABEL_HELP_COUNT); }
    int getHelpMaxCount() const { return most(BABEL_HELP_COUNT); }
    int getDovranBuyTimes() const { return current(DOVRAN_BUY_FBTIMES); }
    int getDovranHasBuyTimes() const { return used(DOVRAN_BUY_FBTIMES); }
    int getDovranFuhuoTimes() const { return current(DOVRAN_FUHUO_TIMES); }
    int getDovranHasFuhuoTimes() const { return used(DOVRAN_FUHUO_TIMES); }
    int getGumuChallengeTimes() const { return current(GUMU_CHALLENGE_TIMES); }
    int getBaGuaZhenBuyTimes() const { return current(FIVE_BAGUAZHEN_BUY_TIMES); }
    int getBaGuaZhenHadBuyTimes() const { return used(FIVE_BAGUAZHEN_BUY_TIMES); }
    int getBaGuaZhenMaxBuyTimes() const { return most(FIVE_BAGUAZHEN_BUY_TIMES); }

    // Battles between servers and countries
    int getCrossTeamBuyBonusTime() const { return used(CROSS_TEAM_BUY_BONUS_TIME); }
    int getBreachBuyCurTime() const { return current(BREACH_BONUS_TIMES); }
    int getBreachBuyBonusMaxTime() const { return most(BREACH_BONUS_TIMES); }
    int getGBRCanBuyCount() const { return current(GBR_BONUS_BUY_TIMES); }
    int getGBRHasBuyCount() const { return used(GBR_BONUS_BUY_TIMES); }
    int getGBRBonusMaxCount() const { return most(GBR_BONUS_BUY_TIMES); }
    // Challenges have one counter and the purchase of challenges another; the names differ little,
    // so look at the constant before using one of these five.
    int getAssaultCurrentChallegeTimes() const { return current(CHONG_FENG_CHALLENGE_TIME); }
    int getAssaultMaxChallegeTimes() const { return most(CHONG_FENG_CHALLENGE_TIME); }
    int getAssaultCanBuyChallegeCount() const { return current(CHONG_FENG_BUY_CHALLENGE_TIMES); }
    int getAssaultHadBuy() const { return used(CHONG_FENG_BUY_CHALLENGE_TIMES); }
    int getAssaultCanBuyMaxChallegeCount() const { return most(CHONG_FENG_BUY_CHALLENGE_TIMES); }
    const DailyDataEntry& getAssaultCanBuyResetCount() const { return getDailyDataInfoByType(CHONG_FENG_BUY_REVIVED_TIMES); }
    const DailyDataEntry& getAssaultCanGiveCount() const { return getDailyDataInfoByType(CHONGFENG_DONATE_TIMES); }
    const DailyDataEntry& getAssaultCanRequestCount() const { return getDailyDataInfoByType(CHONGFENG_REQUEST_DONATE_TIMES); }
    const DailyDataEntry& getKingHallGuessCount() const { return getDailyDataInfoByType(RANK_GUESS_FREE_COUNT); }
    const DailyDataEntry& getCurSadeBuyTimes() const { return getDailyDataInfoByType(CURSADE_BUY_TIMES); }
    int getHadBuyZTSFAtkTimes() const { return used(CURSADE_BUY_TIMES); }
    const DailyDataEntry& getCursadeFightTimes() const { return getDailyDataInfoByType(CURSADE_FIGHT_TIMES); }
    const DailyDataEntry& getXFZZChallenge() const { return getDailyDataInfoByType(XIANGFANGZHIZHAN_CHALLENGE); }
    // This is maxCount - curCount, and getXFZZHadBuyCount is curCount itself, of the same counter.
    int getXFZZChallengeBuyCount() const { return used(XIANGFANGZHIZHAN_BUY_CHALLENGE); }
    int getXFZZHadBuyCount() const { return current(XIANGFANGZHIZHAN_BUY_CHALLENGE); }
    // Used and maximum together, for a display such as 2 of 3.
    struct Use {
        int used, most;
    };
    // With a maximum of 3 and 1 left, this gives {2, 3}. Before the server has told the counter it
    // is {0, 0}.
    Use getXFZZResurgence() const { return {used(XIANGFANGZHIZHAN_RESURGENCE), most(XIANGFANGZHIZHAN_RESURGENCE)}; }
    int getInvasionBuyTimes() const { return current(INVASION_BUY_TIMES); }
    int getInvasionHadBuyTimes() const { return used(INVASION_BUY_TIMES); }
    // The only getter for a weekly counter. current, most and used look at the daily ones only and
    // can't serve it.
    const WeeklyDataEntry& getLMZCBossAtkTimes() const;

private:
    // The one way in for a daily entry: it keeps the map, the signals and the observed table in
    // step, so don't write to dailyData elsewhere.
    void hear(const DailyDataEntry& entry);
    // Expects the entry to be stored already, since listeners read it from the store.
    void announce(const DailyDataEntry& entry);
    int current(int type) const { return getDailyDataInfoByType(type).curCount; }
    int most(int type) const { return getDailyDataInfoByType(type).maxCount; }
    // Right only for counters that count down: 5 at most and 3 left make 2 used. Check which way a
    // new counter runs before building a getter on this.
    int used(int type) const { return most(type) - current(type); }

    // Keys are the types as strings. The values serve to notice changes; callbacks get their entry
    // from dailyData.
    ReactiveTable observed;  // the daily counters by type. Bindings last, whoever plays.
};
