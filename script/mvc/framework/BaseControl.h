#pragma once

#include "mvc/framework/Argument.h"
#include "mvc/framework/IControl.h"

// A module that can be opened, shown again and closed. Whoever opens one
//   1. makes it, calls init(argument) and adds it to the scene, which calls addSlot() and onEnterTransitionFinish();
//   2. for a panel: sets isPanel, keeps isTransitionFinished false until the panel has grown, and then calls
//      onEnterTransitionFinish() again;
//   3. closes it with destoryModule(). A visible panel shrinks for 0.25 s before it goes.
class BaseControl : public IControl {
public:
    using IControl::IControl;

    bool isPanel = false;  // closes with an animation
    int panelType = 0;
    ui::Ref<ui::Node> _sys_bg;  // the background that was put under it; it goes with the control

    void init(const Argument& argument = {});
    virtual void createView(const Argument&) {}
    virtual void show(const Argument&) {}  // opened again while it is open
    virtual void hide() {}
    void onEnterTransitionFinish() override;
    void destoryModule() override;
    void destory() { removeSlot(); }
    BaseControl* getWidget() { return this; }

private:
    void leave();
};
