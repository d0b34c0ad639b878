#include "GameTest.h"
#include "Globalsuoyin.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "WeaponColorgoldhuafunew.ui.h"
#include "WeaponDarkgoldlianji.ui.h"
#include "WeaponMain.ui.h"
#include "WeaponMainView.ui.h"
#include "WeaponMainViewdetlianshenzhu.ui.h"
#include "WeaponMainViewlianhua.ui.h"
#include "WeaponRed.ui.h"
#include "WeaponScores.ui.h"
#include "Weaponlianjinglian.ui.h"
#include "Weaponlianyijian.ui.h"
#include "Weaponsalelist.ui.h"
#include "Weaponset.ui.h"
#include "base/theme/Palette.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/scene/Director.h"
#include "mvc/instance/command/Command.h"
#include "network/godWeapon.h"
#include "network/player.h"
#include "network/system.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Weapon.h"

namespace {

constexpr int sword = 50000;
using Rows = std::string;

std::string extra(const Rows& prop, const Rows& trans = "[]", int transScore = 0) {
    return R"({"gwSlots":{"prop":)" + prop + R"(,"trans":)" + trans + R"(},"transScore":)" + std::to_string(transScore) + "}";
}
std::string practised(const Rows& now, const Rows& waiting, int bgScore) {
    return R"({"bgSlot":{"practise":)" + now + R"(,"practiseTrans":)" + waiting + R"(},"bgScore":)" + std::to_string(bgScore) + "}";
}

struct WeaponRefiningTest : GameTest {
    using GameTest::open;
    BagItem weapon{.uuid = "own", .bagId = Profile_Bag::WEAPON, .index = 1, .templateId = sword + 4, .quality = 4, .score = 1000};

    void own(const std::string& extraInfo) {
        weapon.extraInfo = extraInfo;
        setBag(Profile_Bag::WEAPON, {weapon});
    }
    void change(const std::string& extraInfo) {
        weapon.extraInfo = extraInfo;
        receive(GCItemUpdateMessage{weapon});
    }
    template <class Page>
    typename Page::Control* page(const std::string& tag) {
        return cells<Page>(open(WeaponMain{.uuid = "own", .tag = tag})).at(0);
    }
};

TEST_F(WeaponRefiningTest, APageTellsWhatAWeaponHasAndWhatItIsReadyFor) {
    own(extra("[[1,4,300],0]"));
    auto* rows = page<WeaponMainViewlianhua>("LH");
    EXPECT_EQ(rows->Text_row[0]->getString(), "Attack +300 (up to +420)");
    press(rows->Button_up);
    EXPECT_TRUE(isOpen("WeaponMainViewdetlianshenzhu"));
    press(opened<WeaponMainViewdetlianshenzhu>()->Button_1);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_CAST{1, "own"}));
    EXPECT_FALSE(isOpen("WeaponMainViewdetlianshenzhu"));

    change(extra("[[1,4,300]]"));
    press(rows->Button_up);
    EXPECT_EQ(floatingText(), "This weapon has no empty row.");
    weapon.quality = 2;
    change(extra("[0]"));
    press(rows->Button_add_Copy);
    EXPECT_EQ(floatingText(), "Only weapons from stage 2 on can be refined row by row.");
    press(rows->Button_add);
    EXPECT_FALSE(isOpen("Weaponlianyijian"));
}

TEST_F(WeaponRefiningTest, LockedRowsStay) {
    l_profile->weapon->setLianHuaLockStateCache("own", {2, 7});  // the weapon had more rows once
    own(extra("[[1,0,20],[2,0,30],[3,5,40]]"));
    auto* all = open(Weaponlianyijian{"own"});
    const auto rows = [&] { return cells<Weaponlianyijiancell01>(all); };
    ASSERT_EQ(rows().size(), 3);
    press(all->Button_46);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_TRANSMUTATION{1, "own", {1}}));

    change(extra("[[1,0,20],[2,0,30],[3,5,40]]", "[[4,1,50],[2,0,30],[5,2,300]]", 900));
    EXPECT_EQ(rows()[0]->Text_0101->getString(), "Magic defence +50");
    press(rows()[0]->Image_8);
    press(opened<Weaponlianhuayesorno>()->Button_no);
    EXPECT_EQ(l_profile->weapon->getLianHuaLockStateCache("own"), (std::set{2, 7}));
    press(rows()[0]->Image_8);
    press(opened<Weaponlianhuayesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_CLEAR_TRANSMUTATION{1, "own"}));

    press(all->Button_44);
    EXPECT_EQ(opened<Weaponlianhuayesorno>()->Text_1->getString(),
              "You would lose a red row that isn't locked. Take the result all the same?");
    press(opened<Weaponlianhuayesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_TRANSMUTATION_REPLACE{1, "own"}));

    change(extra("[[1,0,20],[2,0,30],[3,5,40]]"));
    press(rows()[2]->Image_8);
    advance(0.5f);
    press(all->Button_46);
    EXPECT_EQ(floatingText(), "All rows are locked. Unlock one first.");
    press(all->Button_45);
    change(weapon.extraInfo);
    advance(3);
    EXPECT_FALSE(sent(CG_GOD_WEAPON_TRANSMUTATION{1, "own", {0, 1, 2}}));
}

// It costs something each time, so it must stop when it should, and must not run twice.
TEST_F(WeaponRefiningTest, RefiningGoesOnUntilThereIsSomethingToSee) {
    const Rows now = "[[1,0,20],[2,0,30]]";
    const auto refine = CG_GOD_WEAPON_TRANSMUTATION{1, "own", {}};
    own(extra(now));
    auto* all = open(Weaponlianyijian{"own"});
    press(all->Button_45);
    EXPECT_TRUE(sent(refine));
    change(extra(now, now, 900));
    advance(1);
    change(extra(now, now, 900));  // two updates for one refining
    advance(1);
    EXPECT_FALSE(sent(refine));
    advance(0.6f);
    EXPECT_TRUE(sent(refine));
    EXPECT_FALSE(sent(refine));

    change(extra(now, "[[1,4,300],[2,0,30]]", 900));
    advance(3);
    EXPECT_FALSE(sent(refine)) << "a row is orange";
    press(opened<Weaponlianhuayesorno>()->Button_no);
    advance(2);
    EXPECT_TRUE(sent(refine));

    receive(GCFailedMsgMessage{});
    EXPECT_EQ(all->Button_45->getString(), "Repeat");
    advance(0.5f);
    press(all->Button_45);
    EXPECT_TRUE(sent(refine));
    advance(0.5f);
    press(all->Button_45);
    EXPECT_FALSE(sent(refine)) << "to stop costs nothing";
    change(extra(now, now, 900));
    tapThere(all->Button_45);
    EXPECT_FALSE(sent(refine)) << "nor does a double tap begin anew";
    advance(3);
    EXPECT_FALSE(sent(refine));
}

TEST_F(WeaponRefiningTest, ASlowServerIsPaidOnce) {
    own(extra("[[1,0,20],[2,0,30]]"));
    const auto refine = CG_GOD_WEAPON_TRANSMUTATION{1, "own", {}};
    auto* all = open(Weaponlianyijian{"own"});
    press(all->Button_46);
    EXPECT_TRUE(sent(refine));
    receive(GCItemUpdateMessage{{.uuid = "oil", .bagId = Profile_Bag::PRIM, .index = 1, .templateId = 40, .count = 9}});
    tapThere(all->Button_46);
    EXPECT_FALSE(sent(refine));
    EXPECT_EQ(floatingText(), "") << "the button rests";
    l_command->destoryModule("Weaponlianyijian");
    all = open(Weaponlianyijian{"own"});
    advance(25);
    receive(GCDailyDataInfoMessage{});
    press(all->Button_46);
    EXPECT_FALSE(sent(refine));
    EXPECT_EQ(floatingText(), "We still wait for an answer");
    change(weapon.extraInfo);
    advance(0.5f);
    press(all->Button_46);
    EXPECT_TRUE(sent(refine));
}

// What the first tap has brought can't be had again.
TEST_F(WeaponRefiningTest, ADoubleTapRefinesOnce) {
    const auto refinesOnce = [this](ui::Node* button, const RequestRecord& refine, const std::string& result) {
        press(button);
        EXPECT_TRUE(sent(refine));
        change(result);
        tapThere(button);
        EXPECT_FALSE(sent(refine));
        advance(0.5f);
        tapThere(button);
        EXPECT_TRUE(sent(refine));
        change(result);
    };
    const Rows now = "[[1,0,20],[2,0,30]]";
    own(extra(now));
    refinesOnce(open(Weaponlianyijian{"own"})->Button_46, CG_GOD_WEAPON_TRANSMUTATION{1, "own", {}}, extra(now, now, 900));

    const Rows practice = "[[1,0,20,0]]";
    weapon.quality = 7, weapon.templateId = sword + 7, weapon.starLv = 1;
    own(practised(practice, "[0]", 0));
    setBag(Profile_Bag::PRIM, {{.templateId = 40, .count = 9}});
    refinesOnce(page<WeaponDarkgoldlianji>("AJLJ")->Button_up_Copy_Copy, CG_GOD_WEAPON_DARK_GOLD_TRANSMUTATION{1, "own", 1, 0},
                practised(practice, practice, 900));
}

TEST_F(WeaponRefiningTest, NobodyTakesAResultThatHeHasNotSeen) {
    const Rows now = "[[1,0,20],[2,0,30]]";
    own(extra(now, now, 2000));
    auto* all = open(Weaponlianyijian{"own"});
    press(all->Button_46);
    press(all->Button_45);
    EXPECT_EQ(floatingText(), "We still wait for an answer");
    tapThere(all->Button_44);
    EXPECT_FALSE(sent(CG_GOD_WEAPON_TRANSMUTATION_REPLACE{1, "own"}));
}

TEST_F(WeaponRefiningTest, SomethingAlwaysStopsIt) {
    auto* set = open(Weaponset{});
    for (auto* row : cells<Weaponsetcell>(set)) press(row->CheckBox_2);
    press(set->Button_2);
    EXPECT_EQ(floatingText(), "Leave at least one of them on.");
    EXPECT_TRUE(l_profile->weapon->refining->weapon_toggle_03);
    press(cells<Weaponsetcell>(set)[1]->CheckBox_1);
    press(set->Button_2);
    EXPECT_FALSE(isOpen("Weaponset"));
    EXPECT_TRUE(l_profile->weapon->refining->weapon_toggle_02);
    EXPECT_FALSE(l_profile->weapon->refining->weapon_toggle_03);
}

TEST_F(WeaponRefiningTest, ARowIsComparedWithWhatItWasBefore) {
    const Rows now = "[[1,0,20],[2,0,30]]";
    own(extra(now));
    auto* one = open(Weaponlianjinglian{"own"});
    EXPECT_FALSE(one->Node_3->isVisible());
    press(one->CheckBox_2);
    press(one->Button_56);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_REFINE_ROW{1, "own", 2, 1}));
    press(one->CheckBox_1);  // while the answer is on its way
    change(extra(now, "[[1,0,20],[3,1,45]]", 1000));
    auto* result = opened<WeaponJingLianTiShi>();
    EXPECT_EQ(result->Text_att1->getString(), "Health +30");
    EXPECT_EQ(result->Text_att2->getString(), "Defence +45");
    press(result->Button_1);
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_TRANSMUTATION_REPLACE{1, "own"}));
    change(weapon.extraInfo);
    EXPECT_FALSE(isOpen("WeaponJingLianTiShi")) << "what was taken isn't asked for again";
}

TEST_F(WeaponRefiningTest, RedStonesWantAGoodRowOfAGoodWeapon) {
    setSwitches({kSysFuncTypeSwitch::HONGSEJINGLIAN});
    weapon.quality = 7, weapon.templateId = sword + 7;
    own(extra("[[1,0,20],[1,4,300]]"));
    auto* one = open(Weaponlianjinglian{"own"});
    press(one->Button_56_3);
    EXPECT_TRUE(isOpen("Globalsuoyin"));
    l_command->destoryModule("Globalsuoyin");
    setBag(Profile_Bag::PRIM, {{.templateId = 72, .count = 40}});
    press(one->Button_56_3);
    EXPECT_EQ(floatingText(), "Red stones need a weapon with a score of 260000.");
    weapon.score = 260'000;
    change(weapon.extraInfo);
    press(one->Button_56_3);
    EXPECT_EQ(floatingText(), "Red stones need a row that is orange or red.");
    press(one->CheckBox_2);
    press(one->Button_56_3);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_CLEAR_TRANSMUTATION{1, "own"}));
    EXPECT_TRUE(sent(CG_GOD_WEAPON_RED_REFINE{1, "own", 1}));
}

TEST_F(WeaponRefiningTest, ARowThatIsThereIsChosenToBeginWith) {
    own(extra("[[0,0,0],[0,0,0],[1,4,300]]"));
    auto* one = open(Weaponlianjinglian{"own"});
    EXPECT_TRUE(one->CheckBox_3->isSelected());
    press(one->Button_55);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_REFINE_ROW{1, "own", 1, 2}));
}

TEST_F(WeaponRefiningTest, RedRowsReachTiers) {
    own(extra("[[1,5,20],[1,5,20],[1,5,20],[1,4,20]]"));
    std::vector<bool> reached;
    for (auto* tier : cells<WeaponRedCell>(open(WeaponRed{0, "own"}))) reached.push_back(tier->Text_671->getTextColor() == palette::gold);
    EXPECT_EQ(reached, (std::vector{true, true, false, false}));
}

TEST_F(WeaponRefiningTest, RowsToPractiseAreRefinedUntilTheWeaponIsStronger) {
    const Rows now = "[[1,0,20,0],[2,0,30,0]]";
    weapon.quality = 7, weapon.templateId = sword + 7, weapon.starLv = 1;
    own(practised(now, "[0,0]", 1000));
    setBag(Profile_Bag::PRIM, {{.templateId = 40, .count = 9}, {.templateId = 72, .count = 9}});
    auto* rows = page<WeaponDarkgoldlianji>("AJLJ");
    const auto refine = [](int kind, int row) { return CG_GOD_WEAPON_DARK_GOLD_TRANSMUTATION{1, "own", kind, row}; };
    press(rows->Ball_[1]->Panel_ball);
    press(rows->CheckBox_1_Copy);
    press(rows->Button_up_Copy);
    EXPECT_TRUE(sent(refine(2, 1)));
    change(practised(now, "[0,[1,0,10,0]]", 1000));
    press(rows->Ball_[0]->Panel_ball);  // it stays with this row
    advance(1.3f);
    EXPECT_TRUE(sent(refine(2, 1)));
    press(rows->Button_up_Copy);
    change(practised(now, "[0,[1,0,10,0]]", 1000));
    tapThere(rows->Button_up_Copy);
    EXPECT_FALSE(sent(refine(2, 1))) << "a double tap stops it";
    advance(0.5f);
    press(rows->Button_up_Copy);
    EXPECT_TRUE(sent(refine(2, 1)));
    change(practised(now, "[0,[1,3,500,0]]", 1200));
    advance(2);
    EXPECT_FALSE(sent(refine(2, 1)));

    press(rows->Ball_[0]->Panel_ball);
    press(rows->Button_up_Copy_Copy);
    press(opened<Globalyesorno>()->Button_yes);  // shows the better row
    EXPECT_EQ(rows->Text_30->getString(), "Attack +500 (up to +1200)");
    press(rows->Button_up);
    EXPECT_TRUE(sent(CG_GOD_WEAPON_DARK_GOLD_TRANSMUTATION_CONFIRM{1, "own", 1}));

    change(practised(now, "[0,0]", 1000));
    setBag(Profile_Bag::PRIM, {{.templateId = 72, .count = 4}});
    advance(1);
    press(rows->Button_up_Copy);
    EXPECT_TRUE(isOpen("Globalsuoyin"));
    EXPECT_TRUE(rows->Button_up_Copy_Copy->isEnabled());
}

struct WeaponPractisingTest : WeaponRefiningTest {
    WeaponColorgoldhuafunew::Control* view = nullptr;

    void show(int progress, int chips) {
        weapon.quality = 8, weapon.templateId = sword + 8;
        own(practised("[[1,0,20," + std::to_string(progress) + "]]", "[0]", 1000));
        setBag(Profile_Bag::WEAPONCHIP,
               {{.templateId = 52801, .count = 9, .quality = 8}, {.templateId = 52701, .count = chips, .quality = 7}});
        view = open(WeaponColorgoldhuafunew{0, "own"});
        ASSERT_EQ(cells<WeaponChip>(view).size(), 1);
    }
    ui::Vec2 chip() const {
        const auto* icon = cells<WeaponChip>(view).at(0);
        return icon->convertToScreen({icon->getContentSize().width / 2, icon->getContentSize().height / 2});
    }
    void hold(float seconds) {
        l_loadingView->removeLoading();
        ui::director().press(chip());
        advance(seconds);
    }
    testing::AssertionResult fed(int count) { return sent(CG_GOD_WEAPON_COLORED_GOLD_TRANSMUTATION_UP{1, "own", 0, 52701, count}); }
};

TEST_F(WeaponPractisingTest, ATapFeedsOneAndAHoldFeedsMore) {
    show(97, 9);
    EXPECT_EQ(view->Text_32->getString(), "98%");
    hold(0.1f);
    ui::director().touches.release(chip());
    EXPECT_TRUE(fed(1));
    change(weapon.extraInfo);
    hold(0.9f);
    ui::director().touches.release(chip());
    hold(0.1f);
    ui::director().touches.move(chip() + ui::Vec2{30, 0});
    ui::director().touches.release(chip());
    EXPECT_FALSE(fed(1)) << "neither a hold that has not counted yet nor a slide";
    hold(3);
    EXPECT_TRUE(fed(3));
    EXPECT_EQ(floatingText(), "This row can't be practised any further.");
    ui::director().touches.release(chip());
    EXPECT_FALSE(fed(1));
}

TEST_F(WeaponPractisingTest, AHoldEndsWhenTheFragmentsDoOrTheWeaponChanges) {
    show(0, 2);
    hold(3);
    EXPECT_TRUE(fed(2));
    EXPECT_EQ(floatingText(), "You have no more of these.");
    ui::director().touches.release(chip());
    change(weapon.extraInfo);
    hold(1.2f);
    change(weapon.extraInfo);
    EXPECT_TRUE(fed(1));
    advance(3);
    EXPECT_FALSE(fed(1));
    ui::director().touches.release(chip());
}

TEST_F(PracticeTest, AWeaponIsRefinedAndTheResultTaken) {
    enter();
    std::string weapon;
    for (const auto& one : l_profile->bag->getBagListDataByType(Profile_Bag::WEAPON).getItems())
        if (one.templateId == sword + 7) weapon = one.uuid;
    const auto rows = [&] { return WeaponRows(WeaponModel::getWeapon(weapon)); };
    auto* hub = GameTest::open(WeaponMain{.uuid = weapon, .tag = "AJLH"});
    tap(cells<WeaponDarkgoldlianhua>(hub).at(0)->Button_add);
    auto* all = opened<Weaponlianyijian>();
    practice.obey("cut GC_ITEM_UPDATE");
    tap(all->Button_45);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); }));
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return countFilled(rows().trans) == 8 && isInGame(); }));
    EXPECT_EQ(all->Button_45->getString(), "Repeat") << "what was paid for waits, and nothing more is spent";
    const int before = rows().prop[0].property * 100'000 + static_cast<int>(rows().prop[0].value);
    EXPECT_TRUE(comes([&] { return all->Button_44->isEnabled(); }));
    tap(all->Button_44);
    if (isOpen("Weaponlianhuayesorno")) tap(opened<Weaponlianhuayesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return countFilled(rows().trans) == 0; }));
    EXPECT_NE(rows().prop[0].property * 100'000 + static_cast<int>(rows().prop[0].value), before);
}

TEST_F(PracticeTest, AFragmentPractisesARow) {
    enter();
    std::string weapon;
    for (const auto& one : l_profile->bag->getBagListDataByType(Profile_Bag::WEAPON).getItems())
        if (one.templateId == sword + 8) weapon = one.uuid;
    auto* feeding = GameTest::open(WeaponColorgoldhuafunew{0, weapon});
    for (const char* progress : {"1%", "2%"}) {
        const auto count = l_profile->bag->getItemCount(52701);
        tap(cells<WeaponChip>(feeding).at(0)->Panel_touch);
        EXPECT_TRUE(comes([&] { return l_profile->bag->getItemCount(52701) == count - 1; })) << practice.log();
        EXPECT_EQ(feeding->Text_22->getString(), progress);
    }
}

// From the hero who wears a simple weapon to what refining has earned. The connection is lost while a result is on its way.
TEST_F(PracticeTest, CastingAndRefiningMakeAWornWeaponBetter) {
    enter();
    auto* hub = GameTest::open(WeaponMain{});
    tap(cells<WeaponIcon>(hub).at(3)->weapon->itemimg);
    tap(cells<WeaponsalelistCell>(opened<Weaponsalelist>()).at(0)->Button_16);
    const auto worn = [] { return WeaponModel::getWearedSWUId(l_profile->hero->heroList.front().heroUUID); };
    ASSERT_TRUE(comes([&] { return !worn().empty(); }));
    const auto rows = [&] { return WeaponRows(WeaponModel::getWeapon(worn())); };

    tap(hub->Button_xilian);
    auto* page = cells<WeaponMainViewlianhua>(hub).at(0);
    for (const int filled : {2, 3}) {
        tap(page->Button_up);
        tap(opened<WeaponMainViewdetlianshenzhu>()->Button_1);
        ASSERT_TRUE(comes([&] { return countFilled(rows().prop) == filled; })) << practice.log();
    }
    tap(page->Button_add_Copy);
    auto* one = opened<Weaponlianjinglian>();
    tap(one->CheckBox_3);
    practice.obey("cut GC_ITEM_UPDATE");
    tap(one->Button_56);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); }));
    tap(opened<Globalyesorno>()->Button_yes);
    ASSERT_TRUE(comes([] { return isOpen("WeaponJingLianTiShi"); })) << "what was paid for is shown";
    const auto next = rows().trans.at(2);
    ASSERT_TRUE(comes([] { return isInGame(); }));
    advance(1);
    tap(opened<WeaponJingLianTiShi>()->Button_1);
    if (isOpen("Globalyesorno")) tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return rows().trans.empty() && rows().prop.at(2).value == next.value; })) << practice.log();
}

}  // namespace
