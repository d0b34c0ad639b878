#include <algorithm>
#include <cstdlib>

#include "Hero.tables.h"
#include "base/theme/people/Person.h"

people::Hero people::heroOf(int number) {
    const auto& table = hero_HeroTemplateVO;
    const int kind = static_cast<int>(table.getHeroType(number)), face = static_cast<int>(table.getHeadId(number));
    if (face == 0) return {number, 1 + std::abs(number % 28 + number / 7 % 4) % 4, 3, number % 2 == 0};
    return {face, kind ? kind : 4, std::max(1, static_cast<int>(table.getHeroQuality(number))), table.getSex(face) == 0};
}
