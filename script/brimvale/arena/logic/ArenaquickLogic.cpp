#include "ArenaquickSet.ui.h"
#include "Hero.tables.h"
#include "Item.ui.h"
#include "Rewards.ui.h"
#include "base/Json.h"
#include "base/TagEnum.h"
#include "base/Value.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/platform/Log.h"
#include "profile/HeroProperty.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Shilian.h"

class ArenaquickLogic : public ArenaquickBase {
    enum { silver = 3, arenaPoints = 12 };
    struct Sum {
        double getYinBi = 0, getjingyan = 0;
        int64_t getShengwang = 0;
        std::vector<BonusEntry> bonus;  // to be shown as icons
    };

    void setView() override {
        on(GC_SWEEP_ARENA_RESULT, [this](auto& result) { refreshView(result); });
    }
    void updateView() override {
        const auto& pieces = arg.targetMessage.sweepArenaResultPiece;
        view->text_db->setString(pieces.size());
        view->text_2val->setString(json2tableOrNull(arg.targetMessage.extraInfo)["duKangCount"].toInt());
        Sum sum;
        for (const auto& piece : pieces) {
            addDrop(sum, piece);
            addFinish(sum, piece.finishBonuses);
        }
        optimizeView(sum);
        showTrial();
        refreshView(arg.targetMessage);
    }

    // A fight that was won has the first of the drops.
    template <class Piece>
    static void addDrop(Sum& sum, const Piece& piece) {
        if (piece.winFlag < 1 || piece.winFlag > static_cast<int>(piece.battleDrops.size())) return;
        const BonusEntry& drop = piece.battleDrops[piece.winFlag - 1];
        if (drop.bonusType == TagEnum::EXP) sum.getjingyan += drop.bonusCount;
        if (drop.bonusType == TagEnum::CURRENCY && drop.bonusId == silver) sum.getYinBi += drop.bonusCount;
        if (drop.bonusType == TagEnum::CURRENCY && drop.bonusId == arenaPoints) sum.getShengwang += drop.bonusCount;
        sum.bonus.push_back(drop);
    }

    // Experience and some of the silver come in ten-thousandths of what a raid brings at the player's level.
    static void addFinish(Sum& sum, const std::vector<BonusEntry>& bonuses) {
        constexpr int partOfRaidCoin = 8;
        double experience = hero_HeroLevelUpTemplateVO.getRaidExp(l_profile->role->getLevel());
        double coin = hero_HeroLevelUpTemplateVO.getRaidCoin(l_profile->role->getLevel());
        for (const BonusEntry& bonus : bonuses) {
            if (bonus.bonusType == TagEnum::EXP) sum.getjingyan += experience *= bonus.bonusCount / 10000.;
            if (bonus.bonusType == partOfRaidCoin) sum.getYinBi += coin *= bonus.bonusCount / 10000.;
            if (bonus.bonusType != TagEnum::CURRENCY) continue;
            if (bonus.bonusId == arenaPoints) sum.getShengwang += bonus.bonusCount;
            if (bonus.bonusId != silver) continue;
            sum.getYinBi += bonus.bonusCount;
            sum.bonus.push_back(bonus);
        }
    }

    void optimizeView(const Sum& sum) {
        view->sliverVal->setString(sum.getYinBi);
        view->expVal->setString(sum.getjingyan);
        view->text_zgval->setString(sum.getShengwang);
        const double more = sum.getjingyan * l_profile->hero->getLeaderProp()[HeroProperty::expBonus] / 10000.;
        view->expVal_add->setVisible(more > 0);
        view->expVal_add->setString(l_lang->getText("Arenaquickcell1Logic0", {more}));
        view->Row_rewards->update({GlobalFunc::addUp(sum.bonus)});
    }

    void showTrial() {
        constexpr int arenaQuest = 102;
        const auto [isRunning, now, before] = l_profile->shilian->checkHasTaskOfArean();
        view->Row_trial->setVisible(isRunning);
        view->text_sl->setString(formatText("%d(%d/%d)", {now - before, now, hero_HeroGoldQuestTemplateVO.getTargetParams0(arenaQuest)}));
    }

    // Who has risen meanwhile hears it when he has seen the result, or when he closes it before.
    void refreshView(const GCSweepArenaResultMessage& result) {
        if (result.sweepArenaResultPiece.empty()) return;
        after(1.2f, [] { l_profile->role->tellNewLevel(); });
    }

    void onButton_endClick() override { close(); }
};
LOGIC(Arenaquick)
