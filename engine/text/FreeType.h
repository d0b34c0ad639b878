#pragma once

struct FT_LibraryRec_;

namespace ui {

FT_LibraryRec_* freeType();  // for letters and the brush, on the thread that draws; null when it can't start

}  // namespace ui
