#pragma once

#include "base/theme/rooms/Walls.h"

// What stands and hangs in rooms.
namespace rooms {

void drawBanner(Brush& brush, Vec2 top, float wide, float drop, Color cloth);
void drawTorch(Brush& brush, Vec2 at);
void drawArms(Brush& brush, Vec2 at, Color accent);  // a shield before crossed spears
void drawHearth(Brush& brush, Vec2 foot);
void drawLamps(Brush& brush, float y, int count);        // on a string from wall to wall
void drawCanopy(Brush& brush, float top, Color accent);  // an awning from wall to wall

void drawAnvil(Brush& brush, Vec2 foot);
void drawNiche(Brush& brush, const Opening& niche);  // in a wall, for a stone coffin and a candle

// Between two places, what stands on it differs with the seed.
struct Shelf {
    float left, right, y;
    unsigned seed;
};
void drawBooks(Brush& brush, const Shelf& shelf);
void drawJars(Brush& brush, const Shelf& shelf);
void drawWeapons(Brush& brush, const Shelf& rack);  // they hang from it

}  // namespace rooms
