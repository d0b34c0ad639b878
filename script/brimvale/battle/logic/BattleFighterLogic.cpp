#include "BattleView.ui.h"
#include "base/Services.h"
#include "base/theme/Colors.h"
#include "base/theme/Styles.h"
#include "brimvale/global/model/HeroView.h"
#include "brimvale/language/Lang.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Log.h"
#include "mvc/instance/Sound/SoundEnum.h"
#include "mvc/instance/Sound/SoundManager.h"

class BattleFighterLogic : public BattleFighterBase {
    static constexpr ui::Vec2 chest{60, 84}, overHead{60, 210};

    HeroView* figure = nullptr;
    bool isBeaten = false;

    float ahead() const { return arg.isEnemy ? -1 : 1; }

    void updateView() override {
        figure = refill(view->Node_figure, new HeroView(arg.figure));
        figure->setScale(-ahead(), 1);
        view->Node_figure->setCascadeOpacity(true);
        if (arg.figure.mount) view->Img_shadow->setScale(1.9f, 1.1f);
        view->Bar_own->setVisible(!arg.isEnemy);
        view->Bar_enemy->setVisible(arg.isEnemy);
        healthBar()->setPercent(percentOf(arg.unit.hpCur));
        view->Bar_lost->setPercent(percentOf(arg.unit.hpCur));
        showHealth(arg.unit.hpCur);
    }

    // Rushes at an enemy, strikes and returns. Who shoots or casts stays where he is.
    void strike(ui::Vec2 way, float seconds) override {
        view->after(seconds * 0.8f, [this] { figure->atk1(); });
        if (figure->strikesFromAfar()) return shoot(way, seconds);
        const float room = arg.figure.mount ? 215 : 180, size = view->getScale().x;  // a little nearer to who looks at it, and larger
        const ui::Vec2 rush = way - ui::Vec2{room * ahead(), 8};
        const auto goAndCome = [seconds](auto go, auto come) { return ui::sequence(std::move(go), ui::delay(seconds), std::move(come)); };
        view->run(goAndCome(ui::moveBy(seconds, rush), ui::moveBy(seconds / 2, rush * -1)));
        view->run(goAndCome(ui::scaleTo(seconds, size * 1.2f), ui::scaleTo(seconds / 2, size)));
    }

    void shoot(ui::Vec2 way, float seconds) {
        auto* arrow = view->addChild(new ui::Sprite("image/ui/battle/arrow.png"), 1);
        arrow->setPosition(chest + ui::Vec2{40 * ahead(), 10});
        arrow->setScale(ahead(), 1);
        arrow->run(ui::sequence(ui::moveBy(seconds, way * (1 / view->getScale().x)), ui::removeSelf()));
    }

    void shout(std::string skill) override { tell(skill, colors::lantern, 24, overHead + ui::Vec2{0, 20}); }

    void cheer() override {
        if (!isBeaten) figure->cheer();
    }

    // What is healed is damage below 0.
    void suffer(int damage, int health, int luck) override {
        if (damage > 0) {
            figure->suffer();
            showBlow();
            l_soundMananegr->playEffect(luck == 3 ? SoundEnum::BATTLE_LUCKY_BLOW : SoundEnum::BATTLE_BLOW);
        }
        const ui::Vec2 above = overHead + ui::Vec2{(standsInFront() ? 52 : 12) * ahead(), 0};  // where nobody else stands
        constexpr float sizes[] = {38, 38, 46, 58};
        const ui::Color color = damage < 0 ? ui::light(colors::leaf, 0.5f) : ui::rgb(0xFFF3CF);
        if (damage != 0) tell(formatText("%d", {std::abs(damage)}), color, sizes[std::clamp(luck, 0, 3)], above);
        if (damage > 0 && luck == 3) tell(l_lang->getText("BattleFighterLogic0"), colors::lantern, 22, above + ui::Vec2{0, 44});
        showHealth(health);
    }

    // A star where the weapon hits, and the way that it took.
    void showBlow() {
        const ui::Vec2 star = chest + ui::Vec2{66 * ahead(), 12};
        for (const auto& [part, place] : {std::pair("burst", star), std::pair("crescent", star + ui::Vec2{14 * ahead(), 12})}) {
            auto* light = view->addChild(new ui::Sprite(formatText("image/ui/battle/%s.png", {part})), 2);
            light->setPosition(place);
            light->setScale(-ahead(), 1);  // he is struck from the front
            light->run(ui::sequence(ui::delay(0.2f), ui::fadeOut(0.15f), ui::removeSelf()));
        }
    }

    bool standsInFront() const {
        constexpr float near = 200;
        return std::abs(view->getPosition().x - view->getParent()->getContentSize().width / 2) < near;
    }

    // Over everybody on the field.
    void tell(const std::string& words, ui::Color color, float size, ui::Vec2 place) {
        constexpr int aboveAll = 20;
        auto* text = view->getParent()->addChild(newText("number", words), aboveAll);
        text->setFontSize(size);
        text->setTextColor(color);
        addEdge(*text, ui::rgb(0x7A2436), std::max(2.f, size / 13));
        const float half = text->getContentSize().width / 2, width = view->getParent()->getContentSize().width;
        const ui::Vec2 at = view->toParent().apply(place);
        text->setPosition(std::clamp(at.x, half, width - half), at.y);
        text->run(ui::sequence(ui::moveBy(0.12f, {0, 14}), ui::delay(0.45f), ui::fadeOut(0.2f), ui::removeSelf()));
    }

    float percentOf(int health) const { return 100.f * health / std::max(arg.unit.hpMax, 1); }
    ui::LoadingBar* healthBar() const { return arg.isEnemy ? view->Bar_enemy : view->Bar_own; }

    // What was just lost is white for a moment.
    void showHealth(int health) override {
        view->Img_health->setVisible(health > 0 && health < arg.unit.hpMax);
        healthBar()->setPercent(percentOf(health));
        view->after(0.4f, [this, health] { view->Bar_lost->setPercent(percentOf(health)); });
        if (health > 0 || std::exchange(isBeaten, true)) return;
        l_soundMananegr->playEffect(SoundEnum::BATTLE_ON_KILL);
        for (ui::Node* part : {static_cast<ui::Node*>(view->Node_figure), static_cast<ui::Node*>(view->Img_shadow)})
            part->run(ui::sequence(ui::delay(0.25f), ui::fadeOut(0.4f)));
    }
};
LOGIC(BattleFighter)
