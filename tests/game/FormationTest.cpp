#include "GameTest.h"
#include "base/Services.h"
#include "engine/platform/Log.h"
#include "mvc/framework/SignalListener.h"
#include "network/formation.h"
#include "network/hero.h"
#include "network/item.h"
#include "profile/Profile.h"
#include "profile/Profile_Equip.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"

class FormationTest : public GameTest, protected SignalListener {
protected:
    FormationTest() {
        receive(GCHeroListMessage{4, {{.heroUUID = 1}, {.heroUUID = 2}, {.heroUUID = 3}, {.heroUUID = 4}}});
        receive(GCBattleColumnListMessage{{first, second, {.index = 3}}});
        on(g_signal_update_pet_battlestate, [this](const PetBattleState& pet) {
            pets += formatText("%d:%d ", {pet.petUuid, pet.battleState});
        });
    }
    static std::string battleStates() {
        std::string states;
        for (const auto& hero : l_profile->hero->heroList) states += std::to_string(hero.battleState);
        return states;
    }

    const BattleColumn first{.index = 0, .heroUuid = 1, .equipUuids = {"sword", ""}, .assistantHeors = {3, 0}, .assistantPet = 71};
    const BattleColumn second{
        .index = 2, .heroUuid = 2, .equipUuids = {"", "helmet"}, .assistantHeors = {3, 4}, .assistantPet = 72, .assistantBeastIds = {9}};
    const Profile_Formation& formation = *l_profile->formation;
    std::string pets;
};

TEST_F(FormationTest, HeroesFightHelpOrAreFree) {
    EXPECT_EQ(battleStates(), "1122");
    BattleColumn alone = second;
    alone.assistantHeors = {0, 0};
    receive(GCBattleColumnUpdateMessage{alone});
    EXPECT_EQ(battleStates(), "1123") << "the third still helps the first";
    EXPECT_EQ(pets, "");
    EXPECT_EQ(formation.getHeroListOff().size(), 1);

    receive(GCBattleColumnListMessage{{first}});
    EXPECT_EQ(battleStates(), "1323");
    EXPECT_FALSE(formation.heroIsBattle(2));
    l_profile->clear();
    EXPECT_FALSE(formation.heroIsBattle(1));
}

TEST_F(FormationTest, PetsHearWhetherTheyHelp) {
    BattleColumn other = second;
    other.assistantPet = 73;
    receive(GCBattleColumnUpdateMessage{other});
    EXPECT_EQ(pets, "73:2 72:3 ");
    pets = "";
    other.heroUuid = 4;
    receive(GCBattleColumnListMessage{{other}});
    EXPECT_EQ(pets, "73:2 71:3 ") << "another hero has taken over the pet";
}

TEST_F(FormationTest, ColumnsAreFoundByHeroAndIndex) {
    EXPECT_EQ(formation.getHeroIndex(2), 2);
    EXPECT_EQ(formation.getHeroIndex(4), std::nullopt);
    EXPECT_EQ(formation.getHeroIndex(0), std::nullopt);
    EXPECT_EQ(formation.getHeroByIndex(2)->heroUuid, 2);
    EXPECT_EQ(formation.getHeroByIndex(3), nullptr);
    EXPECT_EQ(formation.getBattleColumnList().size(), 1);
    EXPECT_EQ(formation.getHolyAnimalByHeroUUID(2), 9);
    l_profile->formation->clearHolyAnimalByHeroUUID(2);
    l_profile->formation->clearHolyAnimalByHeroUUID(1);
    EXPECT_EQ(formation.getHolyAnimalByHeroUUID(2), 0);
}

TEST_F(FormationTest, EquipmentIsWornAndTakenOff) {
    for (const auto& [column, slot] : {std::pair{3, 1}, {9, 1}, {2, 0}, {2, 7}, {2, 1}, {2, 4}})
        emit(g_signal_equip_wear, EquipSlotChange{column, slot, "axe"});
    EXPECT_EQ(formation.getEquipListByHeroId(2), (std::vector<std::string>{"axe", "helmet", "", "axe"}));
    EXPECT_EQ(formation.getEquipOwnerId("axe"), 2);
    EXPECT_EQ(formation.getEquipOwnerId(""), 0);

    std::string taken;
    on(g_signal_equip_putoff, [&](const EquipSlotChange& change) { taken += change.equipuuid + std::to_string(change.equipindex); });
    receive(GCTakeOffEquipMessage{"helmet", 2, 2});
    receive(GCTakeOffEquipMessage{"helmet", 2, 2});
    EXPECT_EQ(taken, "helmet2");
    EXPECT_EQ(formation.getEquipOwnerId("helmet"), 0);

    // No server should say so: a hero in two columns, and only the second has the boots.
    receive(GCBattleColumnListMessage{{{.heroUuid = 2}, {.heroUuid = 2, .equipUuids = {"boots"}}}});
    receive(GCTakeOffEquipMessage{"boots", 2, 1});
}

TEST_F(FormationTest, FormationsHaveLevelsAndStrengthenPlaces) {
    receive(GCBattleFormationPanelMessage{1, {{.formationId = 2, .level = 3, .columnIndexs = {1, 2}}}, 5});
    receive(GCBattleFormationListMessage{{.formationId = 2, .level = 4, .columnIndexs = {2}}});
    receive(GCBattleFormationEnabledMessage{2});
    EXPECT_EQ(formation.zxInUseId, 2);
    EXPECT_EQ(formation.getZXLevelById(2), 4);
    EXPECT_EQ(formation.getZXDataById(2), std::vector{2});
    EXPECT_EQ(formation.getZXLevelById(1), 0);
    EXPECT_EQ(Profile_Formation::getFormationMapsData(2)[1], "1");

    const auto lines = Profile_Formation::getZXAttrByIdLevel(2, 10);
    ASSERT_EQ(lines.size(), 9);
    EXPECT_EQ(formatText("%s %s at %d", {lines[1].name, lines[1].valuestr(), lines[1].index}), "Attack +80 at 2");
    EXPECT_TRUE(Profile_Formation::getZXAttrByIdLevel(2, 999).empty());
}

TEST(AttributeTest, LevelsAddUp) {
    EXPECT_EQ(Profile_Equip::getCalculateFunc("301+", true)(100, 5, 3), 115);
    EXPECT_EQ(Profile_Equip::getCalculateFunc("301*")(100, 5, 3), 15);
    EXPECT_EQ(Profile_Equip::getCalculateFunc("301"), nullptr);
}
