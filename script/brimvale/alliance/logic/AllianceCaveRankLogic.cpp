/*
 * Shows the rankings of guilds and players together with the reward bands of each. The bands are
 * read from the table once in setView; the two lists are requested together, and each answer
 * refills its own list and redraws, so one may appear before the other. Everything gathers in
 * ranks, which is handed to the view whole.
 */
#include "AllianceCave.tables.h"
#include "AllianceCaveRank.ui.h"
#include "RankPages.ui.h"
#include "brimvale/friend/model/Ranked.h"
#include "network/rankHall.h"
#include "profile/Profile_Alliance.h"

// Who stands where in a list has that rank.
class AllianceCaveRankLogic : public AllianceCaveRankBase {
    enum { guilds = 1, players };  // as requests and table count them
    RankPages ranks;

    void setView() override {
        const auto& bands = allianceCave_GuildCaveRankTemplateVO;
        ranks.forGuilds = bandsOf(bands, bands.keysWith("rankType", guilds));
        ranks.forPlayers = bandsOf(bands, bands.keysWith("rankType", players));
        on(GC_CROSS_GUILD_RANK_LIST, [this](auto& best) {
            // Emptied first because the rank is counted from the list's size; old rows would push
            // the new ones down.
            ranks.guilds.clear();
            for (const auto& guild : best.guilds) add(guild);
            updateView();
        });
        on(GC_CROSS_GROUP_RANK_LIST, [this](auto& best) {
            ranks.players.clear();
            for (const auto& player : best.generalRankPlayerInfo) {
                ranks.players.push_back(ranked(player, {{l_lang->getText("RankScore"), player.rankValue}}));
                // Set after the push, so the size already counts this row: the first gets 1.
                ranks.players.back().rank = std::ssize(ranks.players);
            }
            updateView();
        });
    }
    void requestMsg() override {
        send(CG_CROSS_GROUP_GUILD_RANK_LIST{guilds});
        send(CG_CROSS_GROUP_RANK_LIST{players});
    }
    void updateView() override {
        ranks.guildScore = arg.guildScore;
        ranks.score = arg.score;
        view->Node_ranks->update(ranks);
    }

    void add(const CrossGuildRankInfo& guild) {
        // An id of 0 means no guild, and then no row is marked as own.
        const int64_t own = l_profile->alliance->getGuildInfo().id;
        // Here the size is taken before the push, hence the + 1.
        ranks.guilds.push_back({.rank = std::ssize(ranks.guilds) + 1,
                                .name = guild.guildName,
                                .serverId = guild.serverId,
                                .values = {{l_lang->getText("RankScore"), guild.value}},
                                .emblem = guild.guildIcon,
                                .isOwn = own && guild.guildId == own});
    }
};
LOGIC(AllianceCaveRank)
