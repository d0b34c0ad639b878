#include "engine/draw/Brush.h"

#include <ft2build.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <numbers>

#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include "engine/text/FreeType.h"

namespace ui {

// --- Colours of four parts, reckoned two at a time ---

using Pixel = uint32_t;  // red in the lowest byte, alpha in the highest; multiplied by its alpha

static Pixel packed(Color c) { return std::bit_cast<Pixel>(c); }

// Each part times share / 255, rounded.
static Pixel times(Pixel p, uint32_t share) {
    const auto two = [share](Pixel parts) {
        const Pixel product = parts * share + 0x800080;
        return (product + (product >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
    };
    return two(p & 0xFF00FF) | two(p >> 8 & 0xFF00FF) << 8;
}

static Pixel between(Pixel from, Pixel to, uint32_t share) { return times(from, 255 - share) + times(to, share); }

static Pixel over(Pixel above, Pixel below) { return above + times(below, 255 - (above >> 24)); }

// Likewise, where light may have been added to what lies above.
static Pixel overOrBrighter(Pixel above, Pixel below) {
    const Pixel rest = times(below, 255 - (above >> 24));
    Pixel sum = 0;
    for (int shift = 0; shift < 32; shift += 8) sum |= std::min(255u, (above >> shift & 255) + (rest >> shift & 255)) << shift;
    return sum;
}

// Bright things grow less than dark ones, so that nothing goes flat white. Where nothing lies yet, the light covers a little of what will
// shine through, for the same reason.
static Pixel added(Pixel light, Pixel below) {
    const auto sumOf = [](uint32_t a, uint32_t b) { return a + b - (a * b + 127) / 255; };
    Pixel sum = 0;
    uint32_t bright = 0;
    for (int shift = 0; shift < 24; shift += 8) {
        const uint32_t part = light >> shift & 255;
        bright += part;
        sum |= sumOf(part, below >> shift & 255) << shift;
    }
    return sum | sumOf(bright / 3, below >> 24) << 24;
}

// --- Paint ---

Paint Paint::line(Vec2 from, Vec2 to, std::vector<Stop> stops, bool ofPicture) {
    Paint paint(Color{});
    paint.kind = Kind::line;
    paint.ofPicture = ofPicture;
    paint.stops = std::move(stops);
    const Vec2 way = to - from;
    paint.toStops = Affine{way.x, way.y, -way.y, way.x, from.x, from.y}.inverse();
    return paint;
}

Paint Paint::rays(Vec2 center, Vec2 radii, std::vector<Stop> stops, bool ofPicture) {
    Paint paint(Color{});
    paint.kind = Kind::rays;
    paint.ofPicture = ofPicture;
    paint.stops = std::move(stops);
    paint.toStops = Affine{radii.x, 0, 0, radii.y, center.x, center.y}.inverse();
    return paint;
}

Paint Paint::asLight() const {
    Paint light = *this;
    light.isLight = true;
    return light;
}

Paint Paint::faded(float share) const {
    Paint faint = *this;
    for (Stop& stop : faint.stops) stop.color = ui::faded(stop.color, share);
    return faint;
}

Paint Paint::placed(const Affine& place) const {
    Paint there = *this;
    there.toStops = toStops * place.inverse();
    there.ofPicture = true;
    return there;
}

// The colours from 0 to 1 in even steps.
static std::array<Pixel, 256> colorsOf(const std::vector<Paint::Stop>& stops) {
    std::array<Pixel, 256> colors;
    size_t next = 0;
    for (size_t i = 0; i < colors.size(); ++i) {
        const float at = static_cast<float>(i) / 255;
        while (next < stops.size() && stops[next].at < at) ++next;
        if (next == 0 || next == stops.size()) {
            colors[i] = packed(multiplied(stops[next == 0 ? 0 : next - 1].color));
            continue;
        }
        const Paint::Stop &a = stops[next - 1], &b = stops[next];
        colors[i] = packed(multiplied(mix(a.color, b.color, (at - a.at) / std::max(1e-6f, b.at - a.at))));
    }
    return colors;
}

// --- Shapes as FreeType knows them, in 64ths of a pixel ---

using Mark = std::remove_pointer_t<decltype(FT_Outline::tags)>;
using End = std::remove_pointer_t<decltype(FT_Outline::contours)>;

class Brush::Outline {
public:
    Outline() = default;
    Outline(const Path& path, const Affine& place) {
        points.reserve(path.points.size());
        for (const Vec2 point : path.points) {
            const Vec2 at = place.apply(point);
            points.push_back(
                {std::lround(std::clamp(at.x, -16000.f, 16000.f) * 64), std::lround(std::clamp(at.y, -16000.f, 16000.f) * 64)});
        }
        marks.assign(path.kinds.begin(), path.kinds.end());
        for (const Path::Part& part : path.parts) ends.push_back(static_cast<End>(part.end - 1));
    }

    // The line of a pen along each part.
    static Outline stroke(const Path& path, const Affine& place, float width, Cap cap) {
        Outline middle(path, place), line;
        FT_Stroker stroker = nullptr;
        if (FT_Stroker_New(freeType(), &stroker) != 0) return line;
        FT_Stroker_Set(stroker, std::lround(width * 32), cap == Cap::round ? FT_STROKER_LINECAP_ROUND : FT_STROKER_LINECAP_BUTT,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        size_t first = 0;
        for (const Path::Part& part : path.parts) {
            End last = static_cast<End>(part.end - first - 1);
            FT_Outline one{};
            one.n_contours = 1;
            one.n_points = static_cast<End>(part.end - first);
            one.points = &middle.points[first];
            one.tags = &middle.marks[first];
            one.contours = &last;
            first = part.end;
            if (FT_Stroker_ParseOutline(stroker, &one, !part.closed) == 0) line.take(stroker);
        }
        FT_Stroker_Done(stroker);
        return line;
    }

    FT_Outline forFreeType() const {
        FT_Outline outline{};
        outline.n_contours = static_cast<End>(ends.size());
        outline.n_points = static_cast<End>(points.size());
        outline.points = const_cast<FT_Vector*>(points.data());
        outline.tags = const_cast<Mark*>(marks.data());
        outline.contours = const_cast<End*>(ends.data());
        return outline;
    }

    struct Pixels {
        int left, top, right, bottom;
        bool empty() const { return left >= right || top >= bottom; }
    };
    Pixels within(const Bitmap& bitmap) const {
        if (points.empty()) return {};
        const auto [left, right] = std::ranges::minmax(points, {}, &FT_Vector::x);
        const auto [top, bottom] = std::ranges::minmax(points, {}, &FT_Vector::y);
        const auto to = [](FT_Pos at, int most) { return static_cast<int>(std::clamp<FT_Pos>(at, 0, most)); };
        return {to(left.x >> 6, bitmap.width), to(top.y >> 6, bitmap.height), to((right.x + 63) >> 6, bitmap.width),
                to((bottom.y + 63) >> 6, bitmap.height)};
    }

private:
    void take(FT_Stroker stroker) {
        FT_UInt newPoints = 0, newParts = 0;
        FT_Stroker_GetCounts(stroker, &newPoints, &newParts);
        const size_t first = points.size(), firstPart = ends.size();
        points.resize(first + newPoints);
        marks.resize(first + newPoints);
        ends.resize(firstPart + newParts);
        FT_Outline target = forFreeType();
        target.n_points = static_cast<End>(first);
        target.n_contours = static_cast<End>(firstPart);
        FT_Stroker_Export(stroker, &target);  // behind what is there
    }

    std::vector<FT_Vector> points;
    std::vector<Mark> marks;
    std::vector<End> ends;
};

// Calls `row(y, x, count, covered)` for each run of pixels that are covered alike.
template <class Row>
static void runs(FT_Outline outline, const Bitmap& bitmap, const Row& row) {
    FT_Raster_Params how{};
    how.flags = FT_RASTER_FLAG_AA | FT_RASTER_FLAG_DIRECT | FT_RASTER_FLAG_CLIP;
    how.clip_box = {0, 0, bitmap.width, bitmap.height};
    how.user = const_cast<Row*>(&row);
    how.gray_spans = [](int y, int count, const FT_Span* spans, void* user) {
        for (const FT_Span* s = spans; s != spans + count; ++s)
            if (s->len) (*static_cast<const Row*>(user))(y, s->x, s->len, s->coverage);  // an empty one may lie behind the last pixel
    };
    FT_Outline_Render(freeType(), &outline, &how);
}

// --- Brush ---

// How much of each pixel lies inside a shape, in the box around it.
struct Brush::Mask {
    Outline::Pixels box;
    std::vector<uint8_t> covered;

    Mask(const Outline& outline, const Bitmap& bitmap) : box(outline.within(bitmap)) {
        if (box.empty()) return;
        covered.resize(static_cast<size_t>(box.right - box.left) * (box.bottom - box.top));
        runs(outline.forFreeType(), bitmap, [this](int y, int x, int count, uint8_t share) { std::fill_n(&at(x, y), count, share); });
    }
    uint8_t& at(int x, int y) { return covered[static_cast<size_t>(y - box.top) * (box.right - box.left) + (x - box.left)]; }
    uint32_t share(int x, int y) const {
        const bool inside = x >= box.left && x < box.right && y >= box.top && y < box.bottom;
        return inside ? const_cast<Mask*>(this)->at(x, y) : 0;
    }
};

Brush::Brush(Size points, float d)
    : density(d),
      bitmap(static_cast<int>(std::ceil(points.width * d)), static_cast<int>(std::ceil(points.height * d))),
      places{{d, 0, 0, d, 0, 0}} {}

Brush::~Brush() = default;

float Brush::scale() const { return std::sqrt(std::abs(places.back().a * places.back().d - places.back().b * places.back().c)); }

// Lays `colorAt(x, y)` over each pixel inside, or adds it as light.
template <class ColorAt>
void Brush::cover(const Outline& outline, bool isLight, const ColorAt& colorAt) {
    const Mask* mask = masks.empty() ? nullptr : masks.back().get();
    if (mask && mask->box.empty()) return;
    runs(outline.forFreeType(), bitmap, [&](int y, int x, int count, uint8_t covered) {
        int end = x + count;
        if (mask) {
            if (y < mask->box.top || y >= mask->box.bottom) return;
            x = std::max(x, mask->box.left), end = std::min(end, mask->box.right);
        }
        Pixel* row = reinterpret_cast<Pixel*>(&bitmap.at(0, y));
        for (; x < end; ++x) {
            const uint32_t share = mask ? (covered * mask->share(x, y) + 127) / 255 : covered;
            if (share == 0) continue;
            const Pixel color = colorAt(x, y);
            if (isLight)
                row[x] = added(times(color, share), row[x]);
            else
                row[x] = share == 255 && color >> 24 == 255 ? color : over(times(color, share), row[x]);
        }
    });
}

void Brush::fill(const Outline& outline, const Paint& paint, const Rect& box) {
    const auto lay = [&](const auto& colorAt) { cover(outline, paint.isLight, colorAt); };
    if (paint.kind == Paint::Kind::plain) {
        const Pixel color = packed(multiplied(paint.stops[0].color));
        return lay([color](int, int) { return color; });
    }
    const Affine fromBox = paint.ofPicture ? Affine{} : Affine{box.width, 0, 0, box.height, box.x, box.y};
    const Affine toStops = paint.toStops * (places.back() * fromBox).inverse();
    const auto colors = colorsOf(paint.stops);
    const auto color = [&colors](float at) { return colors[static_cast<size_t>(std::clamp(at, 0.f, 1.f) * 255 + 0.5f)]; };
    const auto spot = [&](int x, int y) { return toStops.apply({static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f}); };
    if (paint.kind == Paint::Kind::line) return lay([&](int x, int y) { return color(spot(x, y).x); });
    lay([&](int x, int y) {
        const Vec2 p = spot(x, y);
        return color(std::sqrt(p.x * p.x + p.y * p.y));
    });
}

// 0 for what a pixel is too far away from to be counted.
static int toWhole(float number) { return std::abs(number) < 1e9f ? static_cast<int>(number) : 0; }

// Whether nothing of it would be seen.
bool Brush::isBeside(const Path& path, float width) const {
    const Rect box = path.bounds(), wider{box.x - width, box.y - width, box.width + 2 * width, box.height + 2 * width};
    const Rect there = places.back().bounds(wider);
    return there.x >= static_cast<float>(bitmap.width) || there.y >= static_cast<float>(bitmap.height) || there.maxX() <= 0 ||
           there.maxY() <= 0;
}

void Brush::fill(const Path& path, const Paint& paint) {
    if (!isBeside(path)) fill(Outline(path, places.back()), paint, path.bounds());
}

void Brush::stroke(const Path& path, float width, const Paint& paint, Cap cap) {
    if (!isBeside(path, width / 2)) fill(Outline::stroke(path, places.back(), width * scale(), cap), paint, path.bounds());
}

void Brush::body(const Path& path, Color color, const Shading& how) {
    if (isBeside(path)) return;
    const Affine& place = places.back();
    const Mask inner(Outline(path, place * Affine{1, 0, 0, 1, -how.edge, how.edge * 0.55f}), bitmap);
    const Pixel edge = packed(multiplied(light(color, how.light))), plain = packed(multiplied(color));
    const Pixel darkEdge = packed(multiplied(dark(light(color, how.light), how.shadow))),
                shadow = packed(multiplied(dark(color, how.shadow)));

    const Rect box = path.bounds();
    const float cut = how.cut == Shading::inTheMiddle ? box.x + box.width * 0.4f : how.cut;
    // How far a pixel's middle lies to the right of that line, in 65536ths of a pixel.
    const Affine back = place.inverse();
    const float unit = 65536 * scale(), slope = how.lean / 300;
    const int stepX = toWhole((back.a + slope * back.b) * unit), stepY = toWhole((back.c + slope * back.d) * unit);
    const int start = toWhole((back.tx - cut + slope * back.ty) * unit) + (65536 + stepX + stepY) / 2;
    cover(Outline(path, place), false, [&](int x, int y) {
        const auto lit = static_cast<uint32_t>(std::clamp(start + x * stepX + y * stepY, 0, 65535) >> 8);
        const uint32_t inside = inner.share(x, y);
        if (inside == 255 && lit % 255 == 0) return lit ? plain : shadow;
        return between(between(darkEdge, shadow, inside), between(edge, plain, inside), lit);
    });
}

void Brush::glow(Vec2 center, float radius, Color color, float strength, float radiusY) {
    const Vec2 radii{radius, radiusY > 0 ? radiusY : radius};
    const auto rays = Paint::rays({0.5f, 0.5f}, {0.5f, 0.5f}, {{0, color}, {0.45f, ui::faded(color, 0.38f)}, {1, ui::faded(color, 0)}});
    fill(Path::ellipse(center, radii.x, radii.y), rays.faded(strength).asLight());
}

void Brush::mist(Vec2 center, Vec2 radii, Color color, float strength) {
    const auto rays = Paint::rays({0.5f, 0.5f}, {0.5f, 0.5f}, {{0, color}, {0.45f, ui::faded(color, 0.5f)}, {1, ui::faded(color, 0)}});
    fill(Path::ellipse(center, radii.x, radii.y), rays.faded(strength));
}

Brush::Until Brush::placed(const Affine& place) {
    places.push_back(places.back() * place);
    return {*this, Until::place};
}

Brush::Until Brush::at(Vec2 origin, float scale, float degrees) {
    const float turn = degrees * std::numbers::pi_v<float> / 180, c = std::cos(turn) * scale, s = std::sin(turn) * scale;
    return placed(Affine{c, s, -s, c, origin.x, origin.y});
}

Brush::Until Brush::cut(const Path& path) {
    auto mask = std::make_unique<Mask>(Outline(path, places.back()), bitmap);
    if (!masks.empty() && !mask->box.empty())
        for (int y = mask->box.top; y < mask->box.bottom; ++y)
            for (int x = mask->box.left; x < mask->box.right; ++x)
                mask->at(x, y) = static_cast<uint8_t>((mask->at(x, y) * masks.back()->share(x, y) + 127) / 255);
    masks.push_back(std::move(mask));
    return {*this, Until::cut};
}

Brush::Until Brush::faded(float opacity) {
    Bitmap layer(bitmap.width, bitmap.height);
    std::swap(layer, bitmap);
    layers.push_back({std::move(layer), opacity});
    return {*this, Until::layer};
}

Brush::Until::~Until() {
    if (what == place) brush.places.pop_back();
    if (what == cut) brush.masks.pop_back();
    if (what != layer) return;
    Layer& last = brush.layers.back();
    const auto share = static_cast<uint32_t>(std::clamp(last.opacity, 0.f, 1.f) * 255 + 0.5f);
    std::ranges::transform(brush.bitmap.pixels, last.below.pixels, last.below.pixels.begin(), [share](Color above, Color below) {
        return above == Color{0, 0, 0, 0} ? below : std::bit_cast<Color>(overOrBrighter(times(packed(above), share), packed(below)));
    });
    brush.bitmap = std::move(last.below);
    brush.layers.pop_back();
}

Pictures::Drawn Brush::take(Insets slice) { return {std::move(bitmap), density, slice}; }

}  // namespace ui
