#include "GameTest.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncOpenCondition.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/player.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Babel.h"

struct TowerTest : GameTest {
    Profile_Babel& tower = *l_profile->babel;

    void openTower() {
        receive(GCGameFuncListMessage{{{.id = kGameFuncType::kBabel, .conditions = {{1, kGameFuncOpenCondition::kDefaultOpen}}}}});
        receive(GCSystemFuncChangeMessage{.funcIndex = kSysFuncTypeSwitch::BABEL, .funcOpen = 1});
        receive(GCTowerStatusMessage{.status = 1, .currentDay = 2});
    }
};

TEST_F(TowerTest, TheRedDotWaitsForTheServer) {
    int answers = 0;
    bool isShown = true;
    const auto ask = [&] { tower.isShowHomeRedDot([&](bool show) { ++answers, isShown = show; }); };
    ask();
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(isShown) << "the tower is closed";
    openTower();
    ask();
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(sent(CG_OPEN_TOWER_PANEL{}));
    receive(GCTowerSelfInfoMessage{.currentLevel = 4});
    EXPECT_EQ(answers, 2);
    EXPECT_TRUE(isShown);
    ask();
    EXPECT_EQ(answers, 3);
    EXPECT_FALSE(sent(CG_OPEN_TOWER_PANEL{}));
}

TEST_F(TowerTest, TwentyFloorsAreOpenOnTheSecondDay) {
    openTower();
    const struct {
        int level, isFinished, isOut;
        std::vector<int> bonuses;
        bool isShown;
    } cases[] = {
        {4, 0, 1, {}, false},  {5, 0, 1, {}, false},      {5, 1, 1, {}, true},
        {5, 1, 1, {5}, false}, {19, 1, 0, {5, 10}, true}, {20, 1, 0, {5, 10, 20}, false},
    };
    for (const auto& [level, isFinished, isOut, bonuses, isShown] : cases) {
        receive(GCTowerSelfInfoMessage{.currentLevel = level, .currentFinish = isFinished, .finish = isOut, .getBonuses = bonuses});
        EXPECT_EQ(tower.isShowShortCur(), isShown) << level;
    }
}

TEST_F(TowerTest, ItemsAreCountedByTheirLastRecord) {
    receive(GCTowerSelfInfoMessage{.items = {{5, 3}, {6, 1}, {5, 7}}});
    EXPECT_EQ(tower.getBabelItem(), (std::map<int, int>{{5, 7}, {6, 1}}));
    l_profile->clear();
    EXPECT_TRUE(tower.getBabelItem().empty());
    EXPECT_EQ(tower.getNowCurrentLevel(), 1);
}
