/*
 * Recruits at both tables against the practice server and counts the heroes shown each time. Free
 * turns, counters and results come from the server, so comes waits for them before the test goes
 * on.
 */
#include "PracticeTest.h"
#include "RecruitMainView.ui.h"
#include "base/Services.h"
#include "mvc/instance/command/Command.h"

namespace {

struct RecruitWays : PracticeTest {};

TEST_F(RecruitWays, HeroesSignAtBothTables) {
    enter();
    auto* recruit = GameTest::open(RecruitMainView{});
    // Who is here already leaves keepsakes, which are shown as well.
    const auto signs = [&](int heroes) {
        EXPECT_TRUE(comes([] { return isOpen("RecruitMainViewInner"); })) << practice.log();
        // This refers into the open window, so it is used only before Button_ok is pressed.
        auto& places = opened<RecruitMainViewInner>()->Hero_;
        int shown = 0;
        for (int place = 0; place < std::ssize(places); ++place) shown += places[place]->isVisible();
        EXPECT_EQ(shown, heroes);
        press(opened<RecruitMainViewInner>()->Button_ok);
        // The bonus depends on whether someone is recruited again, so its absence after a short
        // wait is no failure. Left open, it would stay in front of the next step.
        if (comes([] { return isOpen("GlobalBonus"); }, 1)) l_command->destoryModule("GlobalBonus");
        advance(0.5f);
    };
    ASSERT_TRUE(comes([&] { return recruit->Table_inn->Text_free->getString() == "Free today: 5"; })) << practice.log();
    press(recruit->Table_inn->Button_one);
    signs(1);
    EXPECT_EQ(recruit->Table_inn->Text_free->getString(), "Free today: 4");

    EXPECT_EQ(recruit->Table_royal->Text_free->getString(), "A famous one after 9 more");
    press(recruit->Table_royal->Button_one);
    EXPECT_TRUE(comes([&] { return recruit->Table_royal->Text_free->getString() == "A famous one after 8 more"; })) << practice.log();
    signs(1);
    press(recruit->Table_royal->Button_ten);
    signs(10);
}

}  // namespace
