#pragma once

#include "network/title.h"
#include "profile/Store.h"

struct TitleState {
    std::vector<TitleInfo> stateList;
};

inline constexpr Signal<> g_signal_onActivateTitle{40001};
inline constexpr Signal<> g_signal_onStateList{40002};

// The titles that the player may wear.
class Profile_Title : public Store<TitleState> {
public:
    Profile_Title();

    int getCurrentTitle() const;  // 0: none
    bool isCurTitle(int titleId) const { return titleId == getCurrentTitle(); }
    bool canEquipTitle(int titleId) const;     // it is activated, has not run out and isn't worn
    bool canActivateTitle(int titleId) const;  // what it takes is in the bags
    int getTitleEndTime(int titleId) const;    // by the server's clock, 0: never. Of one that isn't activated: how many days it lasts

    void requireActivateTitle(int titleId) { send(CG_TITLE_ACTIVATE{titleId}); }
    void requireEquipTitle(int titleId) { send(CG_TITLE_STAR_USE{titleId}); }
    void requireUnequipTitle(int titleId) { send(CG_TITLE_UNLOAD{titleId}); }
    void requireTitleActivateStateList() {}  // the server sends the list by itself

    bool isOwn(int titleId) const;  // the player wears it, or could wear or activate it now
    std::vector<int> getOwnTitles() const;
    bool isBigFuncOpen() const;     // for everybody
    bool isPlayerFuncOpen() const;  // for the player
};
