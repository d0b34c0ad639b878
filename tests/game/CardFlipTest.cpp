#include "BaguaMain.ui.h"
#include "GameTest.h"
#include "Item.ui.h"
#include "Player.h"
#include "base/util/TimeUtil.h"
#include "brimvale/Rich/model/CardTable.h"
#include "brimvale/enum/kFuGuoQiangBingType.h"
#include "network/login.h"
#include "profile/DailyCounter.h"
#include "profile/RoleProperty.h"

struct CardFlipTest : GameTest {
    const BonusEntry stone{2, 31, 5};
    const std::vector<BonusEntry> all{8, stone};
    BaguaMainControl* screen;

    CardFlipTest() {
        setRole(RoleProperty::GOLDOFGIFT, 1000);
        receive(GCDailyDataInfoMessage{{{DailyCounter::RICH_CHOOSE_CARD_FREE_COUNT, 3, 5}}});
        receive(GCSysConstMessage{.intConstants = std::vector<int>(60, 77)});
        screen = open(BaguaMain{});
        EXPECT_TRUE(sent(CG_OPEN_RICH_PANEL{kFuGuoQiangBingType::CARD_FLIP}));
    }
    void show(int status, std::vector<int> open) {
        GCRichChooseCardInfoMessage cards{.status = status};
        for (int place = 1; place <= CardTable::size; ++place)
            cards.bonus.push_back(std::ranges::count(open, place) ? stone : BonusEntry{});
        receive(cards);
    }
    void deal() { receive(GCRichChooseCardInfoMessage{.status = CardTable::DEALT, .bonus = all}); }
    void shuffle() {
        deal();
        advance(0.6f);
        show(CardTable::SHUFFLED, {});
        advance(4);
    }
    std::string faces() const {
        std::string text;
        for (auto* card : screen->Card_) text += card->Image_1->isVisible() ? "x" : ".";
        return text;
    }
};

TEST_F(CardFlipTest, CardsAreShownShuffledAndTurnedOneByOne) {
    deal();
    advance(0.6f);
    EXPECT_EQ(faces(), "xxxxxxxx");
    tap(screen->haohuaButton_2);
    EXPECT_TRUE(sent(CG_CHOOSE_CARD_OPER{1, 0}));
    show(CardTable::SHUFFLED, {});
    advance(0.6f);
    EXPECT_EQ(faces(), "........");
    EXPECT_FALSE(screen->haohuaButton_2->isEnabled()) << "they are still moving";
    advance(3);
    tap(screen->Card_[5]->Image_3);
    EXPECT_TRUE(sent(CG_CHOOSE_CARD_OPER{2, 5}));
    show(CardTable::SHUFFLED, {6});
    advance(0.6f);
    EXPECT_EQ(faces(), ".....x..");
    EXPECT_TRUE(isOpen("GlobalBonus"));
    EXPECT_FALSE(screen->haohuaButton_2->isEnabled()) << "all eight are sold only together";
    EXPECT_TRUE(screen->xingyunButton_1->isEnabled());
}

TEST_F(CardFlipTest, TheNextCardsWaitUntilTheLastHaveBeenSeen) {
    shuffle();
    EXPECT_TRUE(screen->Node_all->isVisible());
    tap(screen->haohuaButton_2);
    EXPECT_TRUE(sent(CG_CHOOSE_CARD_OPER{3, 0}));
    show(CardTable::SHUFFLED, {1, 2, 3, 4, 5, 6, 7, 8});
    deal();
    advance(1.2f);
    EXPECT_TRUE(isOpen("ZP_10Bonus"));
    EXPECT_EQ(faces(), "xxxxxxxx");
    advance(1.9f);
    EXPECT_EQ(faces(), "........");
    advance(0.5f);
    EXPECT_EQ(faces(), "xxxxxxxx");
    advance(0.5f);
    EXPECT_TRUE(screen->haohuaButton_2->isEnabled());
}

TEST_F(CardFlipTest, OtherCardsAreShownInPlaceOfThoseThatLieOpen) {
    deal();
    advance(0.6f);
    receive(GCRichChooseCardInfoMessage{.status = CardTable::DEALT, .bonus = std::vector(8, BonusEntry{2, 32, 7})});
    advance(1.2f);
    EXPECT_EQ(faces(), "xxxxxxxx");
    EXPECT_EQ(screen->Card_[0]->ProjectNode_1->Text_num->getString(), "7");
}

TEST_F(CardFlipTest, AGameInPlayGoesOnWhereItWas) {
    show(CardTable::SHUFFLED, {2, 3});
    advance(1);
    EXPECT_EQ(faces(), ".xx.....");
    EXPECT_FALSE(isOpen("GlobalBonus") || isOpen("ZP_10Bonus")) << "these were won before";
}

TEST_F(CardFlipTest, MoreThanEightCardsFindNoPlace) {
    show(CardTable::SHUFFLED, {});
    receive(GCRichChooseCardInfoMessage{.status = CardTable::SHUFFLED, .bonus = std::vector(12, stone)});
    advance(2);
    EXPECT_EQ(faces(), "xxxxxxxx");
}

TEST_F(CardFlipTest, NewCardsAreNoPrizes) {
    show(CardTable::SHUFFLED, {2, 3});
    advance(1);
    tap(screen->xingyunButton_1);
    EXPECT_TRUE(sent(CG_CHOOSE_CARD_OPER{4, 0}));
    show(CardTable::SHUFFLED, {1, 2, 3, 4, 5, 6, 7, 8});
    advance(2);
    EXPECT_EQ(faces(), "xxxxxxxx");
    EXPECT_FALSE(isOpen("ZP_10Bonus"));
    EXPECT_TRUE(screen->haohuaButton_2->isEnabled()) << "they can be shuffled";
}

TEST_F(CardFlipTest, NewCardsThatNeverCameChangeNothing) {
    show(CardTable::SHUFFLED, {2, 3});
    advance(1);
    tap(screen->xingyunButton_1);
    receive(GCLoginNoticFinishedMessage{});
    advance(0.1f);
    EXPECT_TRUE(sent(CG_OPEN_RICH_PANEL{kFuGuoQiangBingType::CARD_FLIP}));
    show(CardTable::SHUFFLED, {2, 3});
    advance(1);
    EXPECT_FALSE(screen->haohuaButton_2->isEnabled()) << "these can't be shuffled";
    tap(screen->Card_[0]->Image_3);
    EXPECT_TRUE(sent(CG_CHOOSE_CARD_OPER{2, 0}));
}

TEST_F(CardFlipTest, NobodyBeginsInTheLastSeconds) {
    shuffle();
    const int now = static_cast<int>(TimeUtil::getNowTimeStamp());
    receive(GCRichBaseInfoMessage{.funcType = kFuGuoQiangBingType::CARD_FLIP, .bonusTime = now + 6});
    tap(screen->Card_[0]->Image_3);
    EXPECT_FALSE(sent(CG_CHOOSE_CARD_OPER{2, 0}));
    EXPECT_EQ(floatingText(), "The game is about to end.");
    sleep(6);
    advance(1.1f);
    EXPECT_TRUE(isOpen("FG_End"));
    EXPECT_FALSE(isOpen("BaguaMain"));
}
