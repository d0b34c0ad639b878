#pragma once

#include <algorithm>
#include <vector>

#include "base/util/Records.h"
#include "mvc/instance/model/cfg2profile/GameTable.h"

// Rewards for so many stars, wins or laps, as a table lists them. The server tells which the player has received.
namespace ReachedRewards {

// All of them; those received stand last.
inline std::vector<int> inOrder(const GameTable& rewards, const std::vector<int>& received) {
    std::vector<int> list;
    for (const auto reward : rewards.getKeyList())
        if (!contains(received, reward)) list.push_back(static_cast<int>(reward));
    for (const int reward : received)
        if (contains(rewards.getKeyList(), reward)) list.push_back(reward);
    return list;
}

// One waits for the player. The last argument tells how much a reward needs.
template <class Needed>
bool isOneReady(const GameTable& rewards, const std::vector<int>& received, int64_t reached, Needed needed) {
    return std::ranges::any_of(rewards.getKeyList(),
                               [&](int64_t reward) { return needed(reward) <= reached && !contains(received, reward); });
}

}  // namespace ReachedRewards
