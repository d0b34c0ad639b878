#pragma once

#include <set>
#include <utility>

#include "engine/scene/OwnedTimer.h"
#include "network/shop.h"
#include "profile/Store.h"

struct SysBonusState {
    std::vector<GCSysBonusInfoMessage::BoxList> boxes;
    bool inited = false;       // the server has listed them
    bool isIconShown = false;  // one has come since the login
    bool hasNew = false;       // one has come since they were listed
    // Id and type of those that the server has taken away, while the player hasn't seen yet what was in them.
    std::set<std::pair<int, int>> opened;
};

inline constexpr Signal<> g_signal_Receive_SysBonus_UpDate{32000};

// Boxes that the server has left for the player.
class Profile_SysBonus : public Store<SysBonusState> {
public:
    Profile_SysBonus();
    const std::vector<GCSysBonusInfoMessage::BoxList>& getSysBonusList() const { return boxes; }
    static bool isOpen();  // something waits, as the button at home tells
    bool isShowSysBonusIcon() const { return isIconShown; }
    void refreshBonusList();  // takes away the opened ones, once the player has seen what was in them

private:
    ui::OwnedTimer removal;
};
