#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/draw/Brush.h"

namespace ui {

// The colours that code chooses for a drawing, by the words that its shapes have as classes: "first" "second" "third" "skin"
// "hair". What isn't given stays as the file shows it.
using SvgColors = std::map<std::string_view, Color>;

// A drawing from an SVG file: paths, boxes, circles, lines and groups with colours, gradients, cuts and places.
class Svg {
public:
    explicit Svg(std::string_view text);
    ~Svg();
    Svg(Svg&&) noexcept;
    Svg& operator=(Svg&&) noexcept;

    Rect box;           // what the picture shows of it
    std::string fault;  // what in it isn't known; it would be missing

    using Change = std::function<Vec2(Vec2)>;  // moves points, as when clothes are drawn for a wider person
    void draw(Brush& brush, const SvgColors& colors = {}, const Change& change = {}) const;
    // With another sign in the place of its own, the shape of the class "sign". It is given 20 high, around the origin.
    void draw(Brush& brush, const SvgColors& colors, const Path& sign) const;
    Pictures::Drawn picture(float density = screenDensity()) const;

private:
    struct Shape;
    struct Choice;
    std::unique_ptr<Shape> all;
};

// A file under image/, read when first asked for and kept.
const Svg& svg(const std::string& name);

}  // namespace ui
