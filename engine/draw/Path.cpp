#include "engine/draw/Path.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>

#include "engine/platform/Log.h"

namespace ui {

static constexpr float round = 0.5522848f;  // how far the bends of a quarter circle lie from its ends

void Path::add(Vec2 point, Kind kind) {
    if (parts.empty()) move({});
    if (parts.back().closed) move(points[parts.size() > 1 ? parts[parts.size() - 2].end : 0]);  // goes on from the start
    points.push_back(point);
    kinds.push_back(kind);
    parts.back().end = points.size();
}

Path& Path::move(Vec2 to) {
    points.push_back(to);
    kinds.push_back(on);
    parts.push_back({points.size()});
    return *this;
}

Path& Path::line(Vec2 to) {
    add(to, on);
    return *this;
}

Path& Path::curve(Vec2 control, Vec2 to) {
    add(control, bends);
    add(to, on);
    return *this;
}

Path& Path::curve(Vec2 control, Vec2 secondControl, Vec2 to) {
    add(control, bendsTwice);
    add(secondControl, bendsTwice);
    add(to, on);
    return *this;
}

Path& Path::close() {
    if (!parts.empty()) parts.back().closed = true;
    return *this;
}

Path& Path::add(const Path& other) {
    for (const Part& part : other.parts) parts.push_back({part.end + points.size(), part.closed});
    points.insert(points.end(), other.points.begin(), other.points.end());
    kinds.insert(kinds.end(), other.kinds.begin(), other.kinds.end());
    return *this;
}

Rect Path::bounds() const {
    if (points.empty()) return {};
    const auto [left, right] = std::ranges::minmax(points, {}, &Vec2::x);
    const auto [top, bottom] = std::ranges::minmax(points, {}, &Vec2::y);
    return {left.x, top.y, right.x - left.x, bottom.y - top.y};
}

Path Path::box(const Rect& r, float radius) {
    radius = std::min({radius, r.width / 2, r.height / 2});
    if (radius <= 0) return Path().move({r.x, r.y}).line({r.maxX(), r.y}).line({r.maxX(), r.maxY()}).line({r.x, r.maxY()}).close();
    const float near = radius * (1 - round), left = r.x, top = r.y, right = r.maxX(), bottom = r.maxY();
    return Path()
        .move({left + radius, top})
        .line({right - radius, top})
        .curve({right - near, top}, {right, top + near}, {right, top + radius})
        .line({right, bottom - radius})
        .curve({right, bottom - near}, {right - near, bottom}, {right - radius, bottom})
        .line({left + radius, bottom})
        .curve({left + near, bottom}, {left, bottom - near}, {left, bottom - radius})
        .line({left, top + radius})
        .curve({left, top + near}, {left + near, top}, {left + radius, top})
        .close();
}

Path Path::ellipse(Vec2 c, float rx, float ry) {
    const float bx = rx * round, by = ry * round;
    return Path()
        .move({c.x + rx, c.y})
        .curve({c.x + rx, c.y + by}, {c.x + bx, c.y + ry}, {c.x, c.y + ry})
        .curve({c.x - bx, c.y + ry}, {c.x - rx, c.y + by}, {c.x - rx, c.y})
        .curve({c.x - rx, c.y - by}, {c.x - bx, c.y - ry}, {c.x, c.y - ry})
        .curve({c.x + bx, c.y - ry}, {c.x + rx, c.y - by}, {c.x + rx, c.y})
        .close();
}

Path Path::star(Vec2 center, float radius, float inner, int count) {
    Path star;
    for (int i = 0; i < 2 * count; ++i) {
        const float angle = std::numbers::pi_v<float> * (i / static_cast<float>(count) - 0.5f), r = i % 2 == 0 ? radius : radius * inner;
        const Vec2 corner{center.x + r * std::cos(angle), center.y + r * std::sin(angle)};
        i == 0 ? star.move(corner) : star.line(corner);
    }
    return star.close();
}

// The arc of an ellipse through both ends, in pieces of at most a quarter turn. The steps are those of SVG's appendix on arcs.
Path& Path::arc(Vec2 radii, float degrees, bool large, bool clockwise, Vec2 to) {
    constexpr float pi = std::numbers::pi_v<float>;
    const Vec2 from = points.empty() ? Vec2{} : points.back();
    float rx = std::abs(radii.x), ry = std::abs(radii.y);
    if (rx == 0 || ry == 0 || from == to) return line(to);
    const float turn = degrees * pi / 180, cosine = std::cos(turn), sine = std::sin(turn);
    const Vec2 half = (from - to) * 0.5f, middle = (from + to) * 0.5f;
    const Vec2 p{cosine * half.x + sine * half.y, cosine * half.y - sine * half.x};
    const float size = p.x * p.x / (rx * rx) + p.y * p.y / (ry * ry);
    if (size > 1) rx *= std::sqrt(size), ry *= std::sqrt(size);
    const float apart = rx * rx * p.y * p.y + ry * ry * p.x * p.x;
    const float away = std::sqrt(std::max(0.f, (rx * rx * ry * ry - apart) / apart)) * (large == clockwise ? -1 : 1);
    const Vec2 c{away * rx * p.y / ry, -away * ry * p.x / rx};
    const float start = std::atan2((p.y - c.y) / ry, (p.x - c.x) / rx), end = std::atan2((-p.y - c.y) / ry, (-p.x - c.x) / rx);
    float whole = end - start;
    if (clockwise && whole < 0) whole += 2 * pi;
    if (!clockwise && whole > 0) whole -= 2 * pi;
    if (!(std::abs(whole) > 2e-3f)) return line(to);  // all but straight, or of an ellipse that no number can hold

    const int count = static_cast<int>(std::ceil(std::abs(whole) / (pi / 2) - 1e-3f));
    const float step = whole / static_cast<float>(count), bend = 4 / 3.f * std::tan(step / 4);
    const auto place = [&](float x, float y) {
        return Vec2{middle.x + cosine * (c.x + rx * x) - sine * (c.y + ry * y), middle.y + sine * (c.x + rx * x) + cosine * (c.y + ry * y)};
    };
    for (int i = 0; i < count; ++i) {
        const float a = start + step * static_cast<float>(i), b = a + step;
        const Vec2 ends = i + 1 == count ? to : place(std::cos(b), std::sin(b));
        curve(place(std::cos(a) - bend * std::sin(a), std::sin(a) + bend * std::cos(a)),
              place(std::cos(b) + bend * std::sin(b), std::sin(b) - bend * std::cos(b)), ends);
    }
    return *this;
}

namespace {

class PathReader {
public:
    explicit PathReader(std::string_view t) : text(t) {}

    char command() {  // 0: a number follows, or nothing
        skip();
        return !text.empty() && std::isalpha(static_cast<unsigned char>(text[0])) ? take() : '\0';
    }
    bool atEnd() { return skip(), text.empty(); }
    float number() {
        skip();
        if (!text.empty() && text[0] == '+') take();
        float value = 0;
        const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), value);
        wrong |= fault != std::errc();
        text.remove_prefix(static_cast<size_t>(end - text.data()));
        return value;
    }
    bool flag() {  // may stand without a space before the next
        skip();
        const char c = text.empty() ? '\0' : take();
        wrong |= c != '0' && c != '1';
        return c == '1';
    }
    bool wrong = false;

private:
    char take() {
        const char c = text[0];
        text.remove_prefix(1);
        return c;
    }
    void skip() {
        while (!text.empty() && (text[0] == ',' || std::isspace(static_cast<unsigned char>(text[0])))) text.remove_prefix(1);
    }
    std::string_view text;
};

// Draws a path's text piece by piece; false: there is a mistake.
bool draw(std::string_view text, Path& path) {
    PathReader reader(text);
    Vec2 pen, start, bend;  // `bend`: of the last curve, for S and T, which go on smoothly
    char command = 0, last = 0;
    while (!reader.atEnd()) {
        const char next = reader.command();
        if (next == 0 && (command == 0 || command == 'Z' || command == 'z')) return false;
        if (next != 0)
            command = next;
        else if (command == 'M' || command == 'm')
            command = command == 'M' ? 'L' : 'l';
        const bool relative = std::islower(static_cast<unsigned char>(command));
        const char kind = static_cast<char>(std::toupper(static_cast<unsigned char>(command)));
        const Vec2 from = relative ? pen : Vec2{};
        const auto point = [&] {
            const float x = reader.number();
            return Vec2{from.x + x, from.y + reader.number()};
        };
        const auto smooth = [&](char a, char b) { return last == a || last == b ? pen * 2 - bend : pen; };
        Vec2 to = pen;
        switch (kind) {
            case 'M': path.move(to = start = point()); break;
            case 'L': path.line(to = point()); break;
            case 'H': path.line(to = {from.x + reader.number(), pen.y}); break;
            case 'V': path.line(to = {pen.x, from.y + reader.number()}); break;
            case 'Q': bend = point(), path.curve(bend, to = point()); break;
            case 'T': bend = smooth('Q', 'T'), path.curve(bend, to = point()); break;
            case 'C': {
                const Vec2 first = point();
                bend = point(), path.curve(first, bend, to = point());
                break;
            }
            case 'S': {
                const Vec2 first = smooth('C', 'S');
                bend = point(), path.curve(first, bend, to = point());
                break;
            }
            case 'A': {
                const float rx = reader.number(), ry = reader.number(), degrees = reader.number();
                const bool large = reader.flag(), clockwise = reader.flag();
                path.arc({rx, ry}, degrees, large, clockwise, to = point());
                break;
            }
            case 'Z': path.close(), to = start; break;
            default: return false;
        }
        if (reader.wrong) return false;
        pen = to;
        last = kind;
    }
    return true;
}

}  // namespace

std::optional<Path> Path::read(std::string_view text) {
    Path path;
    if (!draw(text, path)) return std::nullopt;
    return path;
}

Path::Path(std::string_view text) {
    if (!draw(text, *this)) printError("there is a mistake in the path %s", text);
}

}  // namespace ui
