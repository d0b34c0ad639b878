// The luxury login, as Profile_Activity knows it.
#include <algorithm>

#include "base/Json.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile_Activity.h"

namespace {

struct Tier {
    bool isBought;
    int64_t takenDays;
    bool isTaken(int day) const { return day > 32 || takenDays >> (day - 1) & 1; }
};

struct LuxuryLogin {
    explicit LuxuryLogin(const Profile_Activity& activities) {
        const auto* list = activities.getActivityMsgInfoByType(kActType::LUXURY_LOGIN);
        if (!list || list->activityTempList.empty() || list->activityList.empty()) return;
        auto targets = list->activityList.front().targetList;
        if (targets.size() < 2) return;
        std::ranges::sort(targets, {}, &ActivityTargetState::targetId);
        targets.resize(2);
        for (const auto& target : targets) tiers.push_back({target.curState != 0, json2tableOrNull(target.extraInfo)["2"].toInt()});
        day = CommonUtil::getDaysDistance(list->activityTempList.front().endTime);
    }
    std::vector<Tier> tiers;  // two, or none: there is no luxury login
    int day = 0;              // after the sale, from 1
};

}  // namespace

std::vector<int64_t> Profile_Activity::getLuxurylandingLoginKey() const {
    std::vector<int64_t> keys;
    for (const auto& tier : LuxuryLogin(*this).tiers) keys.push_back(tier.takenDays);
    return keys;
}

std::array<bool, 2> Profile_Activity::getLuxurylandingWarn() const {
    const LuxuryLogin login(*this);
    std::array<bool, 2> waits{};
    for (size_t i = 0; i < login.tiers.size(); ++i)
        waits[i] = login.day > 0 && login.tiers[i].isBought && !login.tiers[i].isTaken(login.day);
    return waits;
}

std::array<bool, 2> Profile_Activity::getLuxuryCanBuy() const {
    const LuxuryLogin login(*this);
    std::array canBuy{!luxurySeen[0], !luxurySeen[1]};
    for (size_t i = 0; i < login.tiers.size(); ++i)
        if (login.day > 0 || login.tiers[i].isBought) canBuy[i] = false;
    return canBuy;
}

bool Profile_Activity::isLuxurylandingWarn() const {
    constexpr std::array none{false, false};
    if (LuxuryLogin(*this).tiers.empty()) return false;
    return getLuxurylandingWarn() != none || getLuxuryCanBuy() != none;
}

void Profile_Activity::closeLuxuryCanBuyWarn(int tier) {
    if (tier != 1 && tier != 2) return;
    luxurySeen[tier - 1] = true;
    if (getLuxuryCanBuy() != std::array{false, false} || std::exchange(luxuryToldAsSeen, true)) return;
    refreshWarn(kHomeFuncWarnType::kActivity);
}
