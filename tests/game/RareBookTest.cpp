/*
 * Checks what the client keeps about rare books: countdowns, refresh signals, questions to the
 * server and the bonus of all books. Messages fill the records, and the listener counts the
 * signals. End times are absolute, so sleep alone changes what is left, while the work done once a
 * second needs advance.
 */
#include "GameTest.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "mvc/framework/SignalListener.h"
#include "profile/Profile.h"
#include "profile/Profile_Lingjuege.h"

class RareBookTest : public GameTest, protected SignalListener {
protected:
    RareBookTest() {
        on(lingjuege_refresh_listview, [this] { ++refreshes; });
    }
    static int in(int seconds) { return static_cast<int>(TimeUtil::getNowTimeStamp()) + seconds; }
    auto left(int book) const { return books.getRareBookInfoByTemplateId(book)->levelUpCountDown(); }

    int refreshes = 0;
    Profile_Lingjuege& books = *l_profile->lingjuege;
};

TEST_F(RareBookTest, ScreensHearWhenABookIsDone) {
    // No panel has named book 1 yet, so this neither creates it nor signals; the 2 counted below
    // come from the next two messages.
    receive(GCRareBookLevelInfoMessage{1003, in(5)});
    EXPECT_EQ(books.getRareBookInfoByTemplateId(1), nullptr);
    receive(GCRareBookPanelMessage{{{1003, in(1800)}, {2000, -1}, {77, in(9)}}});
    receive(GCRareBookLevelInfoMessage{2000, in(60)});
    EXPECT_EQ(refreshes, 2);
    sleep(50);
    EXPECT_EQ(left(1), 1750) << "also when the player was elsewhere meanwhile";
    EXPECT_EQ(left(2), 10);
    advance(2);
    EXPECT_EQ(refreshes, 2);
    // Ten seconds are left and 11 pass, yet the countdown stops at 0. The 2.1 seconds of play
    // after it hold two ticks, which lift the count from 2 to 4.
    sleep(11);
    EXPECT_EQ(left(2), 0);
    advance(2.1f);
    EXPECT_EQ(refreshes, 4) << "every second until the server tells the new level";

    const int end = in(10);
    receive(GCRareBookPanelMessage{{{1003, end}, {2001, -1}}});
    // The panel made the fifth signal. Clearing must also stop the ticking, or the end passed
    // below would add more.
    l_profile->clear();
    sleep(20);
    advance(5);
    EXPECT_EQ(refreshes, 5);
    EXPECT_EQ(books.getRareBookInfoByTemplateId(1), nullptr);
}

TEST_F(RareBookTest, TheServerIsAskedTwiceForANewLevel) {
    const auto asked = [this](int seconds) {
        sleep(seconds);
        advance(2.1f);
        return sent(CG_RARE_BOOK_PANEL{});
    };
    const int end = in(10);
    receive(GCRareBookPanelMessage{{{1003, end}}});
    EXPECT_FALSE(asked(5));
    EXPECT_TRUE(asked(5));
    receive(GCRareBookPanelMessage{{{1003, end}}});  // it doesn't know yet
    // The repeated end is already past, yet the second question keeps a pause, and no third one
    // follows.
    EXPECT_FALSE(asked(2));
    EXPECT_TRUE(asked(4));
    EXPECT_FALSE(asked(60));
}

TEST_F(RareBookTest, ASpeedStoneTellsOnceWhatItHasSaved) {
    const auto tell = [this](int seconds) { receive(GCRareBookPanelMessage{{{1003, seconds < 0 ? -1 : in(seconds)}}}); };
    tell(7200);
    tell(5400);
    EXPECT_EQ(floatingText(), "");
    books.useSpeed();
    tell(-1);
    EXPECT_EQ(floatingText(), "") << "the level is reached, which is told elsewhere";
    // The mark set by useSpeed outlives the -1 and this longer time. The next shorter one spends
    // it: 7200 - 3600 is 1.0 h, and the drop to 1800 tells nothing new.
    tell(7200);
    tell(3600);
    EXPECT_EQ(floatingText(), "The speed stone saves 1.0 h ");
    tell(1800);
    EXPECT_EQ(floatingText(), "The speed stone saves 1.0 h ");
}

TEST_F(RareBookTest, AllBooksGiveTogether) {
    const auto attack = [this] { return books.getTuqianAtt().at(0).value; };
    receive(GCRareBookPanelMessage{{{1003, -1}, {2010, -1}}});
    EXPECT_EQ(attack(), 8 * 3 + 8 * 10 * 2);
    // A panel replaces the whole list: without book 2 its 160 are gone and 32 remain.
    receive(GCRareBookPanelMessage{{{1004, -1}}});
    EXPECT_EQ(attack(), 8 * 4);
    books.setTuqianAtt(306, 0.05);
    books.setTuqianAtt(302, 5);
    EXPECT_EQ(books.getTuqianAtt().back().valuestr(), "+5%");
    l_profile->clear();
    EXPECT_TRUE(books.getTuqianAtt().empty());
}
