#include "brimvale/asg/model/ContestPurchase.h"

#include "Contend.tables.h"
#include "Globalbuycishu.ui.h"
#include "brimvale/asg/model/ContestStage.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile.h"
#include "profile/Profile_ASG.h"

// Each purchase of the day costs more than the one before.
static int priceOf(int stage, int bought, int count) {
    const auto& prices = contend_ContendBuyAttackTimeCostTemplateVO;
    double gold = 0;
    for (const int64_t key : prices.keysWith("buyType", stage))
        if (prices.getTime(key) > bought && prices.getTime(key) <= bought + count) gold += prices.getCostGold(key);
    return static_cast<int>(gold);
}

void buyContestFights(int stage) {
    const Profile_ASG& contest = *l_profile->asg;
    const bool isScoreMatch = stage == ContestStage::scoreMatch;
    const int most = isScoreMatch ? contest.getScoreMatchBuyRemainCount() : contest.getChampionMatchBuyRemainCount();
    const int bought = isScoreMatch ? contest.getScoreMatchBuyCurCount() : contest.getChampionMatchBuyCurCount();
    buyAttempts(
        most, [stage, bought](int count) { return priceOf(stage, bought, count); },
        [stage](int count) { l_profile->asg->requestBuyScoreMatchCount(stage, count); }, {}, ASG_buycishu::module);
}
