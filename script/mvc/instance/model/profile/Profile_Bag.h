#pragma once

#include <map>
#include <optional>
#include <set>

#include "engine/scene/OwnedTimer.h"
#include "profile/Bag.h"
#include "profile/Store.h"

struct BagSlot {
    int bagId, index;
};
inline constexpr Signal<BagSlot> g_signal_bagMainRemoveItem{30005};  // the last that has become free, half a second later

// What the two sides of a bag screen show.
struct BagTabs {
    int left = 0, right = 111;
};

struct BagState {
    std::map<int, Bag> bags;
    std::vector<BagItem> selected;
    BagTabs tabs;
};

inline constexpr Signal<BagItem> g_signal_bagMainAddItem{30004};
inline constexpr Signal<BagItem> g_signal_bagMainUpdateAmount{30006};
inline constexpr Signal<> g_signal_debrisBagAddItem{30007};
inline constexpr Signal<> g_signal_debrisBagDelItem{30008};
inline constexpr Signal<> g_signal_updata_yanwu{"updata_yanwu"};
inline constexpr Signal<> g_signal_update_item_equip{"update_item_equip"};
inline constexpr Signal<> g_signal_bagChanged{"bagChanged"};  // things have come, gone or changed; told once for many
inline constexpr Signal<> g_signal_bagIsThere{"bagIsThere"};  // the same of a whole bag, after the login or a lost connection

// What the player owns, in bags by kind. What heroes wear lies in a bag, too.
class Profile_Bag : public Store<BagState> {
public:
    enum BagType {
        PRIM = 1,           // materials, tickets, boxes
        EQUIP,              // equipment
        EQUIP_FRAGMENT,     // its fragments
        EQUIP_LOCATION,     // equipment by the place where it is worn
        TREASURE,           // treasures
        TREASURE_FRAGMENT,  // their pieces, which players rob from each other
        HERO_FRAGMENT,      // fragments of heroes
        AWAKE,              // awakening items
        WEAPON = 11,        // god weapons
        WINGS,              // gems for wings
        ANIMAL,             // fragments of holy beasts
        GBBOOKSOUL,         // war souls of soldier books
        GBBOOKPIECE = 18,   // pages of soldier books
        TOTEMPATTERN,       // battle patterns that are in no totem
        CITYCHIP = 20,      // deeds of fief cities
        WEAPONCHIP,         // fragments of god weapons
        SIXDOOR_FRAGMENT,   // fragments of the treasures behind the six doors
    };
    enum ItemID { SHUAXINLING = 27 };

    Profile_Bag();

    // In all bags
    int64_t getItemCount(int templateId) const;
    const BagItem* getItemById(int templateId) const;  // one of them; null: the player has none
    std::vector<BagItem> getItemsById(int templateId) const;
    std::string getEquipUUidByTid(int templateId) const;                // "": none
    std::optional<int> getItemIndexByTemplateId(int templateId) const;  // its slot

    // In one bag
    const BagItem* getDataByIndex(int index, int bagId) const;               // null: the slot is free
    const BagItem& getDataByUUID(const std::string& uuid, int bagId) const;  // an empty one when there is none
    int getBagIndex(int bagId, int templateId) const;                        // the slot of one; 0: none

    // A whole bag, in order
    const Bag& getBagListDataByType(int bagId) const;  // an empty one until the server has sent it
    const std::list<BagItem>& getGbBookPieceList() const { return getBagListDataByType(GBBOOKPIECE).getItems(); }
    const std::list<BagItem>& getGbSoulList() const { return getBagListDataByType(GBBOOKSOUL).getItems(); }
    const std::list<BagItem>& getBattlePatternList() const { return getBagListDataByType(TOTEMPATTERN).getItems(); }
    struct Filling {
        int capacity, amount;
    };
    Filling getBagCapacityAndNowAmountBuyBagtype(int bagId) const;

    // As bag screens show it; see BagListing.h. Or else what such a screen has selected.
    std::vector<BagItem> getBagListByType(int bagId, bool noSort = false, bool ofSelected = false);

    // What can be made of fragments, as far as the server or the last listing has told
    bool haveCanComposeHero() const { return haveCanCompose(HERO_FRAGMENT); }
    bool haveCanComposeEquip() const { return haveCanCompose(EQUIP_FRAGMENT); }
    bool haveCanComposeFragment() const { return haveCanComposeEquip() || haveCanComposeHero(); }

    // Single kinds
    std::vector<BagItem> getFengjinYuNum() const;          // at least one, perhaps of count 0
    int getYanWuLingNumById(int templateId) const;         // of the first stack among the general items
    static std::set<int> getPackList();                    // all packs
    static bool isAlreadyPackList(int itemId);             // it is one
    static bool isBlackTreasure(const BagItem& treasure);  // it has not grown in any way
    template <class StarTable>
    static int getInitIdByItemId(int itemId, const StarTable& stars) {  // a treasure's first row in a table of stars; 0: none
        for (const auto key : stars.keysWith("itemId", itemId))
            if (stars.getStars(key) == 0 && stars.getSteps(key) == 0) return static_cast<int>(key);
        return 0;
    }
    static std::string getItemTypeNameById(int templateId);

    // What bag screens keep here
    void setDaoJuDataAferSelected(std::vector<BagItem> items) { selected = std::move(items); }
    const std::vector<BagItem>& getDaoJuDataAferSelected() const { return selected; }
    const std::vector<BagItem>& getBagLIstBySelect() const { return selected; }
    void setCurBagType(BagTabs chosen = {}) { tabs = chosen; }
    const BagTabs& getCurBagType() const { return tabs; }
    void setState(int value) { state = value; }
    int getState() const { return state; }
    void setSelectedw(int value) { selectedw = value; }
    std::optional<int> getSelectedw() const { return selectedw; }
    std::vector<int> weaponTujianData;  // god weapons that the player has had, by template

    static void sendGuidTrigger(int bagId, const BagItem& item);

private:
    void addAll(int bagId, const std::vector<BagItem>& items);
    void put(const BagItem& item);
    void refreshHeroDots(int bagId);
    void announceRemoval(BagSlot slot);
    void announceBag();
    bool haveCanCompose(int bagId) const;

    ui::OwnedTimer removalTimer, bagTimer;
    int state = 0;
    std::optional<int> selectedw;
};
