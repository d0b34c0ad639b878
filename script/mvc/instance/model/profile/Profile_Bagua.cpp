/*
 * Keeps the card flip's last messages twice, as plain records for the getters and in reactiveTable
 * for screens that bind to it, and tells when a free turn is left.
 */
#include "profile/Profile_Bagua.h"

#include <algorithm>

#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "network/Layout.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Fuguoqiangbing.h"

static bool isEmpty(const BonusEntry& card) { return card.bonusType == 0 && card.bonusId == 0 && card.bonusCount == 0; }

Profile_Bagua::Profile_Bagua() {
    lights(kHomeFuncWarnType::kBagua, [] { return isShowWarn(); });
    on(GC_RICH_BASE_INFO, [this](auto& info) { reactiveTable.set("baseInfo", toValue(info)); });
    on(GC_RICH_ACT_STATUS, [this](auto& game) {
        if (game.funcType == kFuGuoQiangBingType::CARD_FLIP) reactiveTable.set("actStatusInfo", toValue(game));
    });
    on(GC_RICH_CHOOSE_CARD_INFO, [this](auto& info) {
        cards = info;
        // Blank or unshuffled cards don't overwrite bonuses, so the last turned ones outlive a new
        // deal.
        if (info.status == 1 && !info.bonus.empty() && !isEmpty(info.bonus.front())) bonuses = info.bonus;
        // Set last, so that bound screens find cards and bonuses already renewed.
        reactiveTable.set("cardInfo", toValue(info));
    });
}

ReactiveTable::Binding Profile_Bagua::bindScoreChange(Callback callback) {
    return reactiveTable.bindValueChange("baseInfo.currentScore", std::move(callback));
}

const BonusEntry& Profile_Bagua::getCardBonusById(int position) const {
    static const BonusEntry none;
    // Position 1 is place 0. Position 0 wraps round to the largest size_t and so fails the range
    // test, as negative ones do.
    const size_t place = static_cast<size_t>(position) - 1;
    return place < cards.bonus.size() ? cards.bonus[place] : none;
}

// A card counts as face down while its bonusId is 0.
int64_t Profile_Bagua::getBackCardCount() const { return std::ranges::count(cards.bonus, 0, &BonusEntry::bonusId); }

int Profile_Bagua::getBaGuaShopBuyItemCount(int id) const {
    const auto* bought = findBy(cards.buyItems, &RichBought::id, id);
    return bought ? bought->buyCount : 0;
}

bool Profile_Bagua::isShowWarn() {
    return l_profile->fuguoqiangbing->isPlayed(kFuGuoQiangBingType::CARD_FLIP) &&
           l_profile->character->getDailyDataInfoByType(DailyCounter::RICH_CHOOSE_CARD_FREE_COUNT).curCount > 0;
}
