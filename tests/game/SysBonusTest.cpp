/*
 * Plays the server's messages about bonus boxes to the profile and checks its list, the flag for
 * the button at home and the screen PresentsMain. A box leaves the list after two messages, its
 * removal and the popup with its content, and these may come in either order. Both may also come
 * before the list itself.
 */
#include "GameTest.h"
#include "PresentsMain.ui.h"
#include "base/Services.h"
#include "mvc/framework/SignalListener.h"
#include "network/item.h"
#include "network/shop.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_SysBonus.h"

struct SysBonusTest : GameTest, SignalListener {
    const auto& boxes() const { return l_profile->sysBonus->getSysBonusList(); }
};

TEST_F(SysBonusTest, ABoxGoesWhenThePlayerSeesWhatWasInIt) {
    int updates = 0;
    on(g_signal_Receive_SysBonus_UpDate, [&] { ++updates; });
    receive(GCSysBonusAddMessage{});
    // The removal of 12 comes before the list and has to be remembered: the list still shows two
    // boxes, and the next popup takes 12 away.
    receive(GCSysBonusRemoveMessage{12, 3});
    receive(GCGainItemPopupMessage{});
    EXPECT_EQ(updates, 0) << "the boxes have not been listed yet";
    receive(GCSysBonusInfoMessage{{{.bonusId = 1, .bonusType = 23}, {.bonusId = 12, .bonusType = 3}}});
    EXPECT_EQ(boxes().size(), 2);

    receive(GCGainItemPopupMessage{});
    ASSERT_EQ(boxes().size(), 1);
    EXPECT_EQ(boxes()[0].bonusId, 1);
    EXPECT_TRUE(l_profile->role->IS_SHOW_BOUNS_BTN);
    receive(GCGainItemPopupMessage{});
    // Two updates in all, for the list, the popup that takes 12 and one that has nothing to take.
    EXPECT_EQ(updates, 2);

    receive(GCSysBonusRemoveMessage{1, 23});
    receive(GCGainItemPopupMessage{});
    EXPECT_TRUE(boxes().empty());
    EXPECT_FALSE(l_profile->role->IS_SHOW_BOUNS_BTN);
}

TEST_F(SysBonusTest, TheListOfPresentsClosesBehindTheLastOne) {
    GameTest::open(PresentsMain{});
    receive(GCSysBonusInfoMessage{{{.bonusId = 1, .bonusType = 23}, {.bonusId = 12, .bonusType = 3}}});
    // The screen must outlast the first box: it is still open when the second pass begins.
    for (const auto& [id, type] : {std::pair(1, 23), {12, 3}}) {
        EXPECT_TRUE(isOpen("PresentsMain"));
        receive(GCSysBonusRemoveMessage{id, type});
        receive(GCGainItemPopupMessage{});
    }
    EXPECT_FALSE(isOpen("PresentsMain"));
}

TEST_F(SysBonusTest, ABoxAlsoGoesWhenItsContentCameBefore) {
    receive(GCSysBonusAddMessage{});
    receive(GCSysBonusInfoMessage{{{.bonusId = 1, .bonusType = 23}}});
    receive(GCGainItemPopupMessage{});
    receive(GCSysBonusRemoveMessage{1, 23});
    // The popup came before the removal and no other follows, so the box must go without one
    // within 3 seconds.
    advance(3);
    EXPECT_TRUE(boxes().empty());
    EXPECT_FALSE(l_profile->role->IS_SHOW_BOUNS_BTN) << "the button at home would lead to nothing";
}

TEST_F(SysBonusTest, ABoxThatComesWhileTheOthersAreOpenedCanBeReached) {
    receive(GCSysBonusAddMessage{});
    GameTest::open(PresentsMain{});
    receive(GCSysBonusInfoMessage{{{.bonusId = 1, .bonusType = 23}}});
    // This box is announced after the list came, so the list doesn't have it. Removing 1 closes
    // the screen, but the button must stay for the new box.
    receive(GCSysBonusAddMessage{});
    receive(GCSysBonusRemoveMessage{1, 23});
    receive(GCGainItemPopupMessage{});
    EXPECT_FALSE(isOpen("PresentsMain"));
    EXPECT_TRUE(l_profile->role->IS_SHOW_BOUNS_BTN);
}
