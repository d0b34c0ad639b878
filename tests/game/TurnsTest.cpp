#include "A_buildBanquetGet.ui.h"
#include "CwarKingRank.ui.h"
#include "GameTest.h"
#include "GlobalBonus.ui.h"
#include "Globalyesorno.ui.h"
#include "Player.h"
#include "PlayerLevelUp.ui.h"
#include "TalkMain.ui.h"
#include "engine/scene/Director.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/view/LayeredScene.h"
#include "network/campBuilding.h"
#include "network/hero.h"
#include "network/item.h"
#include "network/player.h"
#include "network/world.h"
#include "profile/RoleProperty.h"

namespace {

// What opens by itself, one after the other.
struct TurnsTest : GameTest {
    static void close(const std::string& module) {
        ASSERT_TRUE(isOpen(module));
        l_command->destoryModule(module);
        advance(0.2f);
    }
    static size_t rewardsShown() {
        size_t count = 0;
        if (auto* bonus = opened<GlobalBonus>())
            for (const auto& icons : bonus->ListView_1->getItems())
                for (const auto& row : icons->getChildren()) count += row->getChildren().size();
        return count;
    }
};

TEST_F(TurnsTest, ComeInTheirOrderAndNeverOverEachOther) {
    receive(GCWorldKingBonusMessage{});
    receive(GCBuildingDinnerBonusMessage{});
    receive(GCLevelUpMessage{});
    advance(1);
    for (const char* module : {CwarKingRank::module, A_buildBanquetGet::module, PlayerLevelUp::module}) close(module);
}

TEST_F(TurnsTest, WaitForFightsQuestionsAndStories) {
    for (const std::string module : {Globalyesorno::module, TalkMain::module, PlayerLevelUp::module}) {
        open(module, ModuleControl::sampleOf(module));
        receive(GCWorldKingBonusMessage{});
        advance(1);
        EXPECT_FALSE(isOpen(CwarKingRank::module)) << "over " << module;
        close(module);
        close(CwarKingRank::module);
    }
    ui::director().pushScene(new LayeredScene("BattleScene"));
    advance(0.1f);
    receive(GCWorldKingBonusMessage{});
    advance(1);
    EXPECT_FALSE(isOpen(CwarKingRank::module));
    ui::director().popScene();
    advance(0.2f);
    EXPECT_TRUE(isOpen(CwarKingRank::module));
}

TEST_F(TurnsTest, AreForgottenAtTheLogout) {
    open(PlayerLevelUp::module);
    receive(GCWorldKingBonusMessage{});
    receive(GCGainItemPopupMessage{{{1, 3, 40}}});
    l_profile->clear();
    close(PlayerLevelUp::module);
    advance(1);
    EXPECT_FALSE(isOpen(CwarKingRank::module) || isOpen(GlobalBonus::module));
}

TEST_F(TurnsTest, SayTheSameOnce) {
    open(PlayerLevelUp::module);
    GCHeroAddMessage crowd;
    for (int hero = 1; hero <= 203; ++hero) {
        crowd.hero.heroUUID = hero;
        receive(crowd);
    }
    close(PlayerLevelUp::module);
    close("Backpackfull");
    EXPECT_FALSE(isOpen("Backpackfull"));
}

TEST_F(TurnsTest, RewardsAreShownTogetherBehindANewLevel) {
    open(Globalyesorno{"Spend 100 gold?"});
    receive(GCGainItemPopupMessage{{{1, 3, 40}}});
    advance(3);
    receive(GCGainItemPopupMessage{{{1, 1, 5}}});
    receive(GCLevelUpMessage{});
    close(Globalyesorno::module);
    EXPECT_EQ(rewardsShown(), 0);
    close(PlayerLevelUp::module);
    EXPECT_EQ(rewardsShown(), 2);
    receive(GCGainItemPopupMessage{{{2, 31, 5}}});
    advance(1);
    EXPECT_EQ(rewardsShown(), 2) << "the next reward has taken their place";
    advance(5);
    EXPECT_EQ(rewardsShown(), 1);
}

TEST_F(TurnsTest, ALevelThatIsReachedWhileAnotherIsToldIsToldWithIt) {
    setRole(RoleProperty::LEVEL, 2);
    receive(GCLevelUpMessage{2});
    EXPECT_FALSE(opened<PlayerLevelUp>()->List_open->isVisible());
    setRole(RoleProperty::LEVEL, 3);
    receive(GCLevelUpMessage{3});
    EXPECT_TRUE(opened<PlayerLevelUp>()->List_open->isVisible());
    close(PlayerLevelUp::module);
    EXPECT_FALSE(isOpen(PlayerLevelUp::module));
}

}  // namespace
