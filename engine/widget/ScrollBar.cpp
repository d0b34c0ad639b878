/*
 * Sizes a thin bar by the share of the content in sight and moves it against the content's offset.
 * Size and ratio are taken when it appears and hold until it begins to fade.
 */
#include "engine/widget/ScrollBar.h"

#include "engine/widget/ScrollView.h"

namespace ui {

static constexpr float width = 3;

ScrollBar::ScrollBar() : ImageView("image/ui/global/scroll_bar.png") {
    setAnchorPoint({});
    setOpacity(0);
}

void ScrollBar::follow(const ScrollView& view) {
    if (hidden) appear(view);
    setPosition(view.getContentSize().width - width, ratio * view.getContentOffset().y);
}

void ScrollBar::appear(const ScrollView& view) {
    hidden = false;
    stopAllActions();
    run(sequence(fadeIn(0.2f), delay(1), call([this] { hidden = true; }), fadeOut(0.5f)));
    const float shown = view.getContentSize().height, all = view.getInnerContainerSize().height;
    const float height = all > shown ? shown * shown / all : shown;
    // With 200 of 800 points shown the bar is 50 high and the ratio -0.25: an offset of -600, the
    // top, puts it at 150, an offset of 0 at the bottom.
    ratio = all > shown ? (height - shown) / (all - shown) : 0;
    setContentSize({width, height});
}

}  // namespace ui
