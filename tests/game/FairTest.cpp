#include "BaguaMain.ui.h"
#include "FudaiMain.ui.h"
#include "PracticeTest.h"
#include "ZhuanpanMain.ui.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "mvc/instance/command/Command.h"

// Plays the games of the fair with the practice server.
struct FairTest : PracticeTest {
    void press(ui::Widget* widget, const std::function<bool()>& answered) {
        EXPECT_TRUE(comes([] { return !l_loadingView->isLoading(); }));
        l_command->destoryModule("GlobalBonus");
        tap(widget);
        ASSERT_TRUE(comes(answered)) << practice.log();
    }
    static bool hasWon() { return isOpen("GlobalBonus"); }
};

TEST_F(FairTest, EachGameBringsSomethingAtOnce) {
    enter();
    for (const char* wheels : {"ZhuanpanMain", "Zhuanpancolour"}) {
        auto* stand = cells<WheelStand>(GameTest::open(wheels)).at(0);
        ASSERT_TRUE(comes([&] { return stand->Wheel_1->Text_free->isVisible(); }));
        press(stand->Wheel_2->xingyunButton_1, hasWon);
        ASSERT_TRUE(comes([&] { return stand->Wheel_1->xingyunButton_2->isEnabled(); }));
        press(stand->Wheel_1->xingyunButton_2, [] { return isOpen("ZP_10Bonus"); });
        l_command->destoryModule("ZP_10Bonus");
        l_command->destoryModule(wheels);
    }

    auto* table = GameTest::open(BaguaMain{});
    ASSERT_TRUE(comes([&] { return table->haohuaButton_2->isEnabled(); }));
    press(table->haohuaButton_2, [&] { return table->Node_all->isVisible() && table->haohuaButton_2->isEnabled(); });
    press(table->Card_[3]->Image_3, hasWon);
    EXPECT_TRUE(table->Card_[3]->Image_1->isVisible());

    auto* bags = GameTest::open(FudaiMain{});
    ASSERT_TRUE(comes([&] { return bags->Text_9->getString() != ""; }));
    press(bags->Bag_big->Button_open, hasWon);
}
