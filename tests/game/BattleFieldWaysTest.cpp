#include <algorithm>

#include "AllianceMainViewout.ui.h"
#include "BattleView.ui.h"
#include "Bf_Atest.ui.h"
#include "Bf_Fz.ui.h"
#include "Bf_log.ui.h"
#include "Bf_main.ui.h"
#include "Bf_playerInfo.ui.h"
#include "Globalyesorno.ui.h"
#include "LineUp.ui.h"
#include "MapPlace.ui.h"
#include "PracticeTest.h"
#include "WeaponDepot.ui.h"
#include "engine/scene/Director.h"
#include "mvc/framework/NodeSearch.h"
#include "mvc/instance/view/LayeredScene.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_BattleField.h"
#include "profile/Profile_Character.h"

namespace {

// The screens of the guild battlefield.
struct BattleFieldScreens : GameTest {
    Profile_BattleField& field = *l_profile->battlefield;

    void stand(int x, int y) { receive(GCUpdatePlayerInfoMessage{{.charId = 5, .positionX = x, .positionY = y, .guildId = 9}}); }
    static Bf_placeControl* placeOf(Bf_mainControl* map, const std::string& name) {
        for (auto* place : map->Node_place)
            if (place->Node_holder->isVisible() && place->Node_holder->Text_name->getString() == name) return place;
        return nullptr;
    }
};

TEST_F(BattleFieldScreens, TheViewFollowsThePlayerAndKeepsToTheMap) {
    auto* map = open(Bf_main{});
    stand(0, 1);
    EXPECT_TRUE(sent(CG_ENTER_MAP{2, 2})) << "the lower left corner";
    press(map->Btn_west);
    press(map->Btn_south);
    EXPECT_TRUE(sent(CG_ENTER_MAP{2, 2}));
    press(map->Btn_east);
    EXPECT_TRUE(sent(CG_ENTER_MAP{5, 2}));
    stand(0, 1);
    EXPECT_FALSE(sent(CG_ENTER_MAP{5, 2})) << "a server may tell it with each map";
    ui::director().pushScene(new LayeredScene("BattleScene"));
    advance(0.1f);
    ui::director().popScene();
    advance(0.1f);
    stand(0, 1);
    EXPECT_TRUE(sent(CG_ENTER_MAP{5, 2})) << "he hasn't moved and may look elsewhere, but a fight may have changed the map";
    stand(15, 12);
    EXPECT_TRUE(sent(CG_ENTER_MAP{14, 11}));
    field.setJumpLocation(1, 2);
    field.setIsJump(true);
    receive(GCEnterMapInfoMessage{});
    EXPECT_TRUE(sent(CG_ENTER_MAP{2, 2})) << "where an attacker was found";
}

TEST_F(BattleFieldScreens, OnlyOthersAreAttackedAndOnlyFreePlacesTaken) {
    auto* map = open(Bf_main{});
    stand(5, 4);
    receive(GCEnterMapInfoMessage{.player = {{.charId = 5, .name = "Ann", .icon = 61001, .positionX = 5, .positionY = 4, .guildId = 9},
                                             {.charId = 6, .name = "Mate", .icon = 61001, .positionX = 4, .positionY = 4, .guildId = 9},
                                             {.charId = 7, .name = "Foe", .icon = 61001, .positionX = 5, .positionY = 5, .guildId = 8}},
                                  .alliance = {{.guildId = 8, .allianceName = "Foes", .positionX = 4, .positionY = 5}}});
    press(placeOf(map, "Mate")->Node_holder);
    EXPECT_FALSE(opened<Bf_playerInfo>()->Button_yes->isVisible());
    press(opened<Bf_playerInfo>()->Button_no);
    press(placeOf(map, "Foe")->Node_holder);
    press(opened<Bf_playerInfo>()->Button_yes);
    EXPECT_TRUE(sent(CG_ATTACK_TARGET_POSITION{1, 0, 7, 0}));
    receive(GCFailedMsgMessage{});
    press(placeOf(map, "Foes")->Node_holder);
    EXPECT_TRUE(sent(CG_GET_ALLIANCE_DETAIL{8}));
    press(opened<Bf_guildInfo>()->Button_yes);
    EXPECT_TRUE(sent(CG_ATTACK_TARGET_POSITION{2, 0, 8, 0}));

    auto* free = map->Node_place[0]->Img_free;
    press(free);
    EXPECT_EQ(floatingText(), l_lang->getText("Bf_placeLogic1")) << "no moves left";
    receive(GCBattleFieldPanelInfoMessage{.moveToken = 2});
    press(free);
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_MOVE_GROUND{1, 3, 5}));
}

TEST_F(BattleFieldScreens, HoldingsAndSkillsArePaidFromWhatThereIs) {
    auto* holdings = open(Bf_Fz{});
    receive(GCGetDevelopListMessage{{{.id = 102, .level = 2, .developType = 1}, {.id = 504, .level = 4, .developType = 5}}});
    receive(GCGetSkillsListMessage{{{.id = 101, .level = 1, .exp = 450, .skillType = 1}, {.id = 210, .level = 10, .skillType = 2}}});
    EXPECT_FALSE(cells<Bf_FzCell>(holdings).at(4)->Btn_raise->isVisible()) << "the highest level";
    press(cells<Bf_FzCell>(holdings).at(0)->Btn_raise);
    EXPECT_EQ(floatingText(), l_lang->getText("Bf_FzLogic4"));
    receive(GCBattleFieldPanelInfoMessage{.warStore = 300, .soldierPay = 400});
    press(cells<Bf_FzCell>(holdings).at(0)->Btn_raise);
    EXPECT_TRUE(sent(CG_ALLIANCE_DEVELOP_LEVEL_UP{102}));

    press(holdings->Btn_close);
    auto* skills = open(Bf_Fz2{});
    EXPECT_FALSE(cells<Bf_FzCell>(skills).at(1)->Btn_raise->isVisible());
    press(cells<Bf_FzCell>(skills).at(0)->Btn_raise);
    EXPECT_TRUE(sent(CG_ALLIANCE_SKILLS_LEVEL_UP{101, 50})) << "no more than is needed";
}

struct BattleFieldWays : PracticeTest {
    Profile_BattleField& field = *l_profile->battlefield;

    void winFight() {
        ASSERT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
        press(opened<BattleView>()->Btn_skip);
        ASSERT_TRUE(comes([] { return isOpen("BattleResult"); })) << practice.log();
    }
};

TEST_F(BattleFieldWays, APlayerMovesFightsAndDevelops) {
    enter();
    tap(seekNodeByName(GameTest::open(AllianceMainViewout{}), "Button_lianmengzhanchang"));
    auto* map = opened<Bf_main>();
    ASSERT_TRUE(map);
    ASSERT_TRUE(comes([&] { return field.getMapData().player.size() > 5 && field.getSelfData().charId; })) << practice.log();
    const auto before = field.getLocation();
    const int moves = field.getResourceData().moveToken;
    Bf_placeControl* free = nullptr;
    for (auto* place : map->Node_place)
        if (place->Img_free->isVisible()) free = place;
    ASSERT_TRUE(free);
    press(free->Img_free);
    tap(opened<Globalyesorno>()->Button_yes);
    ASSERT_TRUE(comes([&] { return field.getLocation().x != before.x || field.getLocation().y != before.y; })) << practice.log();
    EXPECT_EQ(field.getResourceData().moveToken, moves - 1);

    auto* guild = GameTest::open(Bf_Fz{});
    ASSERT_TRUE(comes([&] { return field.getDevelopDataByType(1).level == 1; }));
    press(cells<Bf_FzCell>(guild).at(0)->Btn_raise);
    EXPECT_TRUE(comes([&] { return field.getDevelopDataByType(1).level == 2; })) << practice.log();
    press(guild->Btn_close);

    auto* depot = GameTest::open(WeaponDepot{});
    press(cells<WeaponDepotCell>(depot).at(0)->Btn_build);
    EXPECT_TRUE(comes([&] { return field.getWeaponDataById(1).level == 1; })) << practice.log();

    auto* log = GameTest::open(Bf_log{});
    ASSERT_TRUE(comes([&] { return !cells<Bf_logCell>(log).empty(); })) << practice.log();
    advance(1);
    EXPECT_FALSE(field.getNewRecordData()) << "he sees it";
    const std::string attacker = cells<Bf_logCell>(log).at(0)->Text_name->getString();
    press(cells<Bf_logCell>(log).at(0)->Btn_find);
    EXPECT_FALSE(isOpen("Bf_log"));
    EXPECT_TRUE(comes([&] { return BattleFieldScreens::placeOf(map, attacker); })) << "the map shows where he is";

    const auto& foes = field.getMapData().player;
    const auto foe = std::ranges::find_if(foes, [&](auto& one) { return one.guildId != field.getSelfData().guildId; });
    ASSERT_NE(foe, foes.end());
    const int food = field.getResourceData().food;
    press(GameTest::open(Bf_playerInfo{*foe})->Button_yes);
    winFight();
    EXPECT_LT(field.getResourceData().food, food);
}

TEST_F(BattleFieldWays, ADrillIsCounted) {
    enter();
    auto* trials = GameTest::open(Bf_Atest{});
    ASSERT_TRUE(comes([&] { return !field.getShiLianData().empty(); })) << practice.log();
    const int drills = l_profile->character->getBattleFieldYanWu().curCount;
    press(trials->Node_players->Btn_fight);
    winFight();
    EXPECT_EQ(l_profile->character->getBattleFieldYanWu().curCount, drills - 1);
}

TEST_F(BattleFieldWays, AWeaponThatWasBuiltWhileTheConnectionBrokeIsThere) {
    enter();
    auto* depot = GameTest::open(WeaponDepot{});
    practice.obey("cut GC_WEAPON_DEPOT_ASSEMBLE_UPDATE");
    press(cells<WeaponDepotCell>(depot).at(0)->Btn_build);
    ASSERT_TRUE(comes([] { return !isInGame() && isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return isInGame() && field.getWeaponDataById(1).level == 1; })) << practice.log();
}

}  // namespace
