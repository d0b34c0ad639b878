/*
 * Tells the leader's two numbers from all others, and makes a person or the steps of a whole team
 * accordingly.
 */
#include <algorithm>

#include "base/theme/people/Person.h"

namespace people {

static constexpr int man = 1001, woman = 1002;
static bool isLeader(int number) { return number == man || number == woman; }
static bool isOther(int number) { return number && !isLeader(number); }

Person personOf(int number, const Steps& steps) { return isLeader(number) ? leader(number == woman) : person(heroOf(number), steps); }

std::vector<Steps> teamOf(const std::vector<int>& numbers) {
    std::vector<Hero> others;
    for (const int number : numbers)
        if (isOther(number)) others.push_back(heroOf(number));
    const std::vector<Steps> theirs = team(others, std::ranges::any_of(numbers, isLeader));
    // Moves on only for those whom isOther let into the list, so 0 and the leader get empty steps
    // without shifting the rest.
    auto next = theirs.begin();
    std::vector<Steps> steps;
    for (const int number : numbers) steps.push_back(isOther(number) ? *next++ : Steps{});
    return steps;
}

}  // namespace people
