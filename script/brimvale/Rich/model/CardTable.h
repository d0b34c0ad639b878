#pragma once

#include <algorithm>
#include <tuple>
#include <vector>

#include "network/boardEvent.h"

// The eight cards as the server has told of them last. Those that lie face down have no id.
struct CardTable : GCRichChooseCardInfoMessage {
    static constexpr int size = 8;
    enum Status { DEALT, SHUFFLED };

    bool isThere() const { return !bonus.empty(); }
    int64_t hidden() const { return std::ranges::count(bonus, 0, &BonusEntry::bonusId); }
    bool isOver() const { return isThere() && status == SHUFFLED && hidden() == 0; }
    bool hasSameCards(const CardTable& other) const {
        constexpr auto thing = [](const BonusEntry& card) { return std::tuple(card.bonusType, card.bonusId, card.bonusCount); };
        return std::ranges::equal(bonus, other.bonus, {}, thing, thing);
    }
    bool isUntouched() const { return isThere() && status == SHUFFLED && hidden() == std::ssize(bonus); }
};
