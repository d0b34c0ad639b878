#pragma once

#include <initializer_list>
#include <string>

class ItemControl;

// What the ranks of the country contest earn. A band is a row of ranks that earn the same, known by its key in
// contend_ContendRankBonusTemplateVO.
namespace ASGLocalData {

inline constexpr int SCORE_MATCH = 1, CHAMPIONSHIP = 2;  // the bonusType of a band

int getRankBonusId(int rank);          // the band of a rank in the championship; 0: it earns nothing
int getTargetBonusId(int rank);        // the next better one; without a rank it is the last one
int getTitleIdByRankBonusId(int id);   // what those in the band may call themselves; 0: they get no title
int getTitleIdByCountry(int country);  // that of its best in the score match; 0: there is no such country

}  // namespace ASGLocalData

int getOwnChampionRank();        // the player's; 0: he has none
std::string rankText(int rank);  // that says so

std::string getTreasureBoxFrame(int boxQuality);  // the picture around a gift pack

// Puts the first rewards of a band into the icons, and hides those that are left over.
void showRankBonuses(int rankBonusId, std::initializer_list<ItemControl*> icons);
