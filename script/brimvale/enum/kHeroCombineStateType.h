#pragma once

// How far a bond between heroes is.
struct kHeroCombineStateType {
    enum {
        kActivated,
        kWillActive,  // the heroes are there
        kInactive,
    };
};
