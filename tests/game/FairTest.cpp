/*
 * Plays the wheels, the card table and the lucky bags against the practice server, once with every
 * answer arriving and once with answers cut off. Both helpers wait until nothing is loading, clear
 * away an old bonus window and tap; press() then waits for the given sign of an answer, while
 * pressAndLose() goes through the reconnect dialog back into the game. After a lost answer the
 * tests go on with the same widgets and look for proof that the server did its part.
 */
#include "BaguaMain.ui.h"
#include "FudaiMain.ui.h"
#include "Globalyesorno.ui.h"
#include "PracticeTest.h"
#include "ZhuanpanMain.ui.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "mvc/instance/command/Command.h"

// Plays the games of the fair with the practice server.
struct FairTest : PracticeTest {
    // The old bonus window has to go before the tap, or hasWon would be true at once without any
    // answer.
    void press(ui::Widget* widget, const std::function<bool()>& answered) {
        EXPECT_TRUE(comes([] { return !l_loadingView->isLoading(); }));
        l_command->destoryModule("GlobalBonus");
        tap(widget);
        ASSERT_TRUE(comes(answered)) << practice.log();
    }
    static bool hasWon() { return isOpen("GlobalBonus"); }

    // The server does what is asked, but its answer is lost.
    void pressAndLose(ui::Widget* widget, const char* answer) {
        EXPECT_TRUE(comes([widget] { return !l_loadingView->isLoading() && widget->isTouchEnabled(); }));
        l_command->destoryModule("GlobalBonus");
        // Ordered before the tap, since the answer could otherwise get through.
        practice.obey(std::string("cut ") + answer);
        tap(widget);
        ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);
        ASSERT_TRUE(comes(isInGame)) << practice.log();
    }
};

TEST_F(FairTest, EachGameBringsSomethingAtOnce) {
    enter();
    for (const char* wheels : {"ZhuanpanMain", "Zhuanpancolour"}) {
        auto* stand = cells<WheelStand>(GameTest::open(wheels)).at(0);
        // The free text appears once the wheel's data has come, so nothing is tapped before that.
        ASSERT_TRUE(comes([&] { return stand->Wheel_1->Text_free->isVisible(); }));
        press(stand->Wheel_2->xingyunButton_1, hasWon);
        ASSERT_TRUE(comes([&] { return stand->Wheel_1->xingyunButton_2->isEnabled(); }));
        press(stand->Wheel_1->xingyunButton_2, [] { return isOpen("ZP_10Bonus"); });
        // press() clears only GlobalBonus, so this window is closed by hand.
        l_command->destoryModule("ZP_10Bonus");
        l_command->destoryModule(wheels);
    }

    auto* table = GameTest::open(BaguaMain{});
    ASSERT_TRUE(comes([&] { return table->haohuaButton_2->isEnabled(); }));
    // The button was enabled before the tap as well; Node_all is what shows that the cards have
    // been dealt.
    press(table->haohuaButton_2, [&] { return table->Node_all->isVisible() && table->haohuaButton_2->isEnabled(); });
    press(table->Card_[3]->Image_3, hasWon);
    EXPECT_TRUE(table->Card_[3]->Image_1->isVisible());

    auto* bags = GameTest::open(FudaiMain{});
    ASSERT_TRUE(comes([&] { return bags->Text_9->getString() != ""; }));
    press(bags->Bag_big->Button_open, hasWon);
}

TEST_F(FairTest, AGameGoesOnAfterALostAnswer) {
    enter();
    auto* wheel = GameTest::open(ZhuanpanMain{})->Node_wheels->Wheel_1;
    ASSERT_TRUE(comes([&] { return wheel->Text_free->isVisible(); }));
    // Kept for comparison: only a changed text shows that the spin with the lost answer was
    // counted.
    const std::string before = wheel->Text_free->getString();
    pressAndLose(wheel->xingyunButton_1, "GC_RICH_ROULETTE_RESULT");
    ASSERT_TRUE(comes([&] { return wheel->Text_free->getString() != before; })) << "the spin was paid for";
    press(wheel->xingyunButton_1, hasWon);
    l_command->destoryModule("ZhuanpanMain");

    auto* table = GameTest::open(BaguaMain{});
    ASSERT_TRUE(comes([&] { return table->haohuaButton_2->isEnabled(); }));
    pressAndLose(table->haohuaButton_2, "GC_RICH_CHOOSE_CARD_INFO");
    ASSERT_TRUE(comes([&] { return table->Node_all->isVisible() && table->haohuaButton_2->isEnabled(); })) << "they are shuffled";
    pressAndLose(table->Card_[3]->Image_3, "GC_RICH_CHOOSE_CARD_INFO");
    // The bonus for the lost turn appears after the return, without a second tap on the card.
    ASSERT_TRUE(comes(hasWon)) << "the card was turned";
    EXPECT_TRUE(table->Card_[3]->Image_1->isVisible());
    advance(2);  // nobody asks for new ones right after he tapped a card
    pressAndLose(table->xingyunButton_1, "GC_RICH_CHOOSE_CARD_INFO");
    ASSERT_TRUE(comes([&] { return !table->Node_one->isVisible() && table->haohuaButton_2->isEnabled(); })) << "there are new ones";

    auto* bags = GameTest::open(FudaiMain{});
    ASSERT_TRUE(comes([&] { return bags->Text_9->getString() == "520"; }));
    pressAndLose(bags->Bag_small->Button_open, "GC_RICH_LUCKY_BAG_INFO");
    // The small bag takes 10, 520 to 510, though its answer was lost. The big one then takes 100,
    // down to 410, so nothing was charged twice.
    ASSERT_TRUE(comes([&] { return bags->Text_9->getString() == "510"; }));
    press(bags->Bag_big->Button_open, [&] { return bags->Text_9->getString() == "410"; });
}
