#include "profile/Profile_DailyRaid.h"

#include "Consume.tables.h"
#include "Dailyraid.tables.h"
#include "base/Services.h"
#include "base/util/StringUtil.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"

static const auto& rules = dailyraid_DailyRaidDropRuleTemplateVO;

bool Profile_DailyRaid::isShowDailyRaidWarn() {
    return l_profile->character->getDailyDataInfoByType(DailyCounter::DAILY_RAID_TIMES).curCount > 0;
}

std::vector<int> Profile_DailyRaid::getLimitDailyList() {
    const auto& raids = dailyraid_DailyRaidTemplateVO;
    std::vector<int> open;
    for (const auto raid : raids.getKeyList())
        if (raids.getNeedLevel(raid) <= l_profile->role->getLevel()) open.push_back(static_cast<int>(raid));
    return open;
}

static bool isForLevel(int64_t rule, int level) {
    const auto levels = StringUtil::numbers(rules.getPeriod(rule));
    return !levels.empty() && levels.front() <= level && level <= levels.back();
}

std::map<int, Profile_DailyRaid::Reward> Profile_DailyRaid::getDailyRaidRewardList() {
    std::map<int, Reward> rewards;
    for (const int raid : getLimitDailyList())
        for (const auto rule : rules.keysWith("raidId", raid)) {
            if (!isForLevel(rule, l_profile->role->getLevel())) continue;
            const int count = static_cast<int>(rules.getBaseCount(rule));
            rewards[raid] = {.bonusType = static_cast<int>(rules.getBonusType(rule)),
                             .bonusId = static_cast<int>(rules.getBonusId(rule)),
                             .baseCount = count,
                             .maxCount = count + static_cast<int>(rules.getPeriodsExtraCount(rule, 7)),
                             .key = rule};
            break;
        }
    return rewards;
}

int Profile_DailyRaid::getBuyDailyRaidConstNum(int count) {
    return static_cast<int>(consume_DailyConsumeTemplateVO.getConsumesCost(DailyCounter::DAILY_RAID_BUY_TIMES, count));
}

std::string Profile_DailyRaid::getBattleParamTitle(int kind) {
    if (kind == kRoundNum) return l_lang->getText("Profile_DailyRaid0");
    return kind == kDamageTotalNum ? l_lang->getText("Profile_DailyRaid1") : "";
}
