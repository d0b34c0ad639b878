#include <algorithm>

#include "BattleResult.ui.h"
#include "Breach.tables.h"
#include "BreachFightMain.ui.h"
#include "Person.ui.h"
#include "Rewards.ui.h"
#include "Stars.ui.h"
#include "profile/Profile_Breach.h"

class BreachFightMainLogic : public BreachFightMainBase {
    Profile_Breach& breach = *l_profile->breach;
    std::vector<BreachFighter> members, enemies;  // who still stands, the first of them fights
    int round = 0;                                // counts from 1
    size_t blow = 0;

    void updateView() override {
        gather();
        round = 0;
        view->Node_fight->setVisible(true);
        view->Node_result->setVisible(false);
        beginRound();
    }
    void gather() {
        members.clear(), enemies.clear();
        for (const auto& one : breach.getTempTeamInfor()) {
            const int health = breach.getPlayerHp(static_cast<int>(members.size()) + 1);
            members.push_back({one.icon, one.quality, one.name, one.firstAtk, health, health});
        }
        const auto& rows = breach_BreachNpcTemplateVO;
        for (const int64_t id : breach.getNpcTemplateIds()) {
            const auto health = static_cast<int64_t>(rows.getHp(id));
            enemies.push_back({static_cast<int>(rows.getModleId(id)), static_cast<int>(rows.getQuality(id)), rows.getNameKey(id),
                               static_cast<int64_t>(rows.getFirstAtk(id)), health, health});
        }
    }

    void beginRound() {
        ++round;
        if (!breach.isResultRight(round) || members.empty() || enemies.empty()) return showResult();
        blow = 0;
        view->Text_round->setString(l_lang->getText("BreachFightMainLogic0", {round}));
        view->Fighter_own->update(members.front());
        view->Fighter_enemy->update(enemies.front());
        strikeIn(0.6f);
    }
    void strikeIn(float seconds) {
        after(seconds, [this] { strike(); });
    }
    // Blows come in turn, the member's first.
    void strike() {
        if (view->Node_result->isVisible()) return;  // the player has skipped the rest
        const auto& blows = breach.getFightHurt(round);
        if (blow >= blows.size()) return endRound();
        (blow % 2 ? view->Fighter_own : view->Fighter_enemy)->logic->hit(blows[blow]);
        ++blow;
        strikeIn(0.8f);
    }
    void endRound() {
        const bool hasWon = breach.isPlayerWin(round);
        auto& losers = hasWon ? enemies : members;
        (hasWon ? members : enemies).front().left = breach.getWinerLeftHp(round);
        losers.erase(losers.begin());
        beginRound();
    }

    void showResult() {
        constexpr int most = 3;
        const int stars = breach.getResultStar();
        view->Node_fight->setVisible(false);
        view->Node_result->setVisible(true);
        view->pingxing->logic->updateUI(stars > 0, true);
        view->tisheng->setVisible(stars == 0);
        view->Node_stars->update({static_cast<double>(stars), most});
        view->Text_score->setString(breach.getScore());
        const auto won = bonuses();
        view->Row_bonuses->setVisible(!won.empty());
        view->Row_bonuses->update({won});
    }
    std::vector<BonusEntry> bonuses() const {
        constexpr int coins = 24;
        std::vector<BonusEntry> won;
        add(won, breach.getBonus());
        add(won, {TagEnum::CURRENCY, coins, breach.getBrilliant()});
        for (const auto& star : breach.getBattelResult().starBonuses)
            for (const auto& bonus : star.bonuses) add(won, bonus);
        return won;
    }
    static void add(std::vector<BonusEntry>& won, const BonusEntry& bonus) {
        if (bonus.bonusCount <= 0) return;
        for (auto& other : won)
            if (other.bonusType == bonus.bonusType && other.bonusId == bonus.bonusId) {
                other.bonusCount += bonus.bonusCount;
                return;
            }
        won.push_back(bonus);
    }

    void onButton_skipClick() override { showResult(); }
    void onBtn_okClick() override { close(); }
    void destoryModule() override { breach.setBonus({}); }  // it is shown once
};
LOGIC(BreachFightMain)

class BreachFighterLogic : public BreachFighterBase {
    void updateView() override {
        view->Card_fighter->update(
            {.icon = arg.icon, .quality = arg.quality, .name = arg.name, .power = arg.power, .isBeaten = arg.left <= 0});
        view->Bar_health->setPercent(100.f * static_cast<float>(arg.left) / static_cast<float>(std::max<int64_t>(arg.health, 1)));
    }
    void hit(int damage) override {
        if (auto* number = Profile_Breach::createHurtWorld(damage)) view->Node_hurt->addChild(number);
        arg.left = std::max<int64_t>(0, arg.left - std::max(damage, 0));
        updateView();
    }
};
LOGIC(BreachFighter)
