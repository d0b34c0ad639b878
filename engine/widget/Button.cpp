#include "engine/widget/Button.h"

#include "engine/draw/Pictures.h"

namespace ui {

static constexpr float pressedScale = 0.95f, pressedDepth = 3;

Button::Button(std::string_view normal) : ImageView(normal) { Widget::setTouchEnabled(true); }

void Button::loadTextures(std::string_view normal, std::string_view pressedName, std::string_view disabledName) {
    const auto find = [](std::string_view name) { return name.empty() ? nullptr : pictures().find(name); };
    loadTexture(normal);
    pressedPicture = find(pressedName);
    disabledPicture = find(disabledName);
}

Text& Button::getTitle() {
    if (!title) {
        title = new Text;
        title->setAlignment(AlignX::center, AlignY::center);
    }
    return *title;
}

const std::string& Button::getString() const {
    static const std::string none;
    return title ? title->getString() : none;
}

void Button::setFontName(Name fileName) {
    getTitle().setFontName(fileName);
    title->removeOutline();  // it has a shadow instead
    title->setShadow(true);
    if (!fileName.empty()) title->setLetterSpacing(-2);
}

void Button::setEnabled(bool enabled) {
    Widget::setTouchEnabled(enabled);
    if (!enabled) setPressed(false);
    changed();
}

void Button::setPressed(bool p) {
    if (pressed == p) return;
    pressed = p;
    changed();
}

void Button::touched(const Touch& touch) {
    setPressed(isEnabled() && touch.phase <= Touch::moved && touch.isStill());
    Widget::touched(touch);
}

void Button::draw(Canvas& canvas) const {
    const Size size = getContentSize();
    const Vec2 center{size.width / 2, size.height / 2};
    Affine& place = canvas.place.toScreen;
    if (pressed && !pressedPicture) {
        const float margin = (1 - pressedScale) / 2;
        place = place * Affine{pressedScale, 0, 0, pressedScale, size.width * margin, size.height * margin};
    }
    const bool dim = !isEnabled();
    const PicturePtr& own = dim ? disabledPicture : pressed ? pressedPicture : nullptr;
    const bool faint = dim && !own;
    drawPicture(canvas, own ? own : getPicture(), faint);
    if (!title) return;
    const bool isDown = pressed && pressedPicture;  // which shows it lower, with its title
    place = place * Affine{1, 0, 0, 1, center.x, center.y - (isDown ? pressedDepth : 0)};
    canvas.place.alphaForChildren = faint ? canvas.place.alpha / 2 : canvas.place.alpha;
    title->paint(canvas);
}

}  // namespace ui
