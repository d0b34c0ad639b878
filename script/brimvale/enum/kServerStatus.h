#pragma once

// How busy a game server is.
struct kServerStatus {
    enum {
        kSmooth = 1,
        kBusy,
        kFull,  // takes nobody who is not known there
    };
};
