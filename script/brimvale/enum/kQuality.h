#pragma once

// How good an item or a hero is.
struct kQuality {
    enum {
        kWhite,
        kGreen,
        kBlue,
        kPurple,
        kOrange,
        kRed,
        kGold,
        kDarkGold,
        kColoredGold,
        kGildGold,
    };
};
