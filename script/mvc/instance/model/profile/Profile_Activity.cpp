/*
 * Keeps the activity lists that the server sends and derives from them the tabs of the hub, the
 * details of the festival and the answers behind the red dots. A message first changes
 * tActivityList; listGmActs then rebuilds gmActList from it, and setFestivalActDetailInfo copies
 * the activities named by pFestivalActInfo into pFestivalActDetailInfo. Many checks read these
 * derived lists, so they have to be brought up to date before a dot is refreshed. An id in
 * pFestivalActDetailInfo is what divides activities of the festival from those of the hub.
 */
#include "profile/Profile_Activity.h"

#include <algorithm>
#include <utility>

#include "Item.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/activity/model/ActTabs.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "network/Session.h"
#include "network/system.h"
#include "profile/ItemCount.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

// Some of the conditions that targets have
enum Condition { REWARDS_AT_MOST = 40, TOP_UPS_MADE = 44, REWARDS_TAKEN = 45, ARENA_BONUS = 49 };

// The kinds of activities that the server makes up, and the modules that show them.
struct GmActKind {
    int type;
    const char* subPanel;
};
// Only types in this table get into gmActList, so getGMActTagList can look one up here without
// testing for null. The order of the rows is also the order of the kinds among the tabs, since
// listGmActs walks the table from top to bottom.
static constexpr GmActKind gmActKinds[] = {
    {kActType::DAILY_REGIEST, "ActGMMain"},      {kActType::ACCUMULATED_CHARGE, "ActGMMain"},
    {kActType::FUNC_JOIN_COUNT, "ActGMMain"},    {kActType::RAID_MULT_BONUS, "ActSBfuben"},
    {kActType::ARENA_MULT_BONUS, "ActSBJJC"},    {kActType::KINGDOM_MULT_BONUS, "ActSBSG"},
    {kActType::TIME_BUY, "ActGMMain"},           {kActType::PVE_ELITE_RAID_BONUS, "ActSBJingYing"},
    {kActType::SINGLE_CHARGE_WEAL, "ActGMMain"}, {kActType::LUXURY_LOGIN, "ActSLogin"},
    {kActType::KONG_MING, "ActSLuckGift"},
};

Profile_Activity::Profile_Activity() {
    using enum kHomeFuncWarnType;
    lights(kActivity, [] { return ActTabs::hasNews(); });
    lights(KFestiveActivity, [this] { return isShowFestivalActRedWarn(); });
    lights(kSevenDay, [this] { return isOneReached(kActType::SEVEN_DAY); });
    lights(KSecondWeek, [this] { return isOneReached(kActType::SEVEN_DAY_SECOND_SEASON); });
    lights(kSignIn, [this] { return getNormalChkinWarn() || getSuperChkinWarn(); });
    lights(kFirstCharge, [this] { return firstChargeState.canDraw == 1; });
    lights(kRecharge, [this] { return firstChargeState.canDraw == 1; });
    lights(KLottery, [this] { return checkLotteryWarn(); });

    on(GC_ACTIVITY_LIST, [this](auto& list) {
        tActivityList[list.activityType] = list;
        listGmActs();
        // The flag is cleared before the hub opens, so one request opens it once. gmActList is
        // already rebuilt by now.
        if (std::exchange(isShowActPanel, false)) open("ActMain");
        setFestivalActDetailInfo();
    });
    on(GC_ACTIVITY_STATE, [this](auto& change) { hear(change); });
    on(GC_UPDATE_ACTIVITY, [this](auto& update) { hear(update); });
    on(GC_FESTIVAL_INFO, [this](auto& festival) { hear(festival); });
    // After a failure no reward is being waited for any more; otherwise updateEntries would go on
    // holding back g_signal_UpdateActivity.
    on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL}, [this] { curGainBonusTargetId.reset(); });
    hearOfGifts();
    hearOfLuck();
}

void Profile_Activity::hear(const GCActivityStateMessage& change) {
    if (const auto list = tActivityList.find(change.actType); list != tActivityList.end()) {
        // All entries of the type take the new state. listGmActs has to follow, because gmActList
        // was made from the old states and an activity that reaches DUMMY must drop out of it.
        for (auto& entry : list->second.activityList) entry.actState = change.actState;
        listGmActs();
    }
    send(CG_ACTIVITY_INFO{change.actType});
    // Messages that come while the timer runs have already changed the lists above, and its
    // callback works on what it finds when it fires. Messages at 0, 0.3 and 0.6 give one refresh
    // at 1.
    if (stateTimer.isRunning()) return;
    stateTimer.once(1, [this] {
        refreshWarn(kHomeFuncWarnType::kActivity);
        setFestivalActDetailInfo();
    });
}

void Profile_Activity::hear(const GCUpdateActivityMessage& update) {
    updateEntries(update);
    if (!updateTimer.isRunning()) updateTimer.once(0.5, [this, type = update.activityType] { refreshWarns(type); });
}

void Profile_Activity::updateEntries(const GCUpdateActivityMessage& update) {
    const auto list = tActivityList.find(update.activityType);
    if (list == tActivityList.end()) return;
    list->second.extraInfo = update.extraInfo;
    std::vector<int> updated;
    for (const auto& entry : update.updateList) {
        auto* old = findBy(list->second.activityList, &ActivityStateEntry::id, entry.id);
        // An id that isn't in the stored list is skipped: an update changes entries but adds none,
        // and no signal goes out for it.
        if (!old) continue;
        *old = entry;
        updated.push_back(entry.id);
    }
    listGmActs();  // it may have ended some
    // Signals wait until the whole update is stored and gmActList is rebuilt, so a listener that
    // reads back never sees half of it. While a reward has been asked for they are held back, and
    // refreshWarns sends g_signal_BuyActItem instead.
    for (const int id : updated)
        if (!curGainBonusTargetId) emit(g_signal_UpdateActivity, ActivityUpdate{update.activityType, id});
}

void Profile_Activity::refreshWarns(int updatedType) {
    setFestivalActDetailInfo();
    refreshWarn(kHomeFuncWarnType::kActivity);
    refreshWarn(kHomeFuncWarnType::KLottery);
    if (updatedType == kActType::SEVEN_DAY) refreshWarn(kHomeFuncWarnType::kSevenDay);
    if (updatedType == kActType::SEVEN_DAY_SECOND_SEASON) refreshWarn(kHomeFuncWarnType::KSecondWeek);
    if (curGainBonusTargetId) emit(g_signal_BuyActItem);
}

const GCActivityListMessage* Profile_Activity::getActivityMsgInfoByType(int type) const { return findIn(tActivityList, type); }

const ActivityStateEntry* Profile_Activity::getFirstActivity(int type) const {
    // A type that has never come reads as an empty list. The pointer leads into the stored list,
    // which the next list of this type replaces, so use it at once and don't keep it.
    const auto& activities = valueOf(tActivityList, type).activityList;
    return activities.empty() ? nullptr : &activities.front();
}

int Profile_Activity::getHuLaoActState() const {
    const auto* boss = getFirstActivity(kActType::WORLD_BOSS);
    return boss ? boss->actState : kActStateType::DUMMY;
}

// Activities that the server has made up

void Profile_Activity::listGmActs() {
    // Built anew each time, so pointers from getGmActInfoById must not be kept beyond this call.
    gmActList.clear();
    for (const auto& kind : gmActKinds) {
        const auto& list = valueOf(tActivityList, kind.type);
        // The template and the state of an activity stand at the same index of two lists. The
        // shorter one sets the limit: with 3 templates and 2 states, the third template is left
        // out. States from DUMMY on are left out too.
        for (size_t i = 0; i < std::min(list.activityTempList.size(), list.activityList.size()); ++i)
            if (list.activityList[i].actState < kActStateType::DUMMY)
                gmActList.emplace_back(kind.type, list.activityTempList[i], list.activityList[i]);
    }
}

const GmActInfo* Profile_Activity::getGmActInfoById(int actId) const { return findBy(gmActList, &GmActInfo::actId, actId); }

bool Profile_Activity::isArenaBounse(const ActivityStateEntry& activity) {
    return std::ranges::any_of(activity.targetList,
                               [](auto& target) { return findBy(target.condList, &ActivityCondition::condKey, ARENA_BONUS); });
}

std::vector<GmActTag> Profile_Activity::getGMActTagList() const {
    std::vector<GmActTag> tags;
    for (const auto& activity : gmActList) {
        const auto* state = findBy(valueOf(tActivityList, activity.actType).activityList, &ActivityStateEntry::id, activity.actId);
        // An arena bonus shows by a condition with key 49 on any target, and is looked for only in
        // this type. Without a stored state the tab keeps the panel of its kind.
        const bool isArenaBonus = activity.actType == kActType::FUNC_JOIN_COUNT && state && isArenaBounse(*state);
        tags.push_back({.icon = "image/ui/activity/acticon/kfjj-an.png",
                        .subPanel = isArenaBonus ? "ActSBkfjs" : findBy(gmActKinds, &GmActKind::type, activity.actType)->subPanel,
                        .actType = activity.actType,
                        .actId = activity.actId,
                        .mark = activity.mark,
                        .startTime = activity.startTime,
                        .endTime = activity.endTime,
                        .isArenaBonus = isArenaBonus,
                        .activityName = activity.activityName,
                        .actContent = activity.actContent});
    }
    return tags;
}

// Red dots

bool Profile_Activity::checkGMActRedState(const GmActInfo& activity, bool festival) const {
    // Keeps the two views apart: an activity of the festival lights nothing when the hub asks, and
    // the other way round.
    if (checkIsFestivalAct(activity.actId) != festival) return false;
    // With no targets there is no single reward to look at, so being open is enough.
    if (activity.targetMsgInfo.empty()) return activity.actState == kActStateType::OPEN;
    return std::ranges::any_of(activity.targetMsgInfo, &GmActTarget::canGain);
}

static bool isAskedFor(const GmActInfo& activity, int type, int actId) {
    return activity.actType == type && (actId == 0 || activity.actId == actId);
}

bool Profile_Activity::isOneReached(int type) const {
    // Reads the stored lists and not gmActList, because the two seven-day types aren't in
    // gmActKinds and so never get there.
    for (const auto& activity : valueOf(tActivityList, type).activityList)
        if (findBy(activity.targetList, &ActivityTargetState::curState, kActGainStateType::FINISH)) return true;
    return false;
}

bool Profile_Activity::checkGMActRedWarn(int type, int actId, bool festival) const {
    return std::ranges::any_of(gmActList,
                               [&](auto& activity) { return isAskedFor(activity, type, actId) && checkGMActRedState(activity, festival); });
}

bool Profile_Activity::isShowGmLoginGiftWarn(int actId, bool festival) const {
    return checkGMActRedWarn(kActType::DAILY_REGIEST, actId, festival);
}

bool Profile_Activity::isShowAccumulatedChargeWarn(int actId, bool festival) const {
    return checkGMActRedWarn(kActType::ACCUMULATED_CHARGE, actId, festival);
}

bool Profile_Activity::isShowFuncJoinWarn(int actId, bool festival) const {
    return checkGMActRedWarn(kActType::FUNC_JOIN_COUNT, actId, festival);
}

// Each top-up earns a reward, up to a number. Whoever may still top up is told so once.
bool Profile_Activity::isShowSingleChargeWealWarn(int actId, bool festival) const {
    const bool isSeen = festival ? l_profile->common->ACT_FESTIVAL_VIEW_OPEN : l_profile->common->ACT_MAIN_VIEW_OPENED;
    const auto isRed = [isSeen](const GmActTarget& target) {
        const int most = target.getCondVal(REWARDS_AT_MOST), made = target.getCondVal(TOP_UPS_MADE),
                  taken = target.getCondVal(REWARDS_TAKEN);
        // With most 3, made 2 and taken 1 it is red, as a reward waits. With made 1 and taken 1 it
        // is red only until the view has been opened. With made 5 and taken 3 it is off, since
        // taken has reached the limit.
        return (taken != made && taken < most) || (made < most && !isSeen);
    };
    return std::ranges::any_of(gmActList, [&](auto& activity) {
        return isAskedFor(activity, kActType::SINGLE_CHARGE_WEAL, actId) && checkIsFestivalAct(activity.actId) == festival &&
               std::ranges::any_of(activity.targetMsgInfo, isRed);
    });
}

static bool hasEnough(const BonusEntry& cost) { return ShopFunc::getItemCount(cost.bonusId, cost.bonusType) >= cost.bonusCount; }

bool Profile_Activity::isShowFestivalConvertWarn() const {
    const auto canConvert = [](const GmActTarget& target) {
        // An exchange that costs nothing passes too, as all_of is true for an empty list. Having
        // exactly the amount is enough.
        return target.state.curState == kActGainStateType::FINISH && std::ranges::all_of(target.allCostInfo, hasEnough);
    };
    return std::ranges::any_of(pFestivalActDetailInfo, [&](auto& activity) {
        return activity.actType == kActType::FESTIVAL_CONVERT && std::ranges::any_of(activity.targetMsgInfo, canConvert);
    });
}

bool Profile_Activity::isRed(const GmActInfo& festivalAct) const {
    const int type = festivalAct.actType;
    switch (type) {
        case kActType::DAILY_REGIEST:
        case kActType::ACCUMULATED_CHARGE:
        // checkGMActRedWarn looks in gmActList, so an activity that is over gets no dot even
        // though its details stay in the festival.
        case kActType::FUNC_JOIN_COUNT: return checkGMActRedWarn(type, festivalAct.actId, true);
        case kActType::SINGLE_CHARGE_WEAL: return isShowSingleChargeWealWarn(festivalAct.actId, true);
        case kActType::FESTIVAL_CONVERT: return isShowFestivalConvertWarn();
        default: return false;
    }
}

bool Profile_Activity::isShowFestivalActRedWarn(int actId) const {
    return std::ranges::any_of(pFestivalActDetailInfo,
                               [&](auto& activity) { return (actId == 0 || activity.actId == actId) && isRed(activity); });
}

// The festival

void Profile_Activity::hear(const GCFestivalInfoMessage& festival) {
    pFestivalActInfo = festival;
    setFestivalActDetailInfo();
    item_ItemTemplateVO.answerInstead(
        [](std::string_view column, GameTable::Key item) { return l_profile->activity->getFestivalCell(column, item.value); });
    if (session.isServerDataSyncDone()) emit(g_signale_InitTopBtns);
}

static bool isFestivalAllowed() { return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::FESTIVAL_ACTIVITY); }

bool Profile_Activity::checkFestivalActIsOpen() const { return pFestivalActInfo && pFestivalActInfo->status == 1 && isFestivalAllowed(); }

// Status 1 passes here as well as in checkFestivalActIsOpen, 2 passes only here, and 0 passes in
// neither.
bool Profile_Activity::checkFestivalActIsOver() const { return pFestivalActInfo && pFestivalActInfo->status > 0 && isFestivalAllowed(); }

bool Profile_Activity::checkIsFestivalAct(int actId) const { return findBy(pFestivalActDetailInfo, &GmActInfo::actId, actId); }

std::optional<GmActInfo> Profile_Activity::getActInfoByTypeAndId(int type, int actId) const {
    const auto& list = valueOf(tActivityList, type);
    // When the id isn't found, place equals the size of the template list and the test below
    // returns nothing. That test also catches a template with no state at its index.
    const size_t place = std::ranges::find(list.activityTempList, actId, &ActivityTemplateEntry::actId) - list.activityTempList.begin();
    if (place >= std::min(list.activityTempList.size(), list.activityList.size())) return {};
    return GmActInfo(type, list.activityTempList[place], list.activityList[place]);
}

// An activity that has left the festival keeps its place there.
void Profile_Activity::setFestivalActDetailInfo() {
    if (!pFestivalActInfo) return;
    // A child gives the type as key and the activity's id as value. One whose list hasn't come yet
    // is passed over, and is picked up when GC_ACTIVITY_LIST brings that list and calls this
    // again.
    for (const auto& child : pFestivalActInfo->childs)
        if (const auto activity = getActInfoByTypeAndId(child.key, child.value))
            putBy(pFestivalActDetailInfo, &GmActInfo::actId, *activity);
    refreshWarn(kHomeFuncWarnType::KFestiveActivity);
}

// During a festival two items take its name and look. Null: the item is none of them, or the column stays as it is.
Value Profile_Activity::getFestivalCell(std::string_view column, int64_t itemId) const {
    const auto is = [itemId](int constant) { return itemId != 0 && itemId == l_profile->common->numberConstantValue(constant); };
    const bool isItem = is(kConstantsNumberType::FESTIVAL_ITEM);
    // The ids are tested first, so other items never get as far as the test of the festival. Only
    // past this line is pFestivalActInfo sure to have a value.
    if ((!isItem && !is(kConstantsNumberType::FESTIVAL_HIGH_ITEM)) || !checkFestivalActIsOpen()) return {};

    const auto& festival = *pFestivalActInfo;
    const auto text = [](int key) { return l_lang->getLanguageText(std::to_string(key)); };
    if (column == "iconId") return isItem ? festival.icon : festival.highIcon;
    if (column == "quality") return isItem ? festival.quality : festival.highQuality;
    if (column == "name") return text(isItem ? festival.name : festival.highName);
    if (column == "desc") return text(isItem ? festival.desc : festival.highDesc);
    return {};
}
