#include "engine/widget/LoadingBar.h"

#include <algorithm>
#include <cmath>

namespace ui {

void LoadingBar::setPercent(float p) {
    p = std::isnan(p) ? 0 : std::clamp(p, 0.f, 100.f);
    if (percent == p) return;
    percent = p;
    changed();
}

void LoadingBar::draw(Canvas& canvas) const {
    const PicturePtr& bar = getPicture();
    if (!bar || percent == 0) return;
    const Size size = getContentSize();
    if (bar->slice.any()) return canvas.nineSlice(bar, {0, 0, size.width * percent / 100, size.height}, getColor());  // keeps its round end
    canvas.leftPart(bar, {0, 0, size.width, size.height}, percent / 100, 0, getColor());
}

}  // namespace ui
