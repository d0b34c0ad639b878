#pragma once

#include <list>
#include <string_view>
#include <unordered_map>

#include "network/item.h"

// The things in one bag, in order. Each is found at once by its slot, its uuid or its template, and stays where it is in memory
// until it leaves the bag.
class Bag {
public:
    using Place = std::list<BagItem>::iterator;

    Bag() = default;
    Bag(const Bag&) = delete;  // the indexes lead into the list

    int capacity = 0;
    const std::list<BagItem>& getItems() const { return items; }
    std::list<BagItem>& getItems() { return items; }  // to sort them, or to change what they aren't found by

    const BagItem* findSlot(int index) const { return find(bySlot, index); }
    const BagItem* findUUID(std::string_view uuid) const { return find(byUUID, uuid); }
    const BagItem* findTemplate(int templateId) const { return find(byTemplate, templateId); }
    BagItem* findTemplate(int templateId) { return find(byTemplate, templateId); }
    template <class Visit>
    void forEach(int templateId, Visit visit) const {
        for (auto [found, end] = byTemplate.equal_range(templateId); found != end; ++found) visit(*found->second);
    }

    void add(const BagItem& item);
    bool replace(const BagItem& item);  // what lies in its slot; false: nothing does
    void removeSlot(int index);
    void removeTemplate(int templateId);

private:
    template <class Index, class Key>
    static BagItem* find(const Index& index, Key key) {
        const auto found = index.find(key);
        return found == index.end() ? nullptr : &*found->second;
    }
    void enter(Place place);
    void forget(Place place);
    void remove(Place place);

    std::list<BagItem> items;
    std::unordered_multimap<int, Place> bySlot, byTemplate;
    std::unordered_multimap<std::string_view, Place> byUUID;  // the texts are those of the items
};
