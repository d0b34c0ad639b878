#include "GameTest.h"
#include "NS_main.ui.h"
#include "base/Services.h"
#include "engine/widget/ListView.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_NewSign.h"

using Sign = Profile_NewSign;

struct NewSignTest : GameTest {
    void tell(int today, std::vector<int> days, std::vector<int> boxes = {}) {
        receive(GCExpeditionRegistPanelMessage{
            .gmId = 1, .curDay = today, .registedDays = std::move(days), .retroactiveCount = 1, .givenRegistTotalBoxs = std::move(boxes)});
    }
    const Sign& sign = *l_profile->newsign;
};

TEST_F(NewSignTest, TheCalendarShowsWhatCanBeSigned) {
    EXPECT_FALSE(sign.newSignWarn());
    tell(0, {});
    EXPECT_EQ(sign.getChkinState(1), Sign::notYet);
    EXPECT_FALSE(sign.newSignWarn()) << "it has not begun";

    tell(5, {1, 2, 3, 4});
    EXPECT_EQ(sign.getChkinState(5), Sign::canSign);
    EXPECT_TRUE(sign.newSignWarn());

    tell(5, {1, 2, 5});
    const std::pair<int, Sign::Day> days[] = {{2, Sign::hasSigned}, {3, Sign::missed}, {5, Sign::hasSigned}, {6, Sign::notYet}};
    for (const auto& [day, state] : days) EXPECT_EQ(sign.getChkinState(day), state) << day;
    EXPECT_FALSE(sign.newSignWarn()) << "no late signature is left today";
    receive(GCDailyDataInfoMessage{{{.dailyDataType = Profile_Character::EXPEDITION_REGIST_COUNT, .curCount = 1, .maxCount = 3}}});
    EXPECT_TRUE(sign.newSignWarn());
    tell(5, {1, 2, 3, 4, 5});
    EXPECT_FALSE(sign.newSignWarn());
}

TEST_F(NewSignTest, TodayIsInSightUntilThePlayerScrolls) {
    auto* calendar = open(NS_main{});
    tell(25, {});
    advance(0.5f);
    const float there = calendar->ListView_item->getContentOffset().y;
    tap(cells<NS_mainCell>(calendar).at(24)->Panel_btn);
    EXPECT_TRUE(sent(CG_EXPEDITION_REGIST{25}));
    calendar->ListView_item->jumpToTop();
    tell(25, {25});
    advance(0.5f);
    EXPECT_NE(calendar->ListView_item->getContentOffset().y, there);
}

TEST_F(NewSignTest, BoxesOpenWithTheNumberOfSignedDays) {
    EXPECT_FALSE(sign.newSignBoxWarn());
    tell(9, {1, 2, 3, 4, 5, 6, 7}, {102});
    EXPECT_EQ(sign.getBoxState(101), Sign::canDraw);
    EXPECT_EQ(sign.getBoxState(102), Sign::drawn);
    EXPECT_EQ(sign.getBoxState(103), Sign::closed);
    EXPECT_TRUE(sign.newSignBoxWarn());
    tell(9, {1, 2, 3, 4, 5, 6, 7}, {101, 102});
    EXPECT_FALSE(sign.newSignBoxWarn());
    l_profile->clear();
    EXPECT_FALSE(sign.newSignBoxWarn());
}
