#pragma once

#include <vector>

#include "base/theme/Colors.h"
#include "engine/draw/Brush.h"

// What a town lies in: hills, trees, mist and sky. Grounds are 960x540, with more to the sides and above on other screens.
namespace town {

using ui::Brush, ui::Color, ui::Path, ui::rgb, ui::Vec2;

inline constexpr float beyond = 1500;  // how far what touches a side goes on there

// A line of hills through some points.
class Ridge {
public:
    Ridge(std::initializer_list<Vec2> p) : points(p) {}
    float at(float x) const;
    void draw(Brush& brush, const ui::Paint& paint) const;
    void drawMist(Brush& brush, float height = 50,
                  Color color = colors::mist) const;  // before this ridge is drawn: it grows from its left end

private:
    std::vector<Vec2> raised(float height) const;
    std::vector<Vec2> points;
};

void drawPine(Brush& brush, Vec2 foot, float height, Color color, Color edge = {0, 0, 0, 0});
void drawCypress(Brush& brush, Vec2 foot, float height, Color color);
void drawTree(Brush& brush, Vec2 foot, float radius, Color color);
void drawGrass(Brush& brush, Vec2 foot, float height, float lean, Color color);
void drawWisp(Brush& brush, Vec2 middle, float half, float thick, Color color);  // a thin cloud
void drawCloud(Brush& brush, Vec2 foot, float scale, Color color);
void drawFire(Brush& brush, Vec2 foot, float radius);
void drawStars(Brush& brush, int count, ui::Rect where, unsigned seed);

}  // namespace town
