#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "engine/platform/Log.h"
#include "mvc/framework/Tips.h"
#include "network/Session.h"
#include "network/formation.h"
#include "network/godWeapon.h"
#include "network/item.h"
#include "network/player.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Equip.h"
#include "profile/Profile_Formation.h"

class EquipTest : public GameTest {
protected:
    // The sword is as it was found, the axe has become gold and the hammer dark gold.
    EquipTest() {
        session.state = Session::inGame;
        receive(GCBagUpdateMessage{
            Profile_Bag::EQUIP,
            50,
            {{.uuid = "sword", .index = 1, .templateId = 20511, .refineLevel = 4, .quality = 5},
             {.uuid = "axe", .index = 2, .templateId = 20511, .quality = 5, .weared = true, .goldTemplateId = 2051150},
             {.uuid = "hammer", .index = 3, .templateId = 20511, .quality = 5, .goldTemplateId = 2051150, .darkGoldTemplateId = 2061105},
             {.uuid = "cap", .index = 4, .templateId = 20112, .quality = 1}}});
    }
    ~EquipTest() override { CommonUtil::showTipList.clear(); }

    static std::string newTips() {
        std::string text;
        for (const auto& tip : CommonUtil::showTipList) text += tip.text + "|";
        CommonUtil::showTipList.clear();
        for (size_t from; (from = text.find('[')) != text.npos;) text.erase(from, text.find(']') - from + 1);
        return text;
    }
    static std::string textOf(const std::vector<AttributeLine>& lines) {
        std::string text;
        for (const auto& line : lines) text += formatText("%d:%s ", {line.order, line.value});
        return text;
    }
};

TEST_F(EquipTest, PiecesCountAsWhatTheyHaveGrownInto) {
    EXPECT_EQ(Profile_Equip::getEquipId("sword"), 20511);
    EXPECT_EQ(Profile_Equip::getEquipId("axe"), 20611);
    EXPECT_EQ(Profile_Equip::getEquipId("hammer"), 20711);
    EXPECT_EQ(Profile_Equip::getEquipId("gone"), 0);
    EXPECT_EQ(Profile_Equip::getEquipSuitList("axe"), Profile_Equip::getEquipSuitList("sword")) << "gold still belongs to its old suit";
    EXPECT_EQ(Profile_Equip::getEquipSuitList("hammer"), Profile_Equip::getEquipSuitListFromId(20711));
    EXPECT_EQ(Profile_Equip::getEquipSuitList("gone"), 0);

    EXPECT_EQ(Profile_Equip::getUnEquipListByType(1).size(), 2);
    EXPECT_EQ(Profile_Equip::getEquipedListByType().size(), 1);
    EXPECT_EQ(Profile_Equip::getBlueAndGreenAndCanRecoveryNum(), 1);

    receive(GCBattleColumnListMessage{{{.index = 1, .heroUuid = 7, .equipUuids = {"hammer", "", "gone"}}}});
    EXPECT_EQ(l_profile->formation->equipIsPutOnHero(20711, 7).uuid, "hammer");
    EXPECT_EQ(l_profile->formation->equipIsPutOnHero(20711, 7).templateId, 20711);
    EXPECT_EQ(l_profile->formation->equipIsPutOnHero(20511, 7).uuid, "");
    EXPECT_EQ(l_profile->formation->equipIsPutOnHero(0, 7).uuid, "");
}

TEST_F(EquipTest, LevelsAddToWhatAPieceGives) {
    const TestTables tables(R"(
        create table Item_ItemTemplateVO as select 7 key, '301+' baseAttributes_amendKey0, 100 baseAttributes_amendValue0,
            '305+' baseAttributes_amendKey1, 50 baseAttributes_amendValue1, '301+' enhancePerLevelAddArrtribute_amendKey0,
            8 enhancePerLevelAddArrtribute_amendValue0, '306+' refinePerLevelAttributes_amendKey0, 0.5 refinePerLevelAttributes_amendValue0;
        create table Item_EquipSuitTemplateVO as select 12 key, 6 suitIds0, 7 suitIds1, '301+' suitAttribute2_amendKey0,
            5 suitAttribute2_amendValue0, '303+' suitAttribute2_amendKey1, 6 suitAttribute2_amendValue1, '304+' suitAttribute2_amendKey2,
            7 suitAttribute2_amendValue2 union all select 13, 7, 0, '301+', 5, '303+', 6, '304+', 7 union all select 14, 0, 7, '301+', 5, '',
            0, '304+', 7)");
    using Equip = Profile_Equip;
    EXPECT_EQ(textOf(Equip::getEquipEnhanceAddAttributesWithTempId(7, 10)), "301:80 305:50 ");
    EXPECT_EQ(textOf(Equip::getEquipEnhanceAddAttributesWithTempId(7, 10, true)), "301:180 305:50 ");
    EXPECT_EQ(textOf(Equip::getEquipRefineAddAttributesWithTempId(7, 10)), "306:5 ");
    EXPECT_EQ(textOf(Equip::getEquipRefineAddAttributesWithTempId(7, 10, true)), "301:100 305:50 306:5 ");
    EXPECT_EQ(textOf(Equip::getEquipRefineAddAttributesWithTempId(8, 10, true)), "");
    EXPECT_EQ(textOf(Equip::getEquipSuitAttrs(2, 12)), "301:5 303:6 ");
    EXPECT_EQ(textOf(Equip::getEquipSuitAttrs(2, 13)), "301:5 303:6 304:7 ");
    EXPECT_EQ(textOf(Equip::getEquipSuitAttrs(2, 14)), "301:5 ") << "an empty one ends the list";
    EXPECT_EQ(Equip::getEquipSuitListFromId(7), 12) << "the first of its suits";
}

TEST_F(EquipTest, ThePlayerHearsHowWorkTurnsOut) {
    receive(GCEnhanceEquipResultMessage{.resultType = 0, .uuid = "sword", .leveUpTime = 3});
    EXPECT_EQ(newTips(), "Crown sword: level +3|");
    receive(
        GCEnhanceEquipResultMessage{.resultType = 0, .uuid = "axe", .enhanceType = 1, .enhanceTime = 5, .critTime = 2, .leveUpTime = 7});
    EXPECT_EQ(newTips(), "Lucky 2 times out of 5. Dawn sword: level +7|");
    receive(GCEnhanceEquipResultMessage{.resultType = 2, .uuid = "sword", .leveUpTime = 1});
    EXPECT_EQ(newTips(), "") << "it is no ornament";

    receive(GCSystemFuncChangeMessage{.funcIndex = kSysFuncTypeSwitch::EQUIP_ENHANCE_EXT, .funcOpen = 1});
    receive(GCEnhanceEquipResultMessage{.resultType = 1, .uuid = "sword", .leveUpTime = 1});
    EXPECT_EQ(newTips(), "New skill: Keen edge|Crown sword: refined +1|");
    GCEnhanceEquipResultMessage all{.resultType = 0, .uuid = "sword"};
    all.extraInfo = R"({"type": "qhds", "resultType": 0, "uuid": "cap", "leveUpTime": 9})";
    setOpenFuncs({kGameFuncType::kOneKeyQH});
    receive(all);
    EXPECT_EQ(newTips(), "Leather cap: level +9|");

    receive(GCEquipUpStarResultMessage{0, 4});
    EXPECT_EQ(newTips(), "Not this time|Luck +4|");
    receive(GCEquipUpStarResultMessage{1, 4});
    EXPECT_EQ(newTips(), "A clean blow|Experience +4|");
    receive(GCEquipUpStarResultMessage{2.5, 10});
    EXPECT_EQ(newTips(), "What luck!|2.5 times as good|Experience +10|");
    for (const float odd : {0.5f, -1.f, std::numeric_limits<float>::quiet_NaN()}) receive(GCEquipUpStarResultMessage{odd, 1});
    EXPECT_EQ(newTips(), "");
    receive(GCGodWeaponRedRefineMessage{true, 1});
    EXPECT_EQ(newTips(), "What luck!|A property has changed|");
}
