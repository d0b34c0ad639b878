#include "profile/Profile_Character.h"

#include "Consume.tables.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "mvc/instance/model/signal/Signal.h"

Profile_Character::Profile_Character() {
    on(GC_DAILY_DATA_INFO, [this](const GCDailyDataInfoMessage& info) {
        for (const auto& entry : info.dailyDatas) dailyData[entry.dailyDataType] = entry;
        emit(g_signal_Daily_Data_Info);
        refreshWarn(kHomeFuncWarnType::kRecharge);
    });

    on(GC_WEEKLY_DATA_INFO, [this](const GCWeeklyDataInfoMessage& info) {
        for (const auto& entry : info.weeklyDatas) weeklyData[entry.weeklyDataType] = entry;
    });
}

void Profile_Character::clear() { Store::clear(); }

const DailyDataEntry& Profile_Character::getDailyDataInfoByType(int type) const {
    static const DailyDataEntry none;
    const auto found = dailyData.find(type);
    return found == dailyData.end() ? none : found->second;
}

Profile_Character::Binding Profile_Character::bindDailyDataChange(int type, Callback callback, bool callNow) {
    const auto tell = [this, type, callback = std::move(callback)](const TableModifyEvent&) { callback(getDailyDataInfoByType(type)); };
    return observed.bindTableModify(std::to_string(type), tell, callNow);
}

int Profile_Character::getBuyNextCost(int type, int purchases) {
    const auto& prices = consume_DailyConsumeTemplateVO;
    const auto row = std::min<int64_t>(type, prices.getKeyList().back());
    int last = 0;
    while (last < 19 && prices.getConsumesTimes(row, last + 1) > 0) ++last;
    if (last == 0) return 0;
    while (last > 0 && purchases < prices.getConsumesTimes(row, last)) --last;
    return static_cast<int>(prices.getConsumesCost(row, last));
}

int Profile_Character::getBuyNextCountCost(int type, int purchases, int count) {
    int cost = 0;
    for (int i = 0; i < count; ++i) cost += getBuyNextCost(type, purchases + i);
    return cost;
}
