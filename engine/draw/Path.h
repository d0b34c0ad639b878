#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/scene/Geometry.h"

namespace ui {

// Lines and curves, in points, with y down. As text it is what SVG has in `d`: "M0,0 L10,0 Q10,10 0,10Z".
class Path {
public:
    Path() = default;
    Path(std::string_view text);  // what stands behind a mistake is missing, and the log says so
    Path(const char* text) : Path(std::string_view(text)) {}
    static std::optional<Path> read(std::string_view text);

    static Path box(const Rect& rect, float radius = 0);
    static Path circle(Vec2 center, float radius) { return ellipse(center, radius, radius); }
    static Path ellipse(Vec2 center, float radiusX, float radiusY);
    static Path star(Vec2 center, float radius, float inner = 0.45f, int points = 5);  // `inner`: as a share of the radius

    Path& move(Vec2 to);
    Path& line(Vec2 to);
    Path& curve(Vec2 control, Vec2 to);
    Path& curve(Vec2 control, Vec2 secondControl, Vec2 to);
    Path& arc(Vec2 radii, float degrees, bool large, bool clockwise, Vec2 to);  // as SVG's A
    Path& close();
    Path& add(const Path& other);

    template <class Change>
    Path changed(const Change& change) const {  // with each point where `change` puts it
        Path result = *this;
        for (Vec2& point : result.points) point = change(point);
        return result;
    }
    Path moved(float right, float down) const {
        return changed([=](Vec2 p) { return Vec2{p.x + right, p.y + down}; });
    }

    bool empty() const { return points.empty(); }
    Rect bounds() const;  // around all points, also those that only bend a curve

private:
    friend class Brush;
    enum Kind : char { bends = 0, on = 1, bendsTwice = 2 };  // as FreeType counts them
    struct Part {
        size_t end;
        bool closed = false;
    };
    void add(Vec2 point, Kind kind);
    std::vector<Vec2> points;
    std::vector<Kind> kinds;
    std::vector<Part> parts;
};

}  // namespace ui
