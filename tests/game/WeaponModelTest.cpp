#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "Player.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/enum/KWeaponEnum.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/formation.h"
#include "network/godWeapon.h"
#include "network/hero.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Weapon.h"

using namespace WeaponModel;

class WeaponModelTest : public GameTest {
protected:
    static constexpr int sword = 50000, hammer = 50100;
    static std::string extra(const std::string& prop, const std::string& trans = "[]", int transScore = 0) {
        return R"({"gwSlots":{"prop":)" + prop + R"(,"trans":)" + trans + R"(},"transScore":")" + std::to_string(transScore) + "\"}";
    }
    static void own(std::vector<BagItem> weapons) { setBag(Profile_Bag::WEAPON, std::move(weapons)); }
};

TEST_F(WeaponModelTest, RowsEarnATitle) {
    const struct {
        const char *extra, *name;
        int rows;
    } cases[] = {
        {R"({"gwSlots":{"prop":[[1,0,20],[1,1,60]]}})", "Morrowedge", 2},
        {R"({"gwSlots":{"prop":[[1,0,20],0,[1,1,60],"",[2,4,2900]]}})", "Morrowedge the Woken", 3},
        {R"({"gwSlots":{"prop":[[1,0,1],[1,0,1],[1,0,1],[1,0,1],[1,0,1]]}})", "Morrowedge the Restless", 5},
        {R"({"gwSlots":{"prop":[[1,0,1],[1,0,1],[1,0,1],[1,0,1],[1,0,1],[1,0,1],[1,0,1],[1,0,1],[1,0,1]]}})", "Morrowedge the Complete", 9},
        {"", "Morrowedge", 0},
        {"{broken", "Morrowedge", 0},
        {R"({"gwSlots":[3]})", "Morrowedge", 0},
    };
    for (const auto& [extra, name, rows] : cases) {
        own({{.uuid = "a", .templateId = sword + 3, .extraInfo = extra}});
        EXPECT_EQ(getChenghaoNameByUUid("a"), name);
        EXPECT_EQ(getLianhuaCnt("a"), rows);
    }
    EXPECT_EQ(getChenghaoNameByUUid("gone"), "");
}

TEST_F(WeaponModelTest, EightRowsAreWritten) {
    const BagItem weapon{.extraInfo = extra("[[1,4,300],[5,0,75],0]")};
    const auto lines = [&](bool withMost) {
        std::string text;
        for (const auto& line : writeEightRows(weapon, withMost)) text += line.text + "|";
        return text;
    };
    EXPECT_EQ(lines(false),
              "Attack +300|Critical hits +0.75%|Empty: cast something into it|Opens at stage 1|Opens at stage 2|Opens at stage 3|"
              "Opens at stage 4|Opens at stage 5|");
    EXPECT_EQ(writeEightRows(weapon)[2].color, KWeaponEnum::open);
    setSwitches({});
    EXPECT_TRUE(lines(true).starts_with("Attack +300 (up to +420)|Critical hits +0.75% (up to +8.4%)|")) << lines(true);
    setSwitches({kSysFuncTypeSwitch::HONGSEJINGLIAN});
    EXPECT_TRUE(lines(true).starts_with("Attack +300 (up to +600)|")) << lines(true);
    const auto closed = writeEightRows({});
    EXPECT_EQ(closed[2].text + closed[4].text + closed[7].text, "Opens when the weapon is refinedOpens at stage 2Opens at stage 5");
}

TEST_F(WeaponModelTest, OnlyFreeWeaponsOfTheClassAreUsedUp) {
    const auto orange = extra("[[1,4,300]]"), three = extra("[[1,0,20],[1,0,20],[1,0,20]]");
    own({{.uuid = "sword", .templateId = sword + 3, .quality = 3},
         {.uuid = "dark", .templateId = sword + 7, .quality = 7},
         {.uuid = "more slots", .templateId = sword + 2, .quality = 2, .openPropertySlot = 4},
         {.uuid = "fewer slots", .templateId = sword + 3, .quality = 3, .openPropertySlot = 3},
         {.uuid = "worn", .templateId = sword + 1, .quality = 1, .weared = true},
         {.uuid = "hammer", .templateId = hammer + 1, .quality = 1},
         {.uuid = "orange", .templateId = sword + 5, .quality = 5, .openPropertySlot = 5, .extraInfo = orange},
         {.uuid = "rows", .templateId = sword + 1, .quality = 1, .openPropertySlot = 6, .extraInfo = three}});
    const auto fodder = [](const char* weapon, bool withManyRows) {
        std::string text;
        for (const auto& one : getSortWeaponCanbePosedList(weapon, withManyRows)) text += one.uuid + ",";
        return text;
    };
    EXPECT_EQ(fodder("sword", false), "fewer slots,more slots,");
    EXPECT_EQ(fodder("sword", true), "fewer slots,more slots,rows,");
    EXPECT_EQ(fodder("dark", true), "sword,fewer slots,more slots,rows,");
    EXPECT_EQ(fodder("orange", false), "sword,fewer slots,more slots,");
}

TEST_F(WeaponModelTest, ResultsAreScored) {
    EXPECT_EQ(attrsScore({{}, {}}, 3), 4500);
    EXPECT_EQ(attrsScore({{5, 4, 600}}, 3), 4500 + 3000 + 28'000);
    EXPECT_EQ(attrsScore({{1, 0, 300}, {}, {1, 0, 300}}, 3), 4500 + 6000 + 2 * 3000);
}

TEST_F(WeaponModelTest, RefiningStopsForWhatThePlayerHasChosen) {
    auto& choice = *l_profile->weapon->refining;
    const BagItem weapon{.score = 900, .extraInfo = extra("[[1,0,20],[1,0,20]]", "[[1,0,20],[1,4,300]]", 1000)};
    int goneOn = 0;
    const auto reason = [&](const std::set<int>& locked = {}) -> std::string {
        if (!compareToAttrs(weapon, locked, [&] { ++goneOn; })) return "";
        auto* question = opened<Weaponlianhuayesorno>();
        const auto text = question->Text_1->getString();
        tap(question->Button_no);
        return text;
    };
    EXPECT_EQ(reason(), "A row has become orange or better. Stop here?");
    EXPECT_EQ(reason({2}), "The weapon would be stronger with this result. Stop here?");
    choice.weapon_toggle_02 = false;
    EXPECT_EQ(reason({2}), "This result has more rows that are orange or better. Stop here?");
    EXPECT_EQ(goneOn, 3);
    choice.weapon_toggle_01 = choice.weapon_toggle_03 = false;
    EXPECT_EQ(reason(), "");
    EXPECT_EQ(goneOn, 3);
}

TEST_F(WeaponModelTest, GrowthAsksBeforeItDropsAResult) {
    int grown = 0;
    const auto grow = [&] { ++grown; };
    checkHasAttrCache({.extraInfo = extra("[[1,0,20]]", "[0]")}, "Sure?", grow);
    EXPECT_EQ(grown, 1);

    const BagItem waiting{.uuid = "a", .index = 7, .extraInfo = extra("[[1,0,20]]", "[[1,0,21]]")};
    checkHasAttrCache(waiting, "Sure?", grow);
    EXPECT_EQ(opened<Weaponlianhuayesorno>()->Text_1->getString(), "Sure?");
    tap(opened<Weaponlianhuayesorno>()->Button_no);
    EXPECT_FALSE(isOpen("Weaponlianhuayesorno"));
    EXPECT_EQ(grown, 1);
    checkHasAttrCache(waiting, "Sure?", grow);
    tap(opened<Weaponlianhuayesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_CLEAR_TRANSMUTATION{7, "a"}));
    EXPECT_EQ(grown, 2);
}

TEST_F(WeaponModelTest, HeroesKnowTheirWeapons) {
    constexpr int64_t bram = 2, other = 3;
    receive(GCHeroListMessage{2, {{.heroUUID = bram, .heroTempID = 61001}, {.heroUUID = other, .heroTempID = 64004}}});
    own({{.uuid = "his", .templateId = hammer + 3, .quality = 3, .weared = true},
         {.uuid = "another's", .templateId = hammer + 3, .quality = 3, .weared = true},
         {.uuid = "free", .templateId = hammer + 3, .quality = 3}});
    receive(GCBattleColumnListMessage{
        {{.index = 1, .heroUuid = bram, .godWeaponUuid = "his"}, {.index = 2, .heroUuid = other, .godWeaponUuid = "another's"}}});
    EXPECT_EQ(getWearedSWTId(bram), hammer + 3);
    EXPECT_EQ(getWeaponlistByIdwear(hammer + 3, bram).size(), 1);
    EXPECT_EQ(getWeaponlistByIdNowear(hammer + 3).at(0).uuid, "free");
    EXPECT_EQ(getWeaponIdsByClassId(58).size(), 9);
    EXPECT_EQ(getWeaponIdsByClassId(58).front(), 50101);
    EXPECT_EQ(getHerosByWeaponId(sword + 1), (std::vector{1001, 61002, 62001, 63002, 64002}));
    EXPECT_TRUE(checkHasWeaponGroup({}));
    EXPECT_FALSE(checkHasWeaponGroup({hammer + 3})) << "the handbook hasn't come";
}
