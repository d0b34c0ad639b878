#include "engine/widget/ImageView.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Pictures.h"
#include "engine/scene/Growth.h"

namespace ui {

ImageView::ImageView(std::string_view name) { loadTexture(name); }

void ImageView::loadTexture(std::string_view name) {
    picture = name.empty() ? nullptr : pictures().find(name);
    if (!sized) Widget::setContentSize(picture ? picture->size : Size{});
    changed();
}

void ImageView::setContentSize(Size size) {
    sized = true;
    Widget::setContentSize(size);
}

void ImageView::setLook(Look l) {
    look = l;
    changed();
}

void ImageView::draw(Canvas& canvas) const { drawPicture(canvas, picture); }

void ImageView::drawPicture(Canvas& canvas, const PicturePtr& shown, bool dim) const {
    Color tint = getColor();
    if (dim) tint = {static_cast<uint8_t>(tint.r / 2), static_cast<uint8_t>(tint.g / 2), static_cast<uint8_t>(tint.b / 2), tint.a};
    const Size size = getContentSize();
    const Rect box{0, 0, size.width, size.height};
    if (!shown || shown->slice.any()) return canvas.nineSlice(shown, box, tint, look);
    if (isGrowing()) {  // it gets sharp when it rests
        changed();
        return canvas.picture(shown, box, tint, look);
    }
    const Affine& t = canvas.place.toScreen;
    const float wider = std::hypot(t.a, t.b) * size.width / shown->size.width,
                higher = std::hypot(t.c, t.d) * size.height / shown->size.height;
    canvas.picture(pictures().enlarged(shown, std::min(wider, higher)), box, tint, look);
}

}  // namespace ui
