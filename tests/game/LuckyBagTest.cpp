#include "FudaiMain.ui.h"
#include "GameTest.h"
#include "brimvale/enum/kFuGuoQiangBingType.h"
#include "engine/scene/Director.h"
#include "network/boardEvent.h"
#include "network/player.h"
#include "profile/DailyCounter.h"

struct LuckyBagTest : GameTest {
    FudaiMainControl* screen = open(FudaiMain{});

    void count(int bag, int left) { receive(GCDailyDataInfoMessage{{{bag, left, 5}}}); }
    static bool canTap(const ui::Widget* widget) {
        const ui::Size size = widget->getContentSize();
        const auto touched =
            ui::TouchDispatcher::nodesAt(ui::director().runningScene(), widget->convertToScreen({size.width / 2, size.height / 2}));
        return !touched.empty() && touched.front().get() == widget;
    }
    void score(int points) { receive(GCRichBaseInfoMessage{.funcType = kFuGuoQiangBingType::LUCKY_BAGS, .currentScore = points}); }
};

TEST_F(LuckyBagTest, ABagWantsPointsAndOpensSoOftenADay) {
    press(screen->Bag_small->Button_open);
    EXPECT_EQ(floatingText(), "You can't open more of these today.") << "which comes before the points";
    count(DailyCounter::RICH_LUCKY_BAG_SMALL_COUNT, 2);
    score(9);
    press(screen->Bag_small->Button_open);
    ASSERT_TRUE(isOpen("FuDaiGoBuy"));
    tap(opened<FuDaiGoBuy>()->btn_cancel);
    score(10);
    press(screen->Bag_small->Button_open);
    EXPECT_TRUE(sent(CG_LUCKY_BAG_OPER{1, 1}));

    count(DailyCounter::RICH_LUCKY_BAG_BIG_COUNT, 2);
    score(100);
    EXPECT_FALSE(canTap(screen->Bag_big->Button_open)) << "the other is still being opened";
    receive(GCRichLuckyBagInfoMessage{.smallBagGain = {1}});
    press(screen->Bag_big->Button_open);
    EXPECT_TRUE(sent(CG_LUCKY_BAG_OPER{1, 2}));
}

TEST_F(LuckyBagTest, WhoTopsUpLeavesTheBags) {
    count(DailyCounter::RICH_LUCKY_BAG_SMALL_COUNT, 2);
    press(screen->Bag_small->Button_open);
    tap(opened<FuDaiGoBuy>()->btn_confirm);
    EXPECT_TRUE(isOpen("VipMainView"));
    EXPECT_FALSE(isOpen("FudaiMain") || isOpen("FuDaiGoBuy"));
}

TEST_F(LuckyBagTest, ABagShowsWhatWasDrawnAndIsFilledAgain) {
    count(DailyCounter::RICH_LUCKY_BAG_BIG_COUNT, 1);
    receive(GCRichLuckyBagInfoMessage{.smallBagGain = {1}, .bigBagGain = {9, 12}});
    press(screen->Bag_big->Image_bag);
    auto* bag = opened<FuDaiCardView>();
    const auto won = [bag] {
        std::string cards;
        for (auto* card : bag->Node_Card) cards += card->Image_Get->isVisible() ? "x" : ".";
        return cards;
    };
    EXPECT_EQ(won(), "x..x....");
    EXPECT_TRUE(bag->Button_1->isEnabled());
    receive(GCRichLuckyBagInfoMessage{.smallBagGain = {1}});
    EXPECT_EQ(won(), "........");
    EXPECT_FALSE(bag->Button_1->isEnabled()) << "nothing was drawn since";
}
