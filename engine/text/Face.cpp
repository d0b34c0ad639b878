#include "engine/text/Face.h"

#include <algorithm>
#include <cmath>

#include <ft2build.h>
#include FT_ADVANCES_H
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include "engine/draw/Atlas.h"

namespace ui {

namespace {

struct Library {
    FT_Library handle = nullptr;
    FT_Stroker stroker = nullptr;
    Library() {
        if (FT_Init_FreeType(&handle) == 0) FT_Stroker_New(handle, &stroker);
    }
};

Library& library() {
    static auto& kept = *new Library;
    return kept;
}

// White with the letter's coverage as alpha, and an empty rim, so that it may lie between two pixels.
Bitmap fromCoverage(const FT_Bitmap& source) {
    Bitmap result(static_cast<int>(source.width) + 2, static_cast<int>(source.rows) + 2, {255, 255, 255, 0});
    for (unsigned y = 0; y < source.rows; ++y)
        for (unsigned x = 0; x < source.width; ++x)
            result.at(static_cast<int>(x) + 1, static_cast<int>(y) + 1).a = source.buffer[static_cast<int>(y) * source.pitch + static_cast<int>(x)];
    return result;
}

// Shrinks or stretches a picture whose colours are multiplied by their alpha, as emoji fonts store them.
Bitmap fromColored(const FT_Bitmap& source, int width, int height) {
    Bitmap result(width, height);
    const float stepX = static_cast<float>(source.width) / width, stepY = static_cast<float>(source.rows) / height;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const int left = static_cast<int>(x * stepX), right = std::max(left + 1, static_cast<int>((x + 1) * stepX));
            const int top = static_cast<int>(y * stepY), bottom = std::max(top + 1, static_cast<int>((y + 1) * stepY));
            int sum[4] = {};
            for (int row = top; row < bottom; ++row)
                for (int column = left; column < right; ++column)
                    for (int channel = 0; channel < 4; ++channel) sum[channel] += source.buffer[row * source.pitch + column * 4 + channel];
            const int alpha = sum[3] / ((right - left) * (bottom - top));
            const auto pure = [&](int channel) { return static_cast<uint8_t>(sum[3] ? std::min(255, sum[channel] * 255 / sum[3]) : 0); };
            result.at(x, y) = {pure(2), pure(1), pure(0), static_cast<uint8_t>(alpha)};
        }
    return result;
}

}  // namespace

Face::Face(std::string f) : file(std::move(f)) {}

Face::~Face() {
    if (face) FT_Done_Face(face);
}

bool Face::open() {
    if (tried) return face;
    tried = true;
    if (!library().handle || FT_New_Face(library().handle, file.c_str(), 0, &face) != 0) face = nullptr;
    if (face && fixedSize() && (face->num_fixed_sizes == 0 || FT_Select_Size(face, 0) != 0)) {
        FT_Done_Face(face);
        face = nullptr;
    }
    return face;
}

bool Face::fixedSize() const { return !FT_IS_SCALABLE(face); }

unsigned Face::indexOf(char32_t character) { return open() ? FT_Get_Char_Index(face, character) : 0; }

float Face::advance(unsigned index) {
    if (!open()) return 0;
    if (fixedSize()) {
        if (FT_Load_Glyph(face, index, FT_LOAD_DEFAULT) != 0) return 0;
        return static_cast<float>(face->glyph->metrics.horiAdvance) / static_cast<float>(face->available_sizes[0].y_ppem);
    }
    FT_Fixed units = 0;
    FT_Get_Advance(face, index, FT_LOAD_NO_SCALE, &units);
    return static_cast<float>(units) / face->units_per_EM;
}

float Face::ascent() { return open() && !fixedSize() ? static_cast<float>(face->ascender) / face->units_per_EM : 1; }

float Face::descent() { return open() && !fixedSize() ? static_cast<float>(-face->descender) / face->units_per_EM : 0; }

const Glyph& Face::glyph(unsigned index, int size, int outline) {
    const uint64_t key = static_cast<uint64_t>(index) << 40 | static_cast<uint64_t>(outline) << 24 | static_cast<uint64_t>(size);
    const auto [found, isNew] = glyphs.try_emplace(key);
    Glyph& glyph = found->second;
    if (!isNew) return glyph;
    const Drawn drawn = draw(index, size, outline);
    if (drawn.bitmap.empty()) return glyph;
    const auto width = static_cast<float>(drawn.bitmap.width), height = static_cast<float>(drawn.bitmap.height);
    return glyph = {sharedAtlas().add(drawn.bitmap), static_cast<float>(drawn.left), static_cast<float>(drawn.top) - height, width, height, drawn.colored};
}

Face::Drawn Face::draw(unsigned index, int size, int outline) {
    if (!open() || size <= 0) return {};
    if (fixedSize()) return outline ? Drawn{} : drawFixed(index, size);
    FT_Glyph glyph;
    if (FT_Set_Char_Size(face, 0, size, 72, 72) != 0 || FT_Load_Glyph(face, index, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0 ||
        FT_Get_Glyph(face->glyph, &glyph) != 0)
        return {};
    if (outline > 0) {
        FT_Stroker_Set(library().stroker, outline, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, library().stroker, false, true);
    }
    Drawn result;
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        auto* image = reinterpret_cast<FT_BitmapGlyph>(glyph);
        if (image->bitmap.width > 0) result = {fromCoverage(image->bitmap), image->left - 1, image->top + 1};
    }
    FT_Done_Glyph(glyph);
    return result;
}

Face::Drawn Face::drawFixed(unsigned index, int size) {
    if (FT_Load_Glyph(face, index, FT_LOAD_COLOR) != 0) return {};
    const FT_GlyphSlot slot = face->glyph;
    if (slot->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || slot->bitmap.width == 0) return {};
    const float scale = static_cast<float>(size) / static_cast<float>(face->available_sizes[0].y_ppem);
    const auto scaled = [&](auto length) { return static_cast<int>(std::lround(static_cast<float>(length) * scale)); };
    return {fromColored(slot->bitmap, std::max(1, scaled(slot->bitmap.width)), std::max(1, scaled(slot->bitmap.rows))), scaled(slot->bitmap_left),
            scaled(slot->bitmap_top), true};
}

}  // namespace ui
