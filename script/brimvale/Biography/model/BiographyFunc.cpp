#include "brimvale/Biography/model/BiographyFunc.h"

#include "Heroes.tables.h"
#include "base/util/BigNumber.h"
#include "base/util/Records.h"
#include "profile/Profile.h"
#include "profile/Profile_Dovran.h"

namespace BiographyFunc {

int64_t rowOf(int checkpoint, int difficulty, int bracket) { return int64_t{checkpoint} * 1000 + difficulty * 10 + bracket; }

int64_t chosenRow(int checkpoint) {
    const Profile_Dovran& own = *l_profile->dovran;
    return rowOf(checkpoint, own.getHardIndex(), own.getLevelIndex());
}

Items prizesOf(int64_t row) {
    const auto& rows = heroes_DovrandelNpcOrAwardTemplateVO;
    Items prizes;
    for (int i = 0; i < 3 && rows.getAwardBeanBonusId(row, i) != 0; ++i) {
        const auto least = static_cast<int64_t>(rows.getAwardBeanUpperLimit(row, i));
        const auto most = static_cast<int64_t>(rows.getAwardBeanLowerLimit(row, i));
        prizes.push_back({.type = static_cast<int>(rows.getAwardBeanBonusType(row, i)),
                          .id = static_cast<int>(rows.getAwardBeanBonusId(row, i)),
                          .count = most,
                          .rangeCount = least < most ? GlobalFunc::getBigNumberDec(least) + "-" + GlobalFunc::getBigNumberDec(most) : ""});
    }
    return prizes;
}

int chosenChapter() {
    const int chosen = l_profile->dovran->getOUtChapterId();
    const auto& lives = heroes_DovrandelTemplateVO;
    return chosen || lives.getKeyList().empty() ? chosen : static_cast<int>(lives.getCheckpointId1(lives.getKeyList().front()));
}

std::string nameOf(int chapter) {
    const auto& lives = heroes_DovrandelTemplateVO;
    for (const int64_t life : lives.getKeyList())
        for (int i = 1; i <= 4; ++i)
            if (lives.getCheckpointId(life, i) == chapter) return lives.getCheckpointName(life, i);
    return "";
}

bool isOpen(int checkpoint) {
    if (heroes_DovrandelCheckpointTemplateVO.getPrecedingChaptersId(checkpoint) == 0) return true;
    return valueOf(l_profile->dovran->getDecodeDataById(checkpoint / 100), checkpoint - 1).clearance;
}

}  // namespace BiographyFunc
