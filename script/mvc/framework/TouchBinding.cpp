#include "mvc/framework/TouchBinding.h"

#include <memory>
#include <vector>

#include "base/Services.h"
#include "engine/scene/Director.h"
#include "engine/widget/Button.h"
#include "mvc/instance/Sound/SoundEnum.h"
#include "mvc/instance/Sound/SoundManager.h"

float MOVE_INCH() { return ui::Touch::tapDistance(); }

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
    widget.after(
        press->handlers.interval, [&widget, press] { hold(widget, press); }, holdTag);
    run(press->handlers.onLongClick);
}

static void beginHold(ui::Widget& widget, const PressPtr& press) {
    widget.after(
        holdDelay, [&widget, press] { hold(widget, press); }, holdTag);
}

static void release(ui::Widget& widget, Press& press) {
    widget.stopActionsByTag(holdTag);
    if (press.held) return run(press.handlers.onLongClickEnd);
    if (press.over || !widget.isTouchEnabled()) return;
    run(press.handlers.onClick);
    run(press.handlers.onClickEnd);
}

static void touch(ui::Widget& widget, const PressPtr& press, ui::Touch::Phase phase) {
    const ui::Vec2 place = widget.convertToScreen({});
    if (phase != ui::Touch::began) press->over |= (place - press->place).length() >= MOVE_INCH();
    switch (phase) {
        case ui::Touch::began: *press = {press->handlers, place}; return beginHold(widget, press);
        case ui::Touch::moved: return;  // the list slides only after this, so its last way counts when the finger leaves
        case ui::Touch::ended:
        case ui::Touch::canceled: return release(widget, *press);
    }
}

void addLongTouchEventListener(ui::Widget* widget, LongTouch handlers) {
    if (!widget) return;
    const auto press = std::make_shared<Press>(Press{std::move(handlers)});
    widget->onTouch([widget, press](const ui::Touch& t) { touch(*widget, press, t.phase); });
}

// Events

// Buttons show by themselves that they are pressed. Other pictures are darker meanwhile, unless they get another colour; so are those that
// lie on a widget which has none itself. What fills the screen is tapped to close something, and looks the same.
class PressedLook {
public:
    // Whether the widget answers the finger.
    bool show(ui::Widget& widget, const ui::Touch& touch) {
        if (dynamic_cast<ui::Button*>(&widget)) return true;
        const bool wasDark = !dark.empty(), isPressed = touch.phase <= ui::Touch::moved && touch.isStill();
        if (isPressed && !wasDark && !fillsScreen(widget)) darken(widget);
        if (!isPressed) lighten();
        return wasDark;
    }

private:
    struct Dark {
        ui::Weak<ui::Node> picture;
        ui::Color usual, now;
    };
    std::vector<Dark> dark;

    static bool fillsScreen(const ui::Widget& widget) {
        const ui::Size size = widget.getContentSize(), screen = ui::director().screen.size();
        return size.width >= screen.width && size.height >= screen.height;
    }
    void darken(ui::Node& node) {
        if (dynamic_cast<ui::ImageView*>(&node)) {
            const auto darker = [](uint8_t part) { return static_cast<uint8_t>(part * 0.75f); };
            const ui::Color usual = node.getColor(), now{darker(usual.r), darker(usual.g), darker(usual.b), usual.a};
            node.setColor(now);
            dark.push_back({&node, usual, now});
            return;
        }
        for (const auto& child : node.getChildren()) darken(*child);
    }
    void lighten() {
        for (const auto& [picture, usual, now] : dark)
            if (picture && picture->getColor() == now) picture->setColor(usual);
        dark.clear();
    }
};

using EventHandler = std::function<void(bool longclick)>;

static void answer(ui::Widget& widget, const ui::Touch& touch, const EventHandler& callback, ui::Touch::Phase eventType, bool clicks) {
    const auto interval = widget.getLongClickInterval();
    if (touch.phase == ui::Touch::began && interval)
        beginHold(widget, std::make_shared<Press>(Press{{.onLongClick = [callback] { callback(true); }, .interval = *interval}}));
    if (touch.phase >= ui::Touch::ended) widget.stopActionsByTag(holdTag);
    if (touch.phase != eventType || (eventType == ui::Touch::ended && !touch.isTap())) return;
    if (eventType == ui::Touch::ended && clicks) l_soundMananegr->playEffect(SoundEnum::BUTTON_CLICK);
    callback(false);
}

void bindEventCallBack(ui::Widget* widget, EventHandler callback, ui::Touch::Phase eventType) {
    if (!widget || !callback) return;
    widget->onTouch([=, look = std::make_shared<PressedLook>()](const ui::Touch& touch) {
        const bool clicks = look->show(*widget, touch);
        answer(*widget, touch, callback, eventType, clicks);
    });
}

void bindEventCallBack(ui::Widget* widget, std::function<void()> callback, ui::Touch::Phase eventType) {
    if (callback)
        bindEventCallBack(
            widget, [callback](bool) { callback(); }, eventType);
}

void setLongClickList(ui::Widget* widget, bool isopen, float interval) {
    if (widget) widget->setLongClickEnabled(isopen, interval);
}
