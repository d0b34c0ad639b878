#pragma once

// Kinds of fights against the game itself, as results name them.
struct kCopy {
    enum {
        kPveMain = 1,  // a stage of the campaign
    };
};
