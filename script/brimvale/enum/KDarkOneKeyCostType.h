#pragma once

// What collected souls may be paid with, all at once.
struct KDarkOneKeyCostType {
    bool heroSoul, redFragments, orangeFragments;
    static const KDarkOneKeyCostType ORANGE, RED, ALL;
};
inline constexpr KDarkOneKeyCostType KDarkOneKeyCostType::ORANGE{false, false, true}, KDarkOneKeyCostType::RED{false, true, true},
    KDarkOneKeyCostType::ALL{true, true, true};
