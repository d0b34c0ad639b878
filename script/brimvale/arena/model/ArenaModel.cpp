#include "brimvale/arena/model/ArenaModel.h"

#include <algorithm>

#include "Arena.tables.h"

static constexpr int lowestPaid = 1000;  // places behind it earn no gold, and nobody aims lower

namespace ArenaModel {

template <class Table>
static bool covers(const Table& table, int64_t key, int rank) {
    return table.getLowerRank(key) <= rank && rank <= table.getUpperRank(key);
}

int getRwdByRank(int rank) {
    const auto& table = arena_ArenaRankBonusTemplateVO;
    for (const int64_t key : table.getKeyList())
        if (covers(table, key, rank)) return static_cast<int>(key);
    return 0;
}

static int rewardCount(int rank, int place) { return arena_ArenaRankBonusTemplateVO.getBonusListBonusCount(getRwdByRank(rank), place); }
int get12RwdCntByRank(int rank) { return rewardCount(rank, 0); }
int get3RwdCntByRank(int rank) { return rewardCount(rank, 1); }
int get20RwdCntByRank(int rank) { return rewardCount(rank, 2); }

int getTargetRank(int rank) {
    const int key = getRwdByRank(rank);
    if (key == 0) return lowestPaid;
    return key == 1 ? 1 : arena_ArenaRankBonusTemplateVO.getUpperRank(key - 1);
}

// Where rows overlap, the last one counts.
static double goldOf(int rank) {
    const auto& table = arena_ArenaMaxRankBonusTemplateVO;
    double gold = 0;
    for (const int64_t key : table.getKeyList())
        if (covers(table, key, rank)) gold = table.getBonusListBonusCount0(key);
    return gold;
}

int getGoldCnt(int maxRank, int lastRank) {
    double gold = 0;
    for (int rank = std::max(maxRank, 1); rank < std::min(lastRank, lowestPaid + 1); ++rank) gold += goldOf(rank);
    return static_cast<int>(gold);
}

}  // namespace ArenaModel
