#pragma once

// How things stand with a target of an activity: its reward waits at FINISH and has been taken at GAIN.
struct kActGainStateType {
    enum { UNFINISH, FINISH, GAIN };
};
