#include "brimvale/battle/model/Fight.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <random>

#include "Skill.tables.h"
#include "brimvale/battle/model/Place.h"

static constexpr int longest = 30, skillRounds = 3;

// Whom a skill is for, as its table says it. From `oneself` on they are friends.
enum { nearest = 1, nearestRow, allEnemies, weakestEnemy, oneself = 11, allFriends, weakestFriend };

static int damageOf(const BattleUnit& from, const BattleUnit& target) {
    const int attack = std::max(from.phyAtk, 1), defence = std::max(target.phyDef, 0);
    return std::max(attack - defence / 2, attack / 10 + 1);
}

static bool isBeaten(const std::vector<int>& healths) {
    return std::ranges::all_of(healths, [](int health) { return health == 0; });
}

Fight::Fight(const std::vector<BattleSide>& sides, std::string_view seed) {
    for (size_t side = 0; side < std::min<size_t>(2, sides.size()); ++side) {
        units[side] = sides[side].battleUnits;
        for (const BattleUnit& unit : units[side]) healths[side].push_back(std::max(unit.hpCur, 0));
    }
    std::seed_seq letters(seed.begin(), seed.end());
    std::mt19937 dice(letters);

    const size_t most = std::max(units[0].size(), units[1].size());
    while (rounds < longest && !isBeaten(healths[0]) && !isBeaten(healths[1])) {
        ++rounds;
        for (size_t turn = 0; turn < 2 * most; ++turn) {
            const int side = turn % 2;
            const size_t from = turn / 2;
            if (from >= units[side].size() || healths[side][from] == 0 || isBeaten(healths[1 - side])) continue;
            act(side, from, 1 + static_cast<int>(dice() % 3));
        }
    }
    winner = isBeaten(healths[1]) && !isBeaten(healths[0]) ? 0 : 1;
}

void Fight::act(int side, size_t from, int luck) {
    const BattleUnit& unit = units[side][from];
    const int known = rounds % skillRounds == 0 && !unit.skillIds.empty() ? unit.skillIds[0] : 0;
    const double percent = skill_SkillTemplateVO.getDamageCoeff(known);
    const int skill = percent > 0 ? known : 0;
    const int whom = skill ? static_cast<int>(skill_SkillTemplateVO.getActOnTargets(skill, 0)) : nearest;
    const double strength = luck * (skill ? percent / 100 : 1);

    const bool helps = whom >= oneself;
    Blow blow{rounds, side, helps ? side : 1 - side, from, skill, luck, {}};
    for (const size_t target : chooseTargets(side, from, whom)) {
        const BattleUnit& other = units[blow.other][target];
        int& health = healths[blow.other][target];
        const double loss = strength * (helps ? -std::max(unit.phyAtk, 1) : damageOf(unit, other));
        const int left = static_cast<int>(std::clamp<double>(health - loss, 0, std::max(health, other.hpMax)));
        blow.hits.push_back({target, helps ? health - left : static_cast<int>(std::min<double>(loss, INT32_MAX)), left});
        health = left;
    }
    blows.push_back(std::move(blow));
}

std::vector<size_t> Fight::chooseTargets(int side, size_t from, int whom) const {
    if (whom == oneself) return {from};
    const int other = whom >= oneself ? side : 1 - side;
    std::vector<size_t> standing;
    for (size_t i = 0; i < units[other].size(); ++i)
        if (healths[other][i] > 0) standing.push_back(i);
    if (whom == allEnemies || whom == allFriends) return standing;
    if (whom == weakestEnemy || whom == weakestFriend)
        return {*std::ranges::min_element(standing, {}, [&](size_t i) { return healths[other][i]; })};

    // Who stands in front shields those behind him.
    const auto place = [&](size_t i) { return Place(units[other][i].postion); };
    const int ownRow = Place(units[side][from].postion).row;
    const auto way = [&](size_t i) { return place(i).column * Place::rows + std::abs(place(i).row - ownRow); };
    const size_t first = *std::ranges::min_element(standing, {}, way);
    if (whom != nearestRow) return {first};
    std::erase_if(standing, [&](size_t i) { return place(i).column != place(first).column; });
    return standing;
}
