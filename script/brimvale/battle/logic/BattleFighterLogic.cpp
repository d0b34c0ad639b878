#include "BattleView.ui.h"
#include "Hero.tables.h"
#include "base/theme/Palette.h"
#include "brimvale/global/model/HeroView.h"

class BattleFighterLogic : public BattleFighterBase {
    void updateView() override {
        const int hero = arg.unit.heroTemplateId;
        const auto& heroes = hero_HeroTemplateVO;
        auto* figure = new HeroView(static_cast<int>(heroes.getRideModelId(hero)), static_cast<int>(heroes.getBattleBodyId(hero)));
        refill(view->Node_figure, figure)->setScale(arg.isEnemy ? size : -size, size);
        showHealth(arg.unit.hpCur);
    }

    // Rides up to the enemy and back.
    void strike(ui::Vec2 way, float seconds) override {
        constexpr float reach = 0.75f;
        const ui::Vec2 ride = way * (reach / view->getScale().x);
        view->Node_figure->run(ui::sequence(ui::moveBy(seconds * 0.4f, ride), ui::moveBy(seconds * 0.4f, ride * -1)));
    }

    void suffer(int damage, int health, bool hard) override {
        auto* number = view->addChild(new ui::Text("-" + std::to_string(damage), hard ? 32 : 24, hard ? palette::gold : palette::red), 1);
        number->setOutline(palette::ink, 2);
        number->setPosition(60, 110);
        number->run(ui::sequence(ui::moveBy(0.5f, {0, 50}), ui::fadeOut(0.2f), ui::removeSelf()));
        showHealth(health);
    }

    void showHealth(int health) override {
        view->Bar_health->setPercent(100.f * health / std::max(arg.unit.hpMax, 1));
        view->Img_health->setVisible(health > 0);
        if (health <= 0) view->Node_figure->run(ui::fadeOut(0.4f));
    }

    static constexpr float size = 0.62f;
};
LOGIC(BattleFighter)
