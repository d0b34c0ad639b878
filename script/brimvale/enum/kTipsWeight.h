#pragma once

// Which of the waiting tips is shown first: the heaviest.
struct kTipsWeight {
    enum {
        kNormal,
        kButtom,
        kTitle,
        kTop,
    };
};
