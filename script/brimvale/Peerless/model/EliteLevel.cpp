#include "brimvale/Peerless/model/EliteLevel.h"

#include "Hero.tables.h"
#include "Kingdom.tables.h"
#include "base/Services.h"
#include "brimvale/Peerless/model/PeerlessLocalData.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Kingdom.h"
#include "profile/Profile_Role.h"

namespace EliteLevel {

bool isBeaten(int level) { return level <= l_profile->role->getPeerlessEliteNowLevel(); }

std::string lockOf(int level) {
    const auto& levels = kingdom_KingdomEliteChallengeVO;
    const double stage = levels.getPreposeRaidId(level);
    if (stage >= l_profile->kingdom->getToFightLevel() && stage > l_profile->role->getPeerlessMaxArriveLevel())
        return l_lang->getText("PeerlessEliteHeadCellLogic0", {stage});
    if (!isBeaten(level - 1))
        return l_lang->getText("PeerlessEliteHeadCellLogic1", {hero_HeroTemplateVO.getName(levels.getShowHeroId(level - 1))});
    return "";
}

int farthestOpen() {
    int last = 1;
    for (const int64_t level : PeerlessLocalData::getLevelList()) {
        if (!lockOf(static_cast<int>(level)).empty()) break;
        last = static_cast<int>(level);
    }
    return last;
}

int triesLeft() { return l_profile->character->getDailyDataInfoByType(DailyCounter::KINGDOM_ELITE_COUNT).curCount; }

bool canFight() {
    return triesLeft() > 0 && l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::PEERLESS_ELITE) && lockOf(farthestOpen()).empty();
}

}  // namespace EliteLevel
