#include "brimvale/battle/model/Fight.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <random>

#include "brimvale/battle/model/Place.h"

static constexpr int longest = 30;  // rounds

static int damageOf(const BattleUnit& from, const BattleUnit& target, int luck) {
    const int64_t attack = std::max(from.phyAtk, 1), defence = std::max(target.phyDef, 0);
    return static_cast<int>(std::min<int64_t>(std::max(attack - defence / 2, attack / 10 + 1) * luck, INT32_MAX));
}

static bool isBeaten(const std::vector<int>& healths) {
    return std::ranges::all_of(healths, [](int health) { return health == 0; });
}

// Who stands in front shields those behind him.
static size_t nearest(const BattleUnit& from, const std::vector<BattleUnit>& enemies, const std::vector<int>& healths) {
    const Place own(from.postion);
    size_t best = 0;
    int shortest = INT32_MAX;
    for (size_t i = 0; i < enemies.size(); ++i) {
        const Place place(enemies[i].postion);
        const int way = place.column * Place::rows + std::abs(place.row - own.row);
        if (healths[i] > 0 && way < shortest) shortest = way, best = i;
    }
    return best;
}

Fight::Fight(const std::vector<BattleSide>& sides, std::string_view seed) {
    std::vector<BattleUnit> units[2];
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
            const size_t target = nearest(units[side][from], units[1 - side], healths[1 - side]);
            const int luck = 1 + static_cast<int>(dice() % 3), damage = damageOf(units[side][from], units[1 - side][target], luck);
            int& health = healths[1 - side][target];
            health = std::max(health - damage, 0);
            blows.push_back({rounds, side, from, target, luck, damage, health});
        }
    }
    winner = isBeaten(healths[1]) && !isBeaten(healths[0]) ? 0 : 1;
}
