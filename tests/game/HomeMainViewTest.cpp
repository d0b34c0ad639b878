#include "FormationMain.ui.h"
#include "GameTest.h"
#include "Gamefunc.tables.h"
#include "Globalyesorno.ui.h"
#include "HomeMainView.ui.h"
#include "IcoCapita.ui.h"
#include "Item.ui.h"
#include "NextStep.ui.h"
#include "Player.h"
#include "Raid.tables.h"
#include "Sight.h"
#include "SysSettingLayer.ui.h"
#include "TownStreet.ui.h"
#include "brimvale/homemain/model/House.h"
#include "engine/scene/Director.h"
#include "mvc/framework/NodeSearch.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "mvc/instance/command/Command.h"
#include "network/campaign.h"
#include "network/formation.h"
#include "network/hero.h"
#include "network/quest.h"
#include "profile/DailyCounter.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"

namespace {

class HomeMainViewTest : public GameTest {
protected:
    explicit HomeMainViewTest(ui::Size screen = {960, 540}) : GameTest(screen) {}

    static TownSite::Control* site(ui::Node* screen, const char* name) {
        return dynamic_cast<TownSite::Control*>(seekNodeByName(screen, name)->getParent());
    }
    void tellArenaOpensAt10() {
        GCGameFuncListMessage all;
        for (const int64_t id : gamefunc_GameFuncTemplateVO.getKeyList())
            all.funcs.push_back({.id = static_cast<int>(id), .conditions = {{.type = 1, .param = id == kGameFuncType::kArena ? 10 : 30}}});
        receive(all);
    }
};

TEST_F(HomeMainViewTest, AHouseIsDarkUntilItsLevelAndThenLeadsToItsFeature) {
    tellArenaOpensAt10();
    tap(seekNodeByName(open(HomeMainView{}), "fights"));
    auto* street = opened<TownStreet>();
    ASSERT_TRUE(street);
    EXPECT_EQ(street->Title->getString(), "Fights");
    EXPECT_EQ(site(street, "ArenaMain")->Text_lock->getString(), "Level 10");
    EXPECT_FALSE(site(street, "ArenaMain")->Img_sign->isVisible());
    tap(seekNodeByName(street, "ArenaMain"));
    EXPECT_EQ(floatingText(), "Role level 10 needed");
    EXPECT_FALSE(isOpen("ArenaMain"));

    receive(GCOpenNewFuncListMessage{.functions = {kGameFuncType::kArena}});
    EXPECT_TRUE(site(street, "ArenaMain")->Img_sign->isVisible());
    tap(seekNodeByName(street, "ArenaMain"));
    EXPECT_TRUE(isOpen("ArenaMain"));
}

TEST_F(HomeMainViewTest, TheTownLightsUpAsFeaturesOpen) {
    tellArenaOpensAt10();
    auto* home = open(HomeMainView{});
    EXPECT_FALSE(site(home, "fights")->Img_sign->isVisible());
    EXPECT_EQ(site(home, "fights")->Text_lock->getString(), "Level 10");
    receive(GCOpenNewFuncListMessage{.functions = {kGameFuncType::kArena}});
    EXPECT_TRUE(site(home, "fights")->Img_sign->isVisible());
}

TEST_F(HomeMainViewTest, AStoreLightsEachRedDot) {
    for (const House* house = housesAuto; house->module; ++house)
        EXPECT_TRUE(!house->dot || l_profile->canBeLit(*house->dot)) << house->module;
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

struct GoldenButtonTest : HomeMainViewTest {
    NextStep::Control* step = nullptr;

    void begin(int level) {
        tellArenaOpensAt10();
        receive(GCOpenNewFuncListMessage{.functions = {kGameFuncType::kBattleBtn}});
        receive(GCRaidDataMessage{1, {{.id = 1, .raids = {{.id = 101, .status = 1}}}}});
        receive(GCDailyDataInfoMessage{{{DailyCounter::SHOP_REFRESH}, {DailyCounter::VIP_DAILY_BONUS, 1}}});  // today's present was taken
        setRole(RoleProperty::LEVEL, level);
        setRole(RoleProperty::FOOD, 120);
        step = open(HomeMainView{})->Step;
    }
    std::string what() const {
        advance(0.6f);
        return step->Text_what->getString() + ", " + step->Text_where->getString();
    }
    void goAndComeBack() {
        press(step->Btn_step);
        advance(0.6f);
        for (const char* screen : {"QuestMainView", "FormationMain", "ArenaMain", "Globalbuyanduse"}) l_command->destoryModule(screen);
    }
    void tellQuest(int8_t status) { receive(GCMainQuestListMessage{{{.questID = 2001, .status = status}}}); }
};

TEST_F(GoldenButtonTest, ABeginnerIsLedToTheMapOfTheFirstChapter) {
    begin(1);
    tellQuest(2);
    EXPECT_EQ(what(), "To the next fight, " + raid_RaidTemplateVO.getName(101)) << "rewards can wait";
    tap(step->Btn_step);
    EXPECT_TRUE(isOpen("GL_WorldMap"));
}

TEST_F(GoldenButtonTest, RewardsComeFirstThenWhatIsNewThenTheNextFight) {
    begin(3);
    const std::string fight = "To the next fight, " + raid_RaidTemplateVO.getName(101);
    EXPECT_EQ(what(), fight);
    tellQuest(2);
    receive(GCHeroListMessage{1, {{.heroUUID = 1}, {.heroUUID = 2}}});
    receive(GCBattleColumnListMessage{{{.index = 1, .heroUuid = 1}, {.index = 2}}});
    receive(GCOpenNewFuncListMessage{.functions = {kGameFuncType::kArena}});
    EXPECT_EQ(what(), "Take what your quests earn, Quests");
    goAndComeBack();
    EXPECT_EQ(what(), "Fill your formation, Formation") << "he has seen his quests";
    goAndComeBack();
    EXPECT_EQ(what(), "Something new: Arena, You may enter now");
    goAndComeBack();
    EXPECT_EQ(what(), fight);
    tellQuest(1);
    what();
    tellQuest(2);
    EXPECT_EQ(what(), "Take what your quests earn, Quests") << "there is another reward";
}

TEST_F(GoldenButtonTest, WithoutFoodItTellsWhatElseThereIs) {
    begin(12);
    setRole(RoleProperty::FOOD, 2);
    EXPECT_EQ(what(), "Get ready, Formation");
    setRole(RoleProperty::GOLDOFGIFT, 100);
    EXPECT_EQ(what(), "Buy something to eat, Loaf of bread");
    receive(GCOpenNewFuncListMessage{.functions = {kGameFuncType::kArena}});
    setRole(RoleProperty::TOKEN, 30);
    goAndComeBack();
    EXPECT_EQ(what(), "Something new: Arena, You may enter now");
    goAndComeBack();
    EXPECT_EQ(what(), "To the next fight, Arena");
    setBag(Profile_Bag::PRIM, {{.templateId = 201, .count = 3}});
    EXPECT_EQ(what(), "Eat before you go on, Loaf of bread");
}

TEST_F(GoldenButtonTest, NobodyIsToldToEatForStagesThatWait) {
    begin(12);
    setRole(RoleProperty::FOOD, 2);
    setBag(Profile_Bag::PRIM, {{.templateId = 201, .count = 3}});
    const auto tellStage = [this](RaidState stage) { receive(GCRaidDataMessage{1, {{.id = 1, .raids = {stage}}}}); };
    EXPECT_EQ(what(), "Eat before you go on, Loaf of bread");
    tellStage({.id = 101, .status = 1, .dailyCount = 100});
    EXPECT_EQ(what(), "Get ready, Formation") << "there are no fights left today";
    tellStage({.id = 101, .status = 2});
    EXPECT_EQ(what(), "Get ready, Formation") << "all is won";
}

TEST_F(HomeMainViewTest, ThePlayersNumbersAreUpToDate) {
    auto* home = open(HomeMainView{});
    setRole(RoleProperty::LEVEL, 12);
    setRole(RoleProperty::SILVER, 250'000);
    advance(0.1f);
    EXPECT_EQ(home->Text_level->getString(), "Level 12");
    EXPECT_EQ(home->Ico_silver->Text_num->getString(), "250K");
}

TEST_F(HomeMainViewTest, AtTheOwnHeadOneSetsTheSoundAndLeaves) {
    tap(open(HomeMainView{})->Item_head->itemimg);
    auto* settings = opened<SysSettingLayer>();
    ASSERT_TRUE(settings);
    for (const bool on : {false, true}) {
        for (auto* check : {settings->Check_music, settings->Check_effects, settings->Check_gold}) tap(check);
        EXPECT_EQ(l_soundMananegr->isBackgroundOn(), on);
        EXPECT_EQ(l_soundMananegr->isEffectOn(), on);
        EXPECT_EQ(l_soundMananegr->isShowConstConfirm(), on);
    }
    tap(settings->Btn_leave);
    tap(opened<Globalyesorno>()->Button_yes);
    advance(0.1f);
    EXPECT_EQ(ui::director().runningScene()->getName().text(), "LoginScene");
}

TEST_F(HomeMainViewTest, TheBackKeyLeadsOutOfTheGameOnlyAtHome) {
    open("HomeMainView");
    const auto asksWhenBackIsPressed = [] {
        ui::director().sendAppEvent(ui::Director::AppEvent::back);
        const bool asks = isOpen(Globalyesorno::module);
        l_command->destoryModule(Globalyesorno::module);
        return asks;
    };
    for (const std::string module : {"ChatMainView", "TalkMain", "PlayerLevelUp", "Globalstar"}) {
        open(module, ModuleControl::sampleOf(module));
        EXPECT_FALSE(asksWhenBackIsPressed()) << "over " << module;
        l_command->destoryModule(module);
    }
    open("AlertTxt", ModuleControl::sampleOf("AlertTxt"));
    EXPECT_TRUE(asksWhenBackIsPressed()) << "a message only floats by";
}

struct HomeMainViewOnScreens : HomeMainViewTest, testing::WithParamInterface<ui::Size> {
    HomeMainViewOnScreens() : HomeMainViewTest(GetParam()) {}
};

TEST_P(HomeMainViewOnScreens, HasRoomForAllPlaces) {
    for (const bool isGrown : {false, true}) {
        if (isGrown)
            for (const House* house = housesAuto; house->module; ++house)
                if (house->function) receive(GCOpenNewFuncListMessage{.functions = {house->function}});
        showScene();
        open(HomeMainView{});
        advance(0.7f);
        for (const std::string& fault : findFaults()) ADD_FAILURE() << fault;
        for (int district = 0; district < 5; ++district) {
            showScene();
            open(TownStreet{district});
            advance(0.7f);
            for (const std::string& fault : findFaults()) ADD_FAILURE() << "district " << district << ": " << fault;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(, HomeMainViewOnScreens, testing::Values(ui::Size{960, 540}, ui::Size{1136, 640}, ui::Size{960, 720}));

}  // namespace
