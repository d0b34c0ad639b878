/*
 * Moves an inner container behind a clipped window. Places are kept as the way scrolled from the
 * top left, from zero to getEnd(), and put() turns them into a node position. Drags, throws and
 * timed scrolls all pass through move(), which places the content, then calls onScrolled, the bar
 * and the listener. Throws and timed scrolls run as one tagged action on the container, so
 * stopScrolling ends either. The static `led` names the view that has claimed the finger, and
 * keeps the others from dragging.
 */
#include "engine/widget/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Director.h"
#include "engine/widget/Glide.h"
#include "engine/widget/ScrollBar.h"

namespace ui {

static constexpr int scrolling = 0x5C011;  // the tag of the inner container's own action
static constexpr float slack = 4;          // points that a finger may tremble before the content follows
static constexpr float stretch = 0.5f;     // how far the content follows beyond its ends
static constexpr float fast = 60;          // points a second

static Vec2 within(Vec2 p, Vec2 end) { return {std::clamp(p.x, 0.f, end.x), std::clamp(p.y, 0.f, end.y)}; }

class ScrollView::Inner : public Node {
public:
    explicit Inner(ScrollView& v) : view(v) {}

protected:
    void childChanged(Node& child) override { view.contentChanged(child); }
    bool showsChild(const Node& child) const override { return view.isInSight(child); }
    void draw(Canvas& canvas) const override { view.drawBehind(canvas); }

private:
    ScrollView& view;
};

ScrollView::ScrollView(Size size) : inner(addChild(new Inner(*this))) {
    setDefaultAnchor({});
    setClippingEnabled(true);
    setTouchEnabled(true);
    ScrollView::setContentSize(size);
}

// Places

void ScrollView::setContentSize(Size size) {
    // Read before the size changes, because the same node position means another scrolled way once
    // getEnd() is different.
    const Vec2 scrolled = getScrolled();
    Widget::setContentSize(size);
    fit(scrolled);
}

void ScrollView::setInnerContainerSize(Size size) {
    const Vec2 scrolled = getScrolled();
    wanted = size;
    fit(scrolled);
}

void ScrollView::fit(Vec2 scrolled) {
    const Size size = getContentSize();
    inner->setContentSize({std::max(wanted.width, size.width), std::max(wanted.height, size.height)});
    // Under the finger the content may lie beyond its ends, so it is not clamped there; that would
    // make it jump during a drag.
    put(led == this ? scrolled : within(scrolled, getEnd()));
}

// Node y grows upwards, the scrolled way downwards. With 300 points of content in a view of 100
// the end is 200: scrolled 0 gives y -200, scrolled 200 gives 0.
void ScrollView::put(Vec2 scrolled) { inner->setPosition(-scrolled.x, scrolled.y - getEnd().y); }

Vec2 ScrollView::getEnd() const {
    const Size size = getContentSize(), all = inner->getContentSize();
    return {std::max(0.f, all.width - size.width), std::max(0.f, all.height - size.height)};
}

Vec2 ScrollView::getScrolled() const {
    const Vec2 offset = inner->getPosition();
    return {-offset.x, offset.y + getEnd().y};
}

// Moving

void ScrollView::move(Vec2 scrolled) {
    const Vec2 before = getScrolled();
    if (before == scrolled) return;
    const Keep self(this);
    put(scrolled);
    onScrolled();
    if (bar) bar->follow(*this);
    emit(SCROLLVIEW_EVENT_SCROLLING);
    tellEdges(before, scrolled);
}

void ScrollView::tellEdges(Vec2 before, Vec2 now) {
    const Vec2 end = getEnd();
    // Takes distances from an edge, negative beyond it, so one test serves all four sides. With
    // the end at 200, going from 190 to 205 is 10 to -5 and emits both events. During a drag the
    // second is held back until letGo.
    const auto tell = [this](float was, float is, ScrollviewEventType reached, ScrollviewEventType beyond) {
        if (was > 0 && is <= 0) emit(reached);
        if (was >= 0 && is < 0 && led != this) emit(beyond);
    };
    tell(before.y, now.y, SCROLLVIEW_EVENT_SCROLL_TO_TOP, SCROLLVIEW_EVENT_BOUNCE_TOP);
    tell(end.y - before.y, end.y - now.y, SCROLLVIEW_EVENT_SCROLL_TO_BOTTOM, SCROLLVIEW_EVENT_BOUNCE_BOTTOM);
    tell(before.x, now.x, SCROLLVIEW_EVENT_SCROLL_TO_LEFT, SCROLLVIEW_EVENT_BOUNCE_LEFT);
    tell(end.x - before.x, end.x - now.x, SCROLLVIEW_EVENT_SCROLL_TO_RIGHT, SCROLLVIEW_EVENT_BOUNCE_RIGHT);
}

void ScrollView::emit(ScrollviewEventType type) const {
    const auto listener = eventListener;  // it may replace itself
    if (listener) listener(type);
}

void ScrollView::play(std::function<bool(float)> step) {
    inner->run(eachFrame([this, step = std::move(step)](float seconds) {
                   const Keep self(this);
                   if (!step(seconds)) stopScrolling();
               }),
               scrolling);
}

void ScrollView::stopScrolling() {
    inner->stopActionsByTag(scrolling);
    speed = {};
}

void ScrollView::scrollTo(Vec2 target, float seconds, bool slowing, Callback done) {
    stopScrolling();
    target = within(target, getEnd());
    if (seconds <= 0) {
        move(target);
        if (done) done();
        return;
    }
    // Halfway through the time, an even scroll has half the way left, a slowing one an eighth. A
    // scroll that is stopped early drops `done` uncalled.
    play([=, this, from = getScrolled(), elapsed = 0.f](float passed) mutable {
        elapsed += passed;
        if (elapsed < seconds) {
            const float left = 1 - elapsed / seconds;
            move(target + (from - target) * (slowing ? left * left * left : left));
            return true;
        }
        move(target);
        stopScrolling();
        if (done) done();
        // False would make play() call stopScrolling, and that would also end a scroll just begun
        // by `done`.
        return true;  // what `done` has started goes on
    });
}

void ScrollView::setContentOffsetInDuration(Vec2 offset, float seconds) { scrollTo({-offset.x, offset.y + getEnd().y}, seconds, true); }

void ScrollView::scrollToPercentVertical(float percent, float seconds, bool slowing) {
    scrollTo({getScrolled().x, getEnd().y * percent / 100}, seconds, slowing);
}

void ScrollView::scrollToPercentHorizontal(float percent, float seconds, bool slowing) {
    scrollTo({getEnd().x * percent / 100, getScrolled().y}, seconds, slowing);
}

// The finger

bool ScrollView::swallowsTouch() const {
    // An outer view with another direction must see the touch too, or it could not take the drags
    // along its own direction.
    for (Node* node = getParent(); node; node = node->getParent())
        if (const auto* outer = dynamic_cast<ScrollView*>(node); outer && outer->direction != direction) return false;
    return Widget::swallowsTouch();
}

// Timed scrolls leave `speed` at zero, so this holds for throws and not for them.
bool ScrollView::keepsTouch() const { return isTouchEnabled() && speed.length() > fast; }

void ScrollView::touched(const Touch& touch) {
    const Keep self(this);
    const Vec2 way = convertFromScreen(touch.position) - convertFromScreen(touch.start);
    if (touch.phase == Touch::began) {
        stopScrolling();
        grabbed = getScrolled();
        lastWay = {};
        lastTime = director().clock();
    } else if (touch.phase == Touch::moved) {
        if (isTouchEnabled()) drag({-way.x, way.y});
    } else {
        // Given up before letGo, since tellEdges reports a bounce only for a view that isn't led.
        if (led == this) led = nullptr;
        const bool rested = director().clock() - lastTime > 0.1;
        if (isTouchEnabled()) letGo(rested ? Vec2{} : speed);
    }
    Widget::touched(touch);
}

bool ScrollView::takesDrag(Vec2 way) const {
    if (led) return led == this;
    const Vec2 end = getEnd();
    const float x = std::abs(way.x), y = std::abs(way.y);
    // A drag counts along an axis that has something to scroll, past the slack and, with one
    // direction, where that axis dominates. In a vertical view (3, 5) is taken and (6, 5) is not.
    const bool across = direction != vertical && end.x > 0 && x > slack && (direction == both || x >= y);
    const bool up = direction != horizontal && end.y > 0 && y > slack && (direction == both || y >= x);
    return across || up;
}

void ScrollView::drag(Vec2 way) {
    if (!takesDrag(way)) return;
    led = this;
    if (direction == vertical) way.x = 0;
    if (direction == horizontal) way.y = 0;
    const Vec2 free = grabbed + way, kept = within(free, getEnd());
    // With the end at 200, a finger that asks for 220 gets 210, or 200 without bounce.
    move(bounce ? kept + (free - kept) * stretch : kept);
    const double now = director().clock();
    if (now <= lastTime) return;  // several moves between two frames
    // Smooths the jitter of single moves: after a speed of 100, 10 points in 0.02 seconds, which
    // is 500, give 40 + 300 = 340. Moves skipped above are not lost, as lastWay and lastTime still
    // stand at the last one measured.
    speed = speed * 0.4f + (way - lastWay) * static_cast<float>(0.6 / (now - lastTime));
    lastWay = way;
    lastTime = now;
}

void ScrollView::letGo(Vec2 throwSpeed) {
    const Vec2 at = getScrolled(), inside = within(at, getEnd());
    if (at == inside && throwSpeed.length() < fast) return stopScrolling();
    // Makes up for the bounce events that were held back during the drag.
    tellEdges(inside, at);
    play([this](float seconds) {
        const Vec2 from = getScrolled(), end = getEnd();
        Glide x{from.x, speed.x}, y{from.y, speed.y};
        // Both axes advance before the results are joined; with the calls inside the `||`, y would
        // stand still while x moves.
        const bool acrossGoes = x.advance(seconds, end.x, bounce), upGoes = y.advance(seconds, end.y, bounce);
        speed = {x.speed, y.speed};
        move({x.at, y.at});
        return acrossGoes || upGoes;
    });
    // Set after tellEdges, whose listener may have called stopScrolling and so cleared the speed.
    speed = throwSpeed;
}

// Shows that there is more below, and is gone when there isn't.
float ScrollView::softFoot() const {
    constexpr float most = 50;
    return direction == horizontal ? 0 : std::clamp(getEnd().y - getScrolled().y, 0.f, most);
}

void ScrollView::onExit() {
    // Otherwise a view that leaves in the middle of a drag would keep every other view from taking
    // one.
    if (led == this) led = nullptr;
}

void ScrollView::setShowScrollBar(bool show) {
    if (show && !bar) bar = addChild(new ScrollBar);
}

}  // namespace ui
