#pragma once

#include <climits>
#include <list>
#include <map>
#include <string_view>
#include <unordered_map>

#include "network/item.h"

// The things in one bag, in order, one in each slot. They are found at once by slot, uuid or template, and each stays where it is
// in memory until it leaves the bag.
class Bag {
public:
    using Place = std::list<BagItem>::iterator;

    Bag() = default;
    Bag(const Bag&) = delete;  // the indexes lead into the list

    int capacity = 0;
    const std::list<BagItem>& getItems() const { return items; }
    std::list<BagItem>& getItems() { return items; }  // to sort them, or to change what they aren't found by

    // Null: there is none.
    const BagItem* findSlot(int index) const;
    const BagItem* findUUID(std::string_view uuid) const;
    const BagItem* findTemplate(int templateId) const;
    template <class Visit>
    void forEach(int templateId, Visit visit) const {
        for (auto found = byTemplate.lower_bound({templateId, INT_MIN}); found != byTemplate.end() && found->first.first == templateId;
             ++found)
            visit(*found->second);
    }

    bool put(const BagItem& item);  // in the place of what lies in its slot, or at the end. True: the slot was free.
    void remove(int index);

private:
    void enter(Place place);
    void forget(Place place);

    std::list<BagItem> items;
    std::unordered_map<int, Place> bySlot;
    std::unordered_map<std::string_view, Place> byUUID;  // the texts are those of the items
    std::map<std::pair<int, int>, Place> byTemplate;     // and slot
};
