#include "engine/widget/CheckBox.h"

#include "engine/draw/Pictures.h"

namespace ui {

CheckBox::CheckBox(std::string_view box, std::string_view tickName) {
    setTouchEnabled(true);
    loadTextures(box, tickName);
}

void CheckBox::loadTextures(std::string_view box, std::string_view tickName) {
    loadTexture(box);
    tick = tickName.empty() ? nullptr : pictures().find(tickName);
}

void CheckBox::setSelected(bool ticked) {
    selected = ticked;
    changed();
}

void CheckBox::setEnabled(bool e) {
    enabled = e;
    setTouchEnabled(e);
    changed();
}

void CheckBox::touched(const Touch& touch) {
    if (touch.isTap()) {
        setSelected(!selected);
        const auto listener = selectedListener;  // it may replace itself
        if (listener) listener(selected);
    }
    ImageView::touched(touch);
}

void CheckBox::draw(Canvas& canvas) const {
    drawPicture(canvas, getPicture(), !enabled);
    if (selected) drawPicture(canvas, tick, !enabled);
}

}  // namespace ui
