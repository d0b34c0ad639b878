/*
 * Holds the player's items as a map from bag id to Bag, keeps it in step with the server's
 * messages and answers questions about it. Whole bags arrive through addAll, single items through
 * put, and pieces of treasures go straight into their bag as items built by makePiece. Each path
 * tells screens, red dots and warnings in its own way, and two timers delay what would otherwise
 * be told too early or too often. Lookups that find nothing give null, an empty optional or list,
 * or the shared blank item of orNone.
 */
#include "profile/Profile_Bag.h"

#include <algorithm>

#include "Item.tables.h"
#include "Pack.tables.h"
#include "Robtreasure.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/guide/model/GuideModel.h"
#include "brimvale/language/Lang.h"
#include "network/treasure.h"
#include "profile/BagListing.h"
#include "profile/Profile.h"
#include "profile/Profile_Hero.h"

static std::optional<HeroDot> heroDotOf(int bagId) {
    switch (bagId) {
        case Profile_Bag::EQUIP:
        case Profile_Bag::EQUIP_LOCATION:
        case Profile_Bag::TREASURE: return HeroDot::equipment;
        case Profile_Bag::HERO_FRAGMENT: return HeroDot::assistants;
        case Profile_Bag::WEAPON:
        case Profile_Bag::WEAPONCHIP: return HeroDot::weapons;
    }
    return {};
}

// The item must be unworn and open to enhancement, and its type must be listed in equipweardqulity
// with a lower quality: 4 beats 3, but another 3 doesn't. A type that isn't listed gives false.
static bool isBetterThanWorn(const BagItem& item) {
    const auto& worn = l_profile->hero->equipweardqulity;
    const auto found = worn.find(item_ItemTemplateVO.getTypeId(item.templateId));
    return !item.weared && item.canEnhance && found != worn.end() && found->second < item.quality;
}

// The server doesn't tell where pieces of treasures lie. Each kind has a slot of its own.
static BagItem makePiece(int pieceId, int count) {
    return {.bagId = Profile_Bag::TREASURE_FRAGMENT, .index = pieceId, .templateId = pieceId, .count = count};
}

// What the server tells

Profile_Bag::Profile_Bag() {
    on(GC_BAG_UPDATE, [this](auto& update) {
        // addAll only puts items in, so without the erase those that are gone from the server's
        // bag would stay here.
        bags.erase(update.bagId);
        bags[update.bagId].capacity = update.capacity;
        addAll(update.bagId, update.items);
    });

    on(GC_BAG_UPDATE_EXTRA, [this](auto& update) { addAll(update.bagId, update.items); });

    on(GC_ITEM_UPDATE, [this](auto& update) {
        const BagItem& item = update.item;
        const auto dot = heroDotOf(item.bagId);
        // Equipment and treasures touch the dot only when better than what is worn; fragments of
        // heroes, weapons and their fragments do so at every update.
        if (dot && (dot != HeroDot::equipment || isBetterThanWorn(item))) emit(g_signal_Hero_Dot_CacheInfo, *dot);
        sendGuidTrigger(item.bagId, item);
        put(item);
        emit(g_signal_bagChanged);
    });

    on(GC_REMOVE_ITEM, [this](auto& removal) {
        // Unlike [], find makes no bag for an id that has none yet.
        if (const auto bag = bags.find(removal.bagId); bag != bags.end()) bag->second.remove(removal.index);
        refreshHeroDots(removal.bagId);
        announceRemoval({removal.bagId, removal.index});
        emit(g_signal_bagChanged);
    });

    on(GC_TREASURE_PIECES_LIST, [this](auto& list) {
        // Keyed by piece, so that one shared by two formulas isn't added up: 3 and 3 stay 3, not
        // 6.
        std::map<int, int> counts;
        for (const auto& formula : list.formulas)
            for (const auto& piece : formula.pieces) counts[piece.pieceId] = piece.count;

        bags.erase(TREASURE_FRAGMENT);
        for (const auto& [pieceId, count] : counts)
            if (count != 0) bags[TREASURE_FRAGMENT].put(makePiece(pieceId, count));
    });

    on(GC_TREASURE_FORMULA, [this](auto& message) {
        auto& bag = bags[TREASURE_FRAGMENT];
        // A count of 0 matters only to a piece that already has a slot. Without that test, pieces
        // the player never had would get entries.
        for (const auto& piece : message.formula.pieces)
            if (piece.count > 0 || bag.findSlot(piece.pieceId)) bag.put(makePiece(piece.pieceId, piece.count));
        emit(g_signal_debrisBagAddItem);
    });

    on(GC_REMOVE_TREASURE_FORMULA, [this](auto& removal) {
        const auto& formulas = robtreasure_TreasureFormulaTemplateVO;
        // The first piece id of 0 ends the loop. The id is also the slot to clear, as makePiece
        // sets both alike.
        for (int i = 0; const auto pieceId = static_cast<int>(formulas.getPieces(removal.formulaId, i)); ++i)
            bags[TREASURE_FRAGMENT].remove(pieceId);
        emit(g_signal_debrisBagDelItem);
    });
}

void Profile_Bag::addAll(int bagId, const std::vector<BagItem>& items) {
    auto& bag = bags[bagId];
    for (const auto& item : items) bag.put(item);
    refreshHeroDots(bagId);
    announceBag();
}

void Profile_Bag::put(const BagItem& item) {
    const bool isNew = bags[item.bagId].put(item);
    emit(isNew ? g_signal_bagMainAddItem : g_signal_bagMainUpdateAmount, item);
    using enum kHomeFuncWarnType;
    for (const auto kind : {kRecover, kShuiPian, kGuanZhi}) refreshWarn(kind);
    // The comma makes both calls one statement, so that both depend on isNew; with a semicolon the
    // second would run for new items, too.
    if (!isNew) refreshWarn(kMartialSkills), refreshWarn(kConfer);
    emit(g_signal_updata_yanwu);
    emit(g_signal_update_item_equip);
}

void Profile_Bag::refreshHeroDots(int bagId) {
    if (const auto dot = heroDotOf(bagId)) emit(g_signal_Hero_Dot_CacheInfo, *dot);
}

void Profile_Bag::announceRemoval(BagSlot slot) {
    // The item has left the bag long before this runs, so listeners get only its slot, which is
    // captured by value.
    removalTimer.once(0.5, [this, slot] {
        emit(g_signal_updata_yanwu);
        emit(g_signal_bagMainRemoveItem, slot);
        refreshWarn(kHomeFuncWarnType::kRecover);
        refreshWarn(kHomeFuncWarnType::kShuiPian);
    });
}

// A full bag comes in several messages, and nothing tells which is the last.
void Profile_Bag::announceBag() {
    bagTimer.once(0.3, [] {
        emit(g_signal_bagIsThere);
        emit(g_signal_bagChanged);
    });
}

void Profile_Bag::sendGuidTrigger(int bagId, const BagItem& item) {
    if (bagId != EQUIP && bagId != EQUIP_LOCATION) return;
    l_guideModel->trigger(GuideModel::Condition::HERO_EQUIP_ENHANCE, item.enhanceLevel);
    // Only equipment in a place where it is worn counts as put on, while the trigger above also
    // hears of equipment in the bag.
    if (bagId == EQUIP_LOCATION && item.templateId) l_guideModel->trigger(GuideModel::Condition::ONEQUIPWEAR, item.templateId);
}

static const BagItem& orNone(const BagItem* item) {
    // Static, because callers get a reference that must outlive this call.
    static const BagItem none;
    return item ? *item : none;
}

// In all bags

int64_t Profile_Bag::getItemCount(int templateId) const {
    // Adds up the stacks of all bags, worn equipment included: stacks of 99 and 20 give 119.
    int64_t count = 0;
    for (const auto& [id, bag] : bags) bag.forEach(templateId, [&](const BagItem& item) { count += item.count; });
    return count;
}

// Bags are tried by rising id, so a copy in EQUIP (2) is found before a worn one in EQUIP_LOCATION
// (4). The pointer leads into the bag itself, which the next GC_BAG_UPDATE for it erases; don't
// keep it.
const BagItem* Profile_Bag::getItemById(int templateId) const {
    for (const auto& [id, bag] : bags)
        if (const auto* item = bag.findTemplate(templateId)) return item;
    return nullptr;
}

std::vector<BagItem> Profile_Bag::getItemsById(int templateId) const {
    std::vector<BagItem> items;
    for (const auto& [id, bag] : bags) bag.forEach(templateId, [&](const BagItem& item) { items.push_back(item); });
    return items;
}

std::string Profile_Bag::getEquipUUidByTid(int templateId) const { return orNone(getItemById(templateId)).uuid; }

std::optional<int> Profile_Bag::getItemIndexByTemplateId(int templateId) const {
    const auto* item = getItemById(templateId);
    return item ? std::optional<int>(item->index) : std::nullopt;
}

// In one bag

const Bag& Profile_Bag::getBagListDataByType(int bagId) const { return valueOf(bags, bagId); }

const BagItem* Profile_Bag::getDataByIndex(int index, int bagId) const { return getBagListDataByType(bagId).findSlot(index); }

const BagItem& Profile_Bag::getDataByUUID(const std::string& uuid, int bagId) const {
    return orNone(getBagListDataByType(bagId).findUUID(uuid));
}

int Profile_Bag::getBagIndex(int bagId, int templateId) const { return orNone(getBagListDataByType(bagId).findTemplate(templateId)).index; }

Profile_Bag::Filling Profile_Bag::getBagCapacityAndNowAmountBuyBagtype(int bagId) const {
    const auto& bag = getBagListDataByType(bagId);
    // The amount counts entries, not pieces: a stack of 50 is one.
    return {bag.capacity, static_cast<int>(bag.getItems().size())};
}

// Listings

std::vector<BagItem> Profile_Bag::getBagListByType(int bagId, bool noSort, bool ofSelected) {
    if (ofSelected) return selected;
    const auto bag = bags.find(bagId);
    // listBag gets the bag itself, not a copy, which is why this method isn't const.
    // haveCanCompose reads flags that such a listing may have brought up to date.
    return bag == bags.end() ? std::vector<BagItem>() : listBag(bagId, bag->second, !noSort);
}

bool Profile_Bag::haveCanCompose(int bagId) const {
    return std::ranges::any_of(getBagListDataByType(bagId).getItems(), &BagItem::canComposeNow);
}

// Single kinds

std::vector<BagItem> Profile_Bag::getFengjinYuNum() const {
    std::vector<BagItem> items;
    getBagListDataByType(PRIM).forEach(51, [&](const BagItem& item) { items.push_back(item); });
    // A blank item stands in when there is no stack, so that callers can read the first entry
    // without a test.
    if (items.empty()) items.emplace_back();
    return items;
}

int Profile_Bag::getYanWuLingNumById(int templateId) const { return orNone(getBagListDataByType(PRIM).findTemplate(templateId)).count; }

std::set<int> Profile_Bag::getPackList() {
    std::set<int> packs;
    // Several rows may share a package id; the set keeps it once.
    for (const auto key : pack_PackTemplateVO.getKeyList()) packs.insert(static_cast<int>(pack_PackTemplateVO.getPackageId(key)));
    return packs;
}

bool Profile_Bag::isAlreadyPackList(int itemId) { return !pack_PackTemplateVO.keysWith("packageId", itemId).empty(); }

bool Profile_Bag::isBlackTreasure(const BagItem& treasure) {
    // A field that the server leaves out is 0.
    const auto isFirst = [&](int row, const auto& stars) { return row == 0 || row == getInitIdByItemId(treasure.templateId, stars); };
    // An untouched treasure has level 1 and 0 elsewhere. Its star rows may also name the table's
    // first row: if that is 301, both 0 and 301 pass, but 302 doesn't. Without such a row only 0
    // passes.
    return treasure.enhanceExp == 0 && treasure.enhanceLevel == 1 && treasure.refineLevel == 0 && treasure.refineExp == 0 &&
           treasure.darkGoldTemplateId == 0 && treasure.coloredGoldLvlTemplateId == 0 && treasure.gildGoldLevelUpId == 0 &&
           treasure.treasureGoldTemplateId == 0 &&
           isFirst(treasure.treasureColoredNewStarTempId, item_TreasureColoredGoldStarUpTemplateVO) &&
           isFirst(treasure.treasureGildGoldUpStarTemplateId, item_TreasureGildGoldStarUpTemplateVO) &&
           isFirst(treasure.treasureMetaGoldUpStarTemplateId, item_TreasureMetaGoldStarUpTemplateVO) &&
           isFirst(treasure.treasureDarkUpStarTemplateId, item_TreasureStarUpTemplateVO);
}

std::string Profile_Bag::getItemTypeNameById(int templateId) {
    // The position here is the number in the text's key: type 1 gives Profile_Bag0, type 14 gives
    // Profile_Bag12 and type 53 gives Profile_Bag25. New types belong at the end, or the keys of
    // those behind them shift. Type 13 has a key of its own, and unlisted types give an empty
    // name.
    static constexpr int named[] = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 50, 51, 53};
    const auto type = item_ItemTemplateVO.getTypeId(templateId);
    if (type == 13) return l_lang->getText("CommonUtil19");
    const auto* found = std::ranges::find(named, type);
    return found == std::end(named) ? "" : l_lang->getText("Profile_Bag" + std::to_string(found - named));
}
