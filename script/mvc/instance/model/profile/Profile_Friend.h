#pragma once

#include "network/friend.h"
#include "profile/Store.h"

struct FriendState {
    std::vector<RoleBrief> blackList;
};

class Profile_Friend : public Store<FriendState> {
public:
    const std::vector<RoleBrief>& getBlackList() const { return blackList; }
};
