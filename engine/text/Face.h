#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Picture.h"

struct FT_FaceRec_;

namespace ui {

// The picture of one letter at one size, on the shared atlas.
struct Glyph {
    PicturePtr picture;    // null: nothing to see, as with a space
    Rect where;            // in pixels, from the pen on the baseline
    bool colored = false;  // an emoji, which keeps its own colours
};
using GlyphPtr = std::shared_ptr<const Glyph>;

// One font file, opened when the first letter is asked for and mapped, not read whole.
class Face {
public:
    explicit Face(std::string file);
    ~Face();

    bool open();                           // false, and one line in the log, when the file is missing or broken
    unsigned indexOf(char32_t character);  // 0: the font doesn't have it
    float advance(unsigned index);         // at a font size of 1
    float ascent();
    float descent();

    // `size` and `outline`, the letter's growth on every side, are in 64ths of a pixel. The text that shows a letter holds it.
    GlyphPtr glyph(unsigned index, int size, int outline);

    struct Drawn {
        Bitmap bitmap;
        int left = 0, top = 0;
        bool colored = false;
    };
    Drawn draw(unsigned index, int size, int outline);

private:
    Drawn drawFixed(unsigned index, int size);
    bool fixedSize() const;  // the letters are stored as pictures: an emoji font

    std::string file;
    FT_FaceRec_* face = nullptr;
    bool tried = false;
    std::unordered_map<uint64_t, GlyphPtr> glyphs;
    size_t most = 2000;  // of them, before those that no text shows are dropped
};

}  // namespace ui
