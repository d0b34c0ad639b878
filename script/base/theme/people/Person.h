#pragma once

#include <string_view>
#include <vector>

#include "engine/draw/Brush.h"

// People are put together from build, dress, armour, weapon and hair. What has one form, such as a hat, is a drawing under
// image/people/; who wears which follows from his number, so that a number always has the same face and no two people are alike.
namespace people {

using ui::Brush, ui::Color;

struct Hero {
    int number;
    int kind;  // 1 guard, 2 blade, 3 bow, 4 sage
    int rank;  // 1 to 6, for finery
    bool isWoman;
};

// How far somebody goes on from the looks that his number gives him, as he would else be taken for another of his team.
struct Steps {
    int headgear = 0, dress = 0, stature = 0;
    friend bool operator==(const Steps&, const Steps&) = default;
};
// For each of them in turn: who shares headgear, colour or build with one of higher rank takes the next free. The leader, when he is
// with them, keeps his.
std::vector<Steps> team(const std::vector<Hero>& heroes, bool withLeader = false);

struct Build {
    float shoulder, waist, hem;  // half as wide as he is there
    float height, head;
};

// What a person looks like. A part that he doesn't have is empty.
struct Person {
    Build build;
    std::string_view clothes, armour, weapon, otherWeapon, hair, hat;
    bool hasShield = false, hasQuiver = false, hasPauldrons = false, hasCape = false, hasSash = false;
    Color dress, trim, legs, hatColor, straw, armourColor, pauldrons, cape, belt, buckle, skin, hairColor;
    std::string_view face, eyes, nose, mouth, beard, mark;
    bool isWoman = false, isOld = false;
    float brow = 1.5f, mood = 0;  // how thick his brows are, and how they lean
};
Person person(const Hero& hero, const Steps& steps = {});
Person leader(bool isWoman);                                 // the player's own hero
Person personOf(int number, const Steps& steps = {});        // as the table of heroes has him, or anybody else with a number
Hero heroOf(int number);                                     // which the tables, that stand above, tell
std::vector<Steps> teamOf(const std::vector<int>& numbers);  // of such people; 0 is nobody

// He stands 100 high on the origin and looks to the right.
enum class Pose : uint8_t { stand, rest, strike, raise, hurt, guard, shoot, swing };
void draw(Brush& brush, const Person& person, Pose pose = Pose::stand);
void drawRider(Brush& brush, const Person& person, Pose pose);      // from the saddle up, with the leg on this side
void drawPortrait(Brush& brush, const Person& person, float size);  // cut at the breast, in a square from the origin on

// An animal that faces right, 100 high with its head.
enum class Gait : uint8_t { trot, leap, brace };
void drawMount(Brush& brush, int kind, int coat, Color cloth, Gait gait = Gait::trot);

}  // namespace people
