/*
 * Merges the table of all treasures with what the server says of the player's own, and works out
 * which of them can be activated or raised. The first query fills the list from the table and
 * sends one request; the answers then pass through learn, which marks treasures as owned and sets
 * their stars. Each answer is followed by a signal and a new look at the red dot. The dots for a
 * treasure, a door and the whole feature build on each other through isShowRedDot.
 */
#include "profile/Profile_CangBaoGe.h"

#include <algorithm>

#include "Item.tables.h"
#include "Sixdoor.tables.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"

static const auto& stars = sixdoor_SixDoorUpgradeConsumeTemplateVO;

Profile_CangBaoGe::Profile_CangBaoGe() {
    lights(kHomeFuncWarnType::kpetWarn_cangbaoge, [this] { return allRedDot(); });
    // Called after learn, so that listeners and the red dot find the new stars in the store.
    const auto tell = [](const SixDoorChange& change) {
        emit(g_signal_GC_UPDATE_SIX_DOOR_TREASURE_INFO, change);
        refreshWarn(kHomeFuncWarnType::kpetWarn_cangbaoge);
    };
    on(GC_SIX_DOOR_INFO, [=, this](auto& info) {
        for (const auto& treasure : info.sixDoorInfos) learn(treasure);
        tell({true});
    });
    on(GC_UPDATE_SIX_DOOR_TREASURE_INFO, [=, this](auto& update) {
        learn(update.sixDoorInfo);
        // Star 0 is taken as a treasure just gained, which asks for a full refresh. The pointer
        // leads into the message in hand, so a listener must copy what it wants to keep.
        tell({update.sixDoorInfo.star == 0, &update.sixDoorInfo});
    });
}

bool Profile_CangBaoGe::initData() {
    // The flag is set before anything else, so the calls of initData in the other methods return
    // at once and can't ask twice.
    if (std::exchange(isAsked, true)) return false;
    const auto& table = sixdoor_SixDoorTemplateVO;
    // Filled only while empty, so that asking again wouldn't wipe what is known of owned
    // treasures. Every entry starts as not owned, with star 0.
    if (treasures.empty())
        for (const int id : table.getKeyList())
            treasures[id] = {id, static_cast<int>(table.getTypeId(id)), static_cast<int>(table.getQuality(id)),
                             static_cast<int64_t>(table.getUpgradeConsumeId(id))};
    send(CG_SIX_DOOR_INFO{});
    return true;
}

void Profile_CangBaoGe::learn(const SixDoorTreasure& treasure) {
    // A message may come before any query, and without the list from the table there would be
    // nothing to mark.
    initData();
    const auto found = treasures.find(treasure.treasureTemplateId);
    // Ids that the table doesn't have are dropped.
    if (found == treasures.end()) return;
    found->second.activate = true;
    found->second.star = treasure.star;
}

// Gives copies in order of id, so changing them doesn't reach the store. The member pointer lets
// one loop serve both door and quality.
static Profile_CangBaoGe::Treasures choose(const std::map<int, TreasureEntry>& treasures, int TreasureEntry::*member, int value) {
    Profile_CangBaoGe::Treasures chosen;
    for (const auto& [id, treasure] : treasures)
        if (treasure.*member == value) chosen.push_back(treasure);
    return chosen;
}

Profile_CangBaoGe::Treasures Profile_CangBaoGe::getSixdoorInfo(int door) {
    initData();
    return choose(treasures, &TreasureEntry::door, door);
}

Profile_CangBaoGe::Treasures Profile_CangBaoGe::getSixdoorInfoByQuality(int quality) {
    initData();
    return choose(treasures, &TreasureEntry::quality, quality);
}

const TreasureEntry* Profile_CangBaoGe::getSixdoorInfoByTemplateId(int templateId) {
    initData();
    const auto found = treasures.find(templateId);
    return found == treasures.end() ? nullptr : &found->second;
}

std::vector<AttributeLine> Profile_CangBaoGe::getAttrsById(int64_t row) { return Profile_Equip::readKeys(stars.getAddAtts(row)); }

// Red dots

static int64_t countFragments(int templateId) { return l_profile->bag->getItemCount(Profile_CangBaoGe::getSourceId(templateId)); }

int64_t Profile_CangBaoGe::getSpareFragments(int templateId, int raised) {
    const auto* treasure = getSixdoorInfoByTemplateId(raised);
    // Only the raised treasure has to keep back its own price. With 30 fragments and a price of
    // 20, it can spare 10, while another treasure with 30 can spare all of them. With 15 the
    // result is 0, not -5.
    const auto needed = treasure && templateId == raised ? stars.getOwnerFragmentCount(treasure->curid()) : 0;
    return std::max<int64_t>(countFragments(templateId) - static_cast<int64_t>(needed), 0);
}

bool Profile_CangBaoGe::isCanActivate(int templateId) {
    return countFragments(templateId) >= item_ItemTemplateVO.getComposeNeedCount(getSourceId(templateId));
}

bool Profile_CangBaoGe::isShowRedDot(int templateId) {
    const auto* treasure = getSixdoorInfoByTemplateId(templateId);
    if (!treasure) return false;
    if (!treasure->activate) return isCanActivate(templateId);

    // The row of the present star holds the price of the next. With upgradeConsumeId 1000 and star
    // 2, the price is in row 1002, and row 1003 must have attributes, else the top is reached.
    const int64_t star = treasure->curid();
    const auto spare = [&](int quality) {
        int64_t sum = 0;
        for (const auto& kind : getSixdoorInfoByQuality(quality)) sum += getSpareFragments(kind.templateid, templateId);
        return sum;
    };
    // All costs must be met together: spare fragments of quality 5 and of quality 7, the item, and
    // the treasure's own fragments. Since spare has set the latter aside, no fragment is counted
    // twice.
    return !getAttrsById(star + 1).empty() && spare(5) >= stars.getRedFragmentCount(star) &&
           spare(7) >= stars.getDarkGoldFragmentCount(star) &&
           l_profile->bag->getItemCount(stars.getCostBonusBonusId0(star)) >= stars.getCostBonusBonusCount0(star) &&
           countFragments(templateId) >= stars.getOwnerFragmentCount(star);
}

bool Profile_CangBaoGe::tabRedDot(int door) {
    return std::ranges::any_of(getSixdoorInfo(door), [this](const auto& treasure) { return isShowRedDot(treasure.templateid); });
}

bool Profile_CangBaoGe::allRedDot() {
    const auto& common = *l_profile->common;
    if (!common.isGameFuncOpen(kGameFuncType::kCangBaoGe) || !common.checkSysFuncIsOpen(kSysFuncTypeSwitch::kCangBaoGe)) return false;
    // Until the answer comes, owned treasures look as if they weren't, and fragments could light a
    // false dot. The answer refreshes the warning, which leads here again. Asking before the loop
    // also keeps the map from changing during it.
    if (initData()) return false;  // those of the player are still to come
    return std::ranges::any_of(treasures, [this](const auto& entry) { return isShowRedDot(entry.first); });
}
