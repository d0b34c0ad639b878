#pragma once

#include <functional>

// How things stand with the server. The network and the stores keep it up to date; what stands beneath them reads it.
struct Session {
    bool receiving = false;             // server events wait to be handed out
    bool isServerDataSyncDone = false;  // the login is complete
    int roleLevel = 0;                  // 0: not known yet
    bool IS_PLAYER_LEVELUP = false;     // the level has risen, and the player is still to be told
    std::function<void()> sendNextRequest;
};

inline Session session;
