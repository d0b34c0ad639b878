#include "brimvale/homemain/model/LoadingView.h"

#include <algorithm>

#include "AlertTxt.ui.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "brimvale/language/Lang.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/widget/Widget.h"
#include "mvc/instance/command/Command.h"

static void showWheel(ui::Node& overlay) {
    auto* wheel = overlay.addChild(new ui::Sprite("image/ui/common/waiting.png"));
    const ui::Size size = overlay.getContentSize();
    wheel->setPosition(size.width / 2, size.height * 0.3f);
    wheel->setOpacity(0);
    wheel->run(ui::fadeIn(0.2f));
    wheel->run(ui::eachFrame([wheel](float seconds) { wheel->setRotation(wheel->getRotation() + 300 * seconds); }));
}

static ui::Ref<ui::Node> makeOverlay(ui::Size size) {
    ui::Ref<ui::Widget> overlay(new ui::Widget);
    overlay->setAnchorPoint({0, 0});
    overlay->setContentSize(size);
    overlay->setTouchEnabled(true);
    overlay->after(0.5f, [node = overlay.get()] { showWheel(*node); });
    return overlay;
}

void LoadingView::addLoading(float longest) {
    ui::Scene* scene = ui::director().runningScene();
    if (!scene) return;
    if (!overlay || !overlay->isShown()) {  // none, or one that a new scene covers
        removeLoading();
        ui::Node* layer = scene->getChildByTag(TagEnum::loadingTag);
        overlay = (layer ? layer : scene)->addChild(makeOverlay(scene->getContentSize()));
    }
    constexpr int timer = 1;
    const double now = ui::director().clock();
    end = std::max(end, now + longest);
    overlay->after(
        static_cast<float>(end - now), [this] { giveUp(); }, timer);
}

void LoadingView::giveUp() {
    removeLoading();
    l_command->createModule(AlertTxt::module, AlertTxt{l_lang->getText("LoadingView0")});
}

void LoadingView::removeLoading() {
    end = 0;
    if (overlay) overlay->removeFromParent();
}
