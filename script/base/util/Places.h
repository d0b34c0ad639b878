#pragma once

#include <cstdint>
#include <iterator>
#include <vector>

// What stands at a place of a list, from 1 on, or something empty.
template <class Record>
const Record& entryAt(const std::vector<Record>& list, int64_t place) {
    static const Record none{};
    return place >= 1 && place <= std::ssize(list) ? list[place - 1] : none;
}
