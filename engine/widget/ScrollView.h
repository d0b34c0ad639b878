#pragma once

#include "engine/widget/Widget.h"

namespace ui {

class ScrollBar;

enum ScrollviewEventType {
    SCROLLVIEW_EVENT_SCROLL_TO_TOP,  // has reached it
    SCROLLVIEW_EVENT_SCROLL_TO_BOTTOM,
    SCROLLVIEW_EVENT_SCROLL_TO_LEFT,
    SCROLLVIEW_EVENT_SCROLL_TO_RIGHT,
    SCROLLVIEW_EVENT_SCROLLING,
    SCROLLVIEW_EVENT_BOUNCE_TOP,  // was thrown beyond it, and comes back
    SCROLLVIEW_EVENT_BOUNCE_BOTTOM,
    SCROLLVIEW_EVENT_BOUNCE_LEFT,
    SCROLLVIEW_EVENT_BOUNCE_RIGHT,
};

// A window onto something larger that the finger moves.
//
// What scrolls belongs to the inner container; a child of the view itself stays in its place. The container's size says how far
// one can scroll. The view follows the finger also where a child swallows its touches. Of two views inside one another, the
// outer takes the drags along its own direction.
class ScrollView : public Widget {
public:
    enum Direction : uint8_t { vertical, horizontal, both };

    explicit ScrollView(Size size = {});

    Node* getInnerContainer() const { return inner; }
    void setInnerContainerSize(Size size);  // at least as large as the view
    Size getInnerContainerSize() const { return inner->getContentSize(); }
    void setContentSize(Size size) override;
    virtual void setDirection(Direction d) { direction = d; }
    Direction getDirection() const { return direction; }
    void setBounceEnabled(bool b) { bounce = b; }
    void setShowScrollBar(bool show);

    // The place of the inner container. Its y is 0 at the bottom end, its x at the left end.
    Vec2 getContentOffset() const { return inner->getPosition(); }
    void setContentOffset(Vec2 offset, bool animated = false) { setContentOffsetInDuration(offset, animated ? 0.3f : 0); }
    void setContentOffsetInDuration(Vec2 offset, float seconds);

    // 0 is the top or the left end, 100 and more the other. A scroll runs evenly, or slows down towards its end.
    void jumpToPercentVertical(float percent) { scrollToPercentVertical(percent, 0); }
    void jumpToPercentHorizontal(float percent) { scrollToPercentHorizontal(percent, 0); }
    void jumpToTop() { jumpToPercentVertical(0); }
    void jumpToBottom() { jumpToPercentVertical(100); }
    void jumpToLeft() { jumpToPercentHorizontal(0); }
    void jumpToRight() { jumpToPercentHorizontal(100); }
    void scrollToPercentVertical(float percent, float seconds, bool slowing = true);
    void scrollToPercentHorizontal(float percent, float seconds, bool slowing = true);
    void stopScrolling();

    void addEvent(std::function<void(ScrollviewEventType)> listener) { eventListener = std::move(listener); }

    void touched(const Touch& touch) override;
    bool swallowsTouch() const override;
    bool keepsTouch() const override;  // in full motion: a tap stops it and reaches no row

protected:
    // How far the content has gone left and up from where its top left corner shows. It stays when the content grows.
    Vec2 getScrolled() const;
    Vec2 getEnd() const;
    void scrollTo(Vec2 scrolled, float seconds, bool slowing, Callback done = {});
    virtual void letGo(Vec2 throwSpeed);  // the finger has left
    virtual void onScrolled() {}
    virtual void contentChanged(Node&) {}  // childChanged of the inner container
    virtual bool isInSight(const Node&) const { return true; }
    virtual void drawBehind(Canvas&) const {}  // the content, in whose space it counts
    float softFoot() const override;
    void onExit() override;

private:
    class Inner;
    void fit(Vec2 scrolled);
    void put(Vec2 scrolled);
    void move(Vec2 scrolled);
    void play(std::function<bool(float seconds)> step);  // until it says false
    bool takesDrag(Vec2 way) const;
    void drag(Vec2 way);
    void tellEdges(Vec2 before, Vec2 now);
    void emit(ScrollviewEventType type) const;

    Node* inner;
    ScrollBar* bar = nullptr;
    std::function<void(ScrollviewEventType)> eventListener;
    Size wanted;   // of the inner container
    Vec2 grabbed;  // how far it was scrolled when the finger came
    Vec2 speed, lastWay;
    double lastTime = 0;
    Direction direction = vertical;
    bool bounce = true;
    inline static const ScrollView* led = nullptr;  // the one view that follows the finger
};

}  // namespace ui
