#include <algorithm>

#include "Hero.tables.h"
#include "base/theme/people/Person.h"

namespace people {

Hero heroOf(int number) {
    const auto& table = hero_HeroTemplateVO;
    const int kind = static_cast<int>(table.getHeroType(number)), face = static_cast<int>(table.getHeadId(number));
    if (face == 0) return {number, 1 + std::abs(number % 28 + number / 7 % 4) % 4, 3, number % 2 == 0};
    return {face, kind ? kind : 4, std::max(1, static_cast<int>(table.getHeroQuality(number))), table.getSex(face) == 0};
}

static constexpr int man = 1001, woman = 1002;
static bool isLeader(int number) { return number == man || number == woman; }
static bool isOther(int number) { return number && !isLeader(number); }

Person personOf(int number, const Steps& steps) { return isLeader(number) ? leader(number == woman) : person(heroOf(number), steps); }

std::vector<Steps> teamOf(const std::vector<int>& numbers) {
    std::vector<Hero> others;
    for (const int number : numbers)
        if (isOther(number)) others.push_back(heroOf(number));
    const std::vector<Steps> theirs = team(others, std::ranges::any_of(numbers, isLeader));
    auto next = theirs.begin();
    std::vector<Steps> steps;
    for (const int number : numbers) steps.push_back(isOther(number) ? *next++ : Steps{});
    return steps;
}

}  // namespace people
