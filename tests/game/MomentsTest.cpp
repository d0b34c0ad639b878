#include "CShopBuyConfirmView.ui.h"
#include "GlobalBonus.ui.h"
#include "Globalyesorno.ui.h"
#include "MausoleumMain.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/platform/Settings.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/battle.h"
#include "network/chat.h"
#include "network/item.h"
#include "network/shop.h"
#include "profile/Profile.h"
#include "profile/Profile_Login.h"
#include "profile/RoleProperty.h"

namespace {

TEST_F(GameTest, RewardsWaitForEachOther) {
    const auto shown = [] {
        size_t count = 0;
        if (auto* bonus = opened<GlobalBonus>())
            for (const auto& icons : bonus->ListView_1->getItems())
                for (const auto& row : icons->getChildren()) count += row->getChildren().size();
        return count;
    };
    l_command->createModule("PlayerLevelUp");
    advance(0.5f);
    receive(GCGainItemPopupMessage{{{1, 3, 40}}});
    advance(3);
    receive(GCGainItemPopupMessage{{{1, 1, 5}}});
    advance(1);
    EXPECT_EQ(shown(), 0);
    l_command->destoryModule("PlayerLevelUp");
    advance(0.5f);
    EXPECT_EQ(shown(), 2);
    receive(GCGainItemPopupMessage{{{2, 31, 5}}});
    advance(1);
    EXPECT_EQ(shown(), 2) << "the next reward has taken their place";
    advance(5);
    EXPECT_EQ(shown(), 1);
}

TEST_F(PracticeTest, ANewcomerIsToldThatNothingIsKept) {
    practice.kill();
    practice.start({"--newcomers", "--save", "/dev/null/save"});
    l_profile->login->showLoginScene();
    advance(0.1f);
    login();
    EXPECT_TRUE(comes([] { return isOpen("HomeMainView"); }));
    comes([] { return false; }, 2);
    EXPECT_TRUE(isOpen("Globalyesorno"));
}

TEST_F(PracticeTest, WhoLeavesATombAndComesBackAtOnceStays) {
    enter();
    for (int visit = 0; visit < 2; ++visit) {
        l_command->destoryModule("MausoleumMain");
        l_command->createModule(MausoleumMain::module, MausoleumMain{true, 1});
        comes([] { return false; }, 3 * (1 - visit) + 0.1f);
    }
    comes([] { return false; }, 3);
    EXPECT_TRUE(isOpen("MausoleumMain"));
}

}  // namespace
