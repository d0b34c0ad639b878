#pragma once

#include "engine/layout/Layout.h"
#include "engine/widget/Widget.h"

namespace ui {

// Makes the widget that a line describes, all but its place.
Widget* makeWidget(const LayoutItem& item);

}  // namespace ui
