// What Profile_Activity knows of the lucky charm, lanterns, rewards for sharing and the lottery.
#include <algorithm>

#include "Activity.tables.h"
#include "Globalyesorno.ui.h"
#include "Lottery.tables.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/enum/kWeiXinShareState.h"
#include "brimvale/language/Lang.h"
#include "network/luckyCharm.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"
#include "profile/ReachedRewards.h"

static const DailyDataEntry& drawsOfToday() { return l_profile->character->getDailyDataInfoByType(DailyCounter::LUCKY_CHARM_COUNT); }

void Profile_Activity::hearOfLuck() {
    on(GC_LUCKY_CHARM_INFO, [this](auto& charm) {
        tLuckyCharm = {charm.receivedTemplateIds, charm.totalSilver, true};
        if (!charmTimer.isRunning()) charmTimer.once(0.5, [] { refreshWarn(kHomeFuncWarnType::kActivity); });
    });

    on(GC_KONGMING_LIGHTS, [this](auto& list) {
        kongmingList = list.lights;
        // Only lanterns with status 0 are kept. updateKongMingList later sets 1 without removing
        // the entry, so the places of the others don't shift until the next message.
        std::erase_if(kongmingList, [](const auto& light) { return light.status != 0; });
    });

    on(GC_WEIXIN_SHARE_LIST, [this](auto& list) {
        // Where sharing is off the list is stored empty, which also makes GC_WEIXIN_SHARE_UPDATE
        // return at once and keeps the dot out.
        tWeiXinSharList = hostConfig.USEDSDK && WEI_XIN_SHARE_SWITCH == Switch::on ? list : GCWeixinShareListMessage{};
    });
    on(GC_WEIXIN_SHARE_UPDATE, [this](auto& update) {
        if (tWeiXinSharList.shareList.empty()) return;
        for (auto& share : tWeiXinSharList.shareList)
            if (share.id == update.id) share.status = update.status;
        refreshWarn(kHomeFuncWarnType::kActivity);
    });

    on(GC_LOTTERY_BASE_INFO, [this](auto& info) {
        lottery->info = info;
        refreshWarn(kHomeFuncWarnType::KLottery);
    });
}

// The lucky charm

std::vector<LuckyCharm::Box> Profile_Activity::getLuckyCharmBoxes() const {
    const auto& draws = activity_LuckyCharmActivityCostTemplateVO;
    // curCount is what is left of today's draws, unlike the prayers of the treasure bowl, where it
    // has to stay below maxCount. With 10 allowed and 4 left, 6 are made.
    const int made = drawsOfToday().maxCount - drawsOfToday().curCount;
    std::vector<LuckyCharm::Box> boxes;
    if (!tLuckyCharm.isKnown) return boxes;
    for (const int64_t draw : draws.getKeyList()) {
        // Draws without a bonus of their own get no box.
        if (draws.getBonusBonusType0(draw) <= 0) continue;
        const int id = static_cast<int>(draw);
        const bool isTaken = contains(tLuckyCharm.receivedTemplateIds, id);
        // Too few draws come before everything else, so a box listed as taken still shows as
        // closed. With 6 draws made, box 8 is closed, and box 5 is taken if its id is in the list
        // and ready if not.
        boxes.push_back({id, made < id ? LuckyCharm::Box::CLOSED : isTaken ? LuckyCharm::Box::TAKEN : LuckyCharm::Box::READY});
    }
    return boxes;
}

bool Profile_Activity::checkCanGetLuckyCharmBoxGift() const {
    return std::ranges::count(getLuckyCharmBoxes(), LuckyCharm::Box::READY, &LuckyCharm::Box::gainState) > 0;
}

bool Profile_Activity::isShowLuckyCharmRedWarn() const {
    // Both the function and its switch have to be on. A draw that is left lights the dot even when
    // no box is ready.
    return l_profile->common->isGameFuncOpen(kGameFuncType::ZHAO_CAI_FU) &&
           l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::LUCKY_CHARM) &&
           (drawsOfToday().curCount > 0 || checkCanGetLuckyCharmBoxGift());
}

// Lanterns

void Profile_Activity::updateKongMingList(int id) {
    if (auto* light = findBy(kongmingList, &GCKongmingLightsMessage::Lights::id, id)) light->status = 1;
}

bool Profile_Activity::isKongmingWarn() const { return findBy(kongmingList, &GCKongmingLightsMessage::Lights::status, 0); }

// Rewards for sharing

bool Profile_Activity::isShowWeiXinShareRedWarn() const {
    return WEI_XIN_SHARE_SWITCH == Switch::on && std::ranges::any_of(tWeiXinSharList.shareList, [](const auto& share) {
               return share.status == kWeiXinShareState::UNSHARE || share.status == kWeiXinShareState::FINISH;
           });
}

// The lottery

bool Profile_Activity::canExchangeMedals() const {
    const auto& goods = lottery_LotteryExchargeTemplateVO;
    // Relies on checkLotteryWarn having found info, as an empty optional must not be read. One row
    // within reach is enough, and a cost equal to the medals held counts.
    const auto& info = *lottery->info;
    return std::ranges::any_of(goods.getKeyList(), [&](int64_t id) {
        const double cost = goods.getCostCount(id);
        switch (static_cast<int>(goods.getType(id))) {
            case 1: return cost <= info.currGoldMedal;
            case 2: return cost <= info.currSilverMedal;
            case 3: return cost <= info.currBronzeMedal;
            default: return false;
        }
    });
}

// A reward for draws, or of a quest
bool Profile_Activity::canGainLotteryBonus() const {
    const auto& rewards = lottery_LotteryBackTemplateVO;
    const auto& info = *lottery->info;
    // Also to be called only after the tests in checkLotteryWarn, which make sure of both info and
    // a first activity; the pointer isn't tested again.
    return ReachedRewards::isOneReady(rewards, info.receivedBackBonusIds, info.times,
                                      [&](int64_t id) { return rewards.getLotteryCount(id); }) ||
           findBy(getFirstActivity(kActType::LOTTERY_FULI)->targetList, &ActivityTargetState::curState, kActGainStateType::FINISH);
}

bool Profile_Activity::checkLotteryWarn() const {
    const auto* activity = getFirstActivity(kActType::LOTTERY_FULI);
    if (!lottery->info || !activity) return false;
    const auto& info = *lottery->info;
    const bool isOpen = activity->actState == kActStateType::OPEN;
    if (!isOpen && activity->actState != kActStateType::STAY) return false;
    constexpr int price = 20;
    const bool canDraw = info.currTicket >= 1 && l_profile->role->getHAPPY_BI() >= price;
    // In STAY neither a draw nor the login bonus counts, but earned rewards and exchanges still
    // light the dot, so the brackets matter. While open, 1 ticket and 20 coins are enough to draw,
    // 1 ticket and 19 are not.
    return (isOpen && (canDraw || info.loginBonusStatus == 1)) || canGainLotteryBonus() || canExchangeMedals();
}

void Profile_Activity::happyBiByToken(int cost, std::function<void()> callback) const {
    // With a cost of 50 and 30 coins, 20 are missing, and gold stands in for them one for one.
    const int missing = cost - l_profile->role->getHAPPY_BI();
    if (missing <= 0) return callback();
    // Gold is compared when this runs and not when it is made, as the amount may change while the
    // dialog is open. Too little opens GlobalGoBuy and the callback isn't run. No coins or gold
    // are taken off here.
    const auto pay = [missing, callback = std::move(callback)] { l_profile->role->getGold() < missing ? open("GlobalGoBuy") : callback(); };
    if (getbtnState()) return pay();
    open(LotteryBuyHLB1{l_lang->getText("Profile_Activity2", {missing, missing}), pay});
}
