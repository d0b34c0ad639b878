/*
 * Arranges named pictures in a grid on a dark ground, with the name below each one. Every slot has
 * the size of the first picture, so the entries should be equally large. halve() shrinks a picture
 * to half its width and height.
 */
#include "ContactSheet.h"

#include "base/theme/Painter.h"
#include "base/theme/Palette.h"
#include "engine/text/Font.h"
#include "engine/text/Utf8.h"

using ui::Bitmap, ui::Vec2;

static constexpr int mostColumns = 4, gap = 16, nameHeight = 28, fontSize = 18;

Bitmap ContactSheet::halve(const Bitmap& picture) {
    Bitmap half(picture.width / 2, picture.height / 2);
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x) {
            const auto mean = [&](uint8_t ui::Color::*part) {
                const auto two = [&](int row) { return picture.at(2 * x, row).*part + picture.at(2 * x + 1, row).*part; };
                // The 2 rounds to the nearest: 10, 11, 11, 11 sum to 43 and give 11 instead of 10.
                // An odd last row or column is dropped.
                return static_cast<uint8_t>((two(2 * y) + two(2 * y + 1) + 2) / 4);
            };
            half.at(x, y) = {mean(&ui::Color::r), mean(&ui::Color::g), mean(&ui::Color::b), 255};
        }
    return half;
}

static void write(paint::Painter& painter, const std::string& text, Vec2 pen) {
    for (size_t at = 0; at < text.size();) {
        const auto& letter = ui::Font::get({}).letter(ui::nextCharacter(text, at));
        if (!letter.face) continue;
        const auto [bitmap, left, top, colored] = letter.face->draw(letter.index, fontSize * 64, 0);
        // `pen` is on the baseline and y grows downwards; the painter is given the middle of the
        // bitmap.
        painter.draw(bitmap, {pen.x + left + bitmap.width / 2.f, pen.y - top + bitmap.height / 2.f});
        pen.x += letter.advance * fontSize;
    }
}

Bitmap ContactSheet::draw() const {
    // Nearly square up to four columns, then it grows downwards: 5 pictures make 3 by 2, 20 make 4
    // by 5.
    if (entries.empty()) return {};
    const int count = static_cast<int>(entries.size()), across = std::min<int>(mostColumns, std::ceil(std::sqrt(count))),
              down = (count + across - 1) / across;
    const int width = entries[0].picture.width, height = entries[0].picture.height;
    const int stepX = width + gap, stepY = height + nameHeight + gap;
    const ui::Size size{static_cast<float>(gap + across * stepX), static_cast<float>(gap + down * stepY)};
    paint::Painter painter(size, 1);
    painter.draw(paint::Box{0, 0, size.width, size.height}, ui::Color{24, 26, 32, 255});
    for (int i = 0; i < count; ++i) {
        const float left = gap + i % across * stepX, top = gap + i / across * stepY;
        painter.draw(entries[i].picture, {left + width / 2.f, top + height / 2.f});
        write(painter, entries[i].name, {left, top + height + nameHeight - 8.f});
    }
    return painter.take().bitmap;
}
