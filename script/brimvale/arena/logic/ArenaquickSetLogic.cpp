#include <algorithm>

#include "ArenaquickSet.ui.h"
#include "GlobalCount.ui.h"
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
                                      view->Text_need->setString(int64_t{cost} * count);
                                  }});
    }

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
