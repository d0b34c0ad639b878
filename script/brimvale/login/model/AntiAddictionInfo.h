#pragma once

#include <optional>

// What the studio's service says about an account whose play time the law limits.
struct AntiAddictionInfo {
    bool TouristsMode = false;        // a guest
    std::optional<int> TouristsTime;  // seconds that a guest may still play; without them there is no limit
    int onlinetime = 0;               // that others have played today
};
inline std::optional<AntiAddictionInfo> antiAddictionInfo;  // none: no limits
