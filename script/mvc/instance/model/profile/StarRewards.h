#pragma once

#include <algorithm>
#include <vector>

#include "mvc/instance/model/cfg2profile/GameTable.h"

// Rewards for so many stars in a mode, as a table lists them. The server tells which the player has received.
namespace StarRewards {

// All of them; those received stand last.
inline std::vector<int> inOrder(const GameTable& rewards, const std::vector<int>& received) {
    std::vector<int> list;
    for (const auto reward : rewards.getKeyList())
        if (!std::ranges::count(received, reward)) list.push_back(static_cast<int>(reward));
    list.insert(list.end(), received.begin(), received.end());
    return list;
}

// One waits for the player. The last argument tells how many stars a reward needs.
template <class Needed>
bool isOneReady(const GameTable& rewards, const std::vector<int>& received, int64_t stars, Needed needed) {
    return std::ranges::any_of(rewards.getKeyList(),
                               [&](int64_t reward) { return needed(reward) <= stars && !std::ranges::count(received, reward); });
}

}  // namespace StarRewards
