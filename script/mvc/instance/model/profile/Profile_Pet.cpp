/*
 * Keeps the player's list of pets in step with the server and tells screens when it changes. Whole
 * lists replace the old one, while news of single pets finds its record by petUUID. battleState
 * can change by a signal or by a property message, and both write to the same record. The checks
 * for opening and synthesis are static and read other profiles instead of this list.
 */
#include "profile/Profile_Pet.h"

#include <algorithm>
#include <ranges>

#include "Item.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kGameRedNotic.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Formation.h"

static constexpr int battleStateProperty = 1108;

Profile_Pet::Profile_Pet() {
    lights(kHomeFuncWarnType::kPet, [] {
        const auto isNoticed = [](int notice) { return l_profile->common->isShowWarn(notice); };
        // iota leaves out its end, hence the + 1 to include LAST_PET.
        return std::ranges::any_of(std::views::iota(int{kGameRedNotic::ASSISTANT_PET_CAN_UP}, kGameRedNotic::LAST_PET + 1), isNoticed);
    });
    on(GC_PET_LIST, [this](auto& list) { tPetList = list.pets; });
    on(GC_PET_ADD, [this](auto& news) { putBy(tPetList, &PetRecord::petUUID, news.pet); });
    on(GC_PET_DELETE, [this](auto& gone) { removeBy(tPetList, &PetRecord::petUUID, gone.petUUID); });
    on(GC_HISTORY_PET_LIST, [this](auto& list) { tHistoryPetIdList = list.petTemplateIds; });

    on(g_signal_update_pet_battlestate, [this](const PetBattleState& change) {
        if (auto* pet = findBy(tPetList, &PetRecord::petUUID, change.petUuid)) pet->battleState = change.battleState;
    });
    on(GC_PROPERTY_CHANGED_NUMBER, [this](auto& change) {
        constexpr int ofPet = 3;
        // Other roles report their numbers by the same message. They and unknown pets end here,
        // before any signal.
        auto* pet = change.roleType == ofPet ? findBy(tPetList, &PetRecord::petUUID, change.roleUUID) : nullptr;
        if (!pet) return;
        for (const auto& [key, value, extraInfo] : change.properties) {
            // Only properties that the pet already has are updated; an unknown key isn't added.
            if (auto* property = findBy(pet->intProperties, &IntProperty::key, key)) property->value = value;
            // The state is also a field of the record, which must follow the property or the two
            // would differ.
            if (key == battleStateProperty) pet->battleState = value;
        }
        emit(g_signal_SET_PET_LIST);
        emit(g_signal_pet_change_number, PetChange{change.roleUUID});
    });
    // The property handler isn't in this list because it must stay silent when no pet is
    // concerned, so it signals for itself.
    on({GC_PET_LIST, GC_PET_ADD, GC_PET_DELETE, g_signal_update_pet_battlestate}, [] { emit(g_signal_SET_PET_LIST); });
}

const PetRecord* Profile_Pet::getPetDataByUUID(int64_t uuid) const { return findBy(tPetList, &PetRecord::petUUID, uuid); }

bool Profile_Pet::checkPetIsOpen() {
    return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::CAMP) && l_profile->common->isGameFuncOpen(kGameFuncType::kCamp);
}

bool Profile_Pet::isCanPetSynthesis() {
    // One kind of fragment must suffice alone: with a need of 30, 30 of one will do, but 20 each
    // of two won't.
    return checkPetIsOpen() && std::ranges::any_of(l_profile->bag->getBagListDataByType(fragmentBag).getItems(), [](const auto& piece) {
               return l_profile->bag->getItemCount(piece.templateId) >= item_ItemTemplateVO.getComposeNeedCount(piece.templateId);
           });
}
