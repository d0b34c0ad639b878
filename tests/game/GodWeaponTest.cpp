#include "GameTest.h"
#include "Player.h"
#include "mvc/framework/SignalListener.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Weapon.h"

class GodWeaponTest : public GameTest, protected SignalListener {
protected:
    Profile_Weapon& weapons = *l_profile->weapon;
};

TEST_F(GodWeaponTest, TheAtlasWantsFreeWeaponsThatAreBetter) {
    // Places 1 to 4
    setBag(Profile_Bag::WEAPON,
           {{.quality = 9, .starLv = 2}, {.quality = 8, .starLv = 9}, {.quality = 9, .starLv = 2}, {.quality = 9, .starLv = 3}});
    EXPECT_FALSE(weapons.isRedDot()) << "the atlas has not come";
    const auto warns = [this](std::vector<int> first, std::vector<int> second) {
        receive(GCUpdateGodWeaponAtlasInfoMessage{{{.atlasId = 1, .slot = std::move(first)}, {.atlasId = 2, .slot = std::move(second)}}});
        return weapons.isRedDotAtlasId(1);
    };
    EXPECT_TRUE(warns({1}, {}));
    EXPECT_FALSE(warns({1}, {4})) << "the better one rests in another atlas";
    EXPECT_TRUE(warns({1, -1}, {4}));
    EXPECT_FALSE(warns({1, -1}, {3, 4})) << "none is free";
    EXPECT_FALSE(warns({77}, {4}));

    receive(GCUpdateGodWeaponAtlasInfoMessage{{{.atlasId = 2, .slot = {-1, 4}}}});
    EXPECT_EQ(weapons.getWeaponAtlaById(1)->slot, std::vector{77});
    EXPECT_EQ(weapons.getAllIndexAtlas().at(4).slotIndex, 1);
    EXPECT_EQ(weapons.getAllWeardWeaonList().size(), 1);
}

TEST_F(GodWeaponTest, WornWeaponsAreFreeForTheAtlas) {
    HeroDot dot{};
    on(g_signal_Hero_Dot_CacheInfo, [&](HeroDot changed) { dot = changed; });
    setBag(Profile_Bag::WEAPON, {{.quality = 9, .weared = true}});
    receive(GCUpdateGodWeaponAtlasInfoMessage{{{.atlasId = 1, .slot = {-1}}}});
    EXPECT_EQ(dot, HeroDot::weapons);
    EXPECT_TRUE(weapons.isRedDot());
    EXPECT_EQ(weapons.getAllWeardWeaonList().size(), 1);
    EXPECT_TRUE(weapons.getAllWeardWeaonList(true).empty());
}

TEST_F(GodWeaponTest, WhatIsLockedStaysLocked) {
    weapons.setLianHuaLockStateCache("a", {1, 3});
    weapons.weapon_jiangli_dot = true;
    receive(GCUpdateGodWeaponAtlasInfoMessage{{{.atlasId = 1}}});
    l_profile->clear();
    EXPECT_EQ(weapons.getWeaponAtlaById(1), nullptr);
    EXPECT_FALSE(weapons.weapon_jiangli_dot) << "the reward is another player's";
    EXPECT_EQ(weapons.getLianHuaLockStateCache("a"), (std::set{1, 3}));
    EXPECT_TRUE(weapons.getLianHuaLockStateCache("b").empty());
    EXPECT_EQ(Profile_Weapon::getHuafuTable("303+"), 2);
    EXPECT_EQ(Profile_Weapon::getHuafuTable(""), 0);
}
