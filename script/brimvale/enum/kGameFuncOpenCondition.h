#pragma once

// Marks that stand in a function's condition instead of a level or the like.
struct kGameFuncOpenCondition {
    enum {
        kDefaultOpen = -1,   // whatever else holds
        kDefaultColse = -2,  // likewise
    };
};
