/*
 * Draws a person in layers of strokes, filled paths and SVG parts, with standing feet at y = 0 and
 * negative y above them. draw lets a Figure stand, drawRider seats one on a mount, and
 * drawPortrait sets up draw so that head and shoulders fill a square. Standing and riding share
 * trunk, which leans about the belt and paints from back to front. Later layers cover earlier
 * ones, so the order of calls is the depth.
 */
#include <algorithm>
#include <cmath>
#include <string>

#include "base/theme/Colors.h"
#include "base/theme/people/Person.h"
#include "engine/draw/Svg.h"

namespace people {

using ui::Cap, ui::dark, ui::light, ui::Path, ui::Svg, ui::SvgColors, ui::Vec2;

static constexpr float shoulders = -64;

// Arms are bent strokes. Places of hands and elbows count from the shoulder.
struct Stance {
    float lean;  // clockwise, about the belt
    Vec2 hand, elbow;
    float weapon;  // how it is turned
    Vec2 otherHand, otherElbow;
    float leftFoot, rightFoot;
};
// The pose's value is the index, so the rows have to stay in the order of Pose.
static constexpr Stance stances[] = {{0, {9, 26}, {7, 13}, 0, {-6, 26}, {-7, 13}, -7, 7},        // stand
                                     {0, {13, 18}, {12, 14}, 0, {-5, 25}, {-8, 13}, -7, 7},      // rest
                                     {15, {25, 3}, {12, 2}, 74, {-16, 10}, {-12, 4}, -20, 14},   // strike
                                     {5, {15, -14}, {15, 4}, 28, {-12, 18}, {-11, 9}, -11, 10},  // raise
                                     {-20, {18, 4}, {11, 12}, 60, {-14, 4}, {-13, 10}, -8, 15},  // hurt
                                     {2, {13, 14}, {11, 16}, 20, {-9, 18}, {-11, 12}, -11, 11},  // guard
                                     {2, {22, 0}, {12, 1}, 0, {6, 0}, {-12, -2}, -12, 12},       // shoot
                                     {16, {23, -13}, {13, -3}, 58, {-12, 14}, {-12, 6}, 0, 0}};  // swing

static bool isOneOf(std::string_view word, std::initializer_list<std::string_view> words) {
    return std::ranges::find(words, word) != words.end();
}

namespace {

class Figure {
public:
    Figure(Brush& b, const Person& person, Pose inPose)
        : brush(b),
          p(person),
          pose(inPose),
          stance(stances[static_cast<size_t>(inPose)]),
          shoulder(p.build.shoulder),
          waist(p.build.waist) {}

    // The legs stay outside the trunk's lean, and scaling about the feet keeps people of different
    // heights on the same ground. The left leg is darker and drawn first, as the one farther away.
    void standing() const {
        const auto size = brush.at({0, 0}, p.build.height);
        leg(-0.45f * waist, stance.leftFoot, dark(p.legs, 0.35f), dark(boot, 0.25f));
        leg(0.45f * waist, stance.rightFoot, dark(p.legs, 0.05f), boot);
        trunk(p.hasCape);
    }

    void riding() const {
        const auto size = brush.at({0, 0}, p.build.height);
        // The trunk comes first here, so that the leg lies over the clothes. There is one leg to
        // draw, and no cape.
        trunk(false);
        const float wide = legWidth();
        brush.stroke("M2,-37 Q16,-30 12,-15", wide, dark(p.legs, 0.05f));
        brush.stroke("M13.4,-21 L11.4,-10", wide + 0.8f, boot, Cap::flat);
        foot(11, -4, wide, boot);
    }

private:
    static constexpr Color boot = dark(colors::wood, 0.45f);

    // A waist of 8.5 would give 6.6 and gets 7; one of 10 gives 7.8.
    float legWidth() const { return std::max(7.f, waist * 0.78f); }

    void leg(float hip, float at, Color cloth, Color leather) const {
        const float wide = legWidth();
        brush.stroke(Path().move({hip, -36}).curve({(hip + at) / 2 + 1.5f, -20}, {at, -8}), wide, cloth);
        // Starts about two thirds of the way from hip to foot, so the boot follows the slant of
        // the leg and overlaps its cloth.
        brush.stroke(Path().move({(hip + 2 * at) / 3 + 0.4f, -15}).line({at, -2}), wide + 0.8f, leather, Cap::flat);
        foot(at, 0, wide, leather);
    }

    void foot(float at, float ground, float wide, Color leather) const {
        const float toe = at + wide * 1.1f;
        brush.fill(Path()
                       .move({at - wide / 2, ground - 6})
                       .line({at + wide / 2, ground - 7})
                       .curve({toe, ground - 3.5f}, {toe, ground})
                       .line({at - wide * 0.55f, ground})
                       .close(),
                   leather);
    }

    // Clothes are drawn for the slim build. On others their points lie farther out, at shoulders, waist and hem.
    Vec2 fit(Vec2 at) const {
        // These are zero for a shoulder of 12, a waist of 8.5 and a hem of 12, and points then
        // stay where they are.
        const float shoulderMore = shoulder - 12, waistMore = waist - 8.5f, hemMore = (p.build.hem - 12) * 1.3f;
        const auto between = [&](float from, float to, float a, float b) {
            return a + (b - a) * std::clamp((at.y - from) / (to - from), 0.f, 1.f);
        };
        // From -42 to -36 the clamp holds the waist's value, so the two halves meet without a
        // jump. With a shoulder of 15, a point at {12, -60} has more = 3 and half = 12 and moves
        // to x = 15; one at x = 6 moves half as far, to 7.5.
        const float more = at.y < -42 ? between(-60, -42, shoulderMore, waistMore) : between(-36, -13, waistMore, hemMore);
        const float half = at.y < -42 ? between(-60, -42, 12, 8.5f) : between(-36, -13, 8.5f, 15);
        return {at.x + more * std::clamp(at.x / half, -1.f, 1.f), at.y};
    }

    void part(const std::string& name, Color first, bool fitted = false) const {
        const SvgColors colors{{"first", first}, {"second", p.trim}, {"third", p.legs}, {"skin", p.skin}, {"hair", p.hairColor}};
        ui::svg("image/people/" + name + ".svg").draw(brush, colors, fitted ? [this](Vec2 at) { return fit(at); } : Svg::Change());
    }
    void part(const char* kind, std::string_view name, Color first, bool fitted = false) const {
        // An empty name means that the person has no such part.
        if (!name.empty()) part(std::string(kind) + "/" + std::string(name), first, fitted);
    }

    // A vest leaves the arms bare, so they take the skin's colour.
    Color sleeve() const { return p.clothes != "vest" ? p.dress : p.skin; }
    float armWidth() const { return shoulder < 15 ? 7.4f : 9; }

    void arm(Vec2 from, Vec2 elbow, Vec2 hand, Color cloth, Color skin) const {
        const float wide = armWidth();
        const Path line = Path().move(from).curve(elbow, hand);
        brush.stroke(line, wide + 0.2f, dark(cloth));
        // Narrower and shifted up and to the right, which leaves a dark rim at the lower left.
        brush.stroke(line.moved(0.7f, -0.4f), wide - 1.6f, cloth);
        const Vec2 way = hand - elbow;
        // The hand sits up to 2 beyond the arm's end, away from the elbow; the lower bound of 1
        // avoids dividing by zero where the two coincide.
        brush.fill(Path::circle(hand + way * (2 / std::max(1.f, way.length())), wide / 2), skin);
    }

    // All above the legs.
    void trunk(bool withCape) const {
        // Moves to the belt, turns and moves back, so the lean has its centre at {0, -38} and not
        // at the feet.
        const auto about = brush.at({0, -38}), leaning = brush.at({0, 0}, 1, stance.lean), back = brush.at({0, 38});
        if (withCape) part("dress/cape", p.cape, true);
        behind();
        part("dress", p.clothes, p.dress, true);
        // A scarf lies over the neck, which head paints, so it has to wait until after that.
        const bool isScarf = p.armour == "scarf";
        if (!isScarf) part("armour", p.armour, p.armourColor, true);
        belt();
        head();
        if (isScarf) part("armour", p.armour, p.armourColor);
        before();
    }

    void behind() const {
        if (p.hasQuiver) {
            const auto there = brush.at({1 - shoulder, -56}, 1, -24);
            part("weapon/quiver", p.dress);
        }
        // These hair styles have a second drawing, named with _behind, that goes under the head; a
        // new one of that kind has to be listed here.
        if (isOneOf(p.hair, {"long", "fringe", "pony", "tail"})) {
            const auto there = brush.at({1, shoulders - 4}, p.build.head);
            part("hair/" + std::string(p.hair) + "_behind", p.dress);
        }
        const Vec2 joint{2 - shoulder, shoulders + 3}, hand = joint + stance.otherHand;
        if (!p.otherWeapon.empty()) {
            const auto there = brush.at(hand, 1, -14);
            part("weapon", p.otherWeapon, p.dress);
        }
        // Darker sleeve and skin set this arm back. It comes after its weapon, so that the hand
        // lies over the grip.
        arm(joint + Vec2{1, 0}, joint + stance.otherElbow, hand, dark(sleeve(), 0.28f), dark(p.skin, 0.2f));
    }

    void belt() const {
        const float left = -waist - 0.7f, right = waist + 0.7f;
        brush.fill(Path()
                       .move({left, -44})
                       .curve({0, -41}, {right, -44})
                       .line({right + 0.2f, -39.5f})
                       .curve({0, -36.5f}, {left - 0.2f, -39.5f})
                       .close(),
                   p.belt);
        brush.fill(Path::box({-1.6f, -43, 5, 4.6f}, 1), p.buckle);
        const float knot = waist * 0.2f;
        if (p.hasSash)
            brush.fill(Path().move({knot, -40}).line({knot + 5, -40}).line({knot + 8, -18}).line({knot + 1, -20}).close(), p.trim);
    }

    void head() const {
        brush.fill(Path::box({-3.6f, shoulders - 8, 8, 9}, 3), dark(p.skin, 0.28f));
        {
            const auto there = brush.at({1, shoulders - 3}, p.build.head);
            part("face", p.face, p.dress);
            part("eyes", p.eyes, p.dress);
            if (p.isWoman && p.eyes != "droop") part("eyes/lashes", p.dress);
            brows();
            part("nose", p.nose, p.dress);
            part("mouth", p.mouth, p.dress);
            if (p.isOld) part("mark/wrinkles", p.dress);
            part("mark", p.mark, p.dress);
            part("beard", p.beard, p.dress);
            part("hair", p.hair, p.dress);
            hat();
        }
        // Hangs over the trunk, so it is drawn after the head's own placement and scale have
        // ended.
        if (p.hair == "braid") part("hair/braid_before", p.dress);
    }

    void hat() const {
        if (p.hat.empty()) return;
        ui::svg("image/people/hat/" + std::string(p.hat) + ".svg").draw(brush, {{"first", p.hatColor}, {"second", p.straw}});
    }

    void brows() const {
        const Color color = dark(p.hairColor, 0.2f);
        // A mood of 2 puts the inner ends at -14.8 and the outer ones at -17.8, so the brows slope
        // down towards the nose; a mood below zero turns that round.
        const float outer = -17 - p.mood * 0.4f, inner = -16.8f + p.mood;
        brush.stroke(Path().move({-4.4f, outer}).curve({-1.8f, -18.3f}, {0.8f, inner}), p.brow, color);
        brush.stroke(Path().move({5.2f, inner}).curve({7.6f, -18.3f}, {9.8f, outer + 0.1f}), p.brow, color);
    }

    void before() const {
        // With a shoulder of 12 the joint is at {10, -61}, and a strike brings the hand to {35,
        // -58}.
        const Vec2 joint{shoulder - 2, shoulders + 3}, hand = joint + stance.hand;
        if (!p.weapon.empty()) {
            const auto there = brush.at(hand + Vec2{1, 1}, 1, weaponTurn());
            part("weapon", p.weapon, p.dress);
        }
        arm(joint + Vec2{-1, 1}, joint + stance.elbow, hand, sleeve(), p.skin);
        if (p.hasPauldrons) pauldron(-1), pauldron(1);
        if (!p.hasShield) return;
        const auto there = brush.at({-shoulder - 4, -44});
        part("weapon/shield", p.dress);
    }

    // What is heavy leans outwards, what is long stays upright.
    float weaponTurn() const {
        if (stance.weapon == 0) return isOneOf(p.weapon, {"hammer", "axe", "great"}) ? 16 : 0;
        const bool isLong = isOneOf(p.weapon, {"bow", "spear", "glaive", "staff", "orb"});
        // In the raised stance a spear turns by 28 / 4 = 7, an axe by the full 28. In a strike
        // both turn by 74.
        return isLong && pose != Pose::strike ? stance.weapon / 4 : stance.weapon;
    }

    void pauldron(float side) const {
        // side mirrors x, so one path serves both shoulders.
        const auto at = [&](float out, float down) { return Vec2{side * (shoulder + out), shoulders + down}; };
        const Path path = Path().move(at(-7, -3)).curve(at(5, -6), at(6, 7)).curve(at(0, 9), at(-6, 6)).close();
        brush.body(path, side > 0 ? p.pauldrons : dark(p.pauldrons, 0.25f), {.cut = -99});
    }

    Brush& brush;
    const Person& p;
    const Pose pose;
    const Stance& stance;
    const float shoulder, waist;
};

}  // namespace

void draw(Brush& brush, const Person& person, Pose pose) { Figure(brush, person, pose).standing(); }

void drawRider(Brush& brush, const Person& person, Pose pose) {
    Person rider = person;
    // riding paints the leg over the clothes, so these two give way to a tunic. The change is made
    // on a copy and leaves the caller's person alone.
    if (isOneOf(rider.clothes, {"robe", "dress"})) rider.clothes = "tunic";
    Figure(brush, rider, pose).riding();
}

void drawPortrait(Brush& brush, const Person& person, float size) {
    Person bust = person;
    bust.weapon = bust.otherWeapon = "";
    bust.hasShield = false;
    const bool isHigh = isOneOf(bust.hat, {"cone", "brim", "straw"}) || bust.hair == "bun";
    const bool isLarge = !bust.hat.empty() || isOneOf(bust.hair, {"crest", "curls", "tail", "twin"});
    // Dividing by the build's head and height makes heads equally large for different builds; hats
    // and big hair shrink the whole to leave room above.
    const float scale = size / 50 / bust.build.head / bust.build.height * (isHigh ? 0.8f : isLarge ? 0.88f : 1);
    // Brings the point 49 above the feet to 97% of the picture's height, and what is lower falls
    // outside. For size 90, scale 1.8 and a height of 1 the feet are at 87.3 + 88.2 = 175.5 and
    // the shoulders at 60.3.
    const auto there = brush.at({size * 0.48f, size * 0.97f + 49 * scale * bust.build.height}, scale);
    draw(brush, bust);
}

}  // namespace people
