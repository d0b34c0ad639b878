#pragma once

#include <map>
#include <optional>

#include "profile/Bag.h"
#include "profile/Store.h"

struct BagState {
    std::map<int, Bag> bags;
};

// What the player owns, in bags by kind. Heroes wear what lies in the bags, so worn things count too.
class Profile_Bag : public Store<BagState> {
public:
    enum BagType {
        PRIM = 1,           // general items
        EQUIP,              //
        EQUIP_FRAGMENT,     // make equipment
        EQUIP_LOCATION,     // equipment by the place where it is worn
        TREASURE,           //
        TREASURE_FRAGMENT,  // pieces by the formulas they belong to
        HERO_FRAGMENT,      // make heroes
        AWAKE,              // awakening items
        WEAPON = 11,        // god weapons
        WINGS,              // gems for wings
        ANIMAL,             // pieces of holy beasts
        GBBOOKSOUL,         // war souls of the soldier books
        GBBOOKPIECE = 18,   // pieces of soldier books
        TOTEMPATTERN,       // battle patterns that are in no totem
        WEAPONCHIP = 21,    // pieces of god weapons
        SIXDOOR_FRAGMENT,   // pieces of six-door treasures
    };

    Profile_Bag();

    // In all bags
    int64_t getItemCount(int templateId) const;
    const BagItem* getItemById(int templateId) const;  // one of them; null: the player has none
    std::vector<const BagItem*> getItemsById(int templateId) const;
    std::string getEquipUUidByTid(int templateId) const;                // "": none
    std::optional<int> getItemIndexByTemplateId(int templateId) const;  // its slot

    // In one bag
    const BagItem* getDataByIndex(int index, int bagId) const;               // null: the slot is free
    const BagItem& getDataByUUID(const std::string& uuid, int bagId) const;  // an empty one when there is none
    int getBagIndex(int bagId, int templateId) const;                        // the slot of one; 0: none

private:
    const Bag& bag(int bagId) const;
};
