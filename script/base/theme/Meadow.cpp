#include <random>
#include <vector>

#include "base/theme/Drawings.h"
#include "base/theme/Painter.h"

using namespace paint;

namespace drawings {

static constexpr Color haze = ui::rgb(0xE8A78E), air = ui::rgb(0x5B4A86);

// Soft patches over a square whose left and right edges fit together, and so do the upper and the lower one.
class Patches {
public:
    Patches(int c, uint32_t seed)  // so many of them each way
        : count(c), values(static_cast<size_t>(c) * c) {
        std::minstd_rand random(seed);
        for (float& value : values) value = static_cast<float>(random() % 2001) / 1000 - 1;
    }
    float at(float x, float y) const {  // from -1 to 1; the square's sides count from 0 to 1
        const auto [left, right, across] = between(x * count);
        const auto [top, bottom, down] = between(y * count);
        const auto row = [&, l = left, r = right, a = across](int y) {
            return values[y * count + l] * (1 - a) + values[y * count + r] * a;
        };
        return row(top) * (1 - down) + row(bottom) * down;
    }

private:
    struct Place {
        int from, to;
        float way;
    };
    Place between(float at) const {
        const int from = static_cast<int>(at);
        const float way = at - from;
        return {from % count, (from + 1) % count, way * way * (3 - 2 * way)};
    }
    const int count;
    std::vector<float> values;
};

Drawn meadow(const PictureName& name) {
    constexpr int size = 256;
    constexpr Color earth = ui::rgb(0xB98398), grass = ui::rgb(0x9C6E90);
    const Patches large(5, name.seed), middle(13, name.seed + 1), small(47, name.seed + 2), blades(128, name.seed + 3);
    ui::Bitmap bitmap(size, size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const float right = (x + 0.5f) / size, down = (y + 0.5f) / size;
            const float green = 0.5f + 0.35f * large.at(right, down) + 0.3f * middle.at(right, down);
            const float light = 0.05f * small.at(right, down) + 0.03f * blades.at(right, down);
            const Color ground = mix(earth, grass, std::clamp(green, 0.f, 1.f));
            bitmap.at(x, y) = light > 0 ? lighter(ground, light) : darker(ground, -light);
        }
    return {std::move(bitmap), 1, {}};
}

static constexpr int stripWidth = 1024, stripHeight = 640, foot = stripHeight - 40;  // the foot of the hills is the horizon

static void paintHills(ui::Bitmap& strip, Color color, float rise, int hills, uint32_t seed) {
    const Patches large(hills, seed), small(hills * 3, seed + 1), smallest(hills * 8, seed + 2);
    for (int x = 0; x < strip.width; ++x) {
        const float at = (x + 0.5f) / strip.width;
        const float top = foot - rise * (1 + 0.5f * large.at(at, 0) + 0.25f * small.at(at, 0) + 0.08f * smallest.at(at, 0));
        for (int y = static_cast<int>(top); y < foot; ++y) {
            const Color hill = mix(color, haze, std::clamp((y - top) / (foot - top), 0.f, 1.f) * 0.8f);
            strip.at(x, y) = mix(strip.at(x, y), hill, std::min(1.f, y + 1 - top));
        }
    }
}

Drawn sky(const PictureName& name) {
    ui::Bitmap strip(stripWidth, stripHeight);
    for (int y = 0; y < stripHeight; ++y) {
        const float up = std::clamp((foot - y) / 360.f, 0.f, 1.f), below = std::max(0.f, (y + 0.5f - foot) / (stripHeight - foot));
        const Color color = mix(haze, air, up);
        std::fill_n(&strip.at(0, y), stripWidth, ui::multiplied(faded(color, (1 - below) * (1 - below))));
    }
    paintHills(strip, ui::rgb(0xA9708C), 84, 5, name.seed);
    paintHills(strip, ui::rgb(0x7F587F), 46, 7, name.seed + 9);
    return {std::move(strip), 1, {}};
}

}  // namespace drawings
