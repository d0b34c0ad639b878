#include "mvc/framework/BaseControl.h"

#include "base/Services.h"
#include "brimvale/guide/model/GuideModel.h"

static void tellGuide(GuideModel::Condition condition, const std::string& module) { l_guideModel->trigger(condition, module); }

void BaseControl::init(const Argument& argument) {
    createView(argument);
    addCallBack();
    requestMsg();
}

void BaseControl::onEnterTransitionFinish() {
    IControl::onEnterTransitionFinish();
    if (isTransitionFinished) after(0.2f, [this] { tellGuide(GuideModel::Condition::VIEW_SHOW, name); });
}

void BaseControl::destoryModule() {
    const ui::Keep self(this);
    IControl::destoryModule();
    stopAllActions();
    destory();
    if (!isPanel || !isVisible()) return leave();
    run(ui::sequence(ui::scaleTo(0.15f, 1.1f), ui::scaleTo(0.1f, 0.2f), ui::call([this] { leave(); })));
}

void BaseControl::leave() {
    const ui::Keep self(this);
    if (_sys_bg) _sys_bg->removeFromParent();
    _sys_bg = nullptr;
    tellGuide(GuideModel::Condition::PANEL_CLOSE, name);
    removeFromParent();
}
