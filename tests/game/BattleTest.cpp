#include "GameTest.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kGameFuncOpenCondition.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/login/model/BattleChecksums.h"
#include "brimvale/scene/BattleScene.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Framework.h"
#include "network/player.h"
#include "network/team.h"
#include "profile/Profile.h"
#include "profile/Profile_Battle.h"

struct BattleTest : GameTest {
    // The fight that the server has just started
    static const BattleStart* fight() {
        const auto* scene = dynamic_cast<BattleScene*>(ui::director().runningScene());
        return scene ? scene->start.find<BattleStart>() : nullptr;
    }
    void openFunctions(std::vector<int> functions) {
        GCGameFuncListMessage list;
        for (const int id : functions) list.funcs.push_back({.id = id, .conditions = {{1, kGameFuncOpenCondition::kDefaultOpen}}});
        receive(list);
    }
    Profile_Battle& battle = *l_profile->battle;
};

TEST_F(BattleTest, AFightLiesOverTheGameUntilItIsLeft) {
    showScene();
    receive(GCBattleVsInfoMessage{.battleType = kBattleSmallType::kCorssFight, .randomSeed = "42", .extraInfo = R"({"atk":true})"});
    ASSERT_TRUE(fight());
    EXPECT_EQ(fight()->info.randomSeed, "42");
    EXPECT_TRUE(battle.isAtk);
    EXPECT_FALSE(battle.getIsBattleResult());

    receive(GCBattleResultMessage{});
    EXPECT_TRUE(battle.getIsBattleResult());
    battle.destoryModule();
    advance(0.1f);
    EXPECT_FALSE(fight());
    receive(GCBattleVsInfoMessage{});
    EXPECT_FALSE(battle.getIsBattleResult());
}

TEST_F(BattleTest, HowFastAFightMayGo) {
    const struct {
        std::vector<int> open;
        std::string extraInfo;
        int speed;
        bool must, can;
    } cases[] = {
        {{}, R"({"auto": true})", 1, false, false},  // that is how the server writes a suggestion
        {{kGameFuncType::kBattleTwoSpeed}, R"({"auto":true})", 2, true, false},
        {{kGameFuncType::kBattleTwoSpeed, kGameFuncType::kBattleThreeSpeed, kGameFuncType::kAutoBattleType}, "", 3, false, true},
    };
    for (const auto& [open, extraInfo, speed, must, can] : cases) {
        openFunctions(open);
        receive(GCBattleVsInfoMessage{.extraInfo = extraInfo});
        ASSERT_TRUE(fight());
        EXPECT_EQ(fight()->maxSpeed, speed);
        EXPECT_EQ(fight()->mustAutoBattle, must);
        EXPECT_EQ(fight()->canAutoBattle, can);
    }
}

TEST_F(BattleTest, ThePlayerIsToldWhyAFightStops) {
    showScene();
    receive(GCBattleVsInfoMessage{});
    receive(GCBattleCancelMessage{});
    EXPECT_FALSE(fight());
    EXPECT_EQ(floatingText(), "");
    advance(1);
    EXPECT_EQ(floatingText(), "The fight was called off");

    receive(GCBattleVsInfoMessage{});
    l_framework->emit("Battle_Cheat", "too fast");
    advance(1.1f);
    EXPECT_FALSE(fight());
    EXPECT_TRUE(isOpen("Globalyesorno"));
}

TEST_F(BattleTest, ChangedFilesAreOnlyTold) {
    CDN_BATTLE_CONFIG_MD5S = {{"missing.txt", "0123_7"}};
    const auto log = [this] {
        testing::internal::CaptureStdout();
        receive(GCBattleVsInfoMessage{});
        return testing::internal::GetCapturedStdout();
    };
    EXPECT_EQ(log().find("is modify!"), std::string::npos) << "these files came with the client";
    hostConfig.IS_DOWNLOAD_PACKAGE = true;
    EXPECT_NE(log().find("missing.txt is modify!"), std::string::npos);
    EXPECT_TRUE(fight());
    hostConfig.IS_DOWNLOAD_PACKAGE = false;
    CDN_BATTLE_CONFIG_MD5S.clear();
}
