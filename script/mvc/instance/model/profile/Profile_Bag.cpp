#include "profile/Profile_Bag.h"

#include "base/util/Records.h"
#include "mvc/instance/model/signal/Signal.h"

Profile_Bag::Profile_Bag() {
    on(GC_BAG_UPDATE, [this](const GCBagUpdateMessage& update) {
        bags.erase(update.bagId);
        auto& bag = bags[update.bagId];
        bag.capacity = update.capacity;
        for (const auto& item : update.items) bag.add(item);
    });

    on(GC_BAG_UPDATE_EXTRA, [this](const GCBagUpdateExtraMessage& update) {
        for (const auto& item : update.items) bags[update.bagId].add(item);
    });

    on(GC_ITEM_UPDATE, [this](const GCItemUpdateMessage& update) {
        auto& bag = bags[update.item.bagId];
        if (!bag.replace(update.item)) bag.add(update.item);
    });

    on(GC_REMOVE_ITEM, [this](const GCRemoveItemMessage& removal) { bags[removal.bagId].remove(removal.index); });
}

const Bag& Profile_Bag::bag(int bagId) const { return valueOf(bags, bagId); }

std::vector<const BagItem*> Profile_Bag::getItemsById(int templateId) const {
    std::vector<const BagItem*> items;
    for (const auto& [id, bag] : bags)
        for (auto [found, end] = bag.withTemplate(templateId); found != end; ++found) items.push_back(&*found->second);
    return items;
}

int64_t Profile_Bag::getItemCount(int templateId) const {
    int64_t count = 0;
    for (const auto* item : getItemsById(templateId)) count += item->count;
    return count;
}

const BagItem* Profile_Bag::getItemById(int templateId) const {
    for (const auto& [id, bag] : bags)
        if (const auto* item = bag.findTemplate(templateId)) return item;
    return nullptr;
}

std::string Profile_Bag::getEquipUUidByTid(int templateId) const {
    const auto* item = getItemById(templateId);
    return item ? item->uuid : "";
}

std::optional<int> Profile_Bag::getItemIndexByTemplateId(int templateId) const {
    const auto* item = getItemById(templateId);
    return item ? std::optional<int>(item->index) : std::nullopt;
}

const BagItem* Profile_Bag::getDataByIndex(int index, int bagId) const { return bag(bagId).findSlot(index); }

const BagItem& Profile_Bag::getDataByUUID(const std::string& uuid, int bagId) const {
    static const BagItem none;
    const auto* item = bag(bagId).findUUID(uuid);
    return item ? *item : none;
}

int Profile_Bag::getBagIndex(int bagId, int templateId) const {
    const auto* item = bag(bagId).findTemplate(templateId);
    return item ? item->index : 0;
}
