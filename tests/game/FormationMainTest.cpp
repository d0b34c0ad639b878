#include <climits>

#include "ArenaMain.ui.h"
#include "FormationMain.ui.h"
#include "GlobalHeadUP.ui.h"
#include "Item.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "base/Services.h"
#include "brimvale/hero/model/HeroModel.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "network/battle.h"
#include "profile/Profile.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"

struct FormationMainTest : GameTest {
    FormationMainTest() {
        setRole(RoleProperty::LEVEL, 12);
        receive(GCHeroListMessage{4, {hero(61009, 1), hero(61001, 5), hero(61002, 4), hero(1001, 2, true)}});
        receive(GCBattleFormationPanelMessage{1, {{.formationId = 1, .level = 1, .columnIndexs = {1, 0, 2, 3, 0, 4, 5, 0, 6}}}});
        team = open(FormationMain{});
        line(1001, 61001);
    }
    // Heroes have the numbers of their templates here.
    static HeroRecord hero(int id, int quality, bool leader = false) {
        return {.heroUUID = id, .leader = leader, .heroTempID = id, .quality = quality};
    }
    void line(int64_t first, int64_t second) {
        receive(GCBattleColumnListMessage{
            {{.index = 1, .heroUuid = first}, {.index = 2, .heroUuid = second}, {.index = 3}, {.index = 4}, {.index = 5}, {.index = 6}}});
    }
    static void tapNow(ui::Node* widget) {  // not waiting for the server
        l_loadingView->removeLoading();
        tap(widget);
    }
    void tapPlace(int place) { tapNow(team->Cell_[place - 1]->Panel_place); }
    void tapHero(size_t place) { tapNow(cells<FormationHero>(team).at(place)->Item_hero->itemimg); }
    void tapFormation(size_t place) { tapNow(cells<FormationChoice>(team).at(place)->Img_ground); }
    std::string nameAt(int place) const { return team->Cell_[place - 1]->Txt_name->getString(); }

    FormationMainControl* team;
};

TEST_F(FormationMainTest, HeroesStandWhereTheServerSays) {
    EXPECT_TRUE(sent(CG_BATTLE_FORMATION{}));
    EXPECT_EQ(nameAt(3), "Bram Thorne");
    tapHero(3);
    EXPECT_TRUE(sent(CG_CHANGE_COLUMN_HERO{61009, 1, 4})) << "the first place that is free";
    tapPlace(1);
    tapPlace(3);
    EXPECT_TRUE(sent(CG_CHANGE_BATTLE_FORMATION{1, {2, 0, 1, 3, 0, 4, 5, 0, 6}}));
    tapPlace(3);
    tapHero(2);
    EXPECT_TRUE(sent(CG_CHANGE_COLUMN_HERO{61002, 1, 3})) << "in another's place";
    tapPlace(3);
    tap(team->Cell_[2]->Btn_leave);
    EXPECT_TRUE(sent(CG_CHANGE_COLUMN_HERO{0, 1, 3}));
    EXPECT_EQ(nameAt(3), "Bram Thorne") << "the server has not agreed to anything";
    EXPECT_EQ(nameAt(4), "Free place");

    line(1001, 61009);
    EXPECT_EQ(nameAt(3), "Old Perrin");
    receive(GCBattleFormationListMessage{{.formationId = 1, .level = 1, .columnIndexs = {2, 0, 1, 3, 0, 4, 5, 0, 6}}});
    EXPECT_EQ(nameAt(1), "Old Perrin");
    tapPlace(3);
    EXPECT_FALSE(team->Cell_[2]->Btn_leave->isVisible()) << "the player himself always fights";
}

TEST_F(FormationMainTest, WhatIsLockedSaysWhenItOpens) {
    EXPECT_EQ(nameAt(7), "Level 18");
    tapPlace(7);
    EXPECT_EQ(floatingText(), "This place opens at level 18.");
    setRole(RoleProperty::LEVEL, 18);
    EXPECT_EQ(nameAt(7), "Free place");

    tapFormation(1);
    EXPECT_EQ(floatingText(), "Arrowhead opens at level 10.");
    receive(GCBattleFormationListMessage{{.formationId = 2, .level = 1, .columnIndexs = {0, 1, 0, 2, 3, 4, 5, 0, 6}}});
    tapFormation(1);
    EXPECT_TRUE(sent(CG_BATTLE_FORMATION_ENABLE{2}));
    receive(GCBattleFormationEnabledMessage{2});
    EXPECT_EQ(nameAt(4), "Bram Thorne");
    EXPECT_FALSE(team->Cell_[0]->isVisible());
    tapFormation(1);
    EXPECT_FALSE(sent(CG_BATTLE_FORMATION_ENABLE{2})) << "it is in use, so that no answer would come";
}

TEST_F(FormationMainTest, TheBestTakeTheFreePlaces) {
    tapNow(team->Btn_best);
    EXPECT_TRUE(sent(CG_CHANGE_COLUMN_HERO{61002, 1, 4}));
    EXPECT_TRUE(sent(CG_CHANGE_COLUMN_HERO{61009, 1, 6}));
    receive(GCBattleColumnListMessage{{{.index = 1, .heroUuid = 1001},
                                       {.index = 2, .heroUuid = 61001},
                                       {.index = 3, .heroUuid = 61002},
                                       {.index = 4, .heroUuid = 61009}}});
    EXPECT_FALSE(team->Btn_best->isVisible()) << "nobody waits any more";
}

TEST_F(FormationMainTest, WhoIsStrongerTakesThePlaceOfTheWeakestButNeverThePlayers) {
    constexpr int attack = 301;
    setRole(RoleProperty::LEVEL, 7);  // for three places
    const auto know = [&](int64_t hero, int value) {
        receive(GCPropertyChangedNumberMessage{.roleType = 2, .roleUUID = hero, .properties = {{attack, value}}});
    };
    receive(GCBattleColumnListMessage{{{.index = 1, .heroUuid = 1001}, {.index = 2, .heroUuid = 61001}, {.index = 3, .heroUuid = 61002}}});
    for (const auto& [hero, value] : {std::pair(1001, 1), {61001, 90}, {61002, 50}, {61009, 50}}) know(hero, value);
    team = open(FormationMain{});
    EXPECT_FALSE(team->Btn_best->isVisible()) << "he is as strong, no more";
    know(61009, 60);
    team = open(FormationMain{});
    tapNow(team->Btn_best);
    EXPECT_TRUE(sent(CG_CHANGE_COLUMN_HERO{61009, 1, 4}));
    EXPECT_FALSE(sent(CG_CHANGE_COLUMN_HERO{61009, 1, 1}));
}

TEST_F(FormationMainTest, OddTeamsAreShownAsFarAsTheyMakeSense) {
    tapPlace(3);
    receive(GCHeroDeleteMessage{61001});
    line(1001, 77);
    EXPECT_EQ(nameAt(3), "Free place");
    EXPECT_EQ(cells<FormationHero>(team).size(), 3);
    for (const std::vector<int>& columns : {std::vector<int>{}, {INT_MAX, -1, INT_MIN, 99}, std::vector<int>(20, 1)}) {
        receive(GCBattleFormationListMessage{{.formationId = 1, .columnIndexs = columns}});
        tapHero(2);
        tapHero(0);
    }
    receive(GCBattleFormationEnabledMessage{-7});
    tapHero(2);
    tapHero(0);
    tapNow(team->Node_BtnBack->Btn_back);
    line(0, 0);
}

TEST_F(FormationMainTest, TheBestHeroesComeFirst) {
    std::vector<int64_t> ids;
    for (const auto& hero : HeroModel::sortHeroList(l_profile->hero->heroList)) ids.push_back(hero.heroUUID);
    EXPECT_EQ(ids, (std::vector<int64_t>{1001, 61001, 61002, 61009}));
}

TEST_F(PracticeTest, TheTeamThatThePlayerSetsUpFights) {
    enter();
    auto* arena = GameTest::open(ArenaMain{});
    const auto shown = [&] { return arena->Text_ZhanLi->getString(); };
    ASSERT_TRUE(comes([&] { return !shown().empty() && !l_loadingView->isLoading(); }));
    const auto before = shown();
    tap(arena->btn_buzhen);
    auto* team = opened<FormationMain>();
    ASSERT_TRUE(comes([] { return !l_loadingView->isLoading(); }));
    team->List_heroes->jumpToPercentVertical(15);
    tap(cells<FormationHero>(team).at(4)->Item_hero->itemimg);
    EXPECT_TRUE(comes([&] { return shown() > before; })) << "the arena stays open beneath and knows the new power";
    const auto hero = l_profile->formation->getHeroByIndex(5);
    ASSERT_TRUE(hero);

    std::vector<BattleUnit> units;
    on(GC_BATTLE_VS_INFO, [&](auto& info) { units = info.attackerAndDefender[0].battleUnits; });
    send(CG_START_DUEL{1LL << 62});
    EXPECT_TRUE(comes([&] { return !units.empty(); }));
    EXPECT_EQ(units.size(), 5);
    EXPECT_EQ(units.back().heroTemplateId, l_profile->hero->getHeroDataByUUID(hero->heroUuid)->heroTempID);
    Profile_Battle::destoryModule();
}
