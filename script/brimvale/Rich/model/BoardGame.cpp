#include "brimvale/Rich/model/BoardGame.h"

#include <algorithm>

#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/language/Lang.h"

static constexpr int prices = DailyCounter::RICH_TRAVEL_GOLD_COUNT;

int BoardGame::priceOfNext(int paid) { return Profile_Character::getBuyNextCost(prices, paid); }

int BoardGame::priceOfTen(int free, int paid) {
    const int first = paid - free;
    return Profile_Character::getBuyNextCountCost(prices, std::max(0, first), std::clamp(10 + first, 0, 10));
}

void BoardGame::countDown(ui::Text* label, long long end, std::function<void()> over) {
    if (end <= TimeUtil::getNowTimeStamp()) return over();
    TimeUtil::countdown(label, end, std::move(over), [](long long seconds) {
        return l_lang->getText("MuniuliumatMainViewLogic0", {TimeUtil::formatTimeInterval4(seconds)});
    });
}
