// The rankings that the hall shows

#include "base/Services.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/platform/Log.h"
#include "network/arena.h"
#include "network/blacksmith.h"
#include "network/countryContest.h"
#include "network/foodWar.h"
#include "network/guildWar.h"
#include "network/kingcraft.h"
#include "network/rebel.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_King.h"
#include "profile/Profile_KingHall.h"
#include "profile/Profile_Role.h"
#include "profile/RankKind.h"

using Rows = std::vector<RankHallRow>;
using RankHallRows::of;

RankHallRow RankHallRows::make(const GuildRankRow& guild) {
    return {.name = guild.name,
            .level = guild.level,
            .icon = guild.icon,
            .isGuild = true,
            .id = guild.id,
            .leaderName = guild.leaderName,
            .memberCount = guild.memberCount,
            .memberCountMax = guild.memberCountMax,
            .guildRaidId = guild.guildRaidId,
            .guildRaidName = guild.guildRaidName};
}

// Others ask for the same rankings. The hall takes only the one that it asked for last.
bool Profile_KingHall::isAsked(int answer, std::optional<int> rankType) const {
    const auto* ranking = RankKind::find(kind);
    const auto* page = ranking ? ranking->getPage(askedPage) : nullptr;
    if (!page || page->answer != answer) return false;
    if (page->rankType != rankType) printInfo("ranking %d has come, not %d", rankType.value_or(0), page->rankType.value_or(0));
    return page->rankType == rankType;
}

static int findOwnRank(const Rows& rows) {
    const int64_t role = l_profile->role->getRoleUUID(), guild = l_profile->alliance->getGuildInfo().id;
    int rank = 0;
    for (const auto& row : rows)
        if (row.isGuild ? guild != 0 && row.id == guild : row.charId == role) rank = row.rank;
    return rank;
}

void Profile_KingHall::setBreachRankList(Rows ranking, std::optional<int> ownRank) {
    rows = std::move(ranking);
    const int myRank = ownRank ? *ownRank : findOwnRank(rows);
    for (auto& row : rows) row.myRank = myRank;
    emit(g_signal_OPEN_All_RANK);
}

void Profile_KingHall::hearPlayerRankings() {
    const auto hearGeneral = [this](auto event, auto type) {
        on(event, [=, this](auto& list) {
            if (isAsked(event, list.*type)) setBreachRankList(of(list.generalRankPlayerInfo, &GeneralRankPlayerInfo::rankValue));
        });
    };
    hearGeneral(GC_LOCAL_GENERAL_RANK_LIST, &GCLocalGeneralRankListMessage::rankOfFunctionType);
    hearGeneral(GC_CROSS_GENERAL_RANK_LIST, &GCCrossGeneralRankListMessage::rankOfFunctionType);
    hearGeneral(GC_CROSS_GROUP_RANK_LIST, &GCCrossGroupRankListMessage::rankType);
    on(GC_GUESS_STAR_RANK, [this](auto& list) {
        if (isAsked(GC_GUESS_STAR_RANK, list.rankType))
            setBreachRankList(of(list.ranks, &GeneralRankPlayerInfo::rankValue), list.ownRank.rank);
    });
    on(GC_GUESS_CROSS_TEAM_RANK_LIST, [this](auto& list) {
        if (isAsked(GC_GUESS_CROSS_TEAM_RANK_LIST, list.teamType))
            setBreachRankList(of(list.ranks, &GeneralRankPlayerInfo::rankValue), std::max(0, list.selfRank));
    });
    on(GC_KINGCRAFT_RANK_LIST, [this](auto& lists) {
        if (!isAsked(GC_KINGCRAFT_RANK_LIST)) return;
        const auto& king = *l_profile->king;
        if (shownPage == 1)
            setBreachRankList(of(lists.localRankList, &GeneralRankPlayerInfo::rankValue), king.getKingLocalServerRank());
        else if (shownPage == 2)
            setBreachRankList(of(lists.crossRankList, &GeneralRankPlayerInfo::rankValue), king.getKingCrossServerRank());
        else
            setBreachRankList({});
    });
    on(GC_PLAYER_RANK, [this](auto& list) {
        if (isAsked(GC_PLAYER_RANK, list.rankType)) setBreachRankList(of(list.ranks, &PlayerRankRow::value), list.ownRank.rank);
    });
    on(GC_BLACKSMITH_RANK, [this](auto& list) {
        if (isAsked(GC_BLACKSMITH_RANK, list.rankType)) setBreachRankList(of(list.ranks, &SmithRankRow::value), list.ownRank.rank);
    });
    on(GC_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST, [this](auto& list) {
        if (isAsked(GC_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST)) setBreachRankList(of(list.challengeList, &ContendRankPlayer::sorceMatchScore));
    });
    on(GC_TOP_RANK_LIST, [this](auto& list) {
        if (isAsked(GC_TOP_RANK_LIST)) setBreachRankList(of(list.challengeList, &ArenaChallenger::rank), arenaRank);
    });
    on(GC_REBEL_ACCUMULATIVE_DAMAGE_RANKING, [this](auto& list) {
        const auto damage = [](auto& hunter) { return GlobalFunc::getBigNumberDec(hunter.accumulateDamager); };
        if (isAsked(GC_REBEL_ACCUMULATIVE_DAMAGE_RANKING)) setBreachRankList(of(list.rankList, damage), l_profile->role->getGongXunRank());
    });
    on(GC_REBEL_MAX_DAMAGE_RANKING, [this](auto& list) {
        if (isAsked(GC_REBEL_MAX_DAMAGE_RANKING))
            setBreachRankList(of(list.rankList, &RebelDamageRankRow::maxDamager), l_profile->role->getShangHaiRank());
    });
    on(GC_GUILD_WAR_MEMBER_RANK, [this](auto& list) {
        if (isAsked(GC_GUILD_WAR_MEMBER_RANK)) setBreachRankList(of(list.members, &GuildWarMemberInfo::totalScore));
    });
}

void Profile_KingHall::hearGuildRankings() {
    on(GC_RESP_GUILD_LEVEL_RANK, [this](auto& list) {
        if (isAsked(GC_RESP_GUILD_LEVEL_RANK)) setBreachRankList(of(list.rankInfo, &GuildRankRow::level), list.myRank);
    });
    on(GC_RESP_GUILD_RAID_RANK, [this](auto& list) {
        if (!isAsked(GC_RESP_GUILD_RAID_RANK)) return;
        auto guilds = of(list.rankInfo, [](auto&) { return std::string(); });
        for (auto& guild : guilds) guild.rankZJ = true;
        setBreachRankList(std::move(guilds), list.myRank);
    });
    on(GC_CROSS_GUILD_RANK_LIST, [this](auto& list) {
        if (isAsked(GC_CROSS_GUILD_RANK_LIST) && std::exchange(guildRank, false))
            setBreachRankList(of(list.guilds, &CrossGuildRankInfo::value));
    });
    on(GC_FOOD_WAR_GUILD_RANK_LIST, [this](auto& list) {
        if (isAsked(GC_FOOD_WAR_GUILD_RANK_LIST)) setBreachRankList(of(list.guilds, [](auto& guild) { return guild.totalFood; }));
    });
    on(GC_GUILD_WAR_GUILD_RANK, [this](auto& list) {
        if (isAsked(GC_GUILD_WAR_GUILD_RANK)) setBreachRankList(of(list.guilds, &GuildWarGuildInfo::totalScore));
    });
}
