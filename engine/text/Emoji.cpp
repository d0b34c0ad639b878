#include "engine/text/Emoji.h"

#include "engine/text/Font.h"

namespace ui {

Bitmap emojiBitmap(char32_t emoji, int pixels) {
    const unsigned index = emojiFace().indexOf(emoji);
    return index ? emojiFace().draw(index, pixels * 64, 0).bitmap : Bitmap();
}

}  // namespace ui
