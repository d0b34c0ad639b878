#include "BattleView.ui.h"
#include "Npc.tables.h"
#include "base/theme/Palette.h"
#include "brimvale/global/model/HeroView.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Log.h"

class BattleFighterLogic : public BattleFighterBase {
    static constexpr float size = 0.7f;
    static constexpr ui::Vec2 chest{60, 70}, overHead{60, 120};

    static HeroView* figureOf(const BattleUnit& unit) {
        if (!unit.heroOrNpc) return new HeroView(unit.heroTemplateId);  // else the key of an enemy of the game
        const auto& npcs = npc_NpcTemplateVO;
        return new HeroView(static_cast<int>(npcs.getHorseId(unit.heroTemplateId)), static_cast<int>(npcs.getBody(unit.heroTemplateId)));
    }

    int ahead() const { return arg.isEnemy ? -1 : 1; }

    void updateView() override {
        refill(view->Node_figure, figureOf(arg.unit))->setScale(-size * ahead(), size);
        view->Node_figure->setCascadeOpacity(true);
        view->Bar_own->setVisible(!arg.isEnemy);
        view->Bar_enemy->setVisible(arg.isEnemy);
        showHealth(arg.unit.hpCur);
    }

    // Rides up to an enemy, and back.
    void strike(ui::Vec2 way, float seconds) override {
        constexpr float room = 80;
        const ui::Vec2 ride = way - ui::Vec2{room * ahead(), 0};
        view->run(ui::sequence(ui::moveBy(seconds, ride), ui::moveBy(seconds, ride * -1)));
    }

    void shout(std::string skill) override { tell(skill, palette::gold, {60, 165}, 1); }

    // What is healed is damage below 0.
    void suffer(int damage, int health, bool hard) override {
        auto* flash = view->addChild(new ui::Sprite("image/ui/common/light2.png"));
        flash->setPosition(chest);
        flash->run(ui::sequence(ui::fadeOut(0.25f), ui::removeSelf()));
        const ui::Vec2 recoil{-10.f * ahead(), 0};
        if (damage > 0) view->Node_figure->run(ui::sequence(ui::moveBy(0.06f, recoil), ui::moveBy(0.12f, recoil * -1)));
        const ui::Color color = damage < 0 ? palette::green : hard ? palette::gold : palette::white;
        if (damage != 0) tell(formatText(damage < 0 ? "+%d" : "-%d", {std::abs(damage)}), color, overHead, hard ? 1.4f : 1);
        showHealth(health);
    }

    void tell(const std::string& words, ui::Color color, ui::Vec2 place, float scale) {
        auto* text = view->addChild(new ui::Text(words, 24, color));
        text->setOutline(palette::ink, 2);
        text->setPosition(place);
        text->setScale(scale);
        text->run(ui::sequence(ui::moveBy(0.5f, {0, 40}), ui::fadeOut(0.2f), ui::removeSelf()));
    }

    void showHealth(int health) override {
        (arg.isEnemy ? view->Bar_enemy : view->Bar_own)->setPercent(100.f * health / std::max(arg.unit.hpMax, 1));
        if (health > 0) return;
        view->Img_health->setVisible(false);
        for (ui::Node* part : {static_cast<ui::Node*>(view->Node_figure), static_cast<ui::Node*>(view->Img_shadow)})
            part->run(ui::fadeOut(0.4f));
    }
};
LOGIC(BattleFighter)
