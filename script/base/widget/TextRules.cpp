#include "base/widget/TextRules.h"

#include "base/util/ColorNumber.h"
#include "base/util/TextFilter.h"
#include "engine/text/Text.h"

namespace {

constexpr int lightestDark = 3151617;  // the colour number up to which a text counts as dark

void outlineLightText(ui::Text& text) {
    if (text.getFontName().empty() || colorToNumber(text.getTextColor()) <= lightestDark) return;
    text.setOutline({0, 0, 0, 150});
    text.setLetterSpacing(-2);
}

}  // namespace

void useTextRules() {
    ui::Text::filter = filter_spec_chars;
    ui::Text::onFontName = outlineLightText;
}
