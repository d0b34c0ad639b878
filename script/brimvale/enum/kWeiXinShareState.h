#pragma once

// How things stand with what the player may share: its reward waits at FINISH and has been taken at GAIN.
struct kWeiXinShareState {
    enum { UNSHARE, UNFINISH, FINISH, GAIN };
};
