#pragma once

namespace ui {
class ImageView;
}

// Shows the pattern that lies in a slot of a totem, or pale what kind of pattern counts twice there.
void showSlot(ui::ImageView* image, int kind, int pattern);
