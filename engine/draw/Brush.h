#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Colors.h"
#include "engine/draw/Path.h"
#include "engine/draw/Pictures.h"

namespace ui {

// What fills a shape: a colour, or several that go over into each other.
class Paint {
public:
    struct Stop {
        float at;  // 0: where it begins; 1: where it ends
        Color color;
    };
    Paint(Color color) : stops{{0, color}} {}
    Paint(Color top, Color bottom) : Paint(line({0, 0}, {0, 1}, {{0, top}, {1, bottom}})) {}  // of the shape

    // Places count from 0 to 1 over the shape's box, unless `ofPicture` says that they are points.
    static Paint line(Vec2 from, Vec2 to, std::vector<Stop> stops, bool ofPicture = false);
    static Paint rays(Vec2 center, Vec2 radii, std::vector<Stop> stops, bool ofPicture = false);  // from the centre outwards

    // Light is added to what lies beneath, also beyond the picture's edge.
    Paint asLight() const;
    Paint faded(float share) const;
    Paint placed(const Affine& place) const;  // what counted over the shape's box now counts in points

private:
    friend class Brush;
    enum class Kind : uint8_t { plain, line, rays };
    Kind kind = Kind::plain;
    bool isLight = false, ofPicture = false;
    std::vector<Stop> stops;
    Affine toStops;  // brings a point to where x is its place among the stops or, with rays, its length
};

enum class Cap : uint8_t { round, flat };

// How light falls on a thing. It comes from the upper right: there is a light edge, then the thing's colour, and shadow on
// the left.
struct Shading {
    static constexpr float inTheMiddle = 1e9f;
    float cut = inTheMiddle;  // where the shadow begins, or a little left of the middle
    float lean = 2;           // how far that line leans to the right, 300 above the origin
    float edge = 1.2f;        // how wide the light edge is
    float shadow = 0.26f, light = 0.42f;
};

// Draws a picture, in points from its top left, with y down. What holds for a while (a place, a cut, an opacity) ends with
// the block that it stands in:
//
//     Brush brush({80, 80});
//     {
//         const auto there = brush.at({40, 40}, 0.5f);  // the origin, half as large
//         brush.body("M-20,-20 H20 V20 H-20Z", rgb(0x5E9A6B));
//     }
//     return brush.take();
class Brush {
public:
    explicit Brush(Size points, float density = screenDensity());  // `density`: pixels to a point
    ~Brush();
    Brush(const Brush&) = delete;
    Brush& operator=(const Brush&) = delete;

    void fill(const Path& path, const Paint& paint);
    void stroke(const Path& path, float width, const Paint& paint, Cap cap = Cap::round);

    void body(const Path& path, Color color, const Shading& how = {});  // a thing that stands in the light

    void glow(Vec2 center, float radius, Color color = rgb(0xFF8F3F), float strength = 0.5f, float radiusY = 0);  // added light
    void mist(Vec2 center, Vec2 radii, Color color = rgb(0xF0B4A2), float strength = 0.6f);                       // laid over

    class [[nodiscard]] Until {
    public:
        Until(const Until&) = delete;
        Until& operator=(const Until&) = delete;
        ~Until();

    private:
        friend class Brush;
        enum What : uint8_t { place, cut, layer };
        Until(Brush& b, What w) : brush(b), what(w) {}
        Brush& brush;
        const What what;
    };
    Until at(Vec2 origin, float scale = 1, float degrees = 0);  // turned clockwise
    Until placed(const Affine& place);
    Until cut(const Path& path);  // to what lies inside
    Until faded(float opacity);   // all that is drawn, as one

    Pictures::Drawn take(Insets slice = {});  // what has been drawn; the brush is done

private:
    struct Mask;
    struct Layer {
        Bitmap below;
        float opacity;
    };
    class Outline;
    template <class ColorAt>
    void cover(const Outline& outline, bool isLight, const ColorAt& colorAt);
    void fill(const Outline& outline, const Paint& paint, const Rect& box);
    bool isBeside(const Path& path, float width = 0) const;
    float scale() const;

    const float density;
    Bitmap bitmap;
    std::vector<Affine> places;
    std::vector<std::unique_ptr<Mask>> masks;
    std::vector<Layer> layers;
};

}  // namespace ui
