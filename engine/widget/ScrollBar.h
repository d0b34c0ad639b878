#pragma once

#include "engine/widget/ImageView.h"

namespace ui {

class ScrollView;

// Shows at the right edge of a view which part of the content one sees. It appears when the content moves and fades again.
class ScrollBar : public ImageView {
public:
    ScrollBar();
    void follow(const ScrollView& view);

private:
    void appear(const ScrollView& view);
    bool hidden = true;
    float ratio = 0;  // of its own way to that of the content
};

}  // namespace ui
