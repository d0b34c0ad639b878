#include <algorithm>

#include "base/theme/Drawings.h"
#include "base/theme/rooms/Furniture.h"
#include "base/theme/town/Landmarks.h"

// What lies behind the screens of a district: the inside of one of its houses. All of it is dim, since texts and cards stand on it; only
// lamps and windows glow.
namespace rooms {

using ui::dark, ui::faded, ui::mix;

// Tall windows, and the banners of those who live there.
static void drawHall(Brush& brush, Color accent) {
    const Tones tones{rgb(0x2E2048), rgb(0x5B3450), rgb(0x7A4450), rgb(0x5E3646), rgb(0x3A2340)};
    drawWalls(brush, tones);
    drawFloor(brush, tones);
    for (const float x : {150.f, 370.f, 590.f, 810.f}) drawWindow(brush, {x, 392, 118, 278, 0.62f}, accent);
    for (const float x : {40.f, 260.f, 480.f, 700.f, 920.f}) {
        drawPillar(brush, x, 40, accent);
        drawBanner(brush, {x, 96}, 34, 150, accent);
    }
    drawBeam(brush, 84, 12);
}

// Under the seats of the arena, before the gates to the sand.
static void drawVault(Brush& brush, Color accent) {
    const Tones tones{rgb(0x2C1B3C), rgb(0x54283F), rgb(0x6E3440), rgb(0x8A4A44), rgb(0x43243C)};
    drawWalls(brush, tones);
    for (const float x : {160.f, 480.f, 800.f}) drawGate(brush, {x, ground, 236, 330, 0.7f}, accent);
    drawFloor(brush, tones);
    for (const float x : {0.f, 320.f, 640.f, 960.f}) {
        drawPillar(brush, x, 62, accent);
        drawArms(brush, {x, 262}, accent);
        drawTorch(brush, {x, 176});
    }
}

// Timber, a hearth, and the guild's flags.
static void drawLonghouse(Brush& brush, Color accent) {
    const Tones tones{rgb(0x221F48), rgb(0x3B3B66), rgb(0x5A4A70), rgb(0x4C3E66), rgb(0x2B2650)};
    drawWalls(brush, tones);
    drawFloor(brush, tones);
    for (const float x : {100.f, 860.f}) drawWindow(brush, {x, 372, 96, 190, 0.55f}, accent);
    for (const float x : {220.f, 740.f}) drawBrace(brush, x, dark(mix(colors::wood, accent, 0.25f), 0.42f));
    drawBeam(brush, 70, 18);
    for (const float x : {330.f, 630.f}) drawBanner(brush, {x, 90}, 52, 176, accent);
    drawHearth(brush, {480, ground});
}

// Full shelves under an awning.
static void drawStall(Brush& brush, Color accent) {
    const Tones tones{rgb(0x33204A), rgb(0x6A3A4C), rgb(0x8A5048), rgb(0x6E4348), rgb(0x432846)};
    drawWalls(brush, tones);
    drawFloor(brush, tones);
    unsigned seed = 3;
    for (const float y : {238.f, 330.f})
        for (const auto& [left, right] : {std::pair(10.f, 262.f), {300, 660}, {698, 950}}) drawJars(brush, {left, right, y, seed++});
    drawCanopy(brush, 60, accent);
    drawLamps(brush, 146, 6);
}

// Its stripes run up to a point above the screen. One is in the middle, where an edge would look like a seam.
static void drawTent(Brush& brush, Color accent) {
    const Tones tones{rgb(0x211C48), rgb(0x40306C), rgb(0x5E4080), rgb(0x55397A), rgb(0x2C2354)};
    drawWalls(brush, tones);
    constexpr float stripe = 1800.f / 22;
    for (float x = -420 - stripe / 2; x < width + 420; x += 2 * stripe)
        brush.fill(Path().move({width / 2, -150}).line({x, ground}).line({x + stripe, ground}).close(),
                   faded(mix(accent, colors::rose, 0.35f), 0.34f));
    drawFloor(brush, tones);
    brush.mist({width / 2, 482}, {420, 46}, rgb(0xE0A080), 0.3f);
    drawLamps(brush, 92, 9);
    drawLamps(brush, 140, 5);
}

// Under the roof, with books and a view of the town: what belongs to the player alone.
static void drawStudy(Brush& brush, Color) {
    const Tones tones{rgb(0x27204A), rgb(0x4A3560), rgb(0x66486A), rgb(0x543C60), rgb(0x2E2650)};
    drawWalls(brush, tones);
    drawFloor(brush, tones);
    unsigned seed = 1;
    for (const float y : {176.f, 262.f, 348.f})
        for (const float left : {16.f, 660.f}) drawBooks(brush, {left, left + 284, y, seed++});
    drawRoundWindow(brush, {480, 236}, 130);
    drawBeam(brush, 84, 12);
}

// Where weapons are made.
static void drawSmithy(Brush& brush, Color accent) {
    const Tones tones{rgb(0x1F1836), rgb(0x402840), rgb(0x5E3440), rgb(0x4E3040), rgb(0x2A1C38)};
    drawWalls(brush, tones);
    drawFloor(brush, tones);
    for (const float x : {30.f, 330.f, 630.f, 930.f}) drawPillar(brush, x, 44, accent);
    for (const auto& [left, right] : {std::pair(60.f, 300.f), {660, 900}})
        for (const float y : {120.f, 250.f}) drawWeapons(brush, {left, right, y, static_cast<unsigned>(left + y)});
    drawBeam(brush, 84, 12);
    drawHearth(brush, {480, ground});
    drawAnvil(brush, {620, ground + 50});
    drawAnvil(brush, {170, ground + 40});
}

// Below the ground, with a candle before each of those who rest there.
static void drawCrypt(Brush& brush, Color accent) {
    const Tones tones{rgb(0x191735), rgb(0x2E2A52), rgb(0x453A62), rgb(0x3C3558), rgb(0x211D40)};
    drawWalls(brush, tones);
    drawFloor(brush, tones);
    for (const float x : {120.f, 360.f, 600.f, 840.f}) drawNiche(brush, {x, 400, 150, 230, 0});
    for (const float x : {0.f, 240.f, 480.f, 720.f, 960.f}) drawPillar(brush, x, 36, mix(accent, colors::steel, 0.7f));
    drawBeam(brush, 84, 16);
}

}  // namespace rooms

namespace drawings {

Drawn inside(const PictureName& name) {
    using Draw = void (*)(ui::Brush&, ui::Color);
    static constexpr std::pair<std::string_view, Draw> ofFeatures[] = {
        {"smithy", rooms::drawSmithy}, {"crypt", rooms::drawCrypt}, {"library", rooms::drawStudy}};
    static constexpr Draw ofDistricts[] = {rooms::drawHall,  rooms::drawVault, rooms::drawLonghouse,
                                           rooms::drawStall, rooms::drawTent,  rooms::drawStudy};
    size_t district = 0;
    while (district < std::size(town::districtWords) && !name.has(town::districtWords[district])) ++district;
    const auto own = std::ranges::find_if(ofFeatures, [&](auto& room) { return name.has(room.first); });
    const Draw draw = own == std::end(ofFeatures) ? ofDistricts[district] : own->second;

    ui::Brush brush({rooms::width, rooms::height}, 1);  // it is soft
    draw(brush, district < std::size(town::accents) ? town::accents[district] : colors::lateDusk);
    brush.fill(ui::Path::box({0, 0, rooms::width, rooms::height}), ui::faded(ui::rgb(0x2B1F48), 0.22f));
    Drawn drawn = brush.take();
    drawn.ground = ui::Ground::dark;
    return drawn;
}

}  // namespace drawings
