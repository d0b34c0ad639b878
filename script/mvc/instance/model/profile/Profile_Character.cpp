/*
 * Stores the daily and weekly counters that the server sends and spreads word of the daily ones.
 * Each daily entry goes through hear, which stores it, sends the signals for its type if it was
 * known before, and then updates the observed table, which serves the bindings. Weekly entries are
 * only stored. The price methods at the end don't touch the counters: they read a table and take
 * the number of purchases from the caller.
 */
#include "profile/Profile_Character.h"

#include "Consume.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "engine/platform/Log.h"
#include "profile/FuncHints.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

Profile_Character::Profile_Character() {
    on(GC_DAILY_DATA_INFO, [this](auto& info) {
        for (const auto& entry : info.dailyDatas) hear(entry);
        // Sent once, after all entries of the message are stored, so a listener can read several
        // counters that fit together.
        emit(g_signal_Daily_Data_Info);
        refreshWarn(kHomeFuncWarnType::kRecharge);
    });

    on(GC_WEEKLY_DATA_INFO, [this](auto& info) {
        for (const auto& entry : info.weeklyDatas) weeklyData[entry.weeklyDataType] = entry;
    });
}

void Profile_Character::clear() {
    // The types must be copied before Store::clear empties the map. Callbacks read the store, not
    // the event, so they are told only after it is empty and then see zeros.
    const auto known = dailyData;
    Store::clear();
    for (const auto& [type, entry] : known) observed.set(std::to_string(type), {});
}

void Profile_Character::hear(const DailyDataEntry& entry) {
    const int type = entry.dailyDataType;
    // insert_or_assign gives true for a new key. The first value of a counter is thus no change
    // and sends no signals of its own, but bindings hear of it below.
    const bool isNew = dailyData.insert_or_assign(type, entry).second;
    if (!isNew) announce(entry);
    observed.set(std::to_string(type),
                 Value::Map{{"curCount", entry.curCount}, {"maxCount", entry.maxCount}, {"extraInfo", entry.extraInfo}});
}

// Those who show a counter hear of its changes.
void Profile_Character::announce(const DailyDataEntry& entry) {
    // Each row covers all types from first to last, both included, so the roulette rows rely on
    // the order of the values in DailyCounter: a type put between two ends joins their range.
    static const struct {
        int first, last;
        Signal<> signal;
    } signals[] = {
        {SHOP_REFRESH, SHOP_REFRESH, g_signal_GeneralShopRefrsh},
        {RANK_LIKE, RANK_LIKE, g_signale_RANK_LIKE_UPDATE},
        {BABEL_OPEN_COUNT, BABEL_OPEN_COUNT, g_signal_UPDATE_BABEL_OPEN_COUNT},
        {GUILD_BUILDING_SHOP_FREE_COUNT, GUILD_BUILDING_SHOP_FREE_COUNT, g_signal_alliancecityext_shopcount_refresh},
        {XIANGFANGZHIZHAN_CHALLENGE, XIANGFANGZHIZHAN_CHALLENGE, g_signal_UPDATE_CHALLENGE_COUNT},
        {ANJINZHUANPANHUWEI_FREECOUNT, ANJINZHUANPANJIANGJUN_COUNT, g_signal_fuguoqiangbing_anjinzhuanpancount_update},
        {COLOUR_DARK_ROULETTE_GENERAL_FREE_COUNT, COLOUR_DARK_ROULETTE_HELP_FREE_COUNT, g_signal_fuguoqiangbing_colorzhuanpancount_update},
        {GILD_GOLD_ROULETTE_GENERAL_FREE_COUNT, FIRE_GOLD_DARK_ROULETTE_HELP_FREE_COUNT, g_signal_fuguoqiangbing_colorzhuanpancount_update},
        {FIVE_BAGUAZHEN_BUY_TIMES, FIVE_BAGUAZHEN_BUY_TIMES, g_signal_FIVE_BAGUAZHEN_BUY_TIMES_UPDATE},
    };
    const int type = entry.dailyDataType;
    for (const auto& [first, last, signal] : signals)
        if (first <= type && type <= last) emit(signal);

    // This only puts the warning out; a count of 1 or more leaves it as it is.
    if (type == DAILY_RAID_TIMES && entry.curCount < 1) CommonUtil::refreshHomeFuncWarn(kHomeFuncWarnType::kDailyRaid, false);
    if (type == MAMMON_COUNT) refreshWarn(kHomeFuncWarnType::kActivity);
    if (type == GOD_HERO_BOOK_CHALLENGE_TIME || type == GOD_HERO_BOOK_FREE_RECRUIT_TIME) refreshWarn(kHomeFuncWarnType::KShenJiang);
}

const DailyDataEntry& Profile_Character::getDailyDataInfoByType(int type) const { return valueOf(dailyData, type); }

const GCWeeklyDataInfoMessage::WeeklyDatas& Profile_Character::getLMZCBossAtkTimes() const {
    return valueOf(weeklyData, BATTLE_BOSS_ATK_TIMES);
}

bool Profile_Character::needShowWSResetWarn() const {
    // Before the server has told the counter, used is 0 - 0 = 0, too. Without contains, the
    // warning would show too early.
    return dailyData.contains(KINGDOM_RESET) && used(KINGDOM_RESET) == 0 && l_profile->common->isGameFuncOpen(kGameFuncType::kKingDom);
}

Profile_Character::Binding Profile_Character::bindDailyDataChange(int type, Callback callback, bool callNow) {
    // The event is ignored and the entry read afresh, so the callback gets the full typed entry.
    // The lambda holds this, so a binding must not outlive the store.
    const auto tell = [this, type, callback = std::move(callback)](const TableModifyEvent&) { callback(getDailyDataInfoByType(type)); };
    return observed.bindTableModify(std::to_string(type), tell, callNow);
}

void Profile_Character::printDailyDataTable(std::optional<int> only) const {
    // Without a given type, value_or returns the entry's own, and every entry matches.
    for (const auto& [type, entry] : dailyData)
        if (type == only.value_or(type)) printInfo("counter %d: %d of %d", type, entry.curCount, entry.maxCount);
}

// A price list has steps: how many purchases it takes to get there, and what each costs from then on.
int Profile_Character::getBuyNextCost(int type, int purchases) {
    const auto& prices = consume_DailyConsumeTemplateVO;
    const auto& rows = prices.getKeyList();
    if (rows.empty()) return 0;
    // Types beyond the last key share the last row.
    const auto row = std::min<int64_t>(type, rows.back());
    // Looks for the last step, up to 19, with a number of purchases above 0. Step 0 is the
    // starting price and isn't checked.
    int step = 0;
    while (step < 19 && prices.getConsumesTimes(row, step + 1) > 0) ++step;
    // A row with no step after the starting one costs 0.
    if (step == 0) return 0;
    while (step > 0 && purchases < prices.getConsumesTimes(row, step)) --step;
    // If steps 0, 1 and 2 begin at 0, 3 and 5 purchases and cost 10, 20 and 50, then after 4
    // purchases the search goes down from step 2 to step 1 and gives 20.
    return static_cast<int>(prices.getConsumesCost(row, step));
}

int Profile_Character::getBuyNextCountCost(int type, int purchases, int count) {
    int cost = 0;
    // Each purchase is priced by itself, since a step may begin within the row. With those prices,
    // 3 more after 2 cost 10 + 20 + 20 = 50.
    for (int i = 0; i < count; ++i) cost += getBuyNextCost(type, purchases + i);
    return cost;
}
