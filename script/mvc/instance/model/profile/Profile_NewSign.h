#pragma once

#include "network/expeditionRegist.h"
#include "profile/Store.h"

struct NewSignState {
    GCExpeditionRegistPanelMessage newSignInfo;
};

inline constexpr Signal<> g_signal_FRESH_NEWSIGN_PANEL{"FRESH_NEWSIGN_PANEL"};

// The calendar of the running sign-in event: which days the player has signed, and which boxes that has opened.
class Profile_NewSign : public Store<NewSignState> {
public:
    Profile_NewSign();
    const GCExpeditionRegistPanelMessage& getNewSignInfo() const { return newSignInfo; }

    enum Day { notYet, canSign, hasSigned, missed };
    Day getChkinState(int day) const;
    enum Box { closed, canDraw, drawn };
    Box getBoxState(int boxId) const;

    // What red dots ask.
    bool newSignWarn() const;  // today, or a day that was missed, can be signed
    bool newSignBoxWarn() const;

    static void askOpenPanel() { send(CG_OPEN_EXPEDITION_REGIST_PANEL{}); }
    static void sendMsgRegist(int day) { send(CG_EXPEDITION_REGIST{day}); }
    static void sendReceiveBox(int boxId) { send(CG_EXPEDITION_REGIST_DRAW_REGIST_TOTAL_BOX{boxId}); }
};
