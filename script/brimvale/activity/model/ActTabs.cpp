#include "brimvale/activity/model/ActTabs.h"

#include <algorithm>

#include "Activity.tables.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "brimvale/activity/model/ActTarget.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"

bool ActTab::isRed() const {
    const auto& activities = *l_profile->activity;
    switch (actType) {
        case BOWL: return activities.isShowJuBaoPenWarn();
        case FUND: return activities.isShowSingleFoundationWarn() || activities.isShowQuanMinFoundationWarn();
        case SHARE: return activities.isShowWeiXinShareRedWarn();
        case LUCKY_CHARM: return activities.isShowLuckyCharmRedWarn();
        case kActType::FOOD_SUPPLY: return activities.isShowDinnerWarn() || activities.isShowLuxuryDinnerWarn();
        case kActType::KONG_MING: return activities.isKongmingWarn();
        case kActType::DAILY_REGIEST: return activities.isShowGmLoginGiftWarn(actId);
        case kActType::ACCUMULATED_CHARGE: return activities.isShowAccumulatedChargeWarn(actId);
        case kActType::FUNC_JOIN_COUNT: return isArenaBonus ? activities.getArenaWarn() : activities.isShowFuncJoinWarn(actId);
        case kActType::SINGLE_CHARGE_WEAL: return activities.isShowSingleChargeWealWarn(actId);
        case kActType::OPEN_SERVER_RACE: return activities.isShowOpenServerRaceWarn();
        case kActType::LUXURY_LOGIN: return activities.isLuxurylandingWarn();
        case kActType::TIANTIAN_FANLI: return activities.isShowTianTianFanliRedWarn();
        default: return false;
    }
}

// Neither a race that goes on nor an offer is a reward.
static bool canTakeForTopUp(int actId) {
    const GmActInfo* activity = l_profile->activity->getGmActInfoById(actId);
    return activity && std::ranges::any_of(activity->targetMsgInfo, [](const GmActTarget& target) {
               const ActTopUps topUps(target);
               return topUps.taken < std::min(topUps.made, topUps.most);
           });
}

static bool isFreeCharm() {
    const auto& draws = l_profile->character->getDailyDataInfoByType(DailyCounter::LUCKY_CHARM_COUNT);
    return draws.curCount > 0 && activity_LuckyCharmActivityCostTemplateVO.getGold(draws.maxCount - draws.curCount + 1) == 0;
}

static bool isMealLaid() { return l_profile->activity->getFirstActivity(kActType::FOOD_SUPPLY)->actState == kActStateType::OPEN; }

bool ActTab::hasReward() const {
    const auto& activities = *l_profile->activity;
    switch (actType) {
        case BOWL: return isRed() && activities.isBowlFull();
        case kActType::FOOD_SUPPLY: return activities.isShowLuxuryDinnerWarn() || (activities.isShowDinnerWarn() && isMealLaid());
        case kActType::OPEN_SERVER_RACE:
        case kActType::KONG_MING: return false;
        case kActType::FUNC_JOIN_COUNT: return !isArenaBonus && isRed();
        case kActType::SINGLE_CHARGE_WEAL: return canTakeForTopUp(actId);
        case kActType::LUXURY_LOGIN: return activities.getLuxurylandingWarn() != std::array{false, false};
        case LUCKY_CHARM: return isRed() && (isFreeCharm() || activities.checkCanGetLuckyCharmBoxGift());
        default: return isRed();
    }
}

static bool runs(int type, int switchOfIt) {
    const auto* list = l_profile->activity->getActivityMsgInfoByType(type);
    return list && !(list->activityList.empty() && list->activityTempList.empty()) && l_profile->common->checkSysFuncIsOpen(switchOfIt);
}

static std::vector<ActTab> listFixed() {
    using Switch = kSysFuncTypeSwitch;
    struct Row {
        int type;
        const char *panel, *name;
        bool isThere = true;
    };
    const auto& common = *l_profile->common;
    const bool canShare = hostConfig.USEDSDK && WEI_XIN_SHARE_SWITCH == ::Switch::on;
    const bool hasCharm = common.isGameFuncOpen(kGameFuncType::ZHAO_CAI_FU) && common.checkSysFuncIsOpen(Switch::LUCKY_CHARM);
    const Row rows[] = {
        {ActTab::BOWL, "Actscence", "ActMainLogic0"},
        {kActType::FOOD_SUPPLY, "Dinnerscence", "ActMainLogic1"},
        {ActTab::FUND, "FundMainCell", "ActMainLogic2"},
        {ActTab::GIFT_CODE, "GiftCodeMain", "ActMainLogic3"},
        {ActTab::SHARE, "ActGMMain", "ActMainLogic5", canShare},
        {kActType::OPEN_SERVER_RACE, "ActSBkfjs", "ActMainLogic4", runs(kActType::OPEN_SERVER_RACE, Switch::OPEN_SERVER_RACE)},
        {ActTab::LUCKY_CHARM, "ZhaocaifuMain", "ActMainLogic6", hasCharm},
        {ActTab::BANK, "ActCMBMain", "ActMainLogic7", CMB_ACTION == ::Switch::on},
        {kActType::TIANTIAN_FANLI, "Act7daysPay", "ActMainLogic8", runs(kActType::TIANTIAN_FANLI, Switch::TIANTIAN_GM_FANLI)},
    };
    std::vector<ActTab> tabs;
    for (const Row& row : rows)
        if (row.isThere) tabs.push_back({.actType = row.type, .activityName = l_lang->getText(row.name), .subPanel = row.panel});
    for (size_t place = 0; place < tabs.size(); ++place) tabs[place].startTime = tabs.size() - 1 - place;  // earlier than any of the server
    return tabs;
}

static std::vector<ActTab> listAll() {
    std::vector<ActTab> tabs = listFixed();
    for (GmActTag& tag : l_profile->activity->getGMActTagList())
        if (!l_profile->activity->checkIsFestivalAct(tag.actId))
            tabs.push_back(
                {tag.actType, tag.actId, std::move(tag.activityName), std::move(tag.subPanel), tag.mark, tag.startTime, tag.isArenaBonus});
    return tabs;
}

// The top-up rebate stands behind the last tab with news, whether it has any itself or not.
static void moveRebate(std::vector<ActTab>& tabs, size_t red) {
    const auto rebate = std::ranges::find(tabs, kActType::TIANTIAN_FANLI, &ActTab::actType);
    if (rebate == tabs.end()) return;
    const auto target = tabs.begin() + red;
    if (rebate < target)
        std::rotate(rebate, rebate + 1, target);
    else
        std::rotate(target, rebate, rebate + 1);
}

std::vector<ActTab> ActTabs::list() {
    std::vector<ActTab> tabs = listAll();
    if (!LOCAL_CHECKDOT_SWITCH) return tabs;
    CommonUtil::tableSort(tabs, CommonUtil::highFirst(&ActTab::isRed), CommonUtil::highFirst(&ActTab::startTime));
    moveRebate(tabs, std::ranges::count_if(tabs, &ActTab::isRed));
    return tabs;
}

bool ActTabs::hasNews() { return std::ranges::any_of(listAll(), &ActTab::hasReward); }
