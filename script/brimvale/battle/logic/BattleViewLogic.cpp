#include <algorithm>
#include <numeric>
#include <optional>

#include "BattleView.ui.h"
#include "Hero.tables.h"
#include "Item.ui.h"
#include "Npc.tables.h"
#include "Skill.tables.h"
#include "brimvale/battle/model/Fight.h"
#include "brimvale/battle/model/Place.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Settings.h"
#include "mvc/instance/Sound/SoundEnum.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_Role.h"

class BattleViewLogic : public BattleViewBase {
    static constexpr float beginTime = 0.75f, rideTime = 0.25f, restTime = 0.4f, endTime = 1;  // seconds at the usual speed

    std::optional<Fight> fight;
    std::vector<BattleFighterControl*> fighters[2];  // attackers and defenders
    std::vector<int> healths[2];                     // as they are seen
    double mostHealth[2] = {};
    size_t moment = 0;  // each blow has two: somebody rides up to his enemy, and hits him
    float left = beginTime;
    int speed = 1;
    bool isReported = false;

    static constexpr int aboveOthers = 10;  // as a z-order on the field
    ui::Sprite* edges = nullptr;
    std::vector<std::pair<BattleFighterControl*, int>> seen;  // whom the last blow was about, and where they lay before

    size_t lastMoment() const { return 2 * fight->blows.size(); }
    int ownSide() const { return arg.start.info.side == 1 ? 1 : 0; }

    void updateView() override {
        if (fight) return;
        const GCBattleVsInfoMessage& info = arg.start.info;
        const bool isOnFoot = Profile_Battle::checkIsPvpBattle(info.battleType);
        l_loadingView->removeLoading();
        // It takes the place of a small picture of the same proportions.
        view->Img_ground->loadTexture(isOnFoot ? "image/ui/battle/ring.png" : "image/ui/battle/pass.png");
        l_soundMananegr->playBackgroundMusic(isOnFoot ? SoundEnum::BATTLE_SCENE_PVP : SoundEnum::BATTLE_SCENE_PVE, true);
        fitField();
        fight.emplace(info.attackerAndDefender, info.randomSeed);
        for (size_t side = 0; side < std::min<size_t>(2, info.attackerAndDefender.size()); ++side)
            addSide(static_cast<int>(side), info.attackerAndDefender[side].battleUnits, isOnFoot);
        showLeaders();
        view->Btn_speed->setVisible(arg.start.maxSpeed > 1);
        setSpeed(static_cast<int>(std::clamp<long long>(settings().integer("fightSpeed", 1), 1, std::max(1, arg.start.maxSpeed))));
        showState(1);
        view->run(ui::eachFrame([this](float seconds) { play(seconds); }));
    }

    // The field grows with the screen.
    void fitField() {
        const auto [width, height] = view->getContentSize();
        const ui::Size field = view->Node_field->getContentSize();
        view->Node_field->setAnchorPoint({0.5f, 0});
        view->Node_field->setPosition(width / 2, 0);
        view->Node_field->setScale(std::min(width / field.width, height / field.height));
        edges = view->Node_field->addChild(new ui::Sprite("image/ui/battle/edges.png"), aboveOthers);
        edges->setPosition(field.width / 2, field.height / 2);
        edges->setScale(1.5f * field.width / edges->getPicture()->size.width, 2.2f * field.height / edges->getPicture()->size.height);
        edges->setOpacity(0);
    }

    // Enemies of the game stand in a table of their own.
    static people::Figure figureOf(const BattleUnit& unit) {
        const int key = unit.heroTemplateId;
        const auto& heroes = hero_HeroTemplateVO;
        const auto& npcs = npc_NpcTemplateVO;
        const double body = unit.heroOrNpc ? npcs.getBody(key) : heroes.getBattleBodyId(key);
        const double mount = unit.heroOrNpc ? npcs.getHorseId(key) : heroes.getRideModelId(key);
        return {.number = static_cast<int>(body), .mount = std::max(1, static_cast<int>(mount))};
    }

    void addSide(int side, const std::vector<BattleUnit>& units, bool isOnFoot) {
        const bool isEnemy = side != ownSide();
        std::vector<int> positions, numbers;
        std::vector<people::Figure> figures;
        for (const BattleUnit& unit : units) {
            positions.push_back(unit.postion);
            figures.push_back(figureOf(unit));
            numbers.push_back(figures.back().number);
        }
        const auto spots = spotsOf(positions);
        const auto steps = people::teamOf(numbers);
        for (size_t i = 0; i < units.size(); ++i) {
            figures[i].steps = steps[i];
            if (isOnFoot) figures[i].mount = 0;
            auto* fighter = create(BattleFighter{units[i], isEnemy, figures[i]});
            fighter->setAnchorPoint({0.5f, 0});
            place(fighter, spots[i], isEnemy, isOnFoot);
            fighters[side].push_back(fighter);
            healths[side].push_back(units[i].hpCur);
            mostHealth[side] += units[i].hpMax;
        }
    }

    // Who is farther away is smaller, and stands in a gap of the row before him. Mounts need more room.
    void place(BattleFighterControl* fighter, const Spot& spot, bool isEnemy, bool isOnFoot) {
        constexpr float middle = 480, farthest = 402;
        const float gap = isOnFoot ? 138 : 210, first = isOnFoot ? 140 : 150, behind = spot.inRow > 2 ? -70 : 54;
        const float nearest = spot.isNear ? first : first + behind;
        const float step = spot.inRow > 1 ? std::min(gap, (farthest - nearest) / static_cast<float>(spot.inRow - 1)) : 0;
        const float fromMiddle = nearest + step * static_cast<float>(spot.fromEnemy) + (spot.inRow == 1 && spot.isNear ? 40 : 0);
        const float size = spot.isNear ? (isOnFoot ? 1.04f : spot.inRow > 2 ? 0.74f : 0.87f) : (isOnFoot ? 0.83f : 0.63f);
        view->Node_field->addChild(fighter, spot.isNear);
        fighter->setScale(size);
        fighter->setPosition(middle + (isEnemy ? fromMiddle : -fromMiddle), (spot.isNear ? 88.f : 236.f) + 6 * (spot.fromEnemy % 2));
        liftHealth(*fighter);
    }

    // Nobody in the nearer row hides the health of those behind him.
    void liftHealth(BattleFighterControl& fighter) {
        const ui::Ref<ui::ImageView> health(fighter.Img_health);
        const float size = fighter.getScale().x, down = health->getPosition().y * size;
        health->removeFromParent();
        view->Node_field->addChild(health)->setLocalZOrder(2);
        health->setScale(size);
        health->setPosition(fighter.getPosition() + ui::Vec2{0, down});
    }

    void showLeaders() {
        const auto& role = *l_profile->role;
        view->Item_own->update({.isshowdetail = false, .icon = role.getIcon(), .quality = role.getQuality()});
        view->Txt_own->setString(role.getName());
        const auto& sides = arg.start.info.attackerAndDefender;
        const bool isKnown = sides.size() == 2 && !sides[1 - ownSide()].battleUnits.empty();
        view->Item_enemy->setVisible(isKnown);
        if (!isKnown) return;
        const auto& enemies = sides[1 - ownSide()].battleUnits;
        const auto found = std::ranges::find(enemies, 1, &BattleUnit::isLeader);
        const BattleUnit& leader = found == enemies.end() ? enemies.front() : *found;
        view->Item_enemy->update({.isshowdetail = false, .icon = figureOf(leader).number});
        if (!arg.start.opponent.empty())
            view->Txt_enemy->setString(arg.start.opponent);
        else if (leader.heroOrNpc)
            view->Txt_enemy->setString(npc_NpcTemplateVO.getName(leader.heroTemplateId));
        else if (leader.isLeader)  // other players aren't called like their heroes
            view->Txt_enemy->setString(hero_HeroTemplateVO.getName(leader.heroTemplateId));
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
        auto* target = fighters[blow.other][blow.hits[0].target];
        if (blow.other != blow.side) {
            lookAt(from, target);
            from->logic->strike(target->getPosition() - from->getPosition(), rideTime / speed);
        }
        if (blow.skill) from->logic->shout(skill_SkillTemplateVO.getName(blow.skill));
        if (blow.skill) l_soundMananegr->playEffect(SoundEnum::BATTLE_BIG_SKILL);
        showState(blow.round);
        left = rideTime;
    }

    // The edges of the field darken, and those two stand before them.
    void lookAt(BattleFighterControl* from, BattleFighterControl* target) {
        for (auto& [fighter, z] : std::exchange(seen, {})) fighter->setLocalZOrder(z);
        for (BattleFighterControl* one : {target, from}) {
            seen.emplace_back(one, one->getLocalZOrder());
            one->setLocalZOrder(aboveOthers + 1);
        }
        edges->stopAllActions();
        edges->run(ui::sequence(ui::fadeTo(rideTime / speed, 255), ui::delay(restTime / speed), ui::fadeTo(restTime / speed, 0)));
    }

    void hit(const Fight::Blow& blow) {
        for (const Fight::Hit& hit : blow.hits) {
            fighters[blow.other][hit.target]->logic->suffer(hit.damage, hit.health, blow.luck);
            healths[blow.other][hit.target] = hit.health;
        }
        if (blow.other != blow.side) shake(blow.luck);
        if (blow.other != blow.side && blow.luck == 3) shine(*fighters[blow.other][blow.hits[0].target]);
        showState(blow.round);
        if (moment == lastMoment()) return end();
        left = restTime;
    }

    // The winners raise their weapons.
    void end() {
        left = endTime;
        view->after(0.3f * endTime, [this] {
            for (auto* winner : fighters[fight->winner]) winner->logic->cheer();
        });
    }

    void shake(int luck) {
        const float far = luck == 3 ? 7 : 2;
        const auto there = [&](float x, float y) { return ui::moveBy(0.035f, {x * far, y * far}); };
        view->Node_field->run(ui::sequence(there(1, 0.5f), there(-2, -1), there(1.5f, 1), there(-0.5f, -0.5f)));
    }

    // Light behind those two whom a lucky blow is about.
    void shine(const BattleFighterControl& target) {
        const float size = target.getScale().x, ahead = target.getPosition().x > view->Node_field->getContentSize().width / 2 ? -66 : 66;
        auto* rays = view->Node_field->addChild(new ui::Sprite("image/ui/battle/rays.png"), aboveOthers);
        rays->setPosition(target.getPosition() + ui::Vec2{ahead * size, 96 * size});
        rays->run(ui::sequence(ui::delay(0.2f), ui::fadeOut(0.25f), ui::removeSelf()));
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
        setSpeed(speed % arg.start.maxSpeed + 1);
        settings().setInteger("fightSpeed", speed);
    }
    void setSpeed(int times) {
        speed = times;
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
        end();
    }

    void onBtn_pauseClick() override { open(BattlePause{}); }
};
LOGIC(BattleView)
