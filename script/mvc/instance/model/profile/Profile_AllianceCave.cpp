#include "profile/Profile_AllianceCave.h"

#include "AllianceCave.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Gong.h"
#include "profile/Profile_Role.h"

static bool isOpen() {
    const auto& common = *l_profile->common;
    return common.isGameFuncOpen(kGameFuncType::kLianMengDongKu) && common.checkSysFuncIsOpen(kSysFuncTypeSwitch::ALLIANCE_CAVE);
}

Profile_AllianceCave::Profile_AllianceCave() {
    lights(kHomeFuncWarnType::kAlliance, [this] { return isOpen() && (attackTimesWarn() || dongkuSpecialWarn() || isDongKuWarn()); });
    on(GC_GUILD_CAVE_STATUS, [this](auto& news) { status = news; });
    on(GC_GUILD_CAVE_SELF_INFO, [this](auto& info) { selfInfo = info; });
    on(GC_GUILD_CAVE_PANEL, [this](auto& news) { panel = news; });
    on(GC_GUILD_CAVE_VIEW_PRAY, [this](auto& news) { prayers[news.day] = news; });
}

static bool isGuildLit(int redPoint) { return l_profile->common->getGuildReadPoint().contains(redPoint); }

bool Profile_AllianceCave::attackTimesWarn() const { return status.status != 0 && l_profile->character->getLMDKAttackTimes() > 0; }

// Lists of the server have an entry for each day, or for each monster of a day, and may be shorter.
static int entry(const std::vector<int>& list, int number) { return 1 <= number && number <= std::ssize(list) ? list[number - 1] : 0; }

static bool hasBit(int bits, int number) { return 1 <= number && number <= 31 && bits >> (number - 1) & 1; }

int Profile_AllianceCave::getPassMark(int day) { return static_cast<int>(allianceCave_GuildCaveLevelTemplateVO.getProcess(day)); }
int Profile_AllianceCave::getProcess(int day) const {
    return 1 <= day && day <= std::ssize(panel.levels) ? panel.levels[day - 1].process : 0;
}
float Profile_AllianceCave::getPercent(int day) const {
    const int mark = getPassMark(day);
    return mark > 0 ? std::min(100.f, 100.f * getProcess(day) / mark) : 0;
}
bool Profile_AllianceCave::isReached(int day) const { return getPassMark(day) > 0 && getProcess(day) >= getPassMark(day); }

int Profile_AllianceCave::getAttackCount(int monster) const {
    const int day = monster / 100;
    return 1 <= day && day <= std::ssize(panel.levels) ? entry(panel.levels[day - 1].attackCounts, monster % 100) : 0;
}
bool Profile_AllianceCave::canQuickAttack(int monster) const { return hasBit(entry(selfInfo.attackMask, monster / 100), monster % 100); }

void Profile_AllianceCave::attack(int monster, int quickTime) {
    if (quickTime || l_profile->battle->expect()) send(CG_GUILD_CAVE_ATTACK{monster / 100, monster % 100 - 1, quickTime});
}

// Higher VIP levels may buy more.
static std::string describeLimit() {
    static constexpr struct { int vip, purchases; } steps[] = {{6, 14}, {12, 19}};
    for (const auto& step : steps)
        if (l_profile->role->getVip() < step.vip) return l_lang->getText("VIPShopItemLogic0", {step.vip, step.purchases});
    return l_lang->getText("GlobalbuycishuLogic0");
}

void Profile_AllianceCave::buyAttacks() {
    const int left = l_profile->character->getLMDKBuyTimes();
    if (left <= 0) return alert(describeLimit());
    buyAttempts(left, Profile_Gong::getLmdxCountByNum, [](int count) { send(CG_BUY_GUILD_CAVE_ATTACK_TIME{count}); });
}

void Profile_AllianceCave::openPrayers(int day) {
    if (day > std::ssize(selfInfo.bonusMask)) selfInfo.bonusMask.resize(day);  // nothing is taken, though the server hasn't said so
    send(CG_GUILD_CAVE_VIEW_PRAY{day});
}

bool Profile_AllianceCave::isPrayerBoxTaken(int day, int box) const { return hasBit(entry(selfInfo.bonusMask, day), box); }

bool Profile_AllianceCave::dongkuSpecialWarn() const {
    if (isGuildLit(12) || isGuildLit(13)) return true;
    for (int day = 1; day <= days; ++day)
        if (isReached(day) && !isBoxTaken(day)) return true;
    return false;
}

bool Profile_AllianceCave::isDongKuWarn() const {
    for (int day = 1; day <= std::ssize(panel.levels); ++day)
        if (isBonusWaiting(day)) return true;
    return false;
}

bool Profile_AllianceCave::isDayWarn(int day) const {
    const auto* known = getPrayers(day);
    const bool isPrayerFree = known && known->prayTimes == 0 && status.status != 0;
    return isReached(day) && (isPrayerFree || isBonusWaiting(day));
}

bool Profile_AllianceCave::isBonusWaiting(int day) const {
    if (isPrayerDay(day)) return isPrayerBoxWaiting(day);
    return isReached(day) && entry(selfInfo.bonusMask, day) == 0;
}

bool Profile_AllianceCave::isPrayerBoxWaiting(int day) const {
    const int reached = getPrayProcess(day);
    const auto isOpen = [&](int box) { return reached >= allianceCave_GuildCavePrayProcessTemplateVO.getProcess(day * 100 + box); };
    if (!isOpen(1)) return isGuildLit(day == 3 ? 10 : 11);
    if (day > std::ssize(selfInfo.bonusMask)) return false;
    for (int box = 1; box <= 3; ++box)
        if (isOpen(box) && !isPrayerBoxTaken(day, box)) return true;
    return false;
}
