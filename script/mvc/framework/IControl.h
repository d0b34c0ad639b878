#pragma once

#include <string>

#include "engine/widget/Panel.h"

// The root node of a screen, a list cell or an embedded part of a screen. This class ties the hooks that they fill in to the
// life of the node: what listens to signals does so exactly while the node is in the running scene, and a scene pushed
// over it (a battle) and popped again makes it leave and enter anew.
class IControl : public ui::Panel {
public:
    explicit IControl(std::string module) : name(std::move(module)) {}

    std::string name;                  // the module; an embedded part bears the name of its owner's
    bool isTransitionFinished = true;  // the screen may show its data; false while a panel grows

    const std::string& getoduleName() const { return name; }
    bool isNamed(ui::Name n) const override { return Panel::isNamed(n) || n.text() == name; }
    ui::Size getContentSize() const override;  // without a size of its own, that of the first child
    // Its full size, also when it is scaled down. An anchor within it, such as (0.5, 0.28), shifts it in its room.
    ui::Rect getListRoom() const override;

    virtual void reset() {}
    virtual void addSlot() {}      // entered the scene: listen to signals
    virtual void removeSlot() {}   // left it, or closing: stop; may come twice
    virtual void addCallBack() {}  // bind the touches
    virtual void requestMsg() {}   // ask the server for what the screen needs
    virtual void destoryModule() { setTouchEnabled(false); }

    void onEnterTransitionFinish() override {}  // also called when a panel has grown

protected:
    void onEnter() override { addSlot(); }
    void onExit() override { removeSlot(); }
};
