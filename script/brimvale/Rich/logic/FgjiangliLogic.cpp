#include "Fgjiangli.ui.h"
#include "Rewards.ui.h"
#include "base/TagEnum.h"

class FgjiangliLogic : public FgjiangliBase {
    void updateView() override {
        auto things = arg.bonuses;
        std::erase_if(things, [](const BonusEntry& bonus) { return bonus.bonusType == TagEnum::SPECIAL_PRIZE; });
        view->ListView_1->update({things});
    }
};
LOGIC(Fgjiangli)
