#include "AttributeList.ui.h"
#include "GameTest.h"
#include "Globalsuoyin.ui.h"
#include "Globalyesorno.ui.h"
#include "Globalyesornomark.ui.h"
#include "Item.ui.h"
#include "MapPlace.ui.h"
#include "Player.h"
#include "Price.ui.h"
#include "QuestRow.ui.h"
#include "Rewards.ui.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "base/theme/Palette.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "network/item.h"

struct PriceTest : GameTest {
    static constexpr int stone = 31;
    PriceTest() { l_loadingView->removeLoading(); }
    void own(int count) {
        receive(GCItemUpdateMessage{.item = {.uuid = "1", .bagId = 1, .index = 1, .templateId = stone, .count = count}});
    }
};

TEST_F(PriceTest, FollowsWhatThePlayerHas) {
    setRole(Profile_Role::GOLDOFCHARGE, 100);
    own(4);
    auto* price = open(Price{{{2, stone, 5}, {1, 1, 30}}});
    EXPECT_EQ(price->Text_cost1->getString(), "4 / 5");
    EXPECT_EQ(price->Text_cost1->getTextColor(), palette::red);
    EXPECT_EQ(price->Text_cost2->getString(), "30");
    EXPECT_EQ(price->Text_cost2->getTextColor(), palette::white);
    EXPECT_FALSE(price->Row_cost3->isVisible());

    own(5);
    EXPECT_EQ(price->Text_cost1->getString(), "5 / 5");
    EXPECT_EQ(price->Text_cost1->getTextColor(), palette::white);
    tap(price->Row_cost1);
    EXPECT_TRUE(opened<Globalsuoyin>());
}

TEST_F(PriceTest, IsPaidOnlyByWhoHasAllOfItAndAgreesToSpendGold) {
    GOLD_COST_CONFIRM = Switch::on;
    l_soundMananegr->setIsShowConstConfirm(true);
    int bought = 0;
    const auto buy = [&](const Items& costs) { pay(costs, [&] { ++bought; }); };

    own(4);
    buy({2, stone, 5});
    EXPECT_EQ(opened<Globalsuoyin>()->Text_count->getString(), "You have 4");
    own(5);
    buy({2, stone, 5});
    EXPECT_EQ(bought, 1);

    setRole(Profile_Role::GOLDOFCHARGE, 29);
    buy(Items::gold(30));
    tap(opened<Globalyesorno>()->Button_no);  // he doesn't want to buy gold
    setRole(Profile_Role::GOLDOFCHARGE, 50);
    buy({{2, stone, 5}, {1, 1, 30}, {1, 41, 20}});
    EXPECT_EQ(opened<Globalyesornomark>()->Text_1->getString(), "Spend 50 gold?");
    EXPECT_EQ(bought, 1);
    tap(opened<Globalyesornomark>()->Button_yes);
    EXPECT_EQ(bought, 2);
}

struct RewardsTest : GameTest {};

TEST_F(RewardsTest, ScrollWhereTheyFindNoRoom) {
    auto* rewards = open(Rewards{});
    const auto width = [&](int count) {
        rewards->update({std::vector<BonusEntry>(count, {2, 31, 5})});
        EXPECT_EQ(std::ssize(cells<Item>(rewards)), count);
        return rewards->getContentSize().width;
    };
    EXPECT_EQ(width(0), 0);
    EXPECT_EQ(width(2), 2 * 98 + 10);
}

TEST_F(RewardsTest, BoxesAreTakenAlongABar) {
    std::string tapped;
    const auto note = [&](BoxState state) { tapped += std::to_string(static_cast<int>(state)); };
    auto* bar = open(RewardBar{50, {{30, true, note}, {40, false, note}, {60, false, note}, {60, false, note}}});
    for (auto* box : cells<RewardBox>(bar)) tap(box->Img_box);
    EXPECT_EQ(tapped, "3122");
    const auto end = [&] { return bar->Bar_have->getPercent() / 100 * bar->getContentSize().width; };
    const auto middle = [&](int place) { return cells<RewardBox>(bar).at(place)->getPosition().x + 36; };
    EXPECT_NEAR(end(), (middle(1) + middle(2)) / 2, 1) << "halfway from one box to the next";
    bar->update({30, {{30}, {60}}});
    EXPECT_NEAR(end(), middle(0), 1);
    for (const auto& [have, percent] : {std::pair(-5, 0), {60, 100}, {1000, 100}}) {
        bar->update({have, {{0}, {60}}});
        EXPECT_EQ(bar->Bar_have->getPercent(), percent) << have;
    }
}

TEST_F(RewardsTest, CountsCanBeReadAndStayOnTheirIcon) {
    auto* icon = open(Item{2, 31});
    for (const float scale : {1.f, 0.6f, 0.46f})
        for (const Item& thing : {Item{.type = 2, .id = 31, .count = 1},
                                  {.type = 1, .id = 3, .count = 12345678},
                                  {.type = 2, .id = 31, .tag = "0"},
                                  {.type = 1, .id = 3, .rangeCount = "1825-2025"}}) {
            icon->setScale(scale);
            icon->update(thing);
            const ui::Text& count = *icon->Text_num;
            const std::string what = count.getString() + " at " + std::to_string(scale);
            EXPECT_GE(count.getBoundingBox().x, 0) << what;
            if (count.getString().size() < 4) {
                EXPECT_GE(count.getFontSize() * scale, 14.9f) << what;
            }
        }
}

struct AttributeListTest : GameTest {};

TEST_F(AttributeListTest, ShowsWhatGrows) {
    const AttributeLine attack{"Attack", 500, "", "+", 301}, more{"Attack", 650, "", "+", 301}, speed{"Speed", 5, "", "+", 315};
    auto* list = open(AttributeList{{attack, speed}, {more, speed}});
    const auto said = [&] {
        std::string text;
        for (auto* line : cells<AttributeListCell>(list)) {
            text += line->Text_name->getString() + " " + line->Text_now->getString();
            if (line->Text_next->isVisible()) text += " > " + line->Text_next->getString();
            text += line->Text_next->getTextColor() == palette::green ? "!\n" : "\n";
        }
        return text;
    };
    EXPECT_EQ(said(), "Attack +500 > +650!\nSpeed +5 > +5\n");
    list->update({{attack}});
    EXPECT_EQ(said(), "Attack +500\n");
    list->update({{}, {speed}});
    EXPECT_EQ(said(), "Speed +0 > +5!\n");
}

TEST_F(GameTest, APlaceOnAMapHasNewsOnlyWhileItIsLit) {
    bool hasNews = true;
    auto* place = open(MapPlace{"Prayers", "lantern", "", true, [&] { return hasNews; }});
    advance(0.6f);
    EXPECT_TRUE(place->Img_dot->isVisible());
    hasNews = false;
    advance(0.6f);
    EXPECT_FALSE(place->Img_dot->isVisible());
    hasNews = true;
    place->update({"Prayers", "lantern", "Guild level 5 needed", false, [&] { return hasNews; }});
    advance(0.6f);
    EXPECT_FALSE(place->Img_dot->isVisible());
}

TEST_F(GameTest, AQuestIsGoneToThenTakenOnce) {
    l_loadingView->removeLoading();
    std::string done;
    auto* row = open(QuestRow{});
    const auto showAt = [&](int64_t have, bool isTaken, bool canGo = true) {
        row->update(
            {"Win", have, 5, {2, 31, 5}, isTaken, [&] { done += "taken "; }, canGo ? [&] { done += "gone "; } : std::function<void()>()});
        return row->Button_get->isVisible() ? row->Button_get->getString() : row->Img_taken->isVisible() ? "tick" : "";
    };
    EXPECT_EQ(showAt(4, false, false), "");
    EXPECT_EQ(showAt(4, false), "Go");
    tap(row->Button_get);
    EXPECT_EQ(showAt(9, false), "Take");
    EXPECT_EQ(row->Text_have->getString(), "5 of 5");
    tap(row->Button_get);
    EXPECT_EQ(done, "gone taken ");
    EXPECT_EQ(showAt(9, true), "tick");
}
