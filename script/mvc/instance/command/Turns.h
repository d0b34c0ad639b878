#pragma once

#include <functional>
#include <type_traits>

#include "base/TypeMark.h"

namespace turns {
void add(std::function<void()> show, const void* news);  // news that waits or is read isn't added again; null: it differs each time
void clear();                                            // whom they are for has left
}  // namespace turns

// For all that opens by itself, and not by a tap:
//
//     inTurn([bonus] { open(CwarKingRank{bonus}); });
//
// It opens at once, or when the fight is over, no question is to be answered, and what came before it has been read. Who logs out
// meanwhile is spared. A lambda that takes nothing along says the same each time, and comes once.
template <class Lambda>
void inTurn(Lambda show) {
    turns::add(std::move(show), std::is_empty_v<Lambda> ? &typeMark<Lambda> : nullptr);
}
