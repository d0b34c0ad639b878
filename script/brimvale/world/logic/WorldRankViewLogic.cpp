/*
 * Shows the world ranking in three tabs: players of the server, players of all servers, and
 * guilds. All three lists are asked for at the start, so a tab only chooses which stored list is
 * drawn. `shown` holds that choice between the signals.
 */
#include "GlobalTab.ui.h"
#include "WorldRankView.ui.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/rankHall.h"
#include "profile/Profile_World.h"

class WorldRankViewLogic : public WorldRankViewBase {
    // Begins with 1 because the number that the tabs hand back goes straight into `shown`. The
    // texts of the tabs are taken for the same range, server to guilds.
    enum Tab { server = 1, all, guilds };
    int shown = server;
    Profile_World& world = *l_profile->world;

    void setView() override {
        // Whichever list arrives, the tab that is shown is drawn again from the profile.
        on({g_signal_SET_WORLD_RANK_PANLE, GC_CROSS_GROUP_RANK_LIST, GC_CROSS_GUILD_RANK_LIST}, [this] { showRanks(); });
    }
    void requestMsg() override {
        world.askLocalWorldRankList();
        world.askCrossWorldRankList();
        world.askCrossGuildRankList();
    }
    void updateView() override {
        // The same logic also serves the screen named WorldEnd, which the world map opens when the
        // world is over. Only the title differs.
        const bool isOver = ownName == "WorldEnd";
        view->Title->setString(l_lang->getText(isOver ? "WorldRankViewLogic1" : "WorldRankViewLogic0"));
        view->Tabs->update({l_lang->getTexts("WorldRankViewTab", server, guilds),
                            [this](int tab) {
                                shown = tab;
                                // The next list may be shorter than the place scrolled to.
                                view->ListView_1->jumpToTop();
                                showRanks();
                            },
                            shown});
        showRanks();
    }
    void showRanks() {
        if (shown == guilds) return showGuilds();
        asynLoadListView(view->ListView_1, shown == server ? world.getWorldRankLocal() : world.getWorldRankCross(), [](auto& player) {
            return create(ranked(player, {{l_lang->getText("RankScore"), player.rankValue}}, Profile_World::getRankBonuses(player.rank)));
        });
    }
    void showGuilds() {
        // Guilds have other fields than players, so the row is put together here, with the
        // leader's name as the note.
        asynLoadListView(view->ListView_1, world.getWorldRankGuild(), [](auto& guild) {
            return create(RankRow{.rank = guild.rank,
                                  .name = guild.guildName,
                                  .note = guild.leaderName,
                                  .serverId = guild.serverId,
                                  .values = {{l_lang->getText("RankScore"), guild.value}},
                                  .rewards = Profile_World::getGuildRankBonuses(guild.rank),
                                  .emblem = guild.guildIcon});
        });
    }
};
LOGIC(WorldRankView)
