#pragma once

#include <functional>

#include "engine/widget/Widget.h"

// How far a finger may slide on the glass and still tap: a sixteenth of an inch, in points.
float MOVE_INCH();

// Calls the handler when the widget is tapped. A button clicks. Without a widget or a handler nothing is bound. Another event type
// calls it when the finger comes, or moves, instead. Whoever wants the whole touch has Widget::onTouch.
void bindEventCallBack(ui::Widget* widget, std::function<void()> callback, ui::Touch::Phase eventType = ui::Touch::ended);

// Has the handler called again and again while the widget is held, too: holding "+" adds more and more.
void setLongClickList(ui::Widget* widget, bool isopen, float interval = 0.1f);
// For a handler that tells those calls from the others.
void bindEventCallBack(ui::Widget* widget, std::function<void(bool longclick)> callback, ui::Touch::Phase eventType = ui::Touch::ended);

// What happens when a widget is pressed and held. Sliding the list that it lies in is neither a click nor a hold.
struct LongTouch {
    std::function<void()> onLongClick;     // again and again while the finger stays
    std::function<void()> onClick;         // it left before that, wherever it was
    std::function<void()> onLongClickEnd;  // it left after that, or the widget takes no touches any more
    float interval = 0.1f;
    std::function<void()> onClickEnd{};  // after onClick
};
void addLongTouchEventListener(ui::Widget* widget, LongTouch handlers);
