#include "GameTest.h"
#include "Player.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/quest.h"
#include "profile/Profile.h"
#include "profile/Profile_BattleField.h"

struct BattleFieldTest : GameTest {
    Profile_BattleField& field = *l_profile->battlefield;

    BattleFieldTest() {
        enterAs(5);
        setSwitches({kSysFuncTypeSwitch::BATTLE_FIELD});
        setOpenFuncs({kGameFuncType::kBattleField});
    }
    void enterAs(int64_t role) { receive(GCCharacterDetailInfoMessage{{.roleUUID = role}}); }
};

TEST_F(BattleFieldTest, EachPlaceHasItsOwnHolder) {
    receive(GCEnterMapInfoMessage{
        .player = {{.charId = 5, .positionX = 1, .positionY = 23, .guildId = 9}, {.charId = 6, .positionX = 2, .positionY = 2}},
        .alliance = {{.guildId = 9, .positionX = 12, .positionY = 3}, {.guildId = 8, .positionX = 2, .positionY = 2}}});
    EXPECT_EQ(std::get<MapPlayerInfo>(*field.getDataByPos(1, 23)).charId, 5);
    EXPECT_EQ(std::get<MapAllianceInfo>(*field.getDataByPos(12, 3)).guildId, 9);
    EXPECT_EQ(std::get<MapAllianceInfo>(*field.getDataByPos(2, 2)).guildId, 8) << "a guild stands before a player";
    EXPECT_EQ(field.getDataByPos(3, 3), nullptr);
    EXPECT_EQ(field.getLocation().y, 23);
    EXPECT_EQ(field.getSelfAllianceData().positionX, 12);

    field.updateMapPerData(4, 5);
    EXPECT_EQ(field.getDataByPos(1, 23), nullptr);
    EXPECT_EQ(field.getLocation().x, 4);
    receive(GCEnterMapInfoMessage{});
    EXPECT_EQ(field.getLocation().x, 4) << "he stands outside of this part of the map";
}

TEST_F(BattleFieldTest, WeaponsAreMadeOfAllTheirPieces) {
    const auto get = [this](int piece, int count) { receive(GCIdToCountBagInfoMessage{3, {{piece, count}}}); };
    get(101, 2), get(102, 1);
    EXPECT_FALSE(field.checkWeaponDot());
    receive(GCIdToCountBagInfoMessage{1, {{103, 1}}});
    EXPECT_FALSE(field.checkWeaponDot()) << "these are no pieces of weapons";
    get(103, 1);
    EXPECT_TRUE(field.ifWeaponCanHechengById(1));
    EXPECT_TRUE(field.setWarnFunc());
    EXPECT_EQ(field.getComponents(1).at(0).count, 2);
    receive(GCWeaponDepotAssembleUpdateMessage{{{.weaponId = 1, .level = 10}}});
    EXPECT_FALSE(field.checkWeaponDot()) << "it can't become better";
}

TEST_F(BattleFieldTest, SoldierPayIsForDevelopments) {
    EXPECT_FALSE(field.getAllFaZhanWarn());
    receive(GCGetDevelopListMessage{
        {{.id = 102, .level = 2, .developType = 1}, {.id = 504, .level = 4, .developType = 5}, {.id = 605, .level = 5, .developType = 6}}});
    receive(GCBattleFieldPanelInfoMessage{.soldierPay = 2499});
    EXPECT_TRUE(field.getTunTianWarn());
    EXPECT_FALSE(field.getAllFaZhanWarn()) << "the fifth is at its highest, and the sixth is too dear";
    receive(GCBattleFieldPanelInfoMessage{.soldierPay = 2500});
    EXPECT_TRUE(field.getAllFaZhanWarn());
}

TEST_F(BattleFieldTest, ItsDotTellsOfAttacksAndRewards) {
    EXPECT_FALSE(field.setWarnFunc());
    receive(GCRefreDailyBaseQuestListMessage{{{.questID = 7102, .status = 2}}});
    EXPECT_TRUE(field.setBattleWarn());
    EXPECT_FALSE(field.setShiLianWarn());
    receive(GCRefreDailyBaseQuestListMessage{});

    receive(GCNewBattleLogsMessage{});
    EXPECT_TRUE(field.setWarnFunc());
    l_profile->clear();
    enterAs(6);
    EXPECT_FALSE(field.setWarnFunc()) << "another player";
    l_profile->clear();
    enterAs(5);
    EXPECT_TRUE(field.setWarnFunc()) << "he hasn't seen it yet";
    field.setNewRecordData(false);
    EXPECT_FALSE(field.setWarnFunc());

    receive(GCBattleLogInfoMessage{.defenceLog = {{.charId = 1}}, .extraInfo = "guild"});
    EXPECT_TRUE(field.getBattleRecord().empty());
    EXPECT_EQ(field.getAllianceBattleRecord().size(), 1u);
}

TEST_F(BattleFieldTest, NothingOfThePlayerStaysForTheNext) {
    receive(GCEnterMapInfoMessage{.player = {{.charId = 5, .positionX = 7}}});
    receive(GCUpdateAllianceInfoMessage{{.guildId = 9}});
    receive(GCIdToCountBagInfoMessage{3, {{101, 2}}});
    l_profile->clear();
    EXPECT_EQ(field.getSelfData().charId, 0);
    EXPECT_EQ(field.getSelfAllianceData().guildId, 0);
    EXPECT_EQ(field.getLocation().x, 0);
    EXPECT_EQ(field.getComponents(1).at(0).count, 0);
}
