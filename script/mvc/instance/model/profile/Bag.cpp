#include "profile/Bag.h"

template <class Index, class Key>
static void drop(Index& index, Key key, Bag::Place place) {
    auto [found, end] = index.equal_range(key);
    while (found != end && found->second != place) ++found;
    if (found != end) index.erase(found);
}

void Bag::enter(Place place) {
    bySlot.emplace(place->index, place);
    byTemplate.emplace(place->templateId, place);
    byUUID.emplace(place->uuid, place);
}

void Bag::forget(Place place) {
    drop(bySlot, place->index, place);
    drop(byTemplate, place->templateId, place);
    drop(byUUID, place->uuid, place);
}

void Bag::add(const BagItem& item) { enter(items.insert(items.end(), item)); }

bool Bag::replace(const BagItem& item) {
    const auto found = bySlot.find(item.index);
    if (found == bySlot.end()) return false;
    const Place place = found->second;
    forget(place);
    *place = item;
    enter(place);
    return true;
}

bool Bag::remove(int index) {
    const auto found = bySlot.find(index);
    if (found == bySlot.end()) return false;
    const Place place = found->second;
    forget(place);
    items.erase(place);
    return true;
}
