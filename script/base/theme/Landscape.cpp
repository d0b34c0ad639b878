#include <array>

#include "base/theme/Drawings.h"
#include "base/theme/Painter.h"

using namespace paint;

namespace drawings {

static constexpr int width = 960, height = 540, ranges = 5;

// A time of day: the sky from top to bottom, the light in it, and the hills from the farthest to the nearest.
struct Mood {
    std::string_view word;
    Color skyTop, skyFoot, light, far, near;
};

static constexpr Mood moods[] = {
    {"dawn", {38, 58, 92}, {238, 186, 140}, {255, 232, 196}, {150, 140, 160}, {30, 42, 58}},
    {"morning", {70, 116, 150}, {226, 226, 204}, {255, 250, 226}, {146, 176, 180}, {38, 72, 74}},
    {"dusk", {30, 34, 66}, {206, 120, 104}, {255, 206, 150}, {124, 92, 122}, {26, 26, 46}},
    {"night", {14, 22, 44}, {70, 98, 132}, {226, 236, 250}, {56, 78, 110}, {12, 18, 32}},
};

static const Mood& moodOf(const PictureName& name) {
    for (const Mood& mood : moods)
        if (name.has(mood.word)) return mood;
    return moods[name.seed % std::size(moods)];
}

// A number from 0 to 1 that belongs to `at`.
static float chance(int at, uint32_t seed) {
    uint32_t mixed = (static_cast<uint32_t>(at) * 374761393u) ^ seed;
    mixed = (mixed ^ (mixed >> 13)) * 1274126177u;
    return static_cast<float>((mixed ^ (mixed >> 16)) & 0xffff) / 65535;
}

static float wave(float x, uint32_t seed) {
    const float cell = std::floor(x), way = x - cell, smooth = way * way * (3 - 2 * way);
    return chance(static_cast<int>(cell), seed) * (1 - smooth) + chance(static_cast<int>(cell) + 1, seed) * smooth;
}

// Firs that stand side by side: how far they rise above the hill at x.
static float firs(int x, uint32_t seed) {
    constexpr int apart = 9;
    float top = 0;
    for (int tree = x / apart - 1; tree <= x / apart + 1; ++tree) {
        const float trunk = (tree + 0.2f + 0.6f * chance(tree, seed)) * apart, tall = 26 * chance(tree, seed + 1) - 4;
        top = std::max(top, tall - std::abs(x - trunk) * 3.4f);
    }
    return top;
}

using Skyline = std::array<float, width>;

static Skyline skyline(int range, uint32_t seed) {
    Skyline line;
    for (int x = 0; x < width; ++x) {
        float rise = 0, share = 0.55f, at = x * (1 + 0.25f * range) / 260;
        for (int octave = 0; octave < 5; ++octave, at *= 2.1f, share *= 0.46f) rise += wave(at, seed + range * 77 + octave) * share;
        line[x] = height * (0.56f + 0.11f * range - (0.30f - 0.03f * range) * rise);
        if (range == ranges - 1) line[x] -= firs(x, seed);
    }
    return line;
}

static void paintSky(ui::Bitmap& bitmap, const Mood& mood, Vec2 sun, float disc, float lowest) {
    constexpr float halo = 460;
    for (int y = 0; y < lowest; ++y) {
        const Color sky = mix(mood.skyTop, mood.skyFoot, std::min(1.f, y * 1.7f / height));
        std::fill_n(&bitmap.at(0, y), width, sky);
        const float down = y - sun.y, reach = std::sqrt(std::max(0.f, halo * halo - down * down));
        const int right = static_cast<int>(std::min<float>(width, sun.x + reach));
        for (int x = static_cast<int>(std::max(0.f, sun.x - reach)); x < right; ++x) {
            const float away = length({x - sun.x, down}), near = std::max(0.f, 1 - away / halo);
            bitmap.at(x, y) = mix(sky, mood.light, std::max(near * near * near * 0.75f, std::min(1.f, disc - away)));
        }
    }
}

static void paintStars(ui::Bitmap& bitmap, uint32_t seed) {
    for (int star = 0; star < 90; ++star) {
        const float high = chance(star, seed + 1);
        Color& pixel = bitmap.at(static_cast<int>(chance(star, seed) * (width - 1)), static_cast<int>(high * height * 0.4f));
        pixel = mix(pixel, {255, 255, 255}, (1 - high) * chance(star, seed + 2));
    }
}

// The hill fades into the mist at its foot, which lies behind the next range.
static void paintHills(ui::Bitmap& bitmap, const Mood& mood, int range, const Skyline& line, float foot) {
    const float near = range / (ranges - 1.f), top = *std::ranges::min_element(line);
    const Color hill = mix(mood.far, mood.near, near);
    for (int y = std::max(0, static_cast<int>(top)); y < std::min<float>(height, foot + 1); ++y) {
        const Color color = mix(hill, mood.skyFoot, std::min(0.6f, (y - top) / 260) * (1 - near));
        for (int x = 0; x < width; ++x) {
            const float below = y + 1 - line[x];
            if (below >= 1)
                bitmap.at(x, y) = color;
            else if (below > 0)
                bitmap.at(x, y) = mix(bitmap.at(x, y), color, below);
        }
    }
}

Drawn landscape(const PictureName& name) {
    const Mood& mood = moodOf(name);
    const Vec2 sun{width * (0.25f + 0.5f * chance(0, name.seed)), height * 0.32f};
    std::array<Skyline, ranges> lines;
    for (int range = 0; range < ranges; ++range) lines[range] = skyline(range, name.seed);

    ui::Bitmap bitmap(width, height);
    const float disc = name.has("calm") ? 0 : 30;  // between the rows of a list the moon would be a riddle
    paintSky(bitmap, mood, sun, disc, *std::ranges::max_element(lines[0]));
    if (mood.word == "night") paintStars(bitmap, name.seed);
    for (int range = 0; range < ranges; ++range)
        paintHills(bitmap, mood, range, lines[range], range + 1 < ranges ? *std::ranges::max_element(lines[range + 1]) : height);
    return {std::move(bitmap), 1, {}};
}

Drawn sand(const PictureName&) {
    Painter painter({8, 240}, 1);
    painter.draw(Box{-20, 6, 48, 260}, {{232, 208, 164}, {120, 92, 70}}, 8);
    return painter.take();
}

}  // namespace drawings
