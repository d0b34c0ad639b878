#pragma once

#include <initializer_list>
#include <string>

class ItemControl;

// How the country contest shows ranks and rewards.
namespace ASGFunc {

std::string getRankText(int rank);                // 0: there is none
std::string getDaysText(int days);                // "1 day", "30 days"
std::string getTreasureBoxFrame(int boxQuality);  // the picture around a gift pack; its colour tells the quality
ItemControl* getHeroHeadIcon(int icon, int quality);

// Puts the first rewards of a band into the icons, and hides those that are left over.
void showRankBonuses(int rankBonusId, std::initializer_list<ItemControl*> icons);

}  // namespace ASGFunc
