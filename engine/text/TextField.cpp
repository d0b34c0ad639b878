#include "engine/text/TextField.h"

#include <algorithm>
#include <utility>

#include "engine/draw/Canvas.h"
#include "engine/text/Utf8.h"

namespace ui {

Weak<TextField> TextField::focus;

TextField::TextField() {
    label = addChild(new Text);
    label->setAnchorPoint({0, 0.5f});
    label->setNumbersParted(false);  // it may be a name
    setClippingEnabled(true);
    setTouchEnabled(true);
}

void TextField::setString(std::string_view s) {
    string = s;
    isGiven = true;
    refresh();
}

void TextField::setPlaceHolder(std::string_view hint) {
    placeHolder = hint;
    refresh();
}

void TextField::setPasswordEnabled(bool hidden) {
    password = hidden;
    refresh();
}

void TextField::setMaxLength(size_t characters) {
    maxLength = characters;
    refresh();
}

void TextField::type(std::string_view text) {
    if (std::exchange(isGiven, false) && password) string.clear();
    string += text;
    refresh();
}

void TextField::deleteBackward() {
    if (std::exchange(isGiven, false) && password) string.clear();
    if (!string.empty()) string.resize(lengthOf(string, countCharacters(string) - 1));
    refresh();
}

void TextField::takeFocus() {
    if (focused() == this) return;
    if (focused()) focused()->dropFocus();
    focus = this;
    refresh();
    const auto listener = focusListener;
    if (listener) listener();
}

void TextField::dropFocus() {
    if (focused() != this) return;
    focus = nullptr;
    refresh();
}

void TextField::enter() {
    dropFocus();
    const auto listener = enterListener;
    if (listener) listener();
}

void TextField::touched(const Touch& touch) {
    if (touch.phase == Touch::ended) takeFocus();
    Widget::touched(touch);
}

void TextField::setContentSize(Size size) {
    Widget::setContentSize(size);
    placeLabel();
}

void TextField::childChanged(Node&) {
    if (label) placeLabel();
}

void TextField::refresh() {
    if (maxLength > 0) string.resize(lengthOf(string, maxLength));
    const bool hint = string.empty() && focused() != this;
    label->setString(hint ? placeHolder : password ? std::string(countCharacters(string), '*') : string);
    label->setOpacity(hint ? 128 : 255);
    changed();
}

// A text too long for the field shows its end, where the player writes.
void TextField::placeLabel() {
    const Size size = getContentSize();
    label->setPosition(std::min(0.f, size.width - label->getContentSize().width), size.height / 2);
}

void TextField::draw(Canvas& canvas) const {
    if (focused() != this) return;
    const Rect written = label->getBoundingBox();
    canvas.fill({std::min(written.maxX(), getContentSize().width - 2), written.y, 2, written.height}, label->colorOn(canvas));
}

}  // namespace ui
