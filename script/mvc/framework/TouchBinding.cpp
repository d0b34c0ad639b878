#include "mvc/framework/TouchBinding.h"

#include "engine/scene/Director.h"

float MOVE_INCH() {
    const ui::Screen& screen = ui::director().screen;
    return 2 * screen.dpi / (screen.scaleX + screen.scaleY) / 16;
}

static bool isTap(const ui::Touch& touch) { return (touch.position - touch.start).length() < MOVE_INCH(); }

void bindEventCallBack(ui::Widget* widget, std::function<void()> callback) {
    if (!widget || !callback) return;
    widget->onTouch([callback](const ui::Touch& touch) {
        if (touch.phase == ui::Touch::ended && isTap(touch)) callback();
    });
}
