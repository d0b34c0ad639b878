/*
 * Keeps the friends, the applications, the recommended players and the black list as the server
 * reports them, and tells screens and red dots when they change. The constructor registers the
 * conditions of the red dots and the message handlers; a handler changes the stored list before it
 * emits signals or refreshes dots, so whoever listens reads the new state. Requests only send, and
 * the answer comes back through a handler. A one-second timer counts down to the next
 * recommendations.
 */
#include "profile/Profile_Friend.h"

#include <tuple>
#include <utility>

#include "FriendRecommend.ui.h"
#include "Hero.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "network/chat.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"

using enum kHomeFuncWarnType;

Profile_Friend::Profile_Friend() {
    lights(kHomeFuncWarnType::kFriend, [this] { return haveApplyOrMana(); });
    lights(kHomeFuncWarnType::KMana, [this] { return haveMana() && haveManaNum(); });
    lights(kHomeFuncWarnType::KFriend, [this] { return !friendIsFull() && haveApply(); });
    lights(kHomeFuncWarnType::KApply, [this] { return !friendIsFull() && haveApply(); });
    on(GC_FRIEND_LIST_INFO, [this](auto& list) {
        friendList = list.friendList;
        std::ranges::sort(friendList, sortFriendFun);
        updateManaList();
    });

    on(GC_FRIEND_INFO_UPDATE, [this](auto& update) {
        // Counted before the entries are merged, because only the difference to the count
        // afterwards tells which present signal fits.
        const size_t presents = getFriendManaList().size();
        for (const auto& entry : update.friendInfo) {
            // Only a newcomer leads to sorting; a friend who was merely updated keeps his place,
            // even if his offline time has changed.
            if (!putBy(friendList, &FriendEntry::charId, entry)) continue;
            std::ranges::sort(friendList, sortFriendFun);
            emit(g_signal_FriendList_Added_Back);
        }
        emit(g_signal_FriendList_Update_Back);
        // The slot is emptied before the call, so a callback that asks for the list again keeps
        // its new entry. It runs when the friends are merged but before the red dots are
        // refreshed.
        if (const auto callback = std::exchange(pendingListCallback, nullptr)) guarded(callback);

        updateManaList();
        const size_t presentsNow = getFriendManaList().size();
        // From 2 presents to 3 is added, from 3 to 2 deleted; an equal count is an update, even if
        // one giver has replaced another.
        emit(presentsNow > presents   ? g_signal_FriendMana_Added_Back
             : presentsNow < presents ? g_signal_FriendMana_Delete_Back
                                      : g_signal_FriendMana_Update_Back);
        emit(g_signal_updata_friend_online);
    });

    on(GC_FRIEND_DELETE_RESULT, [this](auto& gone) {
        const size_t presents = getFriendManaList().size();
        if (removeBy(friendList, &FriendEntry::charId, gone.uuid)) emit(g_signal_FriendList_Delete_Back);
        if (getFriendManaList().size() < presents) emit(g_signal_FriendList_Delete_Back);
    });

    on(GC_FRIEND_APPLY_LIST, [this](auto& list) {
        friendApplyList = list.applyCharList;
        updateApplyList();
    });

    on(GC_FRIEND_APPLY_LIST_UPDATE, [this](auto& update) {
        for (const auto& role : update.friendInfo)
            if (putBy(friendApplyList, &RoleBrief::charId, role)) emit(g_signal_FriendApply_Added_Back);
        updateApplyList();
    });

    on(GC_FRIEND_APPLY_LIST_DELETE, [this](auto& gone) {
        if (removeBy(friendApplyList, &RoleBrief::charId, gone.uuid)) emit(g_signal_FriendApply_Delete_Back);
        updateApplyList();
    });

    on(GC_FRIEND_RECOMMEND_LIST, [this](auto& list) {
        recommendCooldown = list.cdLeftSecond;
        friendRecommend = list.friendList;
        emit(g_signal_FriendRecommendUpdate);
        // An open window is closed first, so the one opened next starts from the new
        // recommendations.
        close("FriendRecommend");
        open(FriendRecommend{friendRecommend});
        startCountCoolDown();
    });

    on(GC_CHAT_BLACK_LIST, [this](auto& list) { blackList = list.blackList; });

    on(GC_CHAT_BLACK_LIST_ADD_RESULT, [this](auto& result) {
        putBy(blackList, &RoleBrief::charId, result.blackRole);
        emit(g_signal_BlackList_Added_Back);
    });

    on(GC_CHAT_BLACK_LIST_REMOVE_RESULT, [this](auto& gone) {
        if (removeBy(blackList, &RoleBrief::charId, gone.uuid)) emit(g_signal_BlackList_Delete_Back);
    });

    on(GC_DAILY_DATA_INFO, [](auto& info) {
        const auto& counters = info.dailyDatas;
        if (!counters.empty() && counters[0].dailyDataType == Profile_Character::FRIEND_DRAW_VIGOR_TIMES) alert("Profile_Friend0");
    });
}

void Profile_Friend::requestFriendList(std::function<void()> callback) {
    pendingListCallback = std::move(callback);
    send(CG_OPEN_FRIEND_LIST{});
}

std::vector<FriendEntry> Profile_Friend::getFriendManaList() const {
    std::vector<FriendEntry> givers;
    for (const auto& entry : friendList)
        if (entry.receiveEnergyDan) givers.push_back(entry);
    return givers;
}

void Profile_Friend::updateManaList() {
    refreshWarn(KMana);
    refreshWarn(kFriend);
}

void Profile_Friend::updateApplyList() {
    refreshWarn(KApply);
    refreshWarn(KFriend);
}

void Profile_Friend::startCountCoolDown() {
    l_scheduleId.every(1, [this] { l_func(); });
}

void Profile_Friend::l_func() {
    // The signal goes out before the subtraction: with 2 seconds left, the ticks report 2, then 1,
    // and the third stops the timer and emits the ready signal.
    if (recommendCooldown > 0) {
        emit(g_signal_FriendRecommendUpdate);
        --recommendCooldown;
        return;
    }
    l_scheduleId.stop();
    emit(g_signal_FriendRecommendReady);
}

bool Profile_Friend::sortFriendFun(const FriendEntry& a, const FriendEntry& b) {
    // Timestamp 0 comes first, then the smaller one; charId settles ties, so (0, 7) stands before
    // (0, 9) and both before (1700, 3).
    return std::tie(a.offlineTimestampSeconds, a.charId) < std::tie(b.offlineTimestampSeconds, b.charId);
}

std::string Profile_Friend::getOfflineTimeStr(int offlineTimestampSeconds) {
    if (offlineTimestampSeconds == 0) return l_lang->getText("Profile_Alliance1");
    const auto text = [](long long count, const char* unit) {
        return l_lang->getText("Profile_Alliance2") + std::to_string(count) + l_lang->getText(unit);
    };
    // The absolute value keeps the count from going negative if the client clock lags behind the
    // timestamp. Division drops the rest: 3599 seconds become 59 minutes, 3600 become 1 hour,
    // 90000 become 1 day.
    const long long elapsed = std::abs(Profile_Role::getClientTimeStamp() - offlineTimestampSeconds);
    if (elapsed < 60) return text(elapsed, "CommonUtil32");
    if (elapsed < 3600) return text(elapsed / 60, "Profile_Alliance3");
    if (elapsed < 86400) return text(elapsed / 3600, "TimeUtil3");
    return text(elapsed / 86400, "Profile_Alliance4");
}

bool Profile_Friend::isMyFriend(int64_t charId) const { return findBy(friendList, &FriendEntry::charId, charId); }

bool Profile_Friend::isPlayerInBlackList(int64_t charId) const { return findBy(blackList, &RoleBrief::charId, charId); }

bool Profile_Friend::friendIsFull() const {
    // The capacity depends on the player's level and is read anew on each call; exactly reaching
    // it already counts as full.
    return std::ssize(friendList) >= hero_HeroLevelUpTemplateVO.getFirendCapacity(l_profile->role->getLevel());
}

bool Profile_Friend::haveManaNum() {
    const auto& draws = l_profile->character->getJingLiTime();
    return draws.curCount < draws.maxCount;
}
