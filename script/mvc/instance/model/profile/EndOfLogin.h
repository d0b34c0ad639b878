#pragma once

#include "mvc/framework/SignalListener.h"

inline constexpr Signal<> g_signal_GC_LOGIN_NOTIC_FINISHED{10014};

// What follows when the server has told all about the player, after each login and each reconnection: requests that all need,
// reports, and the page of notices.
class EndOfLogin : public SignalListener {
public:
    EndOfLogin();
    void clear() { lastNotice = 0; }
    static void askAgain();  // fills all screens anew, once every store has heard of the login

private:
    void onLoginFinished();
    void followApplication();
    void showNoticePage();

    bool isFollowing = false;
    double lastNotice = 0;  // by l_global->time()
};
