/*
 * Checks the sign-in calendar: how days are counted, what a press on a day sends or says, and how
 * an open reward box follows the server. The calendar is opened while the fixture is built; after
 * that tell() plays the server's panel message and allowToday() the daily limit on late days. The
 * last test signs days through PracticeTest and waits for the panel to change, with no messages
 * written by hand.
 */
#include "Dailyregist.tables.h"
#include "Item.ui.h"
#include "NS_main.ui.h"
#include "PracticeTest.h"
#include "Rewards.ui.h"
#include "TestTables.h"
#include "base/Services.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/command/Command.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_NewSign.h"

namespace {

struct SignInTest : GameTest {
    void tell(int today, std::vector<int> days, int late = 1, std::vector<int> boxes = {}, int event = 1) {
        receive(GCExpeditionRegistPanelMessage{.gmId = event,
                                               .curDay = today,
                                               .registedDays = std::move(days),
                                               .retroactiveCount = late,
                                               .givenRegistTotalBoxs = std::move(boxes)});
        // Lets the calendar take in the message before a test reads its cells.
        advance(0.1f);
    }
    void allowToday(int late) {
        receive(GCDailyDataInfoMessage{{{.dailyDataType = Profile_Character::EXPEDITION_REGIST_COUNT, .curCount = late, .maxCount = 3}}});
    }
    // Days count from 1 and cells from 0. The cell is looked up anew on each call, so no pointer
    // is kept across a tell().
    NS_mainCellControl* day(size_t number) const { return cells<NS_mainCell>(calendar).at(number - 1); }
    NS_mainControl* const calendar = open(NS_main{});
};

TEST_F(SignInTest, TheDaysAreCounted) {
    EXPECT_TRUE(sent(CG_OPEN_EXPEDITION_REGIST_PANEL{}));
    // Missed are the days before today that are not signed. On day 4 with none signed that makes
    // 3, as today can still be signed. A day reported twice counts once: {1, 1, 3} on day 5 gives
    // 2 signed and 2 missed. Day 9000 lies past the end, where 30 days less 1 signed leave 29.
    const struct {
        int today;
        std::vector<int> days;
        const char *hasSigned, *missed;
    } cases[] = {{0, {}, "0", "0"},     {1, {}, "0", "0"},        {4, {}, "0", "3"},     {5, {1, 3, 5}, "3", "2"},
                 {5, {3, 1}, "2", "2"}, {5, {1, 1, 3}, "2", "2"}, {9000, {1}, "1", "29"}};
    for (const auto& [today, days, hasSigned, missed] : cases) {
        tell(today, days);
        EXPECT_EQ(calendar->Text_day1->getString(), hasSigned) << today;
        EXPECT_EQ(calendar->Text_day2->getString(), missed) << today;
    }
    EXPECT_EQ(day(5)->Text_2->getString(), "Day 05");
    tell(3, {}, 1, {}, 99);
    EXPECT_TRUE(cells<NS_mainCell>(calendar).empty()) << "nobody knows this event";
}

TEST_F(SignInTest, ADayIsSignedInTimeOrLate) {
    // A late day needs something left of two limits: the daily one set here, and that of the
    // event, which tell() sets to 1 unless told otherwise.
    allowToday(1);
    tell(5, {1, 2, 4});
    press(day(5)->Panel_btn);
    EXPECT_TRUE(sent(CG_EXPEDITION_REGIST{5}));
    EXPECT_TRUE(day(5)->Image_select->isVisible());
    EXPECT_TRUE(day(3)->Image_kbq->isVisible());
    EXPECT_TRUE(day(4)->Image_ok->isVisible());
    press(day(3)->Panel_btn);
    EXPECT_TRUE(sent(CG_EXPEDITION_REGIST{3}));

    allowToday(0);
    press(day(3)->Panel_btn);
    EXPECT_EQ(floatingText(), "You can't make up for any more days today.");
    // Both limits are now used up, and the text about the event takes precedence.
    tell(5, {1, 2, 4}, 0);
    press(day(3)->Panel_btn);
    EXPECT_EQ(floatingText(), "You can't make up for any more days of this event.");
    // Day 4 is already signed and day 6 is still to come, so neither may send a request.
    for (const int number : {4, 6}) {
        press(day(number)->Panel_btn);
        EXPECT_FALSE(sent(CG_EXPEDITION_REGIST{number}));
        EXPECT_TRUE(isOpen("GlobalDetailBg")) << "it tells about the present instead";
        // Closed so that the next round cannot pass on the window left from this one.
        l_command->destoryModule("GlobalDetailBg");
    }
}

TEST_F(SignInTest, ABoxFollowsItsStateWhileItIsOpen) {
    tell(9, {1, 2});
    press(cells<RewardBox>(calendar).at(0)->Img_box);
    // The pointer is used across the messages below, so the open window must be updated and not
    // built anew.
    auto* box = opened<NS_box>();
    EXPECT_FALSE(box->Btn_close->isEnabled());
    tell(9, {1, 2, 3}, 1, {101});
    EXPECT_TRUE(box->Image_get->isVisible());
    EXPECT_FALSE(box->Btn_close->isVisible());
    // Three days are signed and 101 is no longer listed as given, so the button now claims the box
    // and closes the window.
    tell(9, {1, 2, 3});
    press(box->Btn_close);
    EXPECT_TRUE(sent(CG_EXPEDITION_REGIST_DRAW_REGIST_TOTAL_BOX{101}));
    EXPECT_FALSE(isOpen("NS_box"));
}

TEST_F(PracticeTest, ANewPlayerSignsTodayAndThreeLateDays) {
    enter();
    auto* calendar = GameTest::open(NS_main{});
    const auto& panel = l_profile->newsign->getNewSignInfo();
    ASSERT_TRUE(comes([&] { return !cells<NS_mainCell>(calendar).empty(); }));
    const auto sign = [&](int day) {
        // A sign counts as done when the list of signed days has grown, since the tap itself
        // returns nothing.
        const size_t before = panel.registedDays.size();
        tap(cells<NS_mainCell>(calendar).at(day - 1)->Panel_btn);
        const bool isSigned = comes([&] { return panel.registedDays.size() > before; }, 3);
        comes([] { return isOpen("GlobalBonus"); }, 3);
        // Closes the bonus window, if one came, before the next day is tapped.
        l_command->destoryModule("GlobalBonus");
        return isSigned;
    };
    for (const int day : {12, 3, 6, 8}) EXPECT_TRUE(sign(day)) << day << practice.log();
    // Three late days are used up by now, so the fourth is refused.
    EXPECT_FALSE(sign(9));
    for (const int box : {101, 102}) Profile_NewSign::sendReceiveBox(box);
    EXPECT_TRUE(comes([&] { return panel.givenRegistTotalBoxs.size() == 2; })) << practice.log();
    EXPECT_FALSE(l_profile->newsign->newSignBoxWarn());
}

}  // namespace
