#pragma once

#include <optional>
#include <string>

// What a reward is. Its kind is one of TagEnum::GainItemType.
namespace CommonUtil {

struct BonusIntro {
    std::string name, icon;
    std::optional<int> quality;  // a hero card has none
};
std::optional<BonusIntro> getBounsIntr(int bonusType, int id);  // a currency, an item or a piece of a treasure
std::string getCurrencyNameById(int id);

// What a number of raids brings at the player's level.
long long getBattleRewardExpValue(int raids);
long long getBattleRewardCoinValue(int raids);

}  // namespace CommonUtil
