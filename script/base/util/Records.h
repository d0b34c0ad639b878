#pragma once

#include <algorithm>
#include <functional>

// Finding things in lists and maps. The key of a record in a list is a member, or a function of the record.

// The record with this key, or null:  if (const auto* item = findBy(items, &Item::uuid, uuid)) ...
template <class List, class Key, class Value>
auto findBy(List& list, Key key, const Value& value) {
    const auto found = std::ranges::find(list, value, key);
    return found == std::end(list) ? nullptr : &*found;
}

// Puts a record in the place of the one with its key, or at the end. True: it is new.
template <class List, class Key>
bool putBy(List& list, Key key, const typename List::value_type& record) {
    auto* old = findBy(list, key, std::invoke(key, record));
    if (old)
        *old = record;
    else
        list.push_back(record);
    return !old;
}

// Takes the records with this key out of the list. True: there was one.
template <class List, class Key, class Value>
bool removeBy(List& list, Key key, const Value& value) {
    return std::erase_if(list, [&](const auto& record) { return std::invoke(key, record) == value; }) > 0;
}

// The value is in the list.
template <class List, class Value>
bool contains(const List& list, const Value& value) {
    return std::ranges::find(list, value) != std::end(list);
}

// What stands under a key of a map, or null.
template <class Map>
auto findIn(Map& map, const typename Map::key_type& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

// What stands under a key of a map, or something empty.
template <class Map>
const typename Map::mapped_type& valueOf(const Map& map, const typename Map::key_type& key) {
    static const typename Map::mapped_type none{};
    const auto found = map.find(key);
    return found == map.end() ? none : found->second;
}
