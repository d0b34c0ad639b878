#pragma once

// What the ranks of the country contest earn. A band is a run of ranks that earn the same, known by its key in
// contend_ContendRankBonusTemplateVO.
namespace ASGLocalData {

int getRankBonusId(int rank);          // the band of a rank in the championship; 0: it earns nothing
int getTargetBonusId(int rank);        // the next better one; without a rank it is the last one
int getTitleIdByRankBonusId(int id);   // what the player may call himself with such a rank; 0: it brings no title
int getTitleIdByCountry(int country);  // that of its best in the score match; 0: there is no such country

}  // namespace ASGLocalData
