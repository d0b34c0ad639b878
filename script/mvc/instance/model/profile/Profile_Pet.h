#pragma once

#include <map>
#include <optional>

#include "network/pet.h"
#include "profile/Store.h"

struct PetState {
    std::vector<PetRecord> tPetList;
    std::vector<int> tHistoryPetIdList;  // the templates of all that the player has ever had

    // What the screens have chosen
    int preExp = 0;
    std::map<int, int> useItems;  // items to be used up, with their counts
    std::optional<int> kind;
};

// Counsellors, which tables and events call pets.
class Profile_Pet : public Store<PetState> {
public:
    Profile_Pet();
    using PetState::tPetList, PetState::tHistoryPetIdList, PetState::preExp, PetState::useItems;

    const std::vector<PetRecord>& getPetList() const { return tPetList; }
    const PetRecord* getPetDataByUUID(int64_t uuid) const;  // null: the player doesn't have it

    static constexpr int fragmentBag = 9;
    static bool checkPetIsOpen();
    static bool isCanPetSynthesis();  // there are enough fragments for one

    void fusePet(int64_t petId, const std::vector<int>& costItemTemplateIds, const std::vector<int>& costItemCounts) {
        send(CG_FUSE_PET{petId, costItemTemplateIds, costItemCounts});
    }

    void setXzType(std::optional<int> value) { kind = value; }
    std::optional<int> getXzType() const { return kind; }
};

struct PetChange {
    int64_t petUUId;
};
inline constexpr Signal<> g_signal_SET_PET_LIST{"SET_PET_LIST"};  // it has changed
inline constexpr Signal<PetChange> g_signal_pet_change_number{90020};
