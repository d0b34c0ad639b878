/*
 * Reads an SVG text into a tree of shapes and draws that tree with a Brush. The Reader first
 * collects gradients and clip paths by id, then walks the elements, hands each style down as a
 * copy and moves each path into the picture's coordinates at once; drawing needs the transform
 * only for the width of strokes. The first thing it can't read is kept as the fault, and reading
 * goes on. When it is drawn, a Choice can recolour shapes by their colour word, change the paths
 * or put a sign in. Drawings fetched by name are read once and kept.
 */
#include "engine/draw/Svg.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>
#include <optional>
#include <pugixml.hpp>
#include <vector>

#include "engine/platform/Files.h"
#include "engine/platform/Log.h"

namespace ui {

namespace {

// A style's colour word points at these literals and not into the file's text, which is gone once
// the drawing is read.
constexpr std::string_view colorWords[] = {"first", "second", "third", "skin", "hair"};

bool isOneOf(std::string_view word, std::initializer_list<std::string_view> words) { return std::ranges::find(words, word) != words.end(); }

// Each character of `at` separates, and several in a row count as one: "1, 2" split at ", " gives
// "1" and "2". The parts point into the text and live no longer than it does.
std::vector<std::string_view> split(std::string_view text, std::string_view at) {
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        const size_t from = text.find_first_not_of(at);
        if (from == text.npos) break;
        // When no separator follows, npos becomes the end of the text.
        const size_t to = std::min(text.size(), text.find_first_of(at, from));
        parts.push_back(text.substr(from, to - from));
        text.remove_prefix(to);
    }
    return parts;
}

std::string_view trimmed(std::string_view text) {
    const size_t from = text.find_first_not_of(" \t\r\n");
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(" \t\r\n") + 1 - from);
}

// What fills a shape, as the file says it.
struct Fill {
    // At most one of colour and gradient is set; with neither, nothing is painted.
    std::optional<Color> color;
    std::optional<Paint> gradient;
    bool ofPicture = false;  // its places are points, not shares of the shape's box
};

// What goes down from a group to what lies in it.
struct Style {
    // These are SVG's own defaults: a black fill and no stroke.
    Fill fill{.color = rgb(0)}, stroke;
    float fillOpacity = 1, strokeOpacity = 1, width = 1;
    Cap cap = Cap::flat;
    // All transforms from the picture down to this element, its own included.
    Affine place;
    std::string_view color;  // its word
    float tone = 0;          // below 0: darker; above: lighter
};

}  // namespace

// What code chooses.
struct Svg::Choice {
    // These are only references, so a Choice mustn't outlive the call to draw that it was made
    // for.
    const SvgColors& colors;
    const Change& change;
    const Path& sign;
};

// A group has no path, and what doesn't form a group has nothing inside.
struct Svg::Shape {
    // It is already in the picture's coordinates.
    Path path;
    Style style;
    bool isBody = false, isLight = false, isSign = false;
    Shading shading;
    // Opacity and cut are not in Style, because they apply once to a group as a whole; handed
    // down, they would work again on each shape inside.
    float opacity = 1;
    std::optional<Path> cut;
    std::vector<Shape> inside;

    void draw(Brush& brush, const Choice& choice) const;

private:
    void drawFaded(Brush& brush, const Choice& choice) const;
    void drawPath(Brush& brush, const Choice& choice) const;
    Path chosenPath(const Choice& choice) const;
};

namespace {

class Reader {
public:
    explicit Reader(std::string& f) : fault(f) {}

    Rect readBox(const pugi::xml_node& root) {
        const auto numbers = floats(root.attribute("viewBox").value());
        Rect box;
        // Without exactly four numbers in the viewBox, the width and height count, from the corner
        // 0, 0.
        if (numbers.size() == 4)
            box = {numbers[0], numbers[1], numbers[2], numbers[3]};
        else
            box = {0, 0, number(root.attribute("width").value()), number(root.attribute("height").value())};
        constexpr float longestSide = 4096;
        if (!box.empty() && box.width <= longestSide && box.height <= longestSide) return box;
        // An empty box or a side above 4096 is a fault, and the box stays empty.
        wrong("the size of the picture");
        return {};
    }

    // This must run before readAll, since an element may refer to a gradient that stands further
    // down in the file. Only defs and groups are searched, and of two nodes with the same id the
    // later one wins.
    void readGradients(const pugi::xml_node& parent) {
        for (const auto& node : parent.children()) {
            const std::string_view name = node.name();
            if (name == "defs" || name == "g") readGradients(node);
            if (name == "clipPath") cuts[node.attribute("id").value()] = node;
            if (name == "linearGradient" || name == "radialGradient") gradients[node.attribute("id").value()] = node;
        }
    }

    template <class Shape>
    void readAll(const pugi::xml_node& parent, const Style& style, std::vector<Shape>& shapes) {
        for (const auto& node : parent.children()) {
            const std::string_view name = node.name();
            if (node.type() != pugi::node_element || name.find(':') != name.npos) continue;  // notes of an editor
            if (isOneOf(name, {"title", "desc", "metadata", "defs", "clipPath", "linearGradient", "radialGradient"})) continue;
            Shape shape;
            shape.style = style;
            // The transform comes before the other attributes, because a clip-path among them is
            // placed with it.
            shape.style.place = style.place * transform(node.attribute("transform").value());
            for (const auto& [key, value] : attributesOf(node)) read(key, value, shape);
            if (name == "g") {
                readAll(node, shape.style, shape.inside);
            } else if (const auto path = pathOf(node)) {
                // The bounds below are those of the path before its transform, as a gradient's
                // shares refer to the shape's own box.
                shape.path = path->changed([&](Vec2 p) { return shape.style.place.apply(p); });
                // A group's gradient is handed down unplaced and gets its place only here, so each
                // shape inside spreads it over its own box.
                for (Fill* fill : {&shape.style.fill, &shape.style.stroke}) place(*fill, path->bounds(), shape.style.place);
            } else {
                wrong("<" + std::string(name) + ">");
            }
            shapes.push_back(std::move(shape));
        }
    }

private:
    void wrong(const std::string& what) {
        // Later faults often follow from the first, so only that one is kept. An error of the XML
        // parser is set before reading starts and therefore stays.
        if (fault.empty()) fault = what;
    }

    // "12px" gives 12 and "50%" gives 0.5. Text that isn't a number is noted as a fault and counts
    // as 0, and reading goes on.
    float number(std::string_view text) {
        text = trimmed(text);
        float value = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        const std::string_view rest = text.substr(static_cast<size_t>(end - text.data()));
        if (error != std::errc() || !isOneOf(rest, {"", "px", "%"})) wrong("the number " + std::string(text));
        return rest == "%" ? value / 100 : value;
    }
    float share(std::string_view text) { return std::clamp(number(text), 0.f, 1.f); }
    std::vector<float> floats(std::string_view text) {
        std::vector<float> numbers;
        for (const auto part : split(text, ", \t\r\n")) numbers.push_back(number(part));
        return numbers;
    }
    float attribute(const pugi::xml_node& node, const char* key, float otherwise = 0) {
        const pugi::xml_attribute found = node.attribute(key);
        return found ? number(found.value()) : otherwise;
    }

    // A style says the same as attributes, and more loudly.
    static std::vector<std::pair<std::string_view, std::string_view>> attributesOf(const pugi::xml_node& node) {
        // The parts of the style go behind the attributes, so that they are read later and
        // overwrite them: fill="#000" with style="fill:#fff" ends up white. Both point into the
        // document.
        std::vector<std::pair<std::string_view, std::string_view>> all;
        for (const auto& attribute : node.attributes()) all.emplace_back(attribute.name(), attribute.value());
        for (const auto part : split(node.attribute("style").value(), ";"))
            if (const size_t colon = part.find(':'); colon != part.npos)
                all.emplace_back(trimmed(part.substr(0, colon)), trimmed(part.substr(colon + 1)));
        return all;
    }

    // Nothing means that the element is no shape. A path that can't be read gives an empty one
    // instead, as its fault is already noted here.
    std::optional<Path> pathOf(const pugi::xml_node& node) {
        const std::string_view name = node.name();
        const auto value = [&](const char* key, float otherwise = 0) { return attribute(node, key, otherwise); };
        if (name == "path") {
            auto path = Path::read(node.attribute("d").value());
            if (!path) wrong("the path " + std::string(node.attribute("d").value()));
            return path ? path : Path();
        }
        // The corner takes ry only if there is no rx.
        if (name == "rect") return Path::box({value("x"), value("y"), value("width"), value("height")}, value("rx", value("ry")));
        if (name == "circle") return Path::circle({value("cx"), value("cy")}, value("r"));
        if (name == "ellipse") return Path::ellipse({value("cx"), value("cy")}, value("rx"), value("ry"));
        if (name == "line") return Path().move({value("x1"), value("y1")}).line({value("x2"), value("y2")});
        if (name != "polygon" && name != "polyline") return std::nullopt;
        Path path;
        const auto at = floats(node.attribute("points").value());
        // The numbers go in pairs, and an odd one at the end is dropped: five numbers make two
        // points.
        for (size_t i = 0; i + 1 < at.size(); i += 2) i == 0 ? path.move({at[i], at[i + 1]}) : path.line({at[i], at[i + 1]});
        return name == "polygon" ? path.close() : path;
    }

    template <class Shape>
    void read(std::string_view key, std::string_view value, Shape& shape) {
        // The style starts as a copy of the parent's, so an attribute that is absent leaves the
        // inherited value.
        Style& style = shape.style;
        if (key.find(':') != key.npos || key.starts_with("-inkscape")) return;  // notes of an editor
        if (key == "class") return readWords(value, shape);
        // What no branch takes and isHarmless doesn't let pass is a fault, so support for a new
        // attribute starts here. A blend mode of "screen" makes the shape light and "normal"
        // changes nothing. The data- values fill the shading, which only a body uses when it is
        // drawn.
        if (key == "fill")
            style.fill = fill(value);
        else if (key == "stroke")
            style.stroke = fill(value);
        else if (key == "stroke-width")
            style.width = number(value);
        else if (key == "stroke-linecap")
            style.cap = value == "round" ? Cap::round : Cap::flat;
        else if (key == "fill-opacity")
            style.fillOpacity = share(value);
        else if (key == "stroke-opacity")
            style.strokeOpacity = share(value);
        else if (key == "opacity")
            shape.opacity = share(value);
        else if (key == "clip-path")
            shape.cut = cutOf(value, style.place);
        else if (key == "mix-blend-mode")
            shape.isLight = value == "screen" || (value != "normal" && (wrong("mix-blend-mode: " + std::string(value)), false));
        else if (key == "data-cut")
            shape.shading.cut = number(value);
        else if (key == "data-lean")
            shape.shading.lean = number(value);
        else if (key == "data-edge")
            shape.shading.edge = number(value);
        else if (key == "data-shadow")
            shape.shading.shadow = share(value);
        else if (key == "data-light")
            shape.shading.light = share(value);
        else if (isHarmless(key, value))
            return;
        else
            wrong(std::string(key) + "=\"" + std::string(value) + "\"");
    }

    // What a shape's own kind reads, and what editors write although it changes nothing.
    static bool isHarmless(std::string_view key, std::string_view value) {
        if (isOneOf(key, {"id", "style", "transform", "d", "x", "y", "width", "height", "rx", "ry", "cx", "cy", "r", "x1", "y1", "x2", "y2",
                          "points"}))
            return true;
        if (isOneOf(key, {"stroke-linejoin", "stroke-miterlimit", "stroke-dashoffset", "paint-order", "enable-background"})) return true;
        // An unknown key passes with one of these values: stroke-dasharray="none" is accepted,
        // while stroke-dasharray="4" is a fault.
        return isOneOf(value, {"none", "normal", "inline", "visible", "nonzero", "auto"});
    }

    template <class Shape>
    void readWords(std::string_view value, Shape& shape) {
        // The order of the words counts, because a colour word sets the tone back to 0: "first
        // dark20" is darker, "dark20 first" is not.
        for (const auto word : split(value, " ")) {
            const size_t digits = std::min(word.size(), word.find_first_of("0123456789"));
            const std::string_view name = word.substr(0, digits);
            // "dark20" gives 0.2, "dark" alone 0.3, and anything above 100 is held at 1.
            const float part = digits < word.size() ? std::min(number(word.substr(digits)) / 100, 1.f) : 0.3f;
            if (word == "body")
                shape.isBody = true;
            else if (word == "sign")
                shape.isSign = true;
            else if (const auto* known = std::ranges::find(colorWords, word); known != std::end(colorWords))
                shape.style.color = *known, shape.style.tone = 0;
            else if (name == "dark")
                shape.style.tone = -part;
            else if (name == "light")
                shape.style.tone = part;
            else
                wrong("the class " + std::string(word));
        }
    }

    Color color(std::string_view text) {
        if (text == "white") return rgb(0xFFFFFF);
        if (text == "black") return rgb(0);
        uint32_t hex = 0;
        // The number starts behind the #; the minimum keeps the start within an empty text.
        const auto [end, fault] = std::from_chars(text.data() + std::min<size_t>(1, text.size()), text.data() + text.size(), hex, 16);
        if (text.empty() || text[0] != '#' || fault != std::errc() || end != text.data() + text.size() ||
            (text.size() != 4 && text.size() != 7))
            wrong("the colour " + std::string(text));
        if (text.size() == 7) return rgb(hex);
        // Each of three digits is doubled: #abc is read as 0xabc and becomes 0xaabbcc.
        return rgb((hex >> 8) * 0x110000 | (hex >> 4 & 15) * 0x1100 | (hex & 15) * 0x11);
    }

    static std::string named(std::string_view value) {  // url(#name)
        // In "url(#sky)" the name starts at 5 and is 9 - 6 = 3 characters long.
        return value.starts_with("url(#") && value.ends_with(")") ? std::string(value.substr(5, value.size() - 6)) : "";
    }

    Fill fill(std::string_view value) {
        if (value == "none") return {};
        if (!value.starts_with("url(")) return {.color = color(value)};
        const auto found = gradients.find(named(value));
        // The shape stays unpainted when its gradient is missing.
        if (found == gradients.end()) return wrong("the gradient " + std::string(value)), Fill{};
        return {.gradient = gradient(found->second),
                .ofPicture = std::string_view(found->second.attribute("gradientUnits").value()) == "userSpaceOnUse"};
    }

    static void place(Fill& fill, const Rect& box, const Affine& there) {
        // The inner transform stretches shares over the box and is applied first: in a box at x =
        // 10 with width 40, a share of 0.5 lies at 30.
        if (fill.gradient)
            fill.gradient = fill.gradient->placed(fill.ofPicture ? there : there * Affine{box.width, 0, 0, box.height, box.x, box.y});
    }

    // Editors put the stops in one gradient and the places in another that refers to it.
    pugi::xml_node withStops(const pugi::xml_node& node, int deep = 0) {
        const char* href = node.attribute("xlink:href") ? node.attribute("xlink:href").value() : node.attribute("href").value();
        const auto other = *href == '#' ? gradients.find(href + 1) : gradients.end();
        // A gradient's own stops come first. After nine steps the search ends, so gradients that
        // refer to each other in a ring don't keep it going.
        return node.child("stop") || other == gradients.end() || deep > 8 ? node : withStops(other->second, deep + 1);
    }

    Paint gradient(const pugi::xml_node& node) {
        std::vector<Paint::Stop> stops;
        // Only the stops may come from another gradient; the places and the transform are read
        // from this node.
        for (const auto& stop : withStops(node).children("stop")) {
            Paint::Stop read{0, rgb(0)};
            float opacity = 1;
            for (const auto& [key, value] : attributesOf(stop)) {
                if (key == "offset")
                    read.at = number(value);
                else if (key == "stop-color")
                    read.color = color(value);
                else if (key == "stop-opacity")
                    opacity = share(value);
                else if (!isHarmless(key, value))
                    wrong(std::string(key) + " of a stop");
            }
            // Opacity is applied after the loop, because stop-opacity may stand before stop-color.
            read.color = faded(read.color, opacity);
            stops.push_back(read);
        }
        if (stops.empty()) return wrong("a gradient without stops"), Color{};
        const auto value = [&](const char* key, float otherwise) { return attribute(node, key, otherwise); };
        // This transform works inside the gradient's own places; the shape's box and transform are
        // put around it later, in place.
        const Affine there = transform(node.attribute("gradientTransform").value());
        if (std::string_view(node.name()) == "linearGradient")
            return Paint::line({value("x1", 0), value("y1", 0)}, {value("x2", 1), value("y2", 0)}, std::move(stops)).placed(there);
        const float radius = value("r", 0.5f);
        return Paint::rays({value("cx", 0.5f), value("cy", 0.5f)}, {radius, radius}, std::move(stops)).placed(there);
    }

    // Each turn takes one "kind(numbers)" off the front and multiplies it on the right, so the
    // last one in the text is applied to a point first.
    Affine transform(std::string_view text) {
        Affine all;
        for (size_t open = text.find('('); open != text.npos; open = text.find('(')) {
            // Without a closing bracket, the rest of the text counts as numbers.
            const size_t close = std::min(text.size(), text.find(')', open));
            const std::string_view kind = text.substr(0, open).substr(std::min(open, text.find_first_not_of(" ,\n")));
            auto n = floats(text.substr(open + 1, close - open - 1));
            // The count is kept before the missing numbers become 0, because scale(2) must scale
            // both ways, while translate(5) rightly moves along x only.
            const auto known = n.size();
            n.resize(6);
            constexpr float degree = std::numbers::pi_v<float> / 180;
            // Only rotate and the skews use these, with n[0] as an angle in degrees; s / c is its
            // tangent. A rotate with a centre moves that centre to the origin, turns and moves
            // back; without one, the zeros make it turn about the origin.
            const float c = std::cos(n[0] * degree), s = std::sin(n[0] * degree);
            if (kind == "translate")
                all = all * Affine{1, 0, 0, 1, n[0], n[1]};
            else if (kind == "scale")
                all = all * Affine{n[0], 0, 0, known == 1 ? n[0] : n[1], 0, 0};
            else if (kind == "rotate")
                all = all * Affine{1, 0, 0, 1, n[1], n[2]} * Affine{c, s, -s, c, 0, 0} * Affine{1, 0, 0, 1, -n[1], -n[2]};
            else if (kind == "matrix")
                all = all * Affine{n[0], n[1], n[2], n[3], n[4], n[5]};
            else if (kind == "skewX")
                all = all * Affine{1, 0, s / c, 1, 0, 0};
            else if (kind == "skewY")
                all = all * Affine{1, s / c, 0, 1, 0, 0};
            else
                wrong("the transform " + std::string(kind));
            text.remove_prefix(std::min(text.size(), close + 1));
        }
        return all;
    }

    // All shapes of the clip path go into one path, placed with the transform of the element that
    // is cut. If the clip path isn't found, the element is drawn uncut and the fault is noted.
    std::optional<Path> cutOf(std::string_view value, const Affine& place) {
        if (value == "none") return std::nullopt;
        const auto found = cuts.find(named(value));
        if (found == cuts.end()) return wrong("the cut " + std::string(value)), std::nullopt;
        Path all;
        for (const auto& node : found->second.children()) {
            const auto path = pathOf(node);
            if (!path) wrong("<" + std::string(node.name()) + "> in a clipPath");
            const Affine there = place * transform(node.attribute("transform").value());
            if (path) all.add(path->changed([&](Vec2 p) { return there.apply(p); }));
        }
        return all;
    }

    std::string& fault;
    // The nodes are only handles into the document, which must live as long as the reader.
    std::map<std::string, pugi::xml_node, std::less<>> gradients, cuts;
};

}  // namespace

// The sign only chooses the direction: a tone of -0.2 calls dark with 0.2.
static Color toned(Color color, float tone) { return tone < 0 ? dark(color, -tone) : light(color, tone); }

void Svg::Shape::draw(Brush& brush, const Choice& choice) const {
    if (!cut) return drawFaded(brush, choice);
    // The cut goes through the same change as the shapes, or it would no longer fit them. It holds
    // as long as untilEnd lives, so the result must stay in a variable.
    const auto untilEnd = brush.cut(choice.change ? cut->changed(choice.change) : *cut);
    drawFaded(brush, choice);
}

void Svg::Shape::drawFaded(Brush& brush, const Choice& choice) const {
    if (inside.empty()) return drawPath(brush, choice);
    const auto drawInside = [&] {
        for (const Shape& shape : inside) shape.draw(brush, choice);
    };
    // A group is faded as a whole, so shapes that overlap in it don't show through each other. A
    // single shape instead takes its opacity into its paint, in drawPath.
    if (opacity >= 1) return drawInside();
    const auto untilEnd = brush.faded(opacity);
    drawInside();
}

Path Svg::Shape::chosenPath(const Choice& choice) const {
    // A sign shape falls back to its own path when no sign was chosen.
    if (!isSign || choice.sign.empty()) return choice.change ? path.changed(choice.change) : path;
    constexpr float signHeight = 20;
    const Rect box = path.bounds();
    // The sign is taken to be 20 high around its origin. In a box 40 high the scale is 2, so its
    // point 5, -10 lies 10 to the right of the middle and 20 above it in SVG's coordinates.
    const float scale = box.height / signHeight;
    const Vec2 middle{box.x + box.width / 2, box.y + box.height / 2};
    return choice.sign.changed([&](Vec2 p) { return Vec2{middle.x + p.x * scale, middle.y + p.y * scale}; });
}

void Svg::Shape::drawPath(Brush& brush, const Choice& choice) const {
    const Path there = chosenPath(choice);
    const SvgColors& colors = choice.colors;
    const auto chosen = colors.find(style.color);
    // This needs a fill with a plain colour, which both callers make sure of first. A chosen
    // colour replaces that of fill and stroke alike, and the tone counts only then; gradients keep
    // their colours.
    const auto colorOf = [&](const Fill& fill) { return chosen == colors.end() ? *fill.color : toned(chosen->second, style.tone); };
    const auto paintOf = [&](const Fill& fill, float share) {
        const Paint paint = fill.gradient ? *fill.gradient : Paint(colorOf(fill));
        // Both opacities multiply: 0.5 of the fill and 0.5 of the shape leave 0.25.
        const Paint faint = share * opacity < 1 ? paint.faded(share * opacity) : paint;
        return isLight ? faint.asLight() : faint;
    };
    // A body that is filled with a gradient is painted like any other shape, without shading.
    if (isBody && style.fill.color)
        brush.body(there, faded(colorOf(style.fill), style.fillOpacity * opacity), shading);
    else if (style.fill.color || style.fill.gradient)
        brush.fill(there, paintOf(style.fill, style.fillOpacity));
    // The path is already transformed but the width isn't. The root of the determinant is the mean
    // scale: 2 across and 8 down give 4, and a mere turn gives 1.
    const float scale = std::sqrt(std::abs(style.place.a * style.place.d - style.place.b * style.place.c));
    if (style.stroke.color || style.stroke.gradient)
        brush.stroke(there, style.width * scale, paintOf(style.stroke, style.strokeOpacity), style.cap);
}

// These stand here because a unique_ptr can only destroy a complete type, and Shape is complete
// only in this file.
Svg::~Svg() = default;
Svg::Svg(Svg&&) noexcept = default;
Svg& Svg::operator=(Svg&&) noexcept = default;

Svg::Svg(std::string_view text) : all(std::make_unique<Shape>()) {
    pugi::xml_document document;
    const auto result = document.load_buffer(text.data(), text.size());
    // An error doesn't end the reading: what the parser got before it is still turned into shapes.
    if (!result) fault = result.description();
    const pugi::xml_node root = document.child("svg");
    Reader reader(fault);
    box = reader.readBox(root);
    reader.readGradients(root);
    // The outermost shape has no look of its own and only holds the others. Nothing in the tree
    // points into the document, which ends with this constructor.
    reader.readAll(root, {}, all->inside);
}

// A drawing takes either a change or a sign; the other one is left empty.
void Svg::draw(Brush& brush, const SvgColors& colors, const Change& change) const { all->draw(brush, {colors, change, {}}); }
void Svg::draw(Brush& brush, const SvgColors& colors, const Path& sign) const { all->draw(brush, {colors, {}, sign}); }

Pictures::Drawn Svg::picture(float density) const {
    Brush brush({box.width, box.height}, density);
    {
        // This moves the corner of the viewBox to the origin of the brush. The braces end the move
        // before the result is taken.
        const auto there = brush.at({-box.x, -box.y});
        draw(brush);
    }
    return brush.take();
}

const Svg& svg(const std::string& name) {
    // The map is never deleted and its entries don't move, so the references given out stay valid
    // until the program ends. No lock guards it, so calls from several threads must not overlap.
    static auto& known = *new std::map<std::string, Svg>;
    const auto found = known.find(name);
    if (found != known.end()) return found->second;
    const auto text = files().read(name);
    // A missing file is kept as an empty drawing, so the message appears only once for each name
    // and the caller still gets something to draw.
    const Svg& made = known.emplace(name, Svg(text.value_or(""))).first->second;
    if (!text)
        printError("there is no drawing %s", name);
    else if (!made.fault.empty())
        printError("%s: unknown is %s", name, made.fault);
    return made;
}

}  // namespace ui
