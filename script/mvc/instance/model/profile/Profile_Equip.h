#pragma once

#include <string>
#include <vector>

#include "base/util/Attribute.h"
#include "profile/Profile_Bag.h"
#include "profile/Store.h"

// Equipment and ornaments, and what they give to heroes. The things themselves lie in the bags; the kind of a piece (typeId in
// item_ItemTemplateVO) is also the slot where a hero wears it.
class Profile_Equip : public BaseStore {
public:
    Profile_Equip();

    using Items = std::vector<BagItem>;
    // Moves a piece from a place in its bag into a slot of a battle column, or back: the bags tell which way.
    static void wearEquip(int bagIndex, int slot, int column, int fromBag, int toBag) {
        send(CG_MOVE_ITEM{fromBag, bagIndex, toBag, slot, column});
    }
    static const std::list<BagItem>& getEquipList(int bagId = Profile_Bag::EQUIP);
    static Items getEquipListByType(int typeId, int bagId = Profile_Bag::EQUIP);
    static int getBlueAndGreenAndCanRecoveryNum();  // equipment that is free to be recycled

    // Those that can be enhanced
    static Items getEquipedListByType(int bagId = Profile_Bag::EQUIP);              // worn
    static Items getUnEquipListByType(int typeId, int bagId = Profile_Bag::EQUIP);  // not worn

    static const BagItem& getEquipByUid(const std::string& uuid, int bagId = Profile_Bag::EQUIP);  // an empty one: there is none
    static const BagItem& getTreaByUid2(const std::string& uuid, int bagId = Profile_Bag::TREASURE) { return getEquipByUid(uuid, bagId); }
    static std::string getEquipType(const std::string& uuid);  // the name of its kind
    static std::string getEquipTypeById(int templateId) { return Profile_Bag::getItemTypeNameById(templateId); }

    // Red pieces can grow through the gold ranks. They keep their template, but look like another.
    static int getGrownTemplateId(const BagItem& piece);  // that one; 0: it has not come so far
    static int getEquipId(const std::string& uuid);       // what equipment looks like
    static int getSuitTemplateId(const BagItem& piece);   // what it counts as in a suit: up to gold, as itself

    // What the player's level allows
    static int getEquipMaxLevel();
    static int getEquipMaxRefineLevel();

    // What so many levels give, without the piece's own attributes or with them. Of an enhancement those are always listed.
    using Attributes = CommonUtil::Attributes;
    using Lines = std::vector<AttributeLine>;
    static Attributes getEquipAttributesByTid(int templateId);
    static Lines getEquipAttributesWithDis(int templateId) { return readKeys(getEquipAttributesByTid(templateId)); }
    static Lines getEquipEnhanceAddAttributesWithTempId(int templateId, int level = 1, bool withBase = false);
    static Lines getEquipRefineAddAttributesWithTempId(int templateId, int level = 1, bool withBase = false);
    static Lines getEquipEnhanceAttributesByTid(int id, bool base = false) { return getEquipEnhanceAddAttributesWithTempId(id, 1, base); }
    static Lines getEquipRefineAttributesByTid(int id, bool base = false) { return getEquipRefineAddAttributesWithTempId(id, 1, base); }

    // The same for a piece that the player has
    static Attributes getEquipAttributes(const std::string& uuid, int bagId = Profile_Bag::EQUIP);
    static Lines getEquipEnhanceAddAttributesWithDis(const std::string& uuid, int level, int bagId = Profile_Bag::EQUIP, bool base = false);
    static Lines getEquipRefineAddAttributesWithDis(const std::string& uuid, int level, int bagId = Profile_Bag::EQUIP, bool base = false);

    // What a step of a gold rank gives, by its row: the item's own, or the next one
    static Attributes getDarkgoldEquipAttributes(int darkGoldTemplateId);
    static Attributes getColorgoldEquipAttributes(int coloredGoldLvlTemplateId);
    static Attributes getGildgoldEquipAttributes(int gildGoldLevelUpId);
    static Attributes getMetagoldEquipAttributes(int metaGoldLevelUpId);
    static Lines getEquipdAarkgoldAddAttributesWithDis(int row) { return readKeys(getDarkgoldEquipAttributes(row)); }
    static Lines getEquipColorgoldAddAttributesWithDis(int row) { return readKeys(getColorgoldEquipAttributes(row)); }
    static Lines getEquipGildgoldAddAttributesWithDis(int row) { return readKeys(getGildgoldEquipAttributes(row)); }
    static Lines getEquipMetagoldAddAttributesWithDis(int row) { return readKeys(getMetagoldEquipAttributes(row)); }

    // Suits: rows of item_EquipSuitTemplateVO; 0: none
    static int getEquipSuitList(const std::string& uuid);
    static int getEquipSuitListFromId(int templateId);
    static Lines getEquipSuitAttrs(int tier, int suitId);  // a tier from 1 to 4 needs so many pieces: getHadCount(suitId, tier)

    // The skill that the next refine level brings; "": none
    static std::string getCurActiveESkillNameByRefineLev(const BagItem& item);

    // Attributes as lists show them, see base/util/Attribute.h
    static Lines readKeys(const Attributes& attributes, double whole = 1) { return CommonUtil::readKeys(attributes, whole); }
    static Lines readKeysWithSymbol(const Attributes& attributes) { return readKeys(attributes); }
    static std::string getKeyName(const std::string& code) { return CommonUtil::getPropertyIntr(code, 0).name; }
    static std::string getCalculateSymbol(const std::string& code) { return CommonUtil::getPropertyIntr(code, 0).symbol; }

    // What an attribute comes to when a table gives its value for one level; null for a code without a sign.
    using Calculation = double (*)(double base, double value, double level);
    static Calculation getCalculateFunc(const std::string& code, bool withBase = false);  // without: only what the levels add
};
