#include <sstream>

#include "GameTest.h"
#include "HomeMainView.ui.h"
#include "IcoCapita.ui.h"
#include "Player.h"
#include "Sight.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/homemain/model/HomeFeatures.h"
#include "engine/platform/Files.h"
#include "mvc/framework/Emit.h"
#include "mvc/framework/NodeSearch.h"
#include "mvc/instance/ModuleConfig.h"
#include "network/formation.h"
#include "network/hero.h"
#include "profile/Profile_Hero.h"

namespace {

class HomeMainViewTest : public GameTest {
protected:
    explicit HomeMainViewTest(ui::Size screen = {960, 540}) : GameTest(screen) {}

    // Features whose screens are still to come open one that is there.
    static void build(const std::string& module) {
        const auto help = [](const std::string&) { return findModule("GlobalHelp")->control("GlobalHelp"); };
        moduleConfig().try_emplace(module, ModuleConfigEntry{.name = module, .control = help});
    }

    static std::vector<std::string> buttons() {
        std::vector<std::string> names;
        std::istringstream layout(*files().read("layout/HomeMainView"));
        std::string line, depth, kind, name;
        while (std::getline(layout, line))
            if (std::istringstream(line) >> depth >> kind >> name && kind == "button") names.push_back(name);
        return names;
    }
};

TEST_F(HomeMainViewTest, AFeatureIsThereOnceItsScreenIsAndOpensAtItsLevel) {
    build("ArenaMain");
    auto* home = open(HomeMainView{});
    EXPECT_FALSE(seekNodeByName(home, "Mat_main"));
    auto* arena = seekNodeByName(home, "ArenaMain");
    receive(GCGameFuncListMessage{.funcs = {{.id = kGameFuncType::kArena, .conditions = {{.type = 1, .param = 10}}}}});
    tap(arena);
    EXPECT_EQ(floatingText(), "Role level 10 needed");
    EXPECT_FALSE(isOpen("ArenaMain"));
    receive(GCOpenNewFuncListMessage{.functions = {kGameFuncType::kArena}});
    tap(arena);
    EXPECT_TRUE(isOpen("ArenaMain"));
}

TEST_F(HomeMainViewTest, RedDotsComeAndGo) {
    build("MailsMain");
    auto* dot = seekNodeByName(open(HomeMainView{}), "MailsMain")->getChildren().back().get();
    for (const bool isNew : {true, false, true}) {
        l_profile->hero->GAME_HAS_NEW_MAIL = isNew;
        advance(0.6f);
        EXPECT_EQ(dot->isVisible(), isNew);
    }
}

TEST_F(HomeMainViewTest, AStoreLightsEachRedDot) {
    for (const std::string& module : buttons())
        if (const auto& warn = homeFeature(module).warn; warn && findModule(module)) EXPECT_TRUE(l_profile->canBeLit(*warn)) << module;
}

TEST_F(HomeMainViewTest, AFreePlaceInTheFormationCallsForAFreeHero) {
    auto* dot = seekNodeByName(open(HomeMainView{}), "FormationMain")->getChildren().back().get();
    const auto isCalled = [&](int64_t second, int index) {
        receive(GCBattleColumnListMessage{{{.index = 1, .heroUuid = 1}, {.index = index, .heroUuid = second}}});
        advance(0.6f);
        return dot->isVisible();
    };
    setRole(RoleProperty::LEVEL, 3);
    receive(GCHeroListMessage{1, {{.heroUUID = 1}}});
    EXPECT_FALSE(isCalled(0, 2)) << "there is nobody";
    receive(GCHeroAddMessage{{.heroUUID = 2}});
    EXPECT_TRUE(isCalled(0, 2));
    EXPECT_FALSE(isCalled(0, 3)) << "this place opens later";
    EXPECT_FALSE(isCalled(2, 2));
}

TEST_F(HomeMainViewTest, ThePlayersNumbersAreUpToDate) {
    auto* home = open(HomeMainView{});
    setRole(RoleProperty::LEVEL, 12);
    setRole(RoleProperty::SILVER, 250'000);
    advance(0.1f);
    EXPECT_EQ(home->Text_level->getString(), "Level 12");
    EXPECT_EQ(home->Ico_silver->Text_num->getString(), "250K");
}

struct HomeMainViewOnScreens : HomeMainViewTest, testing::WithParamInterface<ui::Size> {
    HomeMainViewOnScreens() : HomeMainViewTest(GetParam()) {}
};

TEST_P(HomeMainViewOnScreens, HasRoomForAllFeatures) {
    for (const std::string& module : buttons()) build(module);
    open(HomeMainView{});
    advance(0.5f);
    for (const std::string& fault : findFaults()) ADD_FAILURE() << fault;
}

INSTANTIATE_TEST_SUITE_P(, HomeMainViewOnScreens, testing::Values(ui::Size{960, 540}, ui::Size{1136, 640}, ui::Size{960, 720}));

}  // namespace
