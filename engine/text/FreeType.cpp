#include "engine/text/FreeType.h"

#include <ft2build.h>
#include FT_FREETYPE_H

namespace ui {

FT_Library freeType() {
    static const FT_Library kept = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return kept;
}

}  // namespace ui
