#include "brimvale/hero/model/PetModel.h"

#include "Counsellor.tables.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "base/util/Records.h"
#include "profile/HeroProperty.h"
#include "profile/Profile.h"
#include "profile/Profile_Pet.h"

static PetView viewOf(const PetRecord& pet) {
    const auto& templates = counsellor_PetTemplateVO;
    const auto* level = findBy(pet.intProperties, &IntProperty::key, HeroProperty::level);
    return {pet.petUUID,
            pet.petTempID,
            static_cast<int>(templates.getHeroId(pet.petTempID)),
            static_cast<int>(templates.getQualityIndex(pet.petTempID)),
            level ? level->value : 1,
            pet.magicComputeLevel,
            pet.connectGodLevel,
            pet.battleState};
}

std::optional<PetView> PetModel::getPetByUUID(int64_t uuid) {
    const auto* pet = l_profile->pet->getPetDataByUUID(uuid);
    return pet ? std::optional(viewOf(*pet)) : std::nullopt;
}

std::vector<PetView> PetModel::getOrderPetsList() {
    std::vector<PetView> pets;
    for (const auto& pet : l_profile->pet->getPetList()) pets.push_back(viewOf(pet));
    using CommonUtil::highFirst, CommonUtil::lowFirst;
    CommonUtil::tableSort(pets, lowFirst(&PetView::battleState), highFirst(&PetView::quality), highFirst(&PetView::level),
                          lowFirst(&PetView::petTempID));
    return pets;
}
