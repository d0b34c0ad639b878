/*
 * Paints what stands in a district's sky: clouds round a sun, a sunset, a moon or fireworks.
 * drawHeaven picks the scene by district and hands it the brush; nothing is kept between calls.
 * Scenes are painted from back to front, so the order of the calls decides what hides what. Places
 * are in the picture's own units, with y growing downwards.
 */
#include <cmath>
#include <numbers>

#include "base/theme/town/Nature.h"
#include "base/theme/town/Sights.h"

namespace town {

using ui::faded, ui::light;

static void drawMoon(Brush& brush, float x) {
    brush.fill(Path::circle({x, 166}, 74), rgb(0xFFE7B8));
    brush.glow({x, 130}, 240, rgb(0xFFA866), 0.45f);
}

static void drawClouds(Brush& brush) {
    brush.glow({570, 190}, 400, rgb(0xFFB080), 0.55f, 190);
    drawCloud(brush, {196, 150}, 1, rgb(0xE79AA0));
    drawCloud(brush, {296, 176}, 0.62f, rgb(0xF3B3A4));
    drawCloud(brush, {770, 128}, 1.2f, rgb(0xDE909C));
    drawCloud(brush, {900, 168}, 0.7f, rgb(0xF3B3A4));
    drawCloud(brush, {420, 112}, 0.5f, rgb(0xD2849A));
    // The disc reaches from y 92 to 240. It comes after five clouds and before the last one, whose
    // foot at y 226 lies across its lower part.
    brush.fill(Path::circle({570, 166}, 74), rgb(0xFFF0CC));
    drawCloud(brush, {516, 226}, 0.8f, rgb(0xF9C4AA));
}

static void drawSunset(Brush& brush) {
    brush.glow({300, 250}, 420, rgb(0xFF9A4A), 0.8f, 210);
    brush.fill(Path::circle({300, 236}, 118), rgb(0xFFD98A));
    brush.fill(Path::circle({300, 240}, 100), rgb(0xFFE9B0));
    drawWisp(brush, {250, 196}, 170, 5, faded(rgb(0xC4565A), 0.85f));
    drawWisp(brush, {380, 168}, 120, 4, faded(rgb(0xB04E5E), 0.8f));
    drawWisp(brush, {640, 150}, 190, 7, faded(rgb(0xF0905C), 0.6f));
    drawWisp(brush, {820, 112}, 160, 6, faded(rgb(0xE27A5C), 0.5f));
    drawWisp(brush, {90, 120}, 150, 6, faded(rgb(0xE27A5C), 0.5f));
    // Hills in front of the sun. They end flat at y 290 while the larger disc reaches 354, so the
    // land below has to be painted after this.
    brush.fill(
        "M-320,290 L-320,230 L-120,176 L-20,200 L40,168 L84,196 L130,182 L196,232 L420,236 L520,196 L570,212 L640,158 L700,198 L742,180 L820,214 "
        "L890,172 L980,220 L1100,190 L1280,232 V290Z",
        rgb(0xA84C5C));
}

static void drawFirework(Brush& brush, Vec2 middle, float radius, Color color, int rays) {
    brush.glow(middle, radius * 1.7f, color);
    for (int i = 0; i < rays; ++i) {
        const float angle = static_cast<float>(i) * 2 * std::numbers::pi_v<float> / static_cast<float>(rays);
        const Vec2 way = Vec2{std::cos(angle), std::sin(angle)} * radius;
        // Both ends are given as parts of the radius. The outer one sinks with the square of its
        // distance, as sparks fall: with a radius of 52 by 3.1 at the tip, but by only 0.6 at
        // 0.42.
        const auto ray = [&](float from, float to, Color tone) {
            brush.stroke(Path().move(middle + way * from).line(middle + way * to + Vec2{0, radius * 0.06f * to * to}), radius * 0.045f,
                         tone);
        };
        ray(0.58f, 1, faded(color, 0.95f));
        ray(0.2f, 0.42f, light(color, 0.7f));
        brush.fill(Path::circle(middle + way * 1.1f + Vec2{0, radius * 0.08f}, radius * 0.045f), rgb(0xFFF6DC));
    }
}

static void drawFestiveNight(Brush& brush) {
    drawStars(brush, 90, {-200, 4, 1360, 226}, 4);
    {
        // The block bounds the moved coordinates: the glow and the fireworks after it are given in
        // the picture's own again.
        const auto there = brush.at({590, 92}, 1, -20);
        brush.fill("M-30,0 A30,30 0 1 0 14,-26 A25,25 0 1 1 -30,0Z", rgb(0xFFECC6));
    }
    brush.glow({590, 90}, 110, rgb(0x8F7FE0), 0.4f);
    drawFirework(brush, {388, 112}, 52, rgb(0xFFC95E), 16);
    drawFirework(brush, {762, 128}, 52, rgb(0xF0718C), 14);
    drawFirework(brush, {206, 136}, 34, rgb(0x7FD0D8), 12);
    drawFirework(brush, {492, 66}, 22, rgb(0xE9B4F0), 10);
}

void drawHeaven(Brush& brush, District district) {
    switch (district) {
        case District::heroes: return drawClouds(brush);
        case District::fights: return drawSunset(brush);
        case District::guild: return drawMoon(brush, 340);
        case District::market: return drawMoon(brush, 800);
        case District::events: return drawFestiveNight(brush);
    }
}

}  // namespace town
