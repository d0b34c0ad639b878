#include "engine/text/Face.h"

#include <ft2build.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include FT_ADVANCES_H
#include FT_FREETYPE_H

#include "engine/draw/Atlas.h"
#include "engine/platform/Log.h"
#include "engine/text/Coverage.h"
#include "engine/text/FreeType.h"

namespace ui {

namespace {

// With an empty rim: a letter may lie between two pixels.
Coverage coverageOf(const FT_Bitmap& letter, int rim) {
    const int width = letter.width, height = letter.rows;
    Coverage result(width + 2 * rim, height + 2 * rim);
    for (int y = 0; y < height; ++y) std::copy_n(letter.buffer + y * letter.pitch, width, result.row(y + rim) + rim);
    return result;
}

// What share of each old pixel, from `first` on, goes into one new pixel `scale` times as large.
struct Shares {
    int first, end;
    float from, to;
    Shares(int pixel, float scale, int count) : from(pixel * scale), to(from + scale) {
        first = static_cast<int>(from);
        end = std::min(count, static_cast<int>(std::ceil(to)));
    }
    float of(int old) const { return std::min<float>(to, old + 1) - std::max<float>(from, old); }
};

// Emoji fonts store large pictures.
Bitmap fromColored(const FT_Bitmap& source, int width, int height) {
    Bitmap result(width, height);
    const float scaleX = 1.f * source.width / width, scaleY = 1.f * source.rows / height;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const Shares rows(y, scaleY, source.rows), columns(x, scaleX, source.width);
            float blue = 0, green = 0, red = 0, alpha = 0;
            for (int row = rows.first; row < rows.end; ++row)
                for (int column = columns.first; column < columns.end; ++column) {
                    const uint8_t* pixel = source.buffer + row * source.pitch + column * 4;
                    const float share = rows.of(row) * columns.of(column);
                    blue += share * pixel[0], green += share * pixel[1], red += share * pixel[2], alpha += share * pixel[3];
                }
            const auto byte = [&](float sum) { return static_cast<uint8_t>(std::lround(std::min(sum / scaleX / scaleY, 255.f))); };
            result.at(x, y) = {byte(red), byte(green), byte(blue), byte(alpha)};
        }
    return result;
}

}  // namespace

Face::Face(std::string f) : file(std::move(f)) {}

Face::~Face() {
    if (face) FT_Done_Face(face);
}

bool Face::open() {
    if (std::exchange(tried, true)) return face;
    if (!freeType() || FT_New_Face(freeType(), file.c_str(), 0, &face) != 0) face = nullptr;
    if (face && fixedSize() && FT_Select_Size(face, 0) != 0) {
        FT_Done_Face(face);
        face = nullptr;
    }
    if (!face) printError("font %s is missing or broken", file);
    return face;
}

bool Face::fixedSize() const { return !FT_IS_SCALABLE(face); }

unsigned Face::indexOf(char32_t character) { return open() ? FT_Get_Char_Index(face, character) : 0; }

float Face::advance(unsigned index) {
    if (!open()) return 0;
    if (fixedSize()) {
        if (FT_Load_Glyph(face, index, FT_LOAD_DEFAULT) != 0) return 0;
        return 1.f * face->glyph->metrics.horiAdvance / face->available_sizes[0].y_ppem;
    }
    FT_Fixed units = 0;
    FT_Get_Advance(face, index, FT_LOAD_NO_SCALE, &units);
    return 1.f * units / face->units_per_EM;
}

float Face::ascent() { return open() && !fixedSize() ? 1.f * face->ascender / face->units_per_EM : 1; }

float Face::descent() { return open() && !fixedSize() ? -1.f * face->descender / face->units_per_EM : 0; }

static Glyph toGlyph(const Face::Drawn& drawn) {
    if (drawn.bitmap.empty()) return {};
    const auto width = static_cast<float>(drawn.bitmap.width), height = static_cast<float>(drawn.bitmap.height);
    const auto left = static_cast<float>(drawn.left), top = static_cast<float>(drawn.top);
    return {sharedAtlas().add(drawn.bitmap), {left, top - height, width, height}, drawn.colored};
}

GlyphPtr Face::glyph(unsigned index, int size, int outline) {
    const uint64_t key = static_cast<uint64_t>(index) << 40 | static_cast<uint64_t>(outline) << 24 | static_cast<uint64_t>(size);
    if (const auto found = glyphs.find(key); found != glyphs.end()) return found->second;
    if (glyphs.size() >= most) {
        std::erase_if(glyphs, [](const auto& entry) { return entry.second.use_count() == 1; });
        most = std::max(most, glyphs.size() * 2);
    }
    return glyphs[key] = std::make_shared<const Glyph>(toGlyph(draw(index, size, outline)));
}

Face::Drawn Face::draw(unsigned index, int size, int outline) {
    if (!open() || size <= 0) return {};
    if (fixedSize()) return outline ? Drawn{} : drawFixed(index, size);
    const FT_GlyphSlot slot = face->glyph;
    if (FT_Set_Char_Size(face, 0, size, 72, 72) != 0 || FT_Load_Glyph(face, index, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0)
        return {};
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0 || slot->bitmap.width == 0) return {};
    const float radius = static_cast<float>(outline) / 64;
    const int rim = 1 + static_cast<int>(std::ceil(radius));
    const Coverage letter = coverageOf(slot->bitmap, rim);
    return {(outline > 0 ? letter.traced(radius) : letter).white(), slot->bitmap_left - rim, slot->bitmap_top + rim};
}

Face::Drawn Face::drawFixed(unsigned index, int size) {
    if (FT_Load_Glyph(face, index, FT_LOAD_COLOR) != 0) return {};
    const FT_GlyphSlot slot = face->glyph;
    if (slot->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || slot->bitmap.width == 0) return {};
    const float scale = 1.f * size / face->available_sizes[0].y_ppem;
    const auto scaled = [&](int length) { return static_cast<int>(std::lround(length * scale)); };
    const int width = std::max(1, scaled(slot->bitmap.width)), height = std::max(1, scaled(slot->bitmap.rows));
    return {fromColored(slot->bitmap, width, height), scaled(slot->bitmap_left), scaled(slot->bitmap_top), true};
}

}  // namespace ui
