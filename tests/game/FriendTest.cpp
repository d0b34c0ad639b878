#include "GameTest.h"
#include "Player.h"
#include "mvc/framework/SignalListener.h"
#include "network/chat.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Friend.h"

struct FriendTest : GameTest, SignalListener {
    FriendTest() {
        static const std::pair<Signal<>, const char*> signals[] = {
            {g_signal_FriendList_Update_Back, "updated"}, {g_signal_FriendList_Added_Back, "added"},
            {g_signal_FriendList_Delete_Back, "deleted"}, {g_signal_FriendMana_Update_Back, "mana"},
            {g_signal_FriendMana_Added_Back, "mana+"},    {g_signal_FriendMana_Delete_Back, "mana-"},
            {g_signal_FriendApply_Added_Back, "apply+"},  {g_signal_FriendApply_Delete_Back, "apply-"},
            {g_signal_FriendRecommendUpdate, "wait"},     {g_signal_FriendRecommendReady, "ready"},
            {g_signal_updata_friend_online, "online"},
        };
        for (const auto& signal : signals) on(signal.first, [this, name = signal.second] { heard += std::string(name) + " "; });
    }

    std::string ids() {
        std::string text;
        for (const auto& entry : friends.getFriendList()) text += std::to_string(entry.charId) + " ";
        return text;
    }
    std::string takeHeard() { return std::exchange(heard, ""); }

    Profile_Friend& friends = *l_profile->friend_;
    std::string heard;
};

TEST_F(FriendTest, FriendsComeAndGo) {
    receive(GCFriendListInfoMessage{
        {{.charId = 8, .offlineTimestampSeconds = 1000}, {.charId = 9}, {.charId = 5, .offlineTimestampSeconds = 500}, {.charId = 3}}});
    EXPECT_EQ(ids(), "3 9 5 8 ");
    receive(GCFriendListInfoMessage{{{.charId = 9}, {.charId = 3}}});
    EXPECT_EQ(ids(), "3 9 ") << "the list is whole: who is missing is no friend any more";
    EXPECT_EQ(takeHeard(), "");

    receive(GCFriendInfoUpdateMessage{{{.charId = 3, .offlineTimestampSeconds = 700, .receiveEnergyDan = true}}});
    EXPECT_EQ(takeHeard(), "updated mana+ online ");
    EXPECT_EQ(ids(), "3 9 ") << "nobody jumps about on the open screen";
    receive(GCFriendInfoUpdateMessage{{{.charId = 7}, {.charId = 3, .offlineTimestampSeconds = 700}}});
    EXPECT_EQ(takeHeard(), "added updated mana- online ");
    EXPECT_EQ(ids(), "7 9 3 ");

    receive(GCFriendDeleteResultMessage{9});
    receive(GCFriendDeleteResultMessage{9});
    EXPECT_EQ(takeHeard(), "deleted ");
    EXPECT_TRUE(friends.isMyFriend(7));
    EXPECT_FALSE(friends.isMyFriend(9));
}

TEST_F(FriendTest, WhoAsksForTheFriendsIsCalledOnce) {
    int calls = 0;
    const auto ask = [&] { friends.requestFriendList([&calls] { ++calls, throw std::runtime_error("a broken screen"); }); };
    ask();
    EXPECT_TRUE(sent(CG_OPEN_FRIEND_LIST{}));
    receive(GCFriendInfoUpdateMessage{});
    receive(GCFriendInfoUpdateMessage{});
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(takeHeard(), "updated mana online updated mana online ") << "whatever the callback does";
    EXPECT_NE(takeErrors(), "");

    ask();
    l_profile->clear();
    receive(GCFriendInfoUpdateMessage{});
    EXPECT_EQ(calls, 1) << "the next player has not asked";
}

TEST_F(FriendTest, TheRedDotTellsWhenThereIsSomethingToDo) {
    setRole(Profile_Role::LEVEL, 1);
    const auto drawn = [&](int count) {
        receive(GCDailyDataInfoMessage{{{.dailyDataType = Profile_Character::FRIEND_DRAW_VIGOR_TIMES, .curCount = count, .maxCount = 2}}});
    };
    drawn(1);
    EXPECT_EQ(floatingText(), "You took a friend's present");
    EXPECT_FALSE(friends.haveApplyOrMana());
    receive(GCFriendApplyListUpdateMessage{{{.charId = 1}, {.charId = 1}}});
    EXPECT_EQ(takeHeard(), "apply+ ");
    EXPECT_TRUE(friends.haveApplyOrMana());

    std::vector<FriendEntry> many(1000);
    for (size_t i = 0; i < many.size(); ++i) many[i].charId = i + 10;
    receive(GCFriendListInfoMessage{many});
    EXPECT_TRUE(friends.friendIsFull());
    EXPECT_FALSE(friends.haveApplyOrMana()) << "there is no room for who asks";

    receive(GCFriendInfoUpdateMessage{{{.charId = 10, .receiveEnergyDan = true}}});
    EXPECT_TRUE(friends.haveApplyOrMana());
    drawn(2);
    EXPECT_FALSE(friends.haveApplyOrMana()) << "that was all for today";

    takeHeard();
    receive(GCFriendApplyListDeleteMessage{1});
    EXPECT_EQ(takeHeard(), "apply- ");
    EXPECT_FALSE(friends.haveApply());
}

TEST_F(FriendTest, OthersAreRecommendedAfterAWhile) {
    receive(GCFriendRecommendListMessage{.cdLeftSecond = 2, .friendList = {{.charId = 4}}});
    EXPECT_EQ(friends.getFriendRecommend().size(), 1);
    advance(2.5f);
    EXPECT_EQ(takeHeard(), "wait wait wait ");
    EXPECT_EQ(friends.recommendCooldown, 0);
    advance(2);
    EXPECT_EQ(takeHeard(), "ready ");
}

TEST_F(FriendTest, HowLongAFriendIsAway) {
    const long long now = Profile_Role::getClientTimeStamp() - 1;  // the clock goes on meanwhile
    const std::pair<int, const char*> texts[] = {{-100, "1 min"},  {60, "1 min"},  {3598, "59 min"}, {3600, "1 h "},
                                                 {86398, "23 h "}, {86400, "1 d"}, {200000, "2 d"}};
    for (const auto& [seconds, text] : texts)
        EXPECT_EQ(friends.getOfflineTimeStr(static_cast<int>(now - seconds)), std::string("Offline for ") + text);
    EXPECT_EQ(friends.getOfflineTimeStr(0), "Online");
}

TEST_F(FriendTest, TheBlackListFollowsTheServer) {
    receive(GCChatBlackListMessage{{{.charId = 1}, {.charId = 2}}});
    receive(GCChatBlackListAddResultMessage{{.charId = 3}});
    receive(GCChatBlackListRemoveResultMessage{1});
    EXPECT_FALSE(friends.isPlayerInBlackList(1));
    EXPECT_TRUE(friends.isPlayerInBlackList(3));
    EXPECT_EQ(friends.getBlackList().size(), 2);
}
