#pragma once

#include <concepts>
#include <ranges>
#include <string>
#include <vector>

#include "Item.ui.h"
#include "base/TagEnum.h"

// Things to win or to pay. Lists of tables, messages and stores are taken as they are, a single thing by its type, id and count:
//
//     view->Row_rewards->update({arena_ArenaRankBonusTemplateVO.getBonusList(row)});
//     view->Price_up->update({{TagEnum::ITEM, stone, levels.getCost(level)}});
class Items : public std::vector<Item> {
public:
    using vector::vector;
    Items(auto type, auto id, auto count)
        : vector{Item{.type = static_cast<int>(type), .id = static_cast<int>(id), .count = static_cast<int64_t>(count)}} {}
    template <std::ranges::range List>
    requires(!std::derived_from<List, std::vector<Item>>) Items(const List& list) {
        for (const auto& thing : list) push_back(itemOf(thing));
    }
    static Items gold(int64_t count) { return {TagEnum::CURRENCY, 1, count}; }
    static Items silver(int64_t count) { return {TagEnum::CURRENCY, 3, count}; }

private:
    template <class Thing>
    static Item itemOf(const Thing& thing) {
        if constexpr (requires { thing.bonusType; })  // of a message
            return {.type = thing.bonusType, .id = thing.bonusId, .count = thing.bonusCount};
        else if constexpr (requires { thing.minCnt; })  // of a box whose content isn't certain
            return {.type = thing.type,
                    .id = thing.id,
                    .count = thing.maxCnt,
                    .rangeCount = rangeOf(thing.minCnt, thing.maxCnt),
                    .tag = thing.isSure ? "" : "?"};
        else
            return {.type = thing.type, .id = thing.id, .count = static_cast<int64_t>(thing.count)};
    }
    static std::string rangeOf(int least, int most) { return least < most ? std::to_string(least) + "-" + std::to_string(most) : ""; }
};
