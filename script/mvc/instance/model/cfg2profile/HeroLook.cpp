#include <algorithm>
#include <cstdlib>

#include "Hero.tables.h"
#include "Npc.tables.h"
#include "base/theme/people/Person.h"

people::Hero people::heroOf(int number) {
    const auto& table = hero_HeroTemplateVO;
    const int kind = table.getHeroType(number), face = table.getHeadId(number);
    if (number > 0 && number < 100) {  // an enemy of the game; the key of his first row is the number and 01
        const auto& enemies = npc_NpcTemplateVO;
        return {number, std::max(1, static_cast<int>(enemies.getSoldierType(number * 100 + 1))), 3,
                enemies.getGender(number * 100 + 1) == 0};
    }
    if (face == 0) return {number, 1 + std::abs(number % 28 + number / 7 % 4) % 4, 3, number % 2 == 0};
    return {face, kind ? kind : 4, std::max(1, table.getHeroQuality(number)), table.getSex(face) == 0};
}
