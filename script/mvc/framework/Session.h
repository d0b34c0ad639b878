#pragma once

// How things stand with the server. The network and the stores keep it up to date; what stands beneath them reads it.
struct Session {
    bool receiving = false;             // server events wait to be handed out
    bool isServerDataSyncDone = false;  // the login is complete
    long long roleCharacterId = 0;      // 0: not known yet
    int roleLevel = 0;                  // 0: not known yet
    bool IS_PLAYER_LEVELUP = false;     // the level has risen, and the player is still to be told
};

inline Session session;
