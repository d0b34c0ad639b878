/*
 * Plays the rare book screens against messages that the test hands in as the server's, then checks
 * buttons, texts and what the client sends back. A book is told as its number times 1000 plus its
 * level, so one number carries both. Screens opened early stay open while later messages arrive
 * and must follow them without being opened again.
 */
#include "AttributeList.ui.h"
#include "GameTest.h"
#include "Item.ui.h"
#include "Player.h"
#include "SpiritualMainView.ui.h"
#include "SpiritualUp.ui.h"
#include "Spiritualinfo.ui.h"
#include "Spiritualtujian.ui.h"
#include "base/util/TimeUtil.h"
#include "mvc/instance/command/Command.h"
#include "network/rareBook.h"
#include "profile/Profile_Bag.h"

namespace {

constexpr int pages = 114, stone = 97;

struct RareBookScreensTest : GameTest {
    using GameTest::open;

    static int in(int seconds) { return static_cast<int>(TimeUtil::getNowTimeStamp()) + seconds; }
    // -1 stands for no reading under way, which the second book always has here. tell(9, -1, 4)
    // gives 1009 and 2004.
    void tell(int level, int end = -1, int other = 0) { receive(GCRareBookPanelMessage{{{1000 + level, end}, {2000 + other, -1}}}); }
};

TEST_F(RareBookScreensTest, ABookIsReadAndSpedUp) {
    tell(0);
    setBag(Profile_Bag::PRIM, {{.templateId = pages, .count = 2}, {.templateId = stone, .count = 1}});
    auto* hall = open(SpiritualMainView{});
    press(cells<Spiritualcell>(hall).at(0)->Image_130);
    auto* book = opened<Spiritualinfo>();
    EXPECT_EQ(book->Text_5->getString(), "This takes 1 min");
    press(book->Button_5);
    EXPECT_TRUE(sent(CG_RARE_BOOK_LEVEL_UP{1000}));
    receive(GCRareBookLevelInfoMessage{1000, in(600)});
    EXPECT_EQ(cells<Spiritualcell>(hall).at(0)->Text_53->getString(), "Being read");

    // The same button now leads to the speed stones, because the reading has an end time ahead.
    press(book->Button_5);
    auto* faster = opened<SpiritualUp>();
    press(faster->Item_stone[1]->itemimg);
    EXPECT_TRUE(isOpen("Globalsuoyin")) << "there is none of these";
    EXPECT_FALSE(sent(CG_RARE_BOOK_USE_SPEED_STONE{1, 98}));
    l_command->destoryModule("Globalsuoyin");
    press(faster->Item_stone[0]->itemimg);
    EXPECT_TRUE(sent(CG_RARE_BOOK_USE_SPEED_STONE{1, stone}));

    // 700 seconds outlast the 600 granted above, so a stone would be wasted and must not be sent.
    sleep(700);
    press(faster->Item_stone[0]->itemimg);
    EXPECT_FALSE(sent(CG_RARE_BOOK_USE_SPEED_STONE{1, stone})) << "its time is over";
    tell(1);
    EXPECT_FALSE(isOpen("SpiritualUp"));
    EXPECT_EQ(floatingText(), "The book has reached its next level.");
    EXPECT_EQ(book->Text_name1->getString(), "Level 1");
    tell(60);
    EXPECT_FALSE(book->Button_5->isEnabled());
}

TEST_F(RareBookScreensTest, TitlesWantBothBooks) {
    // The lower book decides: 9 and 4 fall short of the 5 wanted from both.
    tell(9, -1, 4);
    auto* titles = open(Spiritualtujian{});
    EXPECT_EQ(titles->Text_74->getString(), "The next title asks for level 5 of both books.");
    EXPECT_TRUE(titles->Text_74_Copy->isVisible());
    tell(12, -1, 10);
    EXPECT_EQ(titles->Text_23->getString(), "Keen reader");
    EXPECT_EQ(cells<AttributeListCell>(titles).at(0)->Text_now->getString(), "+180") << "60 of the first title and 120 of this one";
    tell(60, -1, 60);
    EXPECT_EQ(titles->Text_74->getString(), "Highest level");
}

}  // namespace
