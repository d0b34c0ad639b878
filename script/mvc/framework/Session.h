#pragma once

// How things stand with the server.
struct Session {
    bool receiving = false;             // server events wait to be handed out
    bool isServerDataSyncDone = false;  // the login is complete
};

inline Session session;
