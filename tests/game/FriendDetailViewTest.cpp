#include "ArenaRank.ui.h"
#include "FriendDetailView.ui.h"
#include "GameTest.h"
#include "Item.ui.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "network/arena.h"
#include "network/chat.h"
#include "network/friend.h"

TEST_F(GameTest, AHeadOpensThePlayerUnlessTheServerPlaysHim) {
    auto* ranks = open(ArenaRank{5});
    receive(GCTopRankListMessage{{{.charId = 7, .name = "Maud", .icon = 61001, .rank = 1, .realCharacter = true},
                                  {.charId = 8, .name = "Nobody", .icon = 61002, .rank = 2}}});
    advance(0.5f);
    l_loadingView->removeLoading();
    const auto rows = cells<ArenaRankCell1>(ranks);
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_FALSE(rows[1]->Panel_1->itemimg->isTouchEnabled());
    tap(rows[0]->Panel_1->itemimg);
    ASSERT_TRUE(isOpen("FriendDetailView"));
    auto* player = opened<FriendDetailView>();
    EXPECT_EQ(player->Text_name->getString(), "Maud");
    EXPECT_FALSE(player->Text_online->isVisible()) << "the arena doesn't tell it";

    tap(player->Button_friend);
    EXPECT_TRUE(sent(CG_APPLY_ADD_FRIEND{"Maud"}));
    receive(GCFriendInfoUpdateMessage{{{.charId = 7, .name = "Maud"}}});
    EXPECT_FALSE(player->Button_friend->isVisible());

    l_loadingView->removeLoading();
    tap(player->Button_black);
    EXPECT_TRUE(sent(CG_CHAT_ADD_BLACK_LIST{7}));
    receive(GCChatBlackListAddResultMessage{{.charId = 7}});
    l_loadingView->removeLoading();
    tap(player->Button_black);
    EXPECT_TRUE(sent(CG_CHAT_REMOVE_BLACK_LIST{7}));
}
