#include "ArenaMain.ui.h"
#include "ArenaquickSet.ui.h"
#include "GameTest.h"
#include "GlobalCount.ui.h"
#include "Globalbuycishu.ui.h"
#include "Player.h"
#include "Price.ui.h"
#include "Rewards.ui.h"
#include "TestTables.h"
#include "base/Services.h"
#include "engine/widget/ListView.h"
#include "network/item.h"
#include "network/player.h"
#include "profile/Profile.h"

static constexpr int coffee = 2;

struct ArenaquickTest : GameTest {};

TEST_F(ArenaquickTest, AsManyFightsAsEnergyAndCoffeeAllow) {
    auto* panel = open(ArenaquickSet{25, 40});
    const auto chosen = [&] {
        const auto* price = panel->Node_price;
        const std::string coffees = price->Row_cost2->isVisible() ? " and " + price->Text_cost2->getString() : "";
        return panel->Node_count->Text_num->getString() + " for " + price->Text_cost1->getString() + coffees;
    };
    const auto step = [&](ui::Button* GlobalCountControl::*button) {
        tap(panel->Node_count->*button);
        return chosen();
    };
    EXPECT_EQ(chosen(), "1 for 2");
    setRole(RoleProperty::TOKEN, 7);
    receive(GCItemUpdateMessage{{.bagId = 1, .index = 1, .templateId = coffee, .count = 3}});
    advance(0.5f);
    using Count = GlobalCountControl;
    EXPECT_EQ(step(&Count::Button_add10), "3 for 6");
    EXPECT_EQ(step(&Count::Button_sub1), "2 for 4");
    EXPECT_EQ(step(&Count::Button_sub10), "1 for 2");
    tap(panel->checkbox_01);
    EXPECT_EQ(step(&Count::Button_add10), "11 for 2 and 3 / 2");
    EXPECT_EQ(step(&Count::Button_add10), "18 for 6 and 3 / 3");
    setRole(RoleProperty::TOKEN, 250);
    for (int i = 0; i < 9; ++i) step(&Count::Button_add10);
    EXPECT_EQ(step(&Count::Button_add1), "100 for 200");
    tap(panel->btn_fight);
    EXPECT_TRUE(sent(CG_SWEEP_ARENA{25, 40, R"({"times":100,"useDuKang":1})"}));
    EXPECT_FALSE(isOpen("ArenaquickSet"));
}

TEST_F(ArenaquickTest, TheResultAddsUpWhatTheFightsHaveBrought) {
    const TestTables tables(R"(
        create table Hero_HeroLevelUpTemplateVO (key, raidExp, raidCoin);
        insert into Hero_HeroLevelUpTemplateVO values (30, 1000, 2000))");
    setRole(RoleProperty::LEVEL, 30);
    const std::vector<BonusEntry> finish{{4, 0, 20000}, {8, 0, 12000}, {1, 12, 5}, {1, 3, 100}};
    GCSweepArenaResultMessage result{.sweepArenaResultPiece = {{0, finish, {{2, 31, 1}}}, {0, finish}},
                                     .extraInfo = R"({"duKangCount":2})"};
    auto* screen = open(Arenaquick{result});
    const auto shown = [](Arenaquick::Control* s) {
        return s->text_db->getString() + " fights, " + s->text_2val->getString() + " coffees, " + s->expVal->getString() + " exp, " +
               s->sliverVal->getString() + " silver, " + s->text_zgval->getString() + " points, " +
               std::to_string(cells<Item>(s->Row_rewards).size()) + " icons";
    };
    EXPECT_EQ(shown(screen), "2 fights, 2 coffees, 4000 exp, 5000 silver, 10 points, 1 icons");
    EXPECT_FALSE(screen->expVal_add->isVisible());
    EXPECT_FALSE(screen->Row_trial->isVisible());

    const std::vector<BonusEntry> stone{{2, 31, 1}}, experience{{4, 0, 70}};
    result = {.sweepArenaResultPiece = {{1, {}, stone}, {1, {}, stone}, {1, {}, experience}, {3, {}, stone}}, .extraInfo = "[oops"};
    EXPECT_EQ(shown(open(Arenaquick{result})), "4 fights, 0 coffees, 70 exp, 0 silver, 0 points, 2 icons");
    takeErrors();
    EXPECT_EQ(shown(open(Arenaquick{})), "0 fights, 0 coffees, 0 exp, 0 silver, 0 points, 0 icons");
}

TEST_F(ArenaquickTest, ANewLevelIsToldAfterTheResultHoweverLongThatIsRead) {
    for (const bool isClosedAtOnce : {false, true}) {
        SCOPED_TRACE(isClosedAtOnce);
        showScene();
        advance(0.2f);
        open(ArenaMain{});
        receive(GCLevelUpMessage{31});
        EXPECT_FALSE(isOpen("PlayerLevelUp"));
        receive(GCSweepArenaResultMessage{.sweepArenaResultPiece = {{}}});
        ASSERT_TRUE(isOpen("Arenaquick"));
        if (isClosedAtOnce) press(opened<Arenaquick>()->Button_end);
        advance(isClosedAtOnce ? 0.6f : 1.5f);
        EXPECT_TRUE(isOpen("PlayerLevelUp"));
    }
}

TEST_F(ArenaquickTest, AttemptsAreBoughtOnlyAfterAYes) {
    int bought = 0;
    const Globalbuycishu offer{3, [&](int count) { bought = count; }, [](int count) { return 20 * count; }};
    auto* dialog = open(offer);
    advance(0.5f);
    tap(dialog->Node_count->Button_add10);
    EXPECT_EQ(dialog->Node_price->Text_cost1->getString(), "60");
    tap(dialog->Button_no);
    EXPECT_EQ(bought, 0);
    dialog = open(offer);
    advance(0.5f);
    tap(dialog->Node_count->Button_add1);
    tap(dialog->Button_yes);
    EXPECT_EQ(bought, 2);
}
