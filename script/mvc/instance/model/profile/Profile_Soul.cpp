#include "profile/Profile_Soul.h"

#include <algorithm>

#include "Soulpower.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"

static constexpr int highestLevel = 50;

Profile_Soul::Profile_Soul() {
    lights(kHomeFuncWarnType::kSoul, [this] { return getsoulWarn(); });
    on(GC_SOUL_POWER_PANEL, [this](auto& news) {
        panel = news;
        refreshWarn(kHomeFuncWarnType::kSoul);
        emit(g_signal_FRESH_SOUL_PANEL);
    });
}

const Profile_Soul::SoulSpirit* Profile_Soul::getSoulDataByPowAndIndex(int soulPowerId, int index) const {
    const auto found = std::ranges::find_if(panel.soulSpirit,
                                            [&](const auto& spirit) { return spirit.soulPowerId == soulPowerId && spirit.index == index; });
    return found == panel.soulSpirit.end() ? nullptr : &*found;
}

// What they give

void Profile_Soul::getSoulAttrsBase(int64_t row, Attributes& sums) {
    for (const auto& [code, value] : soulpower_SoulPowerLevelUpTemplateVO.getRewardList(row)) sums[code] += value;  // also 0
}
void Profile_Soul::getTianFuAttrsBase(int64_t talent, Attributes& sums) {
    CommonUtil::addAttributes(sums, soulpower_SoulPowerTalentTemplateVO.getRewardList(talent));
}
void Profile_Soul::getSprivitAttrsBase(int64_t spirit, Attributes& sums) {
    CommonUtil::addAttributes(sums, soulpower_SoulSprivitTemplateVO.getRewardList(spirit));
}

static std::vector<AttributeLine> linesOf(int64_t row, void (*add)(int64_t, CommonUtil::Attributes&)) {
    CommonUtil::Attributes given;
    add(row, given);
    return Profile_Equip::readKeys(given);
}
std::vector<AttributeLine> Profile_Soul::getSoulAttrs(int64_t row) { return linesOf(row, getSoulAttrsBase); }
std::vector<AttributeLine> Profile_Soul::getTianFuAttrs(int64_t talent) { return linesOf(talent, getTianFuAttrsBase); }
std::vector<AttributeLine> Profile_Soul::getSprivitAttrs(int64_t spirit) { return linesOf(spirit, getSprivitAttrsBase); }

CommonUtil::Attributes Profile_Soul::getLeveUpBase(int64_t row) {
    Attributes given;
    CommonUtil::addAttributes(given, soulpower_SoulPowerLevelUpTemplateVO.getRewardList(row));
    return given;
}

CommonUtil::Attributes Profile_Soul::dataBase() const {
    Attributes sums;
    for (const auto& [id, level, isOpen, extraInfo] : panel.soulPower)
        if (level > 1) CommonUtil::addAttributes(sums, getLeveUpBase(buildSoulID(id, level)));
    return sums;
}

// Red dots

static bool hasItems(int templateId, double count) { return l_profile->bag->getItemCount(templateId) >= count; }

bool Profile_Soul::levelUpWarn(int id, int level) const {
    const auto* soulPower = findBy(panel.soulPower, &SoulPower::id, id);
    if (!soulPower) return false;
    if (soulPower->ifOpen) {
        const auto& levels = soulpower_SoulPowerLevelUpTemplateVO;
        const auto row = buildSoulID(id, level);
        return level < highestLevel && hasItems(levels.getConsumeGoodId(row), levels.getConsumeGoodCount(row));
    }
    const auto& all = soulpower_SoulPowerTemplateVO;
    const auto* before = findBy(panel.soulPower, &SoulPower::id, int64_t{id} - 1);
    return before && before->level >= all.getPreConditon(id) && hasItems(all.getNeedSoulSortId(id), all.getNeedSoulSortCount(id));
}

bool Profile_Soul::getsoulWarn() const {
    return std::ranges::any_of(panel.soulPower, [this](const auto& soulPower) { return levelUpWarn(soulPower.id, soulPower.level); });
}
