#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/hero/model/PetModel.h"
#include "mvc/framework/SignalListener.h"
#include "network/formation.h"
#include "profile/Profile.h"
#include "profile/Profile_Pet.h"

class PetTest : public GameTest, protected SignalListener {
protected:
    Profile_Pet& pets = *l_profile->pet;
};

TEST_F(PetTest, PetsComeChangeAndGo) {
    receive(GCPetListMessage{{{.petUUID = 1, .battleState = 3, .intProperties = {{1108, 3}, {604, 1}}}, {.petUUID = 2}}});
    receive(GCPetAddMessage{{.petUUID = 3}});
    receive(GCPetAddMessage{{.petUUID = 3, .petTempID = 7}});
    receive(GCHistoryPetListMessage{{7, 8}});
    EXPECT_EQ(pets.getPetList().size(), 3);
    EXPECT_EQ(pets.getPetDataByUUID(3)->petTempID, 7);

    int64_t changed = 0;
    on(g_signal_pet_change_number, [&](const PetChange& change) { changed = change.petUUId; });
    const auto change = [this](int type, int64_t pet) {
        receive(GCPropertyChangedNumberMessage{
            .roleType = static_cast<int16_t>(type), .roleUUID = pet, .properties = {{1108, 2}, {604, 5}, {605, 9}}});
    };
    change(2, 1);
    change(3, 99);
    EXPECT_EQ(changed, 0);
    change(3, 1);
    EXPECT_EQ(changed, 1);
    const auto* pet = pets.getPetDataByUUID(1);
    EXPECT_EQ(pet->battleState, 2);
    ASSERT_EQ(pet->intProperties.size(), 2);
    EXPECT_EQ(pet->intProperties[1].value, 5);

    for (const int64_t gone : {2, 2, 99}) receive(GCPetDeleteMessage{gone});
    EXPECT_EQ(pets.getPetList().size(), 2);
    l_profile->clear();
    EXPECT_TRUE(pets.getPetList().empty());
    EXPECT_TRUE(pets.tHistoryPetIdList.empty());
}

TEST_F(PetTest, APetHelpsTheHeroOfItsColumn) {
    std::string shown;
    on(g_signal_SET_PET_LIST, [&] {
        shown.clear();
        for (const auto& pet : PetModel::getOrderPetsList()) shown += std::to_string(pet.petUUID);
    });
    receive(GCPetListMessage{{{.petUUID = 1, .battleState = 3}, {.petUUID = 2, .battleState = 3}}});
    const auto states = [this] { return std::pair<int, int>(pets.tPetList[0].battleState, pets.tPetList[1].battleState); };
    receive(GCBattleColumnListMessage{{{.index = 1, .heroUuid = 5, .assistantPet = 1}}});
    EXPECT_EQ(states(), std::pair(2, 3));
    receive(GCBattleColumnUpdateMessage{{.index = 1, .heroUuid = 5, .assistantPet = 2}});
    EXPECT_EQ(states(), std::pair(3, 2));
    EXPECT_EQ(shown, "21") << "who helps stands first";
}

TEST_F(PetTest, FragmentsMakeAPetWhenThereAreEnough) {
    const TestTables tables("create table Item_ItemTemplateVO as select 7 key, 20 composeNeedCount");
    const auto can = [](int count) {
        setBag(Profile_Pet::fragmentBag, {{.templateId = 7, .count = count}});
        return Profile_Pet::isCanPetSynthesis();
    };
    EXPECT_FALSE(can(20));
    setOpenFuncs({kGameFuncType::kCamp});
    setSwitches({kSysFuncTypeSwitch::CAMP});
    EXPECT_TRUE(can(20));
    EXPECT_FALSE(can(19));
}
