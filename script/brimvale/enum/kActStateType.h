#pragma once

// How things stand with an activity. From DUMMY on it is not to be seen.
struct kActStateType {
    enum { SHOW = 1, OPEN, STAY, DUMMY };
};
