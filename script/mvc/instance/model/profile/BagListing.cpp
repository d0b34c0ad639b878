#include "profile/BagListing.h"

#include <algorithm>
#include <array>

#include "Heroflag.tables.h"
#include "Item.tables.h"
#include "Robtreasure.tables.h"
#include "profile/Bag.h"
#include "profile/Profile_Bag.h"

static bool isFragmentBag(int bagId) {
    return bagId == Profile_Bag::EQUIP_FRAGMENT || bagId == Profile_Bag::TREASURE_FRAGMENT || bagId == Profile_Bag::HERO_FRAGMENT;
}

// Equipment and treasures that have grown into gold count as the items that they look like.

static double qualityOfTreasure(const BagItem& item) {
    if (item.treasureGoldTemplateId == 0 || item.treasureGoldTemplateId % 19 != 0) return item.quality;
    const double looksLike = item.treasureDarkUpStarTemplateId != 0
                                 ? item_TreasureStarUpTemplateVO.getItemId(item.treasureDarkUpStarTemplateId)
                                 : item_TreasureGoldTemplateVO.getGoldTemplateId(item.treasureGoldTemplateId);
    return item_ItemTemplateVO.getQuality(looksLike);
}

static double qualityOfEquipment(const BagItem& item) {
    if (item.goldTemplateId % 100 != 50) return item.quality;
    const double looksLike = item.darkGoldTemplateId % 100 == 5
                                 ? item_EquipDarkGoldTemplateVO.getDarkGoldItemTemplateId(item.darkGoldTemplateId)
                                 : item_EquipGoldTemplateVO.getGoldTemplateId(item.goldTemplateId);
    return item_ItemTemplateVO.getQuality(looksLike);
}

static double qualityOf(int bagId, const BagItem& item) {
    switch (bagId) {
        case Profile_Bag::EQUIP_FRAGMENT:
        case Profile_Bag::HERO_FRAGMENT:
        case Profile_Bag::WINGS: return item.quality;
        case Profile_Bag::TREASURE_FRAGMENT: return robtreasure_TreasurePieceTemplateVO.getQuality(item.templateId);
        case Profile_Bag::TREASURE: return qualityOfTreasure(item);
        default: return qualityOfEquipment(item);
    }
}

// The smaller comes first; where the first numbers are equal, the next decide.
using Rank = std::array<double, 6>;

static Rank rankOf(int bagId, const BagItem& item) {
    const double quality = qualityOf(bagId, item);
    const double templateId = item.templateId;
    if (isFragmentBag(bagId)) return {!item.canComposeNow * 1., -quality, templateId};
    const double gemLevel = bagId == Profile_Bag::WINGS ? heroflag_FlagGemTemplateVO.getLevel(item.templateId) : 0;
    return {-gemLevel, !item.weared * 1., -quality, -1. * item.enhanceLevel, -1. * item.refineLevel, templateId};
}

static void sort(int bagId, std::list<BagItem>& items) {
    std::vector<std::pair<Rank, Bag::Place>> ranked;
    for (auto place = items.begin(); place != items.end(); ++place) ranked.emplace_back(rankOf(bagId, *place), place);
    std::ranges::stable_sort(ranked, {}, &std::pair<Rank, Bag::Place>::first);
    for (const auto& [rank, place] : ranked) items.splice(items.end(), items, place);
}

std::vector<BagItem> listBag(int bagId, Bag& bag, bool isSorted) {
    auto& items = bag.getItems();
    const bool isOfFragments = isFragmentBag(bagId);
    if (isOfFragments)
        for (auto& item : items) item.canComposeNow = item.count >= item_ItemTemplateVO.getComposeNeedCount(item.templateId);
    if (isSorted) sort(bagId, items);

    std::vector<BagItem> list;
    for (const auto& item : items)
        if (!isOfFragments || item.count != 0) list.push_back(item);
    return list;
}
