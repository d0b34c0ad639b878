#pragma once

#include <unordered_map>

#include "base/ReactiveTable.h"
#include "network/player.h"
#include "profile/DailyCounter.h"
#include "profile/Store.h"

struct CharacterState {
    using WeeklyDataEntry = GCWeeklyDataInfoMessage::WeeklyDatas;
    std::unordered_map<int, DailyDataEntry> dailyData;
    std::unordered_map<int, WeeklyDataEntry> weeklyData;
};

// How often the player has done, or may still do, what a day or a week limits. Most counters count down: curCount is what is left,
// and maxCount - curCount what was used. All is 0 until the server has told it.
class Profile_Character : public Store<CharacterState>, public DailyCounter {
public:
    Profile_Character();
    void clear() override;

    const DailyDataEntry& getDailyDataInfoByType(int type) const;

    // Calls back when a counter becomes another, and at once if it is known. Keep the binding as long as you want to hear of it.
    using Binding = ReactiveTable::Binding;
    using Callback = std::function<void(const DailyDataEntry&)>;
    [[nodiscard]] Binding bindDailyDataChange(int type, Callback callback, bool callNow = true);

    // What the next purchase costs, and what several in a row cost, when so many have been made.
    static int getBuyNextCost(int type, int purchases);
    static int getBuyNextCountCost(int type, int purchases, int count);

private:
    int left(int type) const { return getDailyDataInfoByType(type).curCount; }
    int most(int type) const { return getDailyDataInfoByType(type).maxCount; }
    int used(int type) const { return most(type) - left(type); }

    ReactiveTable observed;  // the daily counters by type, for bindings
};
