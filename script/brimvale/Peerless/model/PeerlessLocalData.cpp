#include "brimvale/Peerless/model/PeerlessLocalData.h"

#include <algorithm>

#include "Hero.tables.h"
#include "Kingdom.tables.h"
#include "engine/platform/Log.h"

namespace PeerlessLocalData {

const std::vector<int64_t>& getLevelList() { return kingdom_KingdomEliteChallengeVO.getKeyList(); }

std::optional<LevelHero> getLevelHeroHeadIdByLevel(int level) {
    if (std::ranges::count(getLevelList(), level) == 0) {
        printError("there is no elite level %d", level);
        return {};
    }
    const int hero = static_cast<int>(kingdom_KingdomEliteChallengeVO.getShowHeroId(level));
    return LevelHero{hero_HeroTemplateVO.getHeadId(hero), hero};
}

}  // namespace PeerlessLocalData
