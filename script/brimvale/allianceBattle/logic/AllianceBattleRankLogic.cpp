#include "AllianceBattleRank.ui.h"
#include "Alliancewar.tables.h"
#include "RankPages.ui.h"
#include "brimvale/friend/model/Ranked.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"

class AllianceBattleRankLogic : public AllianceBattleRankBase {
    RankPages ranks;

    void setView() override {
        const auto& bands = alliancewar_GuildWarRankTemplateVO;
        ranks.forGuilds = bandsOf(bands, bands.keysWith("rankType", 1));
        ranks.forPlayers = bandsOf(bands, bands.keysWith("rankType", 2));
        on(GC_GUILD_WAR_GUILD_RANK, [this](auto& best) {
            ranks.guilds.clear();
            for (const auto& guild : best.guilds) add(guild);
            updateView();
        });
        on(GC_GUILD_WAR_MEMBER_RANK, [this](auto& best) {
            ranks.players.clear();
            for (const auto& member : best.members) add(member);
            updateView();
        });
    }
    void requestMsg() override {
        send(CG_GUILD_WAR_GUILD_RANK{});
        send(CG_GUILD_WAR_MEMBER_RANK{});
    }
    void updateView() override {
        const auto& war = *l_profile->allianceBattle;
        const auto* guild = war.getGuildInfoById();
        if (guild) ranks.guildScore = guild->totalScore;  // else the list has it
        ranks.score = war.guildWarSelfInfo.totalScore;
        view->Node_ranks->update(ranks);
    }

    void add(const GuildWarGuildInfo& guild) {
        const bool isOwn = guild.guildId == l_profile->alliance->getGuildInfo().id;
        if (isOwn) ranks.guildScore = guild.totalScore;
        ranks.guilds.push_back({.rank = std::ssize(ranks.guilds) + 1,
                                .name = guild.guildName,
                                .note = l_lang->getText("ActGMMainCellLogic1", {guild.guildLevel}),
                                .serverId = guild.serverId,
                                .values = {{l_lang->getText("RankScore"), guild.totalScore}},
                                .emblem = guild.icon,
                                .isOwn = isOwn});
    }
    void add(const GuildWarMemberInfo& member) {
        RankRow row = ranked(member.character, {{l_lang->getText("RankScore"), member.totalScore}});
        row.rank = std::ssize(ranks.players) + 1;
        row.note = member.guildName;
        row.serverId = member.serverId;
        ranks.players.push_back(row);
    }
};
LOGIC(AllianceBattleRank)
