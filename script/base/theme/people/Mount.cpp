/*
 * Paints a saddled animal in layers that run from far to near. The kind chooses an entry with
 * coats and leg width, the number one of its coats, and the gait a set of leg joints with a tilt
 * for the neck. Legs are built here from those joints, while trunk, head and saddle are drawings
 * that take the colours of coat and cloth. As later layers cover earlier ones, the order of the
 * calls is part of the picture.
 */
#include <array>
#include <string>

#include "base/theme/Colors.h"
#include "base/theme/people/Person.h"
#include "engine/draw/Svg.h"

namespace people {

using ui::dark, ui::light, ui::Path, ui::rgb, ui::Vec2;

struct Animal {
    const char* name;
    std::array<Color, 3> coats;
    float leg;
    bool hasPaws = false;
};
static constexpr Animal animals[] = {{"horse", {rgb(0xB9774A), rgb(0xE9DCC6), rgb(0x4F4460)}, 6.2f},
                                     {"ox", {rgb(0x6E4B4C), rgb(0xA9825F), rgb(0x4A4A5E)}, 7.6f},
                                     {"stag", {rgb(0xB07A4C), rgb(0xD9C19A), rgb(0x7C6470)}, 5},
                                     {"wolf", {rgb(0x8C93AE), rgb(0xC9B08E), rgb(0x4C4C66)}, 6.4f, true},
                                     {"tiger", {rgb(0xE8973F), rgb(0xEFE4D4), rgb(0x7F86A6)}, 7.4f, true}};

// Hip, knee, fetlock and hoof.
using Leg = std::array<Vec2, 4>;
struct Movement {
    Leg farHind, farFore, nearHind, nearFore;
    float sink;  // how far neck and head go down
};
// In the order of Gait, which drawMount uses as an index without a check. Joints count x to the
// right and y down from the ground, so a hoof at -9 is lifted; in the second set none touches the
// ground.
static constexpr Movement movements[] = {
    {{{{-24, -42}, {-30, -28}, {-40, -16}, {-46, 0}}},
     {{{22, -42}, {25, -28}, {24, -15}, {22, 0}}},
     {{{-26, -44}, {-19, -28}, {-27, -15}, {-20, 0}}},
     {{{26, -44}, {38, -34}, {42, -20}, {34, -9}}},
     0},
    {{{{-24, -42}, {-38, -36}, {-50, -24}, {-66, -16}}},
     {{{22, -42}, {38, -42}, {52, -42}, {60, -28}}},
     {{{-26, -44}, {-36, -30}, {-46, -16}, {-58, -4}}},
     {{{26, -44}, {44, -38}, {56, -30}, {70, -30}}},
     17},
    {{{{-24, -42}, {-16, -28}, {-24, -15}, {-16, 0}}},
     {{{22, -42}, {34, -30}, {38, -15}, {46, 0}}},
     {{{-26, -44}, {-14, -28}, {-20, -14}, {-6, 0}}},
     {{{26, -44}, {38, -30}, {44, -15}, {56, 0}}},
     -9},
};

// The upper leg tapers from 0.9 of width on each side of the hip to 0.45 at the fetlock: 5.58 and
// 2.79 for a width of 6.2.
static void drawLeg(Brush& brush, const Animal& animal, const Leg& leg, float width, Color coat, Color hoof) {
    const auto [hip, knee, fetlock, ground] = leg;
    brush.fill(Path()
                   .move({hip.x - width * 0.9f, hip.y})
                   .curve({knee.x - width * 0.9f, knee.y - 4}, {fetlock.x - width * 0.45f, fetlock.y})
                   .line({fetlock.x + width * 0.45f, fetlock.y})
                   .curve({knee.x + width * 0.9f, knee.y}, {hip.x + width * 0.9f, hip.y})
                   .close(),
               coat);
    brush.fill(Path::circle(hip, width * 0.9f), coat);
    // Ends 4 above the ground, inside the hoof or paw that begins higher, so that no gap shows.
    brush.stroke(Path().move(fetlock).line({ground.x, ground.y - 4}), width * 0.82f, coat);
    const float x = ground.x, y = ground.y;
    if (animal.hasPaws)
        brush.fill(Path()
                       .move({x - width * 0.55f, y - 6})
                       .curve({x + width * 0.6f, y - 8}, {x + width * 1.25f, y - 2})
                       .line({x + width * 1.25f, y})
                       .line({x - width * 0.6f, y})
                       .close(),
                   light(coat, 0.12f));
    else
        brush.fill(Path()
                       .move({x - width / 2, y - 5})
                       .line({x + width / 2, y - 5})
                       .line({x + width * 1.1f, y})
                       .line({x - width * 0.6f, y})
                       .close(),
                   hoof);
}

void drawMount(Brush& brush, int kind, int number, Color cloth, Gait gait) {
    // The remainder keeps a kind beyond the list valid: 7 gives the stag.
    const Animal& animal = animals[static_cast<size_t>(kind) % std::size(animals)];
    const Color coat = animal.coats[static_cast<size_t>(number) % 3], far = dark(coat, 0.28f), hoof = dark(coat, 0.62f);
    const Movement& movement = movements[static_cast<size_t>(gait)];
    const auto part = [&](const std::string& name) {
        ui::svg("image/people/mount/" + name + ".svg").draw(brush, {{"first", coat}, {"second", cloth}});
    };

    drawLeg(brush, animal, movement.farHind, animal.leg * 0.9f, far, hoof);
    drawLeg(brush, animal, movement.farFore, animal.leg * 0.9f, far, hoof);
    part(animal.name);
    drawLeg(brush, animal, movement.nearHind, animal.leg, coat, hoof);
    drawLeg(brush, animal, movement.nearFore, animal.leg, coat, hoof);
    {
        // Together these turn the head about the base of the neck at 22, -50: move there, tilt by
        // sink, move back. The block ends them before the saddle, which must not tilt.
        const auto neck = brush.at({22, -50}), sunk = brush.at({0, 0}, 1, movement.sink), back = brush.at({-22, 50});
        part(std::string(animal.name) + "_head");
    }
    part("saddle");
}

}  // namespace people
