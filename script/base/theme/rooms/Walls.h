#pragma once

#include "base/theme/Colors.h"
#include "engine/draw/Brush.h"

// What every room is built of: walls, a floor, pillars, and openings through which the evening is seen. In points with y down.
namespace rooms {

using ui::Brush, ui::Color, ui::Path, ui::rgb, ui::Vec2;

inline constexpr float width = 960, height = 540;
inline constexpr float ground = 440;  // where the floor begins

struct Tones {
    Color top, middle, foot;  // of the walls
    Color far, near;          // of the floor
};
void drawWalls(Brush& brush, const Tones& tones);
void drawFloor(Brush& brush, const Tones& tones);  // its boards run towards us

void drawBeam(Brush& brush, float y, float thick);  // under the ceiling
void drawPillar(Brush& brush, float x, float wide, Color accent);
void drawBrace(Brush& brush, float x, Color timber);  // a post that spreads its arms below the ceiling

struct Opening {
    float x, sill, width, height;
    float brightness;  // 0: as dark as the wall
};
void drawWindow(Brush& brush, const Opening& opening, Color accent);  // and its light on the floor
void drawGate(Brush& brush, const Opening& opening, Color accent);    // with flags outside
void drawRoundWindow(Brush& brush, Vec2 middle, float radius);        // the moon and the keep are seen through it

}  // namespace rooms
