#include "BattleResult.ui.h"
#include "Item.ui.h"
#include "Stars.ui.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/global/model/GlobalFunc.h"

using Kind = kBattleSmallType;

// Whoever falls against these has done his part: the next one finds them weaker.
static bool keepsWounds(int enemy) { return enemy == Kind::kGuildRaid || enemy == Kind::kRebel || enemy == Kind::kTiger; }

class BattleResultLogic : public BattleResultBase {
    void updateView() override {
        const GCBattleResultMessage& result = arg.end.result;
        view->pingxing->logic->updateUI(result.victoryType, arg.end.crossTeam.has_value());
        const bool hasHurt = !result.victoryType && keepsWounds(result.battleSmallType);
        if (hasHurt) l_lang->setString(view->pingxing->Text_result, "BattleResultLogic5");
        view->tisheng->setVisible(!result.victoryType && !hasHurt);
        view->Rays->setVisible(result.victoryType);
        view->Node_stars->setVisible(result.showStar);
        showStars(result.star);
        if (const auto& team = arg.end.crossTeam)
            view->Text_pingjia->setString(l_lang->getText("BattleResultLogic4", {team->score, team->honor}));
        else
            showChange(result);
        view->Row_bonuses->removeAllChildren();
        for (const BonusEntry& bonus : GlobalFunc::addUp(result.finishBonuses)) view->Row_bonuses->addChild(GlobalFunc::getItemView(bonus));
    }

    // The one in the middle stands out above the others.
    void showStars(int count) {
        view->Node_stars->update({static_cast<double>(count), 3});
        view->Node_stars->Row_stars->setSide(0);
        view->Node_stars->Row_stars->getChildren()[1]->setScale(1.4f);
        view->Node_stars->setContentSize(view->Node_stars->Row_stars->getContentSize());
    }

    // Of a fight for ranks or score: what the player had before it, and has now.
    void showChange(const GCBattleResultMessage& result) {
        const int kind = result.battleSmallType;
        const bool isScore = kind == Kind::CROSS_CONTEND_SCORE_MATCH;
        const bool isRank = kind == Kind::PVP_ARENA || kind == Kind::CROSS_CONTEND_CHAMPTIONSHIP_BATTLE;
        const bool isKnown = (isScore || isRank) && result.extraInformation.size() == 2;
        view->Text_pingjia->setVisible(isKnown);
        if (!isKnown) return;
        const int before = result.extraInformation[0], now = result.extraInformation[1];
        const bool isBetter = isScore ? now > before : now < before;
        const char* better = isScore ? "BattleResultLogic2" : "BattleResultLogic0";
        const char* same = isScore ? "BattleResultLogic3" : "BattleResultLogic1";
        view->Text_pingjia->setString(isBetter ? l_lang->getText(better, {before, now}) : l_lang->getText(same));
    }

    void onBtn_okClick() override {
        close();
        Profile_Battle::destoryModule();
    }
};
LOGIC(BattleResult)
