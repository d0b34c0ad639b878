#include <array>
#include <span>

#include "base/theme/Drawings.h"
#include "base/theme/Moods.h"
#include "base/theme/town/Buildings.h"
#include "base/theme/town/Chance.h"
#include "base/theme/town/Nature.h"

// Land as one sees it from a hill, for places to stand on: water, a road, fields and woods below a strip of sky. The name decides the
// light and where all of it lies.
namespace drawings {

using namespace town;
using ui::faded, ui::mix, ui::Paint;

namespace {

constexpr float width = 960, height = 540, horizon = 122;

class Country {
public:
    Country(Brush& b, const PictureName& name)
        : brush(b),
          mood(moodOf(name)),
          seed(name.seed),
          isTurned(seed % 2),
          hasRoad(!name.has("wild")),
          far(mix(mood.far, mood.foot, 0.25f)),
          near(mix(mood.near, mood.far, 0.22f)) {}

    void draw() const {
        sky();
        brush.fill(Path::box({0, horizon, width, height - horizon}),
                   Paint::line({0, 0}, {0, 1}, {{0, far}, {0.35f, mix(far, near, 0.6f)}, {1, near}}));
        fields();
        seed / 2 % 3 ? river() : bay();
        if (hasRoad) road();
        villages();
        woods();
        brush.mist({width / 2, horizon + 12}, {width * 0.6f, 34}, mood.foot, 0.45f);
    }

private:
    Brush& brush;
    const Mood& mood;
    const unsigned seed;
    const bool isTurned, hasRoad;  // places that bring their own roads stand in the wild
    const Color far, near;

    float x(float at) const { return isTurned ? width - at : at; }

    void sky() const {
        Chance chance(seed);
        brush.fill(
            Path::box({0, 0, width, horizon + 6}),
            Paint::line({0, 0}, {0, 1}, {{0, mood.top}, {0.5f, mix(mood.top, mood.middle, 0.6f)}, {0.8f, mood.middle}, {1, mood.foot}}));
        const Vec2 moon{x(chance.between(400, 480)), horizon - 8};
        brush.glow(moon, 260, rgb(0xFFA866), 0.45f);
        brush.fill(Path::circle(moon, 40), mood.light);
        const auto hill = [&](float most) { return horizon - chance.between(8, most); };
        Ridge({{-10, horizon - 4}, {140, hill(34)}, {330, horizon - 10}, {520, hill(30)}, {760, horizon - 6}, {980, horizon - 16}})
            .draw(brush, mix(mood.far, mood.foot, 0.3f));
    }

    // Each with its furrows.
    void fields() const {
        Chance chance(seed + 1);
        for (int i = 0; i < 7; ++i) {
            const float depth = 0.12f + 0.13f * static_cast<float>(i), y = horizon + depth * (height - horizon);
            const float across = 60 + 150 * depth, down = 12 + 44 * depth, left = chance.between(-40, width - 40);
            const Path field = Path()
                                   .move({left + down, y})
                                   .line({left + across + down, y})
                                   .line({left + across, y + down})
                                   .line({left, y + down})
                                   .close();
            brush.fill(field, faded(mix(near, i % 2 ? colors::amber : colors::leaf, 0.42f), 0.22f));
            const auto inside = brush.cut(field);
            Path furrows;
            for (float at = left; at < left + across + down; at += 9) furrows.move({at + down, y}).line({at, y + down});
            brush.stroke(furrows, 1.2f, faded(colors::ink, 0.1f));
        }
    }

    void water(const Path& shore) const {
        brush.fill(shore, Paint(mix(mood.foot, colors::lake, 0.25f), mix(colors::lake, near, 0.35f)));
        brush.stroke(shore, 1.6f, faded(mood.light, 0.22f));
    }

    // It widens towards us.
    void river() const {
        constexpr struct {
            Vec2 middle;
            float half;
        } bends[] = {{{560, horizon}, 5}, {{470, 190}, 12}, {{600, 280}, 20}, {{420, 390}, 34}, {{500, 545}, 60}};
        std::array<Vec2, std::size(bends)> left, right;
        for (size_t i = 0; i < std::size(bends); ++i) {
            const auto& [middle, half] = bends[i];
            left[i] = {x(middle.x) - half, middle.y};
            right[std::size(bends) - 1 - i] = {x(middle.x) + half, middle.y};
        }
        Path shore = Path().move(left.front());
        follow(shore, left);
        shore.line(right.front());
        follow(shore, right);
        water(shore.close());
    }
    static void follow(Path& path, std::span<const Vec2> points) {
        for (size_t i = 1; i < points.size(); ++i) {
            const float middle = (points[i - 1].y + points[i].y) / 2;
            path.curve({points[i - 1].x, middle}, {points[i].x, middle}, points[i]);
        }
    }

    // Far away, where nobody stands.
    void bay() const {
        const Path shore = Path()
                               .move({x(-40), horizon})
                               .line({x(560), horizon})
                               .curve({x(420), 136}, {x(500), 146})
                               .curve({x(330), 172}, {x(120), 162}, {x(-40), 186});
        water(Path(shore).close());
        for (const Vec2 ripple : {Vec2{90, 140}, {240, 132}, {310, 150}, {30, 158}})
            brush.stroke(Path().move({x(ripple.x) - 20, ripple.y}).line({x(ripple.x) + 20, ripple.y}), 1.4f, faded(mood.light, 0.3f));
    }

    void road() const {
        const Path way = Path()
                             .move({x(-20), 470})
                             .curve({x(180), 350}, {x(330), 420}, {x(470), 330})
                             .curve({x(620), 240}, {x(700), 330}, {x(830), 220})
                             .curve({x(880), 180}, {x(780), 150}, {x(850), horizon});
        brush.stroke(way, 15, faded(mix(near, colors::peach, 0.5f), 0.5f));
        brush.stroke(way, 11, faded(mix(near, colors::peach, 0.62f), 0.55f));
    }

    void villages() const {
        for (const float from : {150.f, 640.f})
            for (unsigned i = 0; i < 3; ++i)
                drawHouse(brush, {x(from + 16 * static_cast<float>(i)), horizon + 10, 13, i == 1 ? 17.f : 12.f, 0.4f, seed + i}, 0.7f);
    }

    // They stand at the sides, the larger the nearer.
    void woods() const {
        constexpr int trees = 46;
        Chance chance(seed + 2);
        for (int i = 0; i < trees; ++i) {
            const float depth = static_cast<float>(i) / trees, y = horizon + 14 + depth * depth * 410, aside = chance.between(0, 200);
            const float at = i % 3 == 0 ? chance.between(220, 740) : i % 3 == 1 ? aside : width - aside;
            const Color leaves = mix(mix(mood.far, mood.near, 0.35f + 0.5f * depth), colors::leaf, 0.12f);
            if (chance.share() < 0.7f)
                drawTree(brush, {at, y}, 5 + 17 * depth, leaves);
            else
                drawPine(brush, {at, y}, 22 + 46 * depth, leaves);
        }
    }
};

}  // namespace

Drawn country(const PictureName& name) {
    Brush brush({width, height}, 1);  // it is soft
    Country(brush, name).draw();
    Drawn drawn = brush.take();
    drawn.ground = ui::Ground::dark;
    return drawn;
}

}  // namespace drawings
