#include "profile/Bag.h"

#include <algorithm>

const BagItem* Bag::findSlot(int index) const {
    const auto found = bySlot.find(index);
    return found == bySlot.end() ? nullptr : &*found->second;
}

const BagItem* Bag::findUUID(std::string_view uuid) const {
    if (uuid.empty()) return nullptr;
    if (const auto found = byUUID.find(uuid); found != byUUID.end()) return &*found->second;
    const auto other = std::ranges::find(items, uuid, &BagItem::uuid);  // told in two slots, and taken out of the newer one
    return other == items.end() ? nullptr : &*other;
}

const BagItem* Bag::findTemplate(int templateId) const {
    const auto found = byTemplate.lower_bound({templateId, INT_MIN});
    return found == byTemplate.end() || found->first.first != templateId ? nullptr : &*found->second;
}

bool Bag::put(const BagItem& item) {
    const auto found = bySlot.find(item.index);
    const bool isFree = found == bySlot.end();
    const Place place = isFree ? items.emplace(items.end()) : found->second;
    if (!isFree) forget(place);
    *place = item;
    enter(place);
    return isFree;
}

void Bag::remove(int index) {
    const auto found = bySlot.find(index);
    if (found == bySlot.end()) return;
    const Place place = found->second;
    forget(place);
    items.erase(place);
}

void Bag::enter(Place place) {
    bySlot.emplace(place->index, place);
    byTemplate.emplace(std::pair(place->templateId, place->index), place);
    byUUID.erase(place->uuid);  // it has moved here, and its old slot is told later
    if (!place->uuid.empty()) byUUID.emplace(place->uuid, place);
}

void Bag::forget(Place place) {
    bySlot.erase(place->index);
    byTemplate.erase({place->templateId, place->index});
    if (const auto found = byUUID.find(place->uuid); found != byUUID.end() && found->second == place) byUUID.erase(found);
}
