#pragma once

// What the arena's ranks are worth.
namespace ArenaModel {

int getRwdByRank(int rank);  // the key of the row with what this rank earns each day; 0: there is none
int get12RwdCntByRank(int rank);
int get3RwdCntByRank(int rank);
int get20RwdCntByRank(int rank);  // the first, second and third of these rewards

int getTargetRank(int rank);                // the next one that earns more; without a rank it is 1000
int getGoldCnt(int maxRank, int lastRank);  // what a new best rank brings after the old one

}  // namespace ArenaModel
