/*
 * Tests the weapon hub and the windows around it: the choice of hero, the lists for putting
 * weapons on, details, refining rewards, titles and ranks. WeaponHubTest sets up three heroes
 * once; a test then gives weapons with own(), says who fights with which with wear(), and opens a
 * window. Many checks rest on the index that a weapon gets from its order in own(), since requests
 * name it by that. The last case puts on a weapon with a practice server that answers and compares
 * battle power.
 */
#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "WeaponMain.ui.h"
#include "WeaponMainView.ui.h"
#include "WeaponMainViewdetail.ui.h"
#include "WeaponPicture.ui.h"
#include "WeaponRankView.ui.h"
#include "Weaponchenghao.ui.h"
#include "Weaponjiangli.ui.h"
#include "Weaponsalelist.ui.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "engine/widget/ListView.h"
#include "mvc/framework/SignalListener.h"
#include "network/formation.h"
#include "network/godWeapon.h"
#include "network/hero.h"
#include "network/item.h"
#include "network/quest.h"
#include "network/rankHall.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Weapon.h"

namespace {

// It is a SignalListener so that a test can catch the choice that the weapon list announces by
// signal instead of sending it.
struct WeaponHubTest : GameTest, SignalListener {
    static constexpr int64_t leader = 1, bram = 2, weaponless = 3;
    // Swords are for the leader and hammers for bram. worn and bag are the two sides of a
    // CG_MOVE_ITEM: from bag to worn puts a weapon on, the other way takes it off.
    static constexpr int sword = 50000, hammer = 50100, worn = 10, bag = Profile_Bag::WEAPON;
    using P = HeroProperty;
    using GameTest::open;

    // Level 60 is below the 110 that weapons of quality 9 ask for; some tests count on that.
    WeaponHubTest() {
        receive(GCHeroListMessage{3,
                                  {{.heroUUID = leader, .leader = true, .heroTempID = 1001, .intProperties = {{P::level, 60}}},
                                   {.heroUUID = bram, .heroTempID = 61001, .intProperties = {{P::level, 60}}},
                                   {.heroUUID = weaponless, .heroTempID = 61009}}});
    }
    void own(std::vector<BagItem> weapons) { setBag(bag, std::move(weapons)); }
    // Puts the leader in place 1 and bram in place 2 of the battle column. The weared flag of an
    // item is separate, and a test sets it in own().
    void wear(const std::string& leaders, const std::string& brams = "") {
        receive(GCBattleColumnListMessage{
            {{.index = 1, .heroUuid = leader, .godWeaponUuid = leaders}, {.index = 2, .heroUuid = bram, .godWeaponUuid = brams}}});
    }
    // Icons lie in order of quality from 1, so quality 3 is cell 2. Static, so that the
    // PracticeTest case below can use it too.
    static void tapIcon(ui::Node* screen, int quality) { press(cells<WeaponIcon>(screen).at(quality - 1)->weapon->itemimg); }
};

TEST_F(WeaponHubTest, HeroesWhoCanWearWeaponsAreShownOneByOne) {
    own({{.uuid = "dark", .templateId = hammer + 7, .quality = 7, .weared = true}});
    wear("", "dark");
    auto* hub = open(WeaponMain{});
    // Reads the cell anew each time, as turning to another hero may fill the hub again.
    const auto picture = [&] { return cells<WeaponPicture>(hub).at(0)->Text_weaponname->getString(); };
    // The leader is the first hero, so there is no way back from him, and bram is the last who can
    // wear weapons.
    EXPECT_FALSE(hub->Button_145->isVisible());
    EXPECT_EQ(picture(), "");
    press(hub->Button_146);
    EXPECT_EQ(picture(), "Old Thunder");
    EXPECT_TRUE(hub->Node_1->isVisible()) << "dark gold weapons have pages of their own";
    EXPECT_FALSE(hub->Button_146->isVisible()) << "the third hero can't wear any";
    // Back at the leader, who wears nothing, the hub has to return from the dark gold layout to
    // the common one.
    press(hub->Button_145);
    EXPECT_TRUE(hub->Node_2->isVisible());
}

TEST_F(WeaponHubTest, WhoOwnsNoWeaponIsToldWhereToGetOne) {
    wear("");
    // Opens the hub again for each question, so the advice is worked out from the bag as it is
    // then.
    const auto advice = [this] { return cells<WeaponMainView>(open(WeaponMain{})).at(0)->Text_no1->getString(); };
    EXPECT_EQ(advice(), l_lang->getText("WeaponMainViewLogic1"));
    // A hammer doesn't help the leader, so he is advised as if the bag were empty; a sword that he
    // could wear changes the text.
    own({{.uuid = "a", .templateId = hammer, .quality = 1}});
    EXPECT_EQ(advice(), l_lang->getText("WeaponMainViewLogic1")) << "that is for others";
    own({{.uuid = "a", .templateId = sword + 1, .quality = 1}});
    EXPECT_EQ(advice(), l_lang->getText("WeaponMainViewLogic0"));
}

TEST_F(WeaponHubTest, ABetterWeaponInTheBagIsTold) {
    setOpenFuncs({kGameFuncType::kWeapon});
    setSwitches({kSysFuncTypeSwitch::WEAPON});
    const auto isLit = [] { return l_profile->isLit(kHomeFuncWarnType::kGodWeapon); };
    // The spare weapon has the same quality as the worn one, and equal is not better. With quality
    // 4 against 3 the light comes on.
    own({{.uuid = "a", .templateId = sword + 3, .quality = 3, .weared = true}, {.uuid = "b", .templateId = sword + 3, .quality = 3}});
    wear("a");
    EXPECT_FALSE(isLit());
    own({{.uuid = "a", .templateId = sword + 3, .quality = 3, .weared = true}, {.uuid = "b", .templateId = sword + 4, .quality = 4}});
    EXPECT_TRUE(isLit());
    // The same bag, but now the better weapon is worn: the light must follow the battle column as
    // well as the bag.
    wear("b");
    EXPECT_FALSE(isLit());
    own({{.uuid = "b", .templateId = sword + 4, .quality = 4, .weared = true}, {.uuid = "c", .templateId = sword + 9, .quality = 9}});
    EXPECT_FALSE(isLit()) << "he can't wear it before level 110";
}

TEST_F(WeaponHubTest, OnlyTheRightHeroesPutWeaponsOn) {
    own({{.uuid = "best", .templateId = sword + 3, .quality = 3}, {.uuid = "far", .templateId = sword + 9, .quality = 9}});
    wear("");
    auto* hub = open(WeaponMain{});
    // Cell 3 stands for quality 4, and the bag has just 3 and 9.
    EXPECT_TRUE(cells<WeaponIcon>(hub).at(3)->Panel_5->isVisible()) << "he has none of these";
    tapIcon(hub, 9);
    EXPECT_EQ(floatingText(), "A hero needs level 110 for this weapon.");
    // Now the column has bram alone. The leader is still the hero shown, but he has no place in
    // which to wear a weapon.
    receive(GCBattleColumnListMessage{{{.index = 1, .heroUuid = bram}}});
    tapIcon(hub, 3);
    EXPECT_FALSE(isOpen("Weaponsalelist")) << "he doesn't fight";
    wear("");
    tapIcon(hub, 3);
    press(cells<WeaponsalelistCell>(opened<Weaponsalelist>()).at(0)->Button_16);
    // Index 1 of the bag goes to place 1, the leader's place in the column.
    EXPECT_TRUE(sent(CG_MOVE_ITEM{bag, 1, worn, 1, 1}));
    EXPECT_FALSE(isOpen("Weaponsalelist"));
}

TEST_F(WeaponHubTest, TheOwnWeaponComesFirstThenTheRichest) {
    // Three rows count for more than any score here: "rich" has score 1 and still comes before
    // those with 9 and 10.
    const std::string three = R"({"gwSlots":{"prop":[[1,0,20],[1,0,20],[1,0,20]]}})";
    // The expected order is own, rich, better, poor. "other kind" has another template and is left
    // out, which makes 4 rows.
    own({{.uuid = "poor", .templateId = sword + 3, .quality = 3, .score = 9},
         {.uuid = "better", .templateId = sword + 3, .quality = 3, .score = 10},
         {.uuid = "rich", .templateId = sword + 3, .quality = 3, .score = 1, .extraInfo = three},
         {.uuid = "own", .templateId = sword + 3, .quality = 3, .weared = true},
         {.uuid = "other kind", .templateId = sword + 4, .quality = 4}});
    wear("own");
    auto* list = open(Weaponsalelist{sword + 3, leader});
    // Putting a weapon on closes the list, so it is opened again for the next check.
    const auto putOn = [&](int place) {
        press(cells<WeaponsalelistCell>(list).at(place)->Button_16);
        list = open(Weaponsalelist{sword + 3, leader});
    };
    EXPECT_EQ(cells<WeaponsalelistCell>(list).size(), 4);
    EXPECT_EQ(cells<WeaponsalelistCell>(list).at(1)->Text_exp_value->getString(), "3");
    // Row 2 is "better", at index 2: without rows the score decides, 10 before 9.
    putOn(2);
    EXPECT_TRUE(sent(CG_MOVE_ITEM{bag, 2, worn, 1, 1}));
    // On the weapon he wears the same button takes it off, so the move goes from worn to bag.
    putOn(0);
    EXPECT_TRUE(sent(CG_MOVE_ITEM{worn, 4, bag, 1, 1}));
    // Hides the weapon in use. The rows move up, and row 0 is now "rich" at index 3.
    press(list->CheckBox_1);
    EXPECT_EQ(cells<WeaponsalelistCell>(list).size(), 3);
    putOn(0);
    EXPECT_TRUE(sent(CG_MOVE_ITEM{bag, 3, worn, 1, 1}));
}

TEST_F(WeaponHubTest, ThePlayerChoosesForAPlaceOfTheAtlas) {
    AtlasChoice choice{};
    on(g_signal_godweapon_atlas_slot_operation, [&](auto& made) { choice = made; });
    own({{.uuid = "star 1", .templateId = sword + 9, .quality = 9, .starLv = 1},
         {.uuid = "star 2", .templateId = sword + 9, .quality = 9, .starLv = 2},
         {.uuid = "elsewhere", .templateId = sword + 9, .quality = 9},
         {.uuid = "here", .templateId = sword + 9, .quality = 9},
         {.uuid = "too simple", .templateId = sword + 8, .quality = 8}});
    // Slots name weapons by index: 4 is "here", in place 1 of atlas 1, and 3 is "elsewhere", in
    // atlas 2.
    receive(GCUpdateGodWeaponAtlasInfoMessage{{{.atlasId = 1, .slot = {-1, 4}}, {.atlasId = 2, .slot = {3}}}});
    // No atlas page is open in this test, so the current atlas has to be set by hand for the list.
    l_profile->weapon->weapon_atlas_curatlasId = 1;
    const auto choose = [&](int place) {
        auto* cell = cells<WeaponsalelistCell>(open(Weaponsalelist{.isAtlas = true, .slotIndex = 1})).at(place);
        // Cleared first, so that a row without a button gives an empty uuid and not the one chosen
        // before.
        choice = {};
        if (cell->Button_16->isVisible()) press(cell->Button_16);
        return choice.weapondata.uuid;
    };
    EXPECT_EQ(choose(0), "here");
    // "here" already lies in the place that is asked about, so choosing it means taking it out.
    EXPECT_FALSE(choice.isup);
    EXPECT_EQ(choose(1), "") << "it rests in another atlas";
    // Free weapons come after those that rest in an atlas, the one with more stars first.
    EXPECT_EQ(choose(2), "star 2");
    EXPECT_TRUE(choice.isup);
    EXPECT_EQ(choice.slotIndex, 1);
}

TEST_F(WeaponHubTest, ADetailLeadsToThePagesOfItsWeaponAlsoOverAnOpenHub) {
    own({{.uuid = "a", .templateId = sword + 3, .quality = 3, .weared = true, .score = 4500},
         {.uuid = "b", .templateId = hammer + 2, .quality = 2}});
    wear("a");
    // Moves the hub on to bram first, so the detail of the leader's sword opens above a hub that
    // shows someone else.
    press(open(WeaponMain{})->Button_146);
    auto* detail = open(WeaponMainViewdetail{"a"});
    EXPECT_EQ(detail->Text_score->getString(), "4500");
    press(detail->Button_down);
    EXPECT_TRUE(sent(CG_MOVE_ITEM{worn, 1, bag, 1, 0}));
    EXPECT_EQ(cells<WeaponMainViewdetlianhua>(detail).at(0)->Text_att[7]->getString(), "Opens at stage 5");
    // Leads to the hub, which must leave bram and turn to the weapon of the detail.
    press(cells<WeaponMainViewdetAtt>(detail).at(0)->Button_68);
    auto* hub = opened<WeaponMain>();
    EXPECT_FALSE(hub->Button_weapon->isVisible()) << "it is about one weapon, whoever wears it";

    // Index 1 is the weapon that both windows are about; neither may go on without it.
    receive(GCRemoveItemMessage{.bagId = bag, .index = 1});
    EXPECT_FALSE(isOpen("WeaponMain")) << "the weapon is gone";
    EXPECT_FALSE(isOpen("WeaponMainViewdetail"));
}

TEST_F(WeaponHubTest, AKindOfWeaponHasADetailToo) {
    // Only a template id is given, so there is no weapon to take off, raise or show rows of. Who
    // could wear it is still told, the player first.
    auto* detail = open(WeaponMainViewdetail{.tid = sword + 3});
    EXPECT_FALSE(detail->Button_down->isVisible());
    EXPECT_FALSE(cells<WeaponMainViewdetAtt>(detail).at(0)->Button_68->isVisible());
    EXPECT_TRUE(cells<WeaponMainViewdetlianhua>(detail).empty());
    EXPECT_TRUE(cells<WeaponMainViewdetuers>(detail).at(0)->Text_attnum1_Copy->getString().starts_with("You, "));
}

TEST_F(WeaponHubTest, RefiningIsRewardedDayByDay) {
    // Lit by hand, to see below that it stays while a reward is open and goes out after the last
    // one.
    l_profile->weapon->weapon_jiangli_dot = true;
    auto* rewards = open(Weaponjiangli{});
    EXPECT_TRUE(sent(CG_DAILY_ACHIEVEMENT_BONUS_INFO{1}));
    // The first number says which bonus the answer is about. The window asked for 1, so this
    // answer about 2 must not unlock anything, however high its 500 is.
    receive(GCDailyAchievementBonusInfoMessage{2, 500});
    const auto rows = [&] { return cells<QuestRow>(rewards); };
    EXPECT_FALSE(rows().at(0)->Button_get->isVisible()) << "that was about something else";

    // With 21 reached and reward 1 taken, reward 2 can be fetched. The taken one moves to the end
    // of the four rows, so row 0 is now reward 2.
    receive(GCDailyAchievementBonusInfoMessage{1, 21, {1}});
    EXPECT_TRUE(l_profile->weapon->weapon_jiangli_dot);
    EXPECT_TRUE(rows().at(3)->Img_taken->isVisible()) << "what was taken comes last";
    press(rows().at(0)->Button_get);
    EXPECT_TRUE(sent(CG_DAILY_ACHIEVEMENT_BONUS_INFO_DRAW{1, 2}));
    // Both rewards within reach of 21 are taken, so the light goes out though two rows remain.
    receive(GCDailyAchievementBonusInfoMessage{1, 21, {1, 2}});
    EXPECT_FALSE(l_profile->weapon->weapon_jiangli_dot);
}

TEST_F(WeaponHubTest, TitlesAndRanksAreOfGodWeapons) {
    own({{.uuid = "a", .templateId = sword + 3, .quality = 3, .extraInfo = R"({"gwSlots":{"prop":[[1,0,20],[1,0,20],[1,0,20]]}})"}});
    wear("a");
    auto* titles = open(Weaponchenghao{leader, "a"});
    EXPECT_EQ(titles->Text_668->getString(), "Morrowedge the Woken");
    const auto lines = cells<WeaponchenghaoCell>(titles);
    EXPECT_EQ(lines.at(0)->Text_671->getString(), "the Woken, with 3 rows");
    // The colour tells the title that was reached from the next one, which asks for more than the
    // weapon has.
    EXPECT_NE(lines.at(0)->Text_671->getTextColor(), lines.at(1)->Text_671->getTextColor());

    auto* ranks = open(WeaponRankView{});
    EXPECT_TRUE(sent(CG_CROSS_GENERAL_RANK_LIST{2}));
    // List 7 is another ranking than the 2 asked for, and its rows must not get in here.
    receive(GCCrossGeneralRankListMessage{7, {{.name = "Nell"}}});
    EXPECT_TRUE(cells<WeaponRankViewcell>(ranks).empty()) << "these climb the tower";
    // Nell's 50007 is sword + 7, from which the name comes. Tom's extraInfo is broken JSON, which
    // must not keep the other rows from being shown.
    receive(GCCrossGeneralRankListMessage{2, {{.name = "Nell", .extraInfo = R"({"gwId":50007})"}, {.name = "Tom", .extraInfo = "{"}}});
    EXPECT_EQ(cells<WeaponRankViewcell>(ranks).at(0)->Text_22->getString(), "Morrowedge");
}

TEST_F(PracticeTest, AWeaponMakesItsWearerStronger) {
    enter();
    auto* hub = GameTest::open(WeaponMain{});
    // Read before anything is put on; the hub itself doesn't change it.
    const auto power = l_profile->role->getBattlePower();
    WeaponHubTest::tapIcon(hub, 5);
    tap(cells<WeaponsalelistCell>(opened<Weaponsalelist>()).at(0)->Button_16);
    EXPECT_TRUE(comes([&] { return l_profile->role->getBattlePower() > power; }));
    // Just the beginning is compared, because a title can follow the name, as in "Morrowedge the
    // Woken".
    EXPECT_TRUE(comes([&] { return cells<WeaponPicture>(hub).at(0)->Text_weaponname->getString().starts_with("Morrowedge"); }));
}

}  // namespace
