#include "brimvale/allianceBattle/model/GuildWar.h"

#include <algorithm>

#include "Alliancewar.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"
#include "profile/Profile_Role.h"

bool GuildWar::isLeader() { return l_profile->alliance->getkPrivilege() != kGuildPrivilege::kMember; }
bool GuildWar::mayFight() { return l_profile->role->getLevel() >= Profile_AllianceBattle::NEED_ROLE_LEVEL; }
bool GuildWar::mayEnter() { return isLeader() || mayFight(); }

int64_t GuildWar::getFullDefence() {
    int64_t points = 0;
    for (const int64_t gate : alliancewar_GuildWarWallTemplateVO.getKeyList())
        points += alliancewar_GuildWarWallTemplateVO.getDefPoints(gate);
    return points;
}

float GuildWar::getPercent(int64_t part, int64_t of) {
    return of > 0 ? std::clamp(100.f * static_cast<float>(part) / static_cast<float>(of), 0.f, 100.f) : 0;
}

std::vector<GuildWarGuildInfo> GuildWar::getEnemies() {
    auto guilds = l_profile->allianceBattle->guildWarGuilds;
    removeBy(guilds, &GuildWarGuildInfo::guildId, l_profile->alliance->getGuildInfo().id);
    return guilds;
}

std::string GuildWar::getOffice(int64_t charId) {
    const auto office = l_profile->alliance->getkPrivilegeByCharacterId(charId);
    if (!office || *office < kGuildPrivilege::kMember || *office > kGuildPrivilege::kChairman) return "";
    return l_lang->getText("AlliancePlayerListCellLogic" + std::to_string(*office));
}

std::string GuildWar::getGuards(int64_t count, int gate) {
    return l_lang->getText("AllianceBattleMainLogic1", {count, Profile_AllianceBattle::getGuildWallMaxNumberOfGuards(gate)});
}
