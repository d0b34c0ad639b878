#pragma once

#include <functional>

#include "engine/widget/Widget.h"

// How far a finger may slide on the glass and still tap: a sixteenth of an inch, in points.
float MOVE_INCH();

// Calls the handler when the widget is tapped. A button clicks. Without a widget or a handler nothing is bound.
void bindEventCallBack(ui::Widget* widget, std::function<void()> callback);
