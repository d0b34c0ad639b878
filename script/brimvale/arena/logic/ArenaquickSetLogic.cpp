#include <algorithm>

#include "ArenaquickSet.ui.h"
#include "GlobalCount.ui.h"
#include "Price.ui.h"
#include "base/Json.h"
#include "base/Value.h"
#include "brimvale/global/model/Payment.h"
#include "network/arena.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Shilian.h"

class ArenaquickSetLogic : public ArenaquickSetBase {
    static constexpr int cost = 2, coffee = 2, energyOfCoffee = 10;
    int curNum = 1;

    void updateView() override {
        view->Node_count->update({[this] { return getMaxNum(); },
                                  [this](int count) {
                                      curNum = count;
                                      showPrice();
                                  }});
    }

    // Coffee is only drunk for the energy that is missing.
    void showPrice() {
        constexpr int energy = 5;
        const int64_t need = int64_t{cost} * curNum, missing = need - l_profile->role->getJingli();
        int64_t drunk = 0;
        if (view->checkbox_01->isSelected() && missing > 0) drunk = (missing + energyOfCoffee - 1) / energyOfCoffee;
        Items price;
        if (const int64_t rest = need - drunk * energyOfCoffee; rest > 0) price = {TagEnum::CURRENCY, energy, rest};
        if (drunk > 0) price.push_back({.type = TagEnum::ITEM, .id = coffee, .count = drunk});
        view->Node_price->update({price});
    }
    void onCheckbox_01Click() override { showPrice(); }

    int getMaxNum() const {
        int64_t energy = l_profile->role->getJingli();
        if (view->checkbox_01->isSelected()) energy += l_profile->bag->getItemCount(coffee) * energyOfCoffee;
        return static_cast<int>(std::min<int64_t>(100, energy / cost));
    }

    void onBtn_fightClick() override {
        l_profile->shilian->recordoldValueQuestCond();
        const Value how = Value::Map{{"times", curNum}, {"useDuKang", view->checkbox_01->isSelected() ? 1 : 0}};
        payNow({}, GC_SWEEP_ARENA_RESULT, [&] { send(CG_SWEEP_ARENA{arg.selfRank, arg.targetRank, table2json(how)}); });
        close();
    }
};
LOGIC(ArenaquickSet)
