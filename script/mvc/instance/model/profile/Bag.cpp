#include "profile/Bag.h"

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

void Bag::removeSlot(int index) {
    if (const auto found = bySlot.find(index); found != bySlot.end()) remove(found->second);
}

void Bag::removeTemplate(int templateId) {
    for (auto found = byTemplate.find(templateId); found != byTemplate.end(); found = byTemplate.find(templateId)) remove(found->second);
}

void Bag::remove(Place place) {
    forget(place);
    items.erase(place);
}

void Bag::enter(Place place) {
    bySlot.emplace(place->index, place);
    byTemplate.emplace(place->templateId, place);
    if (!place->uuid.empty()) byUUID.emplace(place->uuid, place);
}

template <class Index, class Key>
static void eraseFrom(Index& index, Key key, Bag::Place place) {
    auto [found, end] = index.equal_range(key);
    while (found != end && found->second != place) ++found;
    if (found != end) index.erase(found);
}

void Bag::forget(Place place) {
    eraseFrom(bySlot, place->index, place);
    eraseFrom(byTemplate, place->templateId, place);
    eraseFrom(byUUID, place->uuid, place);
}
