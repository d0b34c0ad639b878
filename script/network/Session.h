#pragma once

#include <cstdint>

// How far the client has come with the game server. The connection and its messages alone move this on (see MessageService);
// everybody may ask. Who the player is, and so whether he was in the game before a connection broke, the role store knows.
struct Session {
    enum State : uint8_t {
        offline,
        connecting,
        greeting,   // the connection stands, and the server has still to answer the handshake
        loggingIn,  // it has the account
        choosing,   // the player chooses a role, or makes one, for as long as he likes
        entering,   // the server tells all about him
        inGame,
    };
    State state = offline;
    bool receiving = false;  // server events wait to be handed out

    bool isConnected() const { return state > connecting; }
    bool isServerDataSyncDone() const { return state == inGame; }
    // A message goes by, one way or the other. False: it is a step of the login that nobody waits for, and must not be heard.
    bool follow(int messageType);
};

inline Session session;
