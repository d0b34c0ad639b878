/*
 * Works the totem screens from the hall down to single patterns, their upgrades and their change
 * into stones. TotemScreensTest sets the totems and the bag by hand, presses a button and compares
 * the message that goes out; the screens change when the answer is put in. TotemWayTest repeats
 * the main paths on the practice server and cuts the connection where an answer matters. A
 * pattern's template is its kind plus its level, so boar + 4 is a boar of level 4.
 */
#include "AttributeList.ui.h"
#include "GameTest.h"
#include "GlobalCount.ui.h"
#include "Globalsuoyin.ui.h"
#include "Globalyesorno.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "Totem_Change.ui.h"
#include "Totem_att.ui.h"
#include "Totem_bag.ui.h"
#include "Totem_bagtype.ui.h"
#include "Totem_chapter.ui.h"
#include "Totem_decompose.ui.h"
#include "Totem_gemUpgrade.ui.h"
#include "Totem_geminfo.ui.h"
#include "Totem_main.ui.h"
#include "Totem_xq.ui.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_Bag.h"
#include "profile/RoleProperty.h"

namespace {

constexpr int boar = 91000, badger = 92000, stone = 81;  // boars count twice in slots of kind 89, the first of totem 1

struct TotemScreensTest : GameTest {
    using GameTest::open;

    // The patterns stand in the order of the slots, and -1 is an empty slot. A totem is open once
    // the server has sent it, even with three empty slots.
    void set(std::vector<int> patterns, int totem = 1) { receive(GCSingleTotemUpdateMessage{totem, std::move(patterns)}); }
    static void own(int64_t stones) { setBag(Profile_Bag::PRIM, {{.templateId = stone, .count = static_cast<int>(stones)}}); }
};

TEST_F(TotemScreensTest, TotemsOpenOneAfterAnother) {
    auto* hall = open(Totem_main{});
    // Looked up afresh each time, as a message may fill the list anew.
    const auto card = [&](int totem) { return cells<Totem_level>(hall).at(totem - 1); };
    EXPECT_TRUE(card(1)->Button_open->isVisible()) << "also when none is open";
    set({boar, -1, -1});
    EXPECT_FALSE(card(1)->Node_lock->isVisible());
    EXPECT_FALSE(card(3)->Button_open->isVisible());
    EXPECT_EQ(card(3)->Text_condition->getString(), "Open first: The owl stone");

    press(card(2)->Button_open);
    EXPECT_TRUE(isOpen("Globalsuoyin")) << "there are no stones";
    // The hint about missing stones has to go before the button is pressed again.
    l_command->destoryModule("Globalsuoyin");
    own(30);
    press(card(2)->Button_open);
    EXPECT_TRUE(sent(CG_ACTIVATE_TOTEM{2}));
    // The request alone doesn't count as success. The text comes with the totem's update.
    EXPECT_EQ(floatingText(), "") << "the server hasn't said so yet";
    set({-1, -1, -1}, 2);
    EXPECT_EQ(floatingText(), "The totem is open.");
    press(card(4)->Image_bg);
    EXPECT_EQ(floatingText(), "The totem before it comes first.");
    press(card(1)->Image_bg);
    EXPECT_TRUE(isOpen("Totem_chapter"));
}

TEST_F(TotemScreensTest, APatternIsSetAndTakenOff) {
    set({-1, badger + 3, -1});
    // Places in the bag count from 1 in this order, so the badgers are at 1 and the boar at 2.
    setBag(Profile_Bag::TOTEMPATTERN, {{.templateId = badger, .count = 2}, {.templateId = boar, .count = 1}});
    auto* totem = open(Totem_chapter{1});
    auto* page = cells<Totem_chapter1>(totem).at(0);
    EXPECT_EQ(page->gem_[1]->Text_lv->getString(), "Level 3");
    EXPECT_FALSE(page->gem_[3]->isVisible());

    press(page->gem_[0]->Image_orb);
    // The boar comes first, because it counts twice in this slot, then the badger from the bag.
    // Last is the badger that a totem wears already: it shows that totem's name and has no button.
    const auto choice = cells<Totem_xqCell>(opened<Totem_xq>());
    ASSERT_EQ(choice.size(), 3);
    EXPECT_EQ(choice[0]->txt_equip->getString(), "Counts twice");
    EXPECT_EQ(choice[2]->txt_equip->getString(), "The boar stone");
    EXPECT_FALSE(choice[2]->Button_XQ->isVisible());
    press(choice[0]->Button_XQ);
    // Totem 1, slot 0, place 2 in the bag: the boar. In the same message -1 as the place takes a
    // pattern off.
    EXPECT_TRUE(sent(CG_EQUIP_BATTLE_PATTERN{1, 0, 2}));
    EXPECT_FALSE(isOpen("Totem_xq"));

    set({boar, badger + 3, -1});
    // The slot is filled now, so the same press leads to the pattern itself and not to the choice.
    press(page->gem_[0]->Image_orb);
    auto* info = opened<Totem_geminfo>();
    EXPECT_EQ(cells<AttributeListCell>(info).at(0)->Text_now->getString(), "+16") << "twice its 8";
    press(info->Button_2);
    EXPECT_TRUE(sent(CG_EQUIP_BATTLE_PATTERN{1, 0, -1}));
    EXPECT_FALSE(isOpen("Totem_geminfo"));
}

TEST_F(TotemScreensTest, AnEleventhTotemHasAPageToo) { EXPECT_EQ(cells<Totem_chapter1>(open(Totem_chapter{11})).size(), 1); }

TEST_F(TotemScreensTest, APatternRisesThroughItsBreakthroughs) {
    own(100'000);
    set({boar + 4, -1, -1});
    // The page is opened by totem and kind of slot, not by pattern. That is why it can stay open
    // while the level changes and closes when the slot becomes empty.
    auto* info = open(Totem_geminfo{1, 89});
    press(info->Button_6);
    auto* raise = opened<Totem_gemUpgrade>();
    EXPECT_EQ(raise->Text_lv1->getString(), "4/5");
    press(raise->Button_1);
    EXPECT_TRUE(sent(CG_BATTLE_PATTERN_LEVEL{1, 0}));
    set({boar + 5, -1, -1});
    EXPECT_FALSE(isOpen("Totem_gemUpgrade"));

    // Level 5 is full for its stage, so the same button leads to the breakthrough. The message to
    // the server is the same for both, and the stage shown next goes up to level 8.
    press(info->Button_6);
    auto* breakthrough = opened<Totem_gemTP>();
    ASSERT_TRUE(breakthrough);
    EXPECT_EQ(breakthrough->Text_lv2->getString(), "8");
    EXPECT_EQ(breakthrough->Text_lv2_Copy->getString(), "Fine");
    press(breakthrough->Button_1);
    EXPECT_TRUE(sent(CG_BATTLE_PATTERN_LEVEL{1, 0}));
    EXPECT_FALSE(isOpen("Totem_gemTP"));

    set({boar + 12, -1, -1});
    // At level 12 there is nothing left to raise.
    EXPECT_FALSE(info->Button_6->isVisible());
    set({-1, -1, -1});
    EXPECT_FALSE(isOpen("Totem_geminfo")) << "its slot is empty";
}

TEST_F(TotemScreensTest, OnlyWhatWasSeenIsDecomposed) {
    // Boars of level 0 are at place 1, badgers at 2 and a raised boar at 3. The choice below takes
    // place 1 alone, since the others are of another kind or no longer simple.
    setBag(Profile_Bag::TOTEMPATTERN,
           {{.templateId = boar, .count = 4}, {.templateId = badger, .count = 2}, {.templateId = boar + 3, .count = 1}});
    auto* kinds = open(Totem_bagtype{});
    press(kinds->Button_1);
    EXPECT_EQ(floatingText(), "You have no simple patterns of the kinds that you chose.");
    press(kinds->select[0]->CheckBox_2);
    press(kinds->Button_1);
    EXPECT_TRUE(sent(CG_SHOW_BATCH_BATTLE_PATTERN_DECOMPOSE{{1}}));
    auto* yes = opened<Totem_TFyes>();
    // Until the server has said what the patterns bring, there is nothing to agree to.
    EXPECT_FALSE(yes->Button_yes->isEnabled());
    receive(GCShowBatchBattlePatternDecomposeMessage{{{.bonusType = 2, .bonusId = stone, .bonusCount = 4}}});
    EXPECT_EQ(yes->Text_Lvc_Copy_Copy->getString(), "4");

    // More boars arrive while the question is open. The answer on the screen is then out of date,
    // so it is asked again for places 1 and 7 and the button waits once more. What is decomposed
    // at the end is the list that was shown last.
    receive(GCItemUpdateMessage{{.bagId = Profile_Bag::TOTEMPATTERN, .index = 7, .templateId = boar, .count = 1}});
    advance(0.2f);
    EXPECT_TRUE(sent(CG_SHOW_BATCH_BATTLE_PATTERN_DECOMPOSE{{1, 7}})) << "the bag has changed";
    EXPECT_FALSE(yes->Button_yes->isEnabled());
    receive(GCShowBatchBattlePatternDecomposeMessage{{{.bonusType = 2, .bonusId = stone, .bonusCount = 5}}});
    press(yes->Button_yes);
    EXPECT_TRUE(sent(CG_BATCH_BATTLE_PATTERN_DECOMPOSE{{1, 7}}));
    EXPECT_FALSE(isOpen("Totem_bagtype"));
    EXPECT_FALSE(l_profile->totem->getfenjieData(89));
}

TEST_F(TotemScreensTest, SomeOfAStackAreDecomposedOrMadeSimple) {
    setBag(Profile_Bag::TOTEMPATTERN, {{.templateId = boar + 2, .count = 12}});
    auto* decompose = open(Totem_decompose{1});
    // The count starts at 1, so ten more make 11, and 11 * 4 = 44. When the stack shrinks to 3 the
    // count follows, which gives 12.
    press(decompose->Node_count->Button_add10);
    EXPECT_EQ(decompose->stonenum->getString(), "44") << "4 for each of 11";
    receive(GCItemUpdateMessage{{.bagId = Profile_Bag::TOTEMPATTERN, .index = 1, .templateId = boar + 2, .count = 3}});
    EXPECT_EQ(decompose->stonenum->getString(), "12");
    press(decompose->btnBuy);
    EXPECT_TRUE(sent(CG_SINGLE_BATTLE_PATTERN_DECOMPOSE{1, 3})) << "no more than are there";

    // Making a pattern simple costs 50 silver. With 49 the press brings a text, with exactly 50
    // the request.
    setRole(RoleProperty::SILVER, 49);
    auto* simple = open(Totem_respawn{1});
    press(simple->btnBuy);
    EXPECT_EQ(floatingText(), "You need more silver.");
    setRole(RoleProperty::SILVER, 50);
    press(simple->btnBuy);
    EXPECT_TRUE(sent(CG_BATTLE_PATTERN_REBORN{1, 1}));
}

TEST_F(TotemScreensTest, BurinsBecomeStones) {
    setBag(Profile_Bag::PRIM, {{.templateId = 82, .count = 3}});
    auto* list = open(Totem_Change{});
    const auto burin = cells<Totem_ChangeCell>(list);
    // The list shows burins that the player doesn't own too, but they can't be exchanged.
    EXPECT_FALSE(burin.at(1)->Button_1->isEnabled());
    press(burin.at(0)->Button_1);
    auto* exchange = opened<Totem_ChangeNum>();
    // Ten more would be 11, but there are 3, and at 5 stones for each that makes 15.
    press(exchange->Node_count->Button_add10);
    EXPECT_EQ(exchange->stonenum->getString(), "15");
    press(exchange->btnBuy);
    EXPECT_TRUE(sent(CG_BURIN_DECOMPOSE{82, 3}));
}

// On the practice server, from the hall to the stones.
struct TotemWayTest : PracticeTest {
    const Profile_Totem& totems = *l_profile->totem;

    // Presses a widget as soon as it can be reached and waits until the answer has had its effect.
    // The widget is held weakly, since waiting may refill its list and destroy it. Looking it up
    // and waiting in the other order would tap a dead node.
    void press(ui::Node* widget, const std::function<bool()>& answered) {
        const ui::Weak<ui::Node> held(widget);
        advance(0.5f);                                                   // it opens
        EXPECT_TRUE(comes([] { return !l_loadingView->isLoading(); }));  // until then nothing can be tapped
        l_command->destoryModule("GlobalBonus");                         // what was won before
        ASSERT_TRUE(held) << "a list was filled anew meanwhile";
        tap(widget);
        ASSERT_TRUE(comes(answered)) << practice.log();
    }
    void reconnect() {
        ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); }));
        tap(opened<Globalyesorno>()->Button_yes);
        ASSERT_TRUE(comes([] { return isInGame() && !l_loadingView->isLoading(); })) << practice.log();
        advance(0.5f);  // lists are filled anew
    }
    static int64_t stones() { return l_profile->bag->getItemCount(stone); }
    // The level is part of the id, so placeOf(boar) finds simple boars and no raised ones. 0 means
    // none, as places begin at 1.
    static int placeOf(int pattern) {
        for (const auto& item : l_profile->bag->getBattlePatternList())
            if (item.templateId == pattern) return item.index;
        return 0;
    }
};

TEST_F(TotemWayTest, ATotemIsOpenedAndAPatternRisesAlsoWhenAnswersAreLost) {
    enter();
    auto* hall = GameTest::open(Totem_main{});
    ASSERT_TRUE(comes([&] { return cells<Totem_level>(hall).size() > 1; }));
    // The server opens the totem, but the connection breaks on its answer. After the return the
    // new state has to come by itself, without a second press.
    practice.obey("cut GC_SINGLE_TOTEM_UPDATE");
    press(cells<Totem_level>(hall)[1]->Button_open, [] { return isOpen("Globalyesorno"); });
    reconnect();
    EXPECT_TRUE(comes([&] { return totems.findTotem(2) != nullptr; })) << practice.log();
    EXPECT_FALSE(cells<Totem_level>(hall)[1]->Node_lock->isVisible());

    press(cells<Totem_level>(hall)[0]->Image_bg, [] { return isOpen("Totem_chapter"); });
    const auto slot = [] { return cells<Totem_chapter1>(opened<Totem_chapter>()).at(0)->gem_[1]; };  // made anew after a lost connection
    press(slot()->Image_orb, [] { return isOpen("Totem_xq") && !cells<Totem_xqCell>(opened<Totem_xq>()).empty(); });
    // The first choice on this server is a badger of level 4. One upgrade brings it to 5, where
    // the breakthrough is due.
    press(cells<Totem_xqCell>(opened<Totem_xq>())[0]->Button_XQ, [&] { return totems.getPattern(1, 1) == badger + 4; });

    press(slot()->Image_orb, [] { return isOpen("Totem_geminfo"); });
    press(opened<Totem_geminfo>()->Button_6, [] { return isOpen("Totem_gemUpgrade"); });
    press(opened<Totem_gemUpgrade>()->Button_1, [&] { return totems.getPattern(1, 1) == badger + 5; });
    EXPECT_TRUE(totems.showInterface(1001)) << "the first talent works";
    // The same loss in the middle of a breakthrough. Level 6 has to show in the profile and on the
    // page, which looks up its slot anew.
    practice.obey("cut GC_SINGLE_TOTEM_UPDATE");
    press(opened<Totem_geminfo>()->Button_6, [] { return isOpen("Totem_gemTP"); });
    press(opened<Totem_gemTP>()->Button_1, [] { return isOpen("Globalyesorno"); });
    reconnect();
    EXPECT_TRUE(comes([&] { return totems.getPattern(1, 1) == badger + 6; })) << practice.log();
    EXPECT_EQ(slot()->Text_lv->getString(), "Level 6");
    // An empty slot reads as 0 here, though the messages write it as -1.
    press(opened<Totem_geminfo>()->Button_2, [&] { return !totems.getPattern(1, 1); });
}

TEST_F(TotemWayTest, PatternsAndBurinsBecomeStones) {
    enter();
    const auto begun = stones();
    press(GameTest::open(Totem_respawn{placeOf(boar + 4)})->btnBuy, [&] { return stones() > begun; });
    // The way back from level 4 returns four amounts, 60 stones in all. What remains is a simple
    // boar, which is counted among the three below.
    EXPECT_EQ(stones(), begun + 4 + 8 + 16 + 32);

    auto* kinds = GameTest::open(Totem_bagtype{});
    press(kinds->select[0]->CheckBox_2, [&] { return totems.getfenjieData(89); });
    // The button becomes active with the server's preview, so waiting for the window alone would
    // be too early for the tap.
    press(kinds->Button_1, [] { return isOpen("Totem_TFyes") && opened<Totem_TFyes>()->Button_yes->isEnabled(); });
    EXPECT_EQ(opened<Totem_TFyes>()->Text_Lvc_Copy_Copy->getString(), "3") << "two, and the one that has been made simple";
    press(opened<Totem_TFyes>()->Button_yes, [&] { return !placeOf(boar); });

    // Taken after the boars are gone, so that the difference is the one burin and its 5 stones.
    const auto before = stones();
    press(GameTest::open(Totem_ChangeNum{82})->btnBuy, [&] { return stones() == before + 5; });
}

}  // namespace
