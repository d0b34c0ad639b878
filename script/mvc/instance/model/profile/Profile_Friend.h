#pragma once

#include <functional>

#include "engine/scene/OwnedTimer.h"
#include "network/friend.h"
#include "profile/Store.h"

struct FriendState {
    std::vector<FriendEntry> friendList;
    std::vector<RoleBrief> friendApplyList, friendRecommend, blackList;
};
struct FriendRequests {
    std::function<void()> pendingListCallback;
};

inline constexpr Signal<> g_signal_FriendList_Update_Back{14001};
inline constexpr Signal<> g_signal_FriendList_Added_Back{14002};
inline constexpr Signal<> g_signal_FriendList_Delete_Back{14003};
inline constexpr Signal<> g_signal_FriendApply_Update_Back{14011};
inline constexpr Signal<> g_signal_FriendApply_Added_Back{14012};
inline constexpr Signal<> g_signal_FriendApply_Delete_Back{14013};
inline constexpr Signal<> g_signal_FriendMana_Update_Back{14021};
inline constexpr Signal<> g_signal_FriendMana_Added_Back{14022};
inline constexpr Signal<> g_signal_FriendMana_Delete_Back{14023};
inline constexpr Signal<> g_signal_FriendRecommendReady{14031};
inline constexpr Signal<> g_signal_FriendRecommendUpdate{14032};
inline constexpr Signal<> g_signal_FriendRecommendRemove{14033};
inline constexpr Signal<> g_signal_BlackList_Delete_Back{14041};
inline constexpr Signal<> g_signal_BlackList_Added_Back{14042};
inline constexpr Signal<> g_signal_updata_friend_online{48009};

// The player's friends, who wants to be one, whom the server recommends, and who is not heard any more.
class Profile_Friend : public Store<FriendState, FriendRequests> {
public:
    Profile_Friend();

    // Calls back once, when the server has told the newest about the friends. Only the last callback counts; a screen that may be
    // gone by then should not stand in it.
    void requestFriendList(std::function<void()> callback);

    const std::vector<FriendEntry>& getFriendList() const { return friendList; }  // in friend order when they came or one was added
    const std::vector<RoleBrief>& getFriendApplyList() const { return friendApplyList; }
    const std::vector<RoleBrief>& getFriendRecommend() const { return friendRecommend; }
    const std::vector<RoleBrief>& getBlackList() const { return blackList; }
    std::vector<FriendEntry> getFriendManaList() const;  // whose present of vigor waits

    static bool sortFriendFun(const FriendEntry& a, const FriendEntry& b);  // a stands before b: who is online goes first
    static std::string getOfflineTimeStr(int offlineTimestampSeconds);      // "Offline for 5 min"
    bool isMyFriend(int64_t charId) const;
    bool isPlayerInBlackList(int64_t charId) const;
    bool friendIsFull() const;  // there is no room for another

    // What red dots ask.
    bool haveApply() const { return !friendApplyList.empty(); }
    bool haveMana() const { return !getFriendManaList().empty(); }
    static bool haveManaNum();  // the player may still take presents today
    bool haveApplyOrMana() const { return (!friendIsFull() && haveApply()) || (haveMana() && haveManaNum()); }

    int recommendCooldown = 0;  // seconds until the server recommends others

private:
    void updateManaList();
    void updateApplyList();
    void startCountCoolDown();
    void l_func();

    ui::OwnedTimer l_scheduleId;
};
