/*
 * Turns what a fighter shows into the name of a picture and reads such a name back. The writer
 * leaves out mount, steps and white when they hold their defaults, and the reader puts the same
 * defaults in for what it misses, so both have to change together.
 */
#include "base/theme/people/FigurePicture.h"

#include <charconv>

#include "engine/platform/Log.h"

namespace people {

static constexpr std::string_view poses[] = {"stand", "rest", "strike", "raise", "hurt", "guard", "shoot", "swing"};

// The steps as one number: headgear, dress and stature, the last as 0, 1, -1, 2, -2...
static int packed(const Steps& s) { return s.headgear * 100 + s.dress * 10 + (s.stature > 0 ? 2 * s.stature - 1 : -2 * s.stature); }
// Undoes packed: 213 is headgear 2, dress 1 and stature 2, as an odd last digit is positive. Dress
// has to lie within 0 to 9 and stature within -4 to 5, to fill one digit each.
static Steps unpacked(int number) {
    const int stature = number % 10;
    return {number / 100, number / 10 % 10, stature % 2 ? (stature + 1) / 2 : -stature / 2};
}

std::string Figure::picture() const {
    std::string name = "image/hero/" + std::string(poses[static_cast<size_t>(pose)]);
    if (mount) name += formatText("/mount%d", {mount});
    if (steps != Steps{}) name += formatText("/steps%d", {packed(steps)});
    if (isWhite) name += "/white";
    return name + formatText("/figure%d.png", {number});
}

static int numberAfter(std::string_view text, std::string_view word) {
    const size_t at = text.find(word);
    int number = 0;
    // Parsing stops at the first character that is no digit, and a missing word leaves 0.
    if (at != text.npos) std::from_chars(text.data() + at + word.size(), text.data() + text.size(), number);
    return number;
}

Figure figureOf(std::string_view name) {
    Figure figure{numberAfter(name, "/figure"), numberAfter(name, "/mount"), unpacked(numberAfter(name, "/steps"))};
    figure.isWhite = name.find("/white/") != name.npos;
    for (size_t i = 0; i < std::size(poses); ++i)
        if (name.find("/" + std::string(poses[i]) + "/") != name.npos) figure.pose = static_cast<Pose>(i);
    return figure;
}

ui::Rect Figure::box() const {
    if (mount) return {-88, -160, 184, 168};
    const bool reachesOut = pose == Pose::strike || pose == Pose::swing || pose == Pose::hurt;
    return reachesOut ? ui::Rect{-70, -140, 200, 148} : ui::Rect{-66, -152, 156, 160};
}

}  // namespace people
