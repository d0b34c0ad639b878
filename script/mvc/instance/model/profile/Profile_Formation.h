#pragma once

#include <optional>

#include "network/formation.h"
#include "profile/Profile_Equip.h"
#include "profile/Store.h"

struct GCTakeOffEquipMessage;

struct FormationState {
    std::vector<BattleColumn> columnList;  // also those without a hero
    std::vector<FormationInfo> zxList;     // the formations that the player has
};

struct EquipSlotChange {
    int heroindex;   // the column
    int equipindex;  // the slot, from 1
    std::string equipuuid;
};
inline constexpr Signal<EquipSlotChange> g_signal_equip_wear{22001};
inline constexpr Signal<EquipSlotChange> g_signal_equip_putoff{22002};

struct PetBattleState {
    int battleState;  // 2: it helps a hero, 3: it doesn't
    int64_t petUuid;
};
inline constexpr Signal<PetBattleState> g_signal_update_pet_battlestate{"update_pet_battlestate"};

struct FormationAttribute : AttributeLine {
    int index;  // the place that has it, from 1
};

inline constexpr auto g_signal_equip_panel_swich = g_signal_equip_putoff;
inline constexpr Signal<> g_signal_formation_update{24001};
inline constexpr Signal<> g_signal_RESET_ANIMAL_IN_HERO{"RESET_ANIMAL_IN_HERO"};

// The player's line-up: a column for each hero that fights, with all that helps it, and the formations in which they stand.
class Profile_Formation : public Store<FormationState> {
public:
    Profile_Formation();

    // Columns. A hero that doesn't fight has none, and its column reads as an empty one.
    const std::vector<BattleColumn>& getColumnList() const { return columnList; }
    std::vector<BattleColumn> getBattleColumnList() const;  // with a hero, by index; an index of 0 is none
    const BattleColumn* getHeroByIndex(int index) const;    // null: nobody stands there
    const BattleColumn& getColumnOf(int64_t heroUuid) const;
    void herobattleUpdate() const;       // writes into the heroes who fights, who helps and who is free
    static int getOpenLevel(int index);  // the level of the player that opens a column; 0: it is open
    bool heroIsBattle(int64_t heroUuid) const { return getColumnOf(heroUuid).heroUuid != 0; }
    bool checkIsOnFormation(int64_t heroUuid) const { return heroIsBattle(heroUuid); }
    std::optional<int> getHeroIndex(int64_t heroUuid) const;
    std::optional<int> getIndexByUUID(int64_t heroUuid) const { return getHeroIndex(heroUuid); }
    const std::vector<int64_t>& getAllViceList(int64_t heroUuid) const { return getColumnOf(heroUuid).assistantHeors; }
    int64_t getAssistantPetByHeroUUID(int64_t heroUuid) const { return getColumnOf(heroUuid).assistantPet; }
    int getHolyAnimalByHeroUUID(int64_t heroUuid) const;
    void clearHolyAnimalByHeroUUID(int64_t heroUuid);
    std::vector<HeroRecord> getHeroListOff() const;  // heroes that neither fight nor help
    bool canFieldHero() const;                       // a place is free, and a hero too

    // Equipment
    const std::vector<std::string>& getEquipListByHeroId(int64_t heroUuid) const { return getColumnOf(heroUuid).equipUuids; }
    const std::string& getEquipWeaponByHeroId(int64_t heroUuid) const { return getColumnOf(heroUuid).godWeaponUuid; }
    int64_t getEquipOwnerId(const std::string& equipUuid) const;                            // 0: nobody wears it
    std::string getEquipOwnerName(const std::string& equipUuid, bool byName = true) const;  // without: the player is "you"
    BagItem equipIsPutOnHero(int templateId, int64_t heroUuid) const;  // that piece of a suit, as what it has grown into, or an empty one

    // Formations
    int zxInUseId = 0;  // 0 until the server has told
    int getZxInuseId() const { return zxInUseId; }
    int64_t BATTLE_PET_ID = 0;  // the pet that fights
    const std::vector<int>& getZXDataById(int formationId) const { return getFormation(formationId).columnIndexs; }
    int getZXHeroByIdAndIndex(int formationId, int position) const;  // the column that stands there; 0: none. Positions count from 1.
    int getZXLevelById(int formationId) const { return getFormation(formationId).level; }
    static std::vector<std::string> getFormationMapsData(int formationId);                  // its nine places
    static std::vector<FormationAttribute> getZXAttrByIdLevel(int formationId, int level);  // shares read "+5%", as everywhere

private:
    const FormationInfo& getFormation(int formationId) const;
    void replaceColumns(const std::vector<BattleColumn>& columns);
    void replaceColumn(const BattleColumn& column);
    static void tellPet(int64_t petUuid, int battleState);
    void releasePet(int64_t petUuid) const;
    void onEquipWear(const EquipSlotChange& change);
    void onTakeOffItem(const GCTakeOffEquipMessage& piece);
};
