#include <algorithm>
#include <numeric>
#include <optional>

#include "BattleView.ui.h"
#include "Skill.tables.h"
#include "base/Services.h"
#include "brimvale/battle/model/Fight.h"
#include "brimvale/battle/model/Place.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/Sound/SoundEnum.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "mvc/instance/command/Command.h"

class BattleViewLogic : public BattleViewBase {
    static constexpr float rideTime = 0.25f, restTime = 0.35f, pauseTime = 1;  // seconds at the usual speed

    std::optional<Fight> fight;
    std::vector<BattleFighterControl*> fighters[2];  // attackers and defenders
    std::vector<int> healths[2];                     // as they are seen
    double mostHealth[2] = {};
    size_t moment = 0;  // each blow has two: somebody rides up to his enemy, and hits him
    float left = pauseTime;
    int speed = 1;
    bool isReported = false;

    size_t lastMoment() const { return 2 * fight->blows.size(); }
    int ownSide() const { return arg.start.info.side == 1 ? 1 : 0; }

    void updateView() override {
        if (fight) return;
        const GCBattleVsInfoMessage& info = arg.start.info;
        l_loadingView->removeLoading();
        view->Img_ground->loadTexture(formatText("image/ui/battle/background%d.png", {info.backGround}));
        l_soundMananegr->playBackgroundMusic(
            Profile_Battle::checkIsPvpBattle(info.battleType) ? SoundEnum::BATTLE_SCENE_PVP : SoundEnum::BATTLE_SCENE_PVE, true);
        fight.emplace(info.attackerAndDefender, info.randomSeed);
        for (size_t side = 0; side < std::min<size_t>(2, info.attackerAndDefender.size()); ++side)
            for (const BattleUnit& unit : info.attackerAndDefender[side].battleUnits) addFighter(static_cast<int>(side), unit);
        view->Btn_speed->setVisible(arg.start.maxSpeed > 1);
        showState(1);
        view->run(ui::eachFrame([this](float seconds) { play(seconds); }));
    }

    // The row that is farther away is smaller and lies behind.
    void addFighter(int side, const BattleUnit& unit) {
        const bool isEnemy = side != ownSide();
        const Place place(unit.postion);
        const float fromMiddle = 110.f + 125 * place.column + 25 * place.row;
        auto* fighter = create(BattleFighter{unit, isEnemy});
        view->Node_field->addChild(fighter, place.row);
        fighter->setAnchorPoint({0.5f, 0});
        fighter->setScale(0.74f + 0.08f * place.row);
        fighter->setPosition(480 + (isEnemy ? fromMiddle : -fromMiddle), 284.f - 104 * place.row);
        fighters[side].push_back(fighter);
        healths[side].push_back(unit.hpCur);
        mostHealth[side] += unit.hpMax;
    }

    void play(float seconds) {
        if (isReported || l_command->getModuleByName("BattlePause")) return;
        left -= seconds * speed;
        if (left > 0) return;
        if (moment == lastMoment()) return report();
        const Fight::Blow& blow = fight->blows[moment / 2];
        moment++ % 2 == 0 ? ride(blow) : hit(blow);
    }

    void ride(const Fight::Blow& blow) {
        auto* from = fighters[blow.side][blow.from];
        const auto* target = fighters[blow.other][blow.hits[0].target];
        if (blow.other != blow.side) from->logic->strike(target->getPosition() - from->getPosition(), rideTime / speed);
        if (blow.skill) from->logic->shout(skill_SkillTemplateVO.getName(blow.skill));
        showState(blow.round);
        left = rideTime;
    }

    void hit(const Fight::Blow& blow) {
        for (const Fight::Hit& hit : blow.hits) {
            fighters[blow.other][hit.target]->logic->suffer(hit.damage, hit.health, blow.luck == 3);
            healths[blow.other][hit.target] = hit.health;
        }
        showState(blow.round);
        left = moment == lastMoment() ? pauseTime : restTime;
    }

    void showState(int round) {
        view->Txt_round->setString(l_lang->getText("BattleViewLogic0", {round}));
        view->Bar_own->setPercent(healthOf(ownSide()));
        view->Bar_enemy->setPercent(healthOf(1 - ownSide()));
    }

    float healthOf(int side) const {
        return static_cast<float>(100 * std::accumulate(healths[side].begin(), healths[side].end(), 0.0) / mostHealth[side]);
    }

    // The server decides what comes of it, and its answer opens the result.
    void report() {
        isReported = true;
        const bool isCross = arg.start.info.battleType == kBattleSmallType::kCorssFight;
        isCross ? send(reportAs<CG_CLIENT_CROSS_BATTLE_RESULT>()) : send(reportAs<CG_CLIENT_BATTLE_RESULT>());
    }

    template <class Request>
    Request reportAs() const {
        const GCBattleVsInfoMessage& info = arg.start.info;
        return {fight->winner, info.battleType, info.randomSeed, fight->rounds, fight->healths[0], fight->healths[1], ""};
    }

    void onBtn_speedClick() override {
        speed = speed % arg.start.maxSpeed + 1;
        view->Btn_speed->getTitle().setString(l_lang->getText("BattleViewLogic1", {speed}));
    }

    void onBtn_skipClick() override {
        if (moment == lastMoment()) return;
        moment = lastMoment();
        for (int side = 0; side < 2; ++side) {
            healths[side] = fight->healths[side];
            for (size_t i = 0; i < fighters[side].size(); ++i) fighters[side][i]->logic->showHealth(healths[side][i]);
        }
        showState(fight->rounds);
        left = pauseTime;
    }

    void onBtn_pauseClick() override { open(BattlePause{}); }
};
LOGIC(BattleView)
