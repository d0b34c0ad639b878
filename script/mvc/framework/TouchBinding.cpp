#include "mvc/framework/TouchBinding.h"

#include <memory>

#include "base/Services.h"
#include "engine/widget/Button.h"
#include "mvc/instance/Sound/SoundEnum.h"
#include "mvc/instance/Sound/SoundManager.h"

float MOVE_INCH() { return ui::Touch::tapDistance(); }

// Buttons show by themselves that they are pressed. Other pictures are darker meanwhile.
static void showPress(ui::Widget& widget, const ui::Touch& touch, ui::Color usual) {
    const auto darker = [](uint8_t part) { return static_cast<uint8_t>(part * 0.75f); };
    const bool pressed = touch.phase <= ui::Touch::moved && touch.isStill();
    widget.setColor(pressed ? ui::Color{darker(usual.r), darker(usual.g), darker(usual.b), usual.a} : usual);
}

static void bindButton(ui::Button& button, std::function<void()> callback) {
    button.onTouch([callback](const ui::Touch& touch) {
        if (!touch.isTap()) return;
        l_soundMananegr->playEffect(SoundEnum::BUTTON_CLICK);
        callback();
    });
}

void bindEventCallBack(ui::Widget* widget, std::function<void()> callback) {
    if (!widget || !callback) return;
    if (auto* button = dynamic_cast<ui::Button*>(widget)) return bindButton(*button, std::move(callback));
    widget->onTouch([widget, callback, usual = std::make_shared<ui::Color>()](const ui::Touch& touch) {
        if (touch.phase == ui::Touch::began) *usual = widget->getColor();
        showPress(*widget, touch, *usual);
        if (touch.isTap()) callback();
    });
}

// Press and hold

namespace {
struct Press {
    LongTouch handlers;
    ui::Vec2 place;  // of the widget when it was pressed
    bool held = false;
    bool over = false;  // the list has slid, or the widget was off: neither a click nor a hold any more
};
using PressPtr = std::shared_ptr<Press>;
}  // namespace

static constexpr int holdTag = 900101;  // of the widget's action
static constexpr float holdDelay = 0.5f;

static void run(const std::function<void()>& handler) {
    if (handler) handler();
}

static void hold(ui::Widget& widget, const PressPtr& press) {
    if (press->over) return;
    if (!widget.isTouchEnabled()) {
        press->held = false;
        press->over = true;
        return run(press->handlers.onLongClickEnd);
    }
    press->held = true;
    widget.after(press->handlers.interval, [&widget, press] { hold(widget, press); }, holdTag);
    run(press->handlers.onLongClick);
}

static void release(ui::Widget& widget, Press& press) {
    widget.stopActionsByTag(holdTag);
    if (press.held) return run(press.handlers.onLongClickEnd);
    if (!press.over && widget.isTouchEnabled()) run(press.handlers.onClick);
}

static void touch(ui::Widget& widget, const PressPtr& press, ui::Touch::Phase phase) {
    const ui::Vec2 place = widget.convertToScreen({});
    switch (phase) {
        case ui::Touch::began:
            *press = {press->handlers, place};
            return widget.after(holdDelay, [&widget, press] { hold(widget, press); }, holdTag);
        case ui::Touch::moved: press->over |= (place - press->place).length() >= MOVE_INCH(); return;
        case ui::Touch::ended:
        case ui::Touch::canceled: return release(widget, *press);
    }
}

void addLongTouchEventListener(ui::Widget* widget, LongTouch handlers) {
    if (!widget) return;
    const auto press = std::make_shared<Press>(Press{std::move(handlers)});
    widget->onTouch([widget, press](const ui::Touch& t) { touch(*widget, press, t.phase); });
}
