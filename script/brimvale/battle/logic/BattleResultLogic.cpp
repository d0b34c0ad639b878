#include "BattleResult.ui.h"
#include "Item.ui.h"
#include "base/Services.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/language/Lang.h"

class BattleResultLogic : public BattleResultBase {
    void updateView() override {
        const GCBattleResultMessage& result = arg.end.result;
        view->Txt_result->setString(l_lang->getText(result.victoryType ? "BattleResultLogic1" : "BattleResultLogic0"));
        view->Txt_rank->setVisible(result.battleSmallType == kBattleSmallType::PVP_ARENA);
        view->Txt_rank->setString(rankChange(result.extraInformation));
        view->Row_bonuses->removeAllChildren();
        for (const BonusEntry& bonus : result.finishBonuses) view->Row_bonuses->addChild(GlobalFunc::getItemView(bonus));
    }

    // Of a fight in the arena: the ranks before and after it.
    static std::string rankChange(const std::vector<int>& ranks) {
        const bool rises = ranks.size() == 2 && ranks[1] < ranks[0];
        return rises ? l_lang->getText("BattleResultLogic2", {ranks[0], ranks[1]}) : l_lang->getText("BattleResultLogic3");
    }

    void onBtn_okClick() override {
        close();
        Profile_Battle::destoryModule();
    }
};
LOGIC(BattleResult)
