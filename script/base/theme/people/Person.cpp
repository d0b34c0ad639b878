/*
 * Derives a whole person from number, kind, rank and sex, with no random source or stored state,
 * so that the same input gives the same looks. Looks turns the number into places in the lists of
 * headgear, dress and build; person applies the steps, then fills in face, hat, weapon, clothes
 * and finery in that order, as later parts read earlier ones. The steps that keep a group apart
 * come from team, which starts from the same Looks. The leader is fixed and bypasses all this.
 */
#include "base/theme/people/Person.h"

#include <algorithm>
#include <numeric>
#include <set>

#include "base/theme/Colors.h"

namespace people {

using ui::dark, ui::mix, ui::rgb;

// A number chooses from these lists: a new entry would change everybody.

static constexpr Build slim{12, 8.5f, 12, 1, 1}, builds[] = {slim,
                                                             {17.5f, 12, 15, 1.05f, 0.98f},    // broad
                                                             {15, 17, 18, 0.93f, 1.02f},       // stout
                                                             {10.5f, 9, 12.5f, 0.83f, 1.14f},  // small
                                                             {11.5f, 8, 12, 1.15f, 0.9f},      // lanky
                                                             {21, 16, 18, 1.15f, 0.88f},       // a giant
                                                             {18.5f, 15, 16, 0.86f, 1.08f}};   // a barrel

struct Dress {
    Color color, trim, legs;
};
static constexpr Dress dresses[] = {{rgb(0xC8473C), rgb(0xFBEBCB), rgb(0x3A3560)}, {rgb(0x6E9FCB), rgb(0xF6E7C8), rgb(0x3B3A66)},
                                    {rgb(0xDB9838), rgb(0x6B3A2E), rgb(0x4B3A3A)}, {rgb(0x7450A0), rgb(0xE9B4C4), rgb(0x33285A)},
                                    {rgb(0x4C9A6A), rgb(0xF2D27A), rgb(0x5A4632)}, {rgb(0xE9D6B0), rgb(0xB9424A), rgb(0x6B4A4A)},
                                    {rgb(0x34427F), rgb(0xE8843C), rgb(0x23213F)}, {rgb(0xCC7290), rgb(0xFBEBCB), rgb(0x4A2E55)},
                                    {rgb(0x238C8C), rgb(0xF4E3C0), rgb(0x2A3558)}, {rgb(0x86583F), rgb(0xE9C78A), rgb(0x3B2C36)}};

struct Headgear {
    std::string_view hair, hat;
};
// A row serves both sexes, and an empty name means no such part. Looks, person and team repeat the
// 13 rows as a plain number, and the 10 dresses likewise, so lists and numbers have to change
// together.
static constexpr struct {
    Headgear man, woman;
} headgears[] = {{{"short", "helm"}, {"pony", "helm"}},
                 {{"curls", ""}, {"curls", ""}},
                 {{"", "straw"}, {"braid", "straw"}},
                 {{"", ""}, {"long", ""}},
                 {{"short", "hood"}, {"fringe", "hood"}},
                 {{"crest", ""}, {"tail", ""}},
                 {{"short", "brim"}, {"braid", "brim"}},
                 {{"bun", ""}, {"bun", ""}},
                 {{"short", "fur"}, {"long", "fur"}},
                 {{"short", "band"}, {"pony", "band"}},
                 {{"fringe", ""}, {"fringe", ""}},
                 {{"short", "wrap"}, {"long", "wrap"}},
                 {{"short", ""}, {"twin", ""}}};
// The row where a man has neither hair nor hat; in addFace he can get a long beard where others
// get none.
static constexpr unsigned bald = 3;

static constexpr Color skins[] = {rgb(0xF6CFA8), rgb(0xE8B489), rgb(0xC98B62), rgb(0x9A6242), rgb(0x6E4530)};
static constexpr Color hairs[] = {rgb(0x2A2236), rgb(0x5A3626), rgb(0xA5582E), rgb(0xD9A75A), rgb(0xB9B6C6), rgb(0x7A2E2E)};
static constexpr unsigned grey = 4;

// The list lives only for the call, but its views point at literals, so the returned copy stays
// valid. The remainder lets callers pass any unsigned number.
template <size_t count>
static std::string_view pick(const std::string_view (&from)[count], unsigned at) {
    return from[at % count];
}

namespace {

// What a number gives to its person. Five neighbours differ in all three, and no two of 400 share all.
struct Looks {
    unsigned mixed, headgear, dress, build;
    explicit Looks(unsigned number) {  // any number will do
        const unsigned thousands = number / 1000;
        // For 2005, thousands is 2 and mixed 2025, which gives headgear 6, dress 7 and build 5,
        // the giant. The factors 5, 7 and 2 share no divisor with 13, 10 and 7, so neighbours
        // within a thousand land on different places.
        mixed = number + 10 * thousands;
        headgear = (5 * mixed + 5 * (mixed / 13)) % 13;
        dress = (7 * mixed + thousands) % 10;
        build = (2 * mixed + 4 * thousands) % 7;
    }
};

}  // namespace

static void dressGuard(Person& p, unsigned m, int rank) {
    // Odd numbers are one suit ahead of their rank; without the cap, rank 6 would wrap round from
    // plate to leather.
    p.armour = pick({"leather", "fur", "scale", "plate", "scale", "plate"}, std::min(5u, rank - 1 + m % 2));
    p.hasShield = p.weapon == "spear" || p.weapon == "axe";
}

static void dressBlade(Person& p, int rank) {
    p.armour = pick({"", "leather", "", "scarf", "scale", "scale"}, rank - 1);
    if (p.weapon == "dagger") p.otherWeapon = "dagger";
}

static void dressBow(Person& p, unsigned m) {
    p.armour = pick({"", "scarf", "leather"}, m);
    p.hasQuiver = true;
}

static void addFace(Person& p, unsigned m, unsigned headgear) {
    const unsigned skin = (m + m / 13) % 5, hair = (m + m / 6) % 6;
    const bool isFair = hair == 2 || hair == 3;
    p.skin = skins[skin];
    // On the two darkest skins the fair shades turn dark, 2 into 1 and 3 into 0. Grey stays as it
    // is.
    p.hairColor = hairs[skin >= 3 && isFair ? 3 - hair : hair];
    p.isOld = hair == grey;
    p.face = pick({"oval", "square", "round", "long", "heart"}, 2 * m + m / 5);
    p.eyes = pick({"round", "narrow", "wide", "dot", "droop"}, m + m / 4);
    p.nose = pick({"straight", "round", "long"}, m + m / 3);
    p.mouth = pick({"calm", "firm", "laughing", "smiling"}, m / 2 + m);
    p.mark = pick({"", "freckles", "", "scar", "", "glasses", "", "paint", "patch", "", "ring"}, 6 * m + m / 11);
    // Needs isWoman to be set already. The headgear includes the step, so a step can change the
    // beard too.
    if (!p.isWoman) p.beard = pick({"", "tache", "goat", "full", headgear == bald ? "long" : "", "full", "short"}, m + m / 5);
    constexpr float brows[] = {1.5f, 2.3f, 1}, moods[] = {0, 1.1f, 0.3f};
    p.brow = brows[m / 2 % 3];
    p.mood = moods[(m + m / 5) % 3];
}

static void addHat(Person& p, const Headgear& headgear, int kind, unsigned m) {
    p.hair = headgear.hair;
    p.hat = headgear.hat == "helm" && kind == 4 ? "cone" : headgear.hat;
    const bool isTrimmed = p.hat == "brim" || p.hat == "band" || p.hat == "wrap";
    p.hatColor = p.hat == "fur" ? mix(p.dress, colors::wood, 0.55f) : isTrimmed ? p.trim : p.dress;
    constexpr Color straws[] = {rgb(0xDDB064), rgb(0xF0D9A0), rgb(0xB98A52)};
    p.straw = straws[(m / 2 + m) % 4 % 3];
}

static void addFinery(Person& p, unsigned m, int kind, int rank) {
    const bool isPlain = rank < 3;
    p.belt = dark(colors::wood, isPlain ? 0.2f : 0.35f);
    p.buckle = isPlain ? dark(colors::wood, 0.5f) : colors::lantern;
    p.armourColor = p.armour == "scale" ? mix(p.dress, colors::steel, 0.4f) : p.trim;
    p.hasPauldrons = p.armour == "plate" || (rank >= 4 && kind < 4);
    p.pauldrons = p.armour == "plate" || rank < 5 ? colors::steel : rgb(0xC99A4A);
    p.hasCape = rank >= 5;
    // The first dress is red, so it gets a blue cape in place of the dark red one.
    p.cape = m % 2 ? mix(p.trim, rgb(0x3D4C8C), 0.5f) : p.dress == dresses[0].color ? rgb(0x3D5C8C) : rgb(0x8E3346);
}

Person person(const Hero& hero, const Steps& steps) {
    const Looks looks(hero.number);
    const unsigned m = looks.mixed, headgear = (looks.headgear + steps.headgear) % 13;
    // Makes ranks fit the armour lists of six: 0 counts as 1, and 9 as 6.
    const int rank = std::clamp(hero.rank, 1, 6);
    const Dress& dress = dresses[(looks.dress + steps.dress) % 10];
    Person p{.build = builds[looks.build], .dress = dress.color, .trim = rank > 5 ? colors::lantern : dress.trim, .legs = dress.legs};
    // A stature of 1 makes him 7% taller, -2 makes him 14% shorter.
    p.build.height *= 1 + 0.07f * static_cast<float>(steps.stature);
    p.isWoman = hero.isWoman;
    addFace(p, m, headgear);
    addHat(p, hero.isWoman ? headgears[headgear].woman : headgears[headgear].man, hero.kind, m);

    // Adding a quarter shifts the cycle after every fourth number: 4 gives 5 and so the second
    // weapon, where 0 gave the first.
    const unsigned weapon = m + m / 4;
    switch (hero.kind) {
        case 1:
            p.weapon = pick({"spear", "hammer", "axe", "glaive"}, weapon);
            p.clothes = pick({"tunic", "vest", "tunic"}, m);
            dressGuard(p, m, rank);
            break;
        case 2:
            p.weapon = pick({"sword", "great", "dagger", "sabre"}, weapon);
            p.clothes = pick({"coat", "tunic", "coat"}, m);
            dressBlade(p, rank);
            break;
        case 3:
            p.weapon = "bow";
            p.clothes = pick({"tunic", "vest", "coat"}, m);
            dressBow(p, m);
            break;
        default:
            p.weapon = pick({"staff", "fan", "book", "orb"}, weapon);
            p.clothes = hero.isWoman ? pick({"dress", "robe"}, m / 2) : pick({"robe", "dress", "robe"}, m);
            p.hasSash = m % 2;
    }
    addFinery(p, m, hero.kind, rank);
    return p;
}

Person leader(bool isWoman) {
    Person p{
        .build = isWoman ? slim : Build{14, 9.5f, 13, 1.04f, 1}, .clothes = "coat", .armour = "scarf", .weapon = "sword", .hasCape = true};
    // The dress that team holds back when withLeader is set.
    p.dress = dresses[0].color, p.trim = colors::paper, p.legs = dresses[0].legs;
    p.hair = isWoman ? "braid" : "crest", p.hairColor = hairs[isWoman ? 2 : 1], p.skin = skins[0];
    p.armourColor = colors::lantern, p.cape = rgb(0x3D5C8C), p.belt = colors::wood, p.buckle = colors::lantern;
    p.face = isWoman ? "oval" : "square", p.eyes = "round", p.nose = "straight", p.mouth = isWoman ? "calm" : "smiling";
    p.isWoman = isWoman;
    return p;
}

std::vector<Steps> team(const std::vector<Hero>& heroes, bool withLeader) {
    std::vector<size_t> order(heroes.size());
    std::iota(order.begin(), order.end(), 0);
    // The highest rank chooses first, and among equals the lower number. Only indices are sorted,
    // so the steps still come out in the order of heroes.
    std::ranges::sort(order, {}, [&](size_t i) { return std::pair(-heroes[i].rank, heroes[i].number); });

    std::vector<Steps> steps(heroes.size());
    std::set<int> headgears, dresses;
    std::set<std::pair<int, int>> statures;
    if (withLeader) dresses.insert(0);
    // The sets hold what is taken. With 7 taken, a dress of 7 gets step 1 and becomes 8. Once all
    // 13 headgears are gone, the step stops at 13, a full round, and he shares his own. Statures
    // go 1, -1, 2, -2 and count only within one build; that search needs no limit, as each try is
    // a new pair.
    for (const size_t i : order) {
        const Looks looks(heroes[i].number);
        Steps& s = steps[i];
        while (!headgears.insert((looks.headgear + s.headgear) % 13).second && s.headgear < 13) ++s.headgear;
        while (!dresses.insert((looks.dress + s.dress) % 10).second && s.dress < 10) ++s.dress;
        while (!statures.emplace(looks.build, s.stature).second) s.stature = s.stature > 0 ? -s.stature : 1 - s.stature;
    }
    return steps;
}

}  // namespace people
