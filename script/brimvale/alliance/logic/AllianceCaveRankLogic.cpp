#include "AllianceCave.tables.h"
#include "AllianceCaveRank.ui.h"
#include "GlobalTab.ui.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/rankHall.h"
#include "profile/Profile_Alliance.h"

class AllianceCaveRankLogic : public AllianceCaveRankBase {
    enum Tab { allianceRank = 1, personalRank, allianceBonus, personalBonus };
    int curSubPanel = allianceRank;
    int myGuildRankIndex = 0, mySelfRankIndex = 0;  // 0: not ranked

    void setView() override {
        on(GC_CROSS_GUILD_RANK_LIST, [this](auto& best) { handleAllianceRank(best.guilds); });
        on(GC_CROSS_GROUP_RANK_LIST, [this](auto& best) { handlePersonalRank(best.generalRankPlayerInfo); });
    }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("AllianceCaveRank_Tab", 0, 3), [this](int tab) { showSubPanel(tab); }, curSubPanel});
        showSubPanel(curSubPanel);
    }

    void showSubPanel(int tab) {
        curSubPanel = tab;
        if (tab == allianceRank) send(CG_CROSS_GROUP_GUILD_RANK_LIST{1});
        if (tab == personalRank) send(CG_CROSS_GROUP_RANK_LIST{2});
        if (tab >= allianceBonus) showRewards();
    }
    bool isOfGuilds() const { return curSubPanel == allianceRank || curSubPanel == allianceBonus; }
    int ownRank() const { return isOfGuilds() ? myGuildRankIndex : mySelfRankIndex; }

    void showTitle() {
        l_lang->setString(view->Text_alliancerankt, isOfGuilds() ? "AllianceCaveRankLogic0" : "AllianceCaveRankLogic3");
        l_lang->setString(view->Text_ast, isOfGuilds() ? "AllianceCaveRankLogic1" : "AllianceCaveRankLogic4");
        view->Text_arank->setString(ownRank() ? std::to_string(ownRank()) : l_lang->getText("AllianceRankLogic1"));
        view->Text_as->setString(isOfGuilds() ? arg.guildScore : arg.score);
    }

    // Who stands where in the list has that rank.
    template <class Entry, class Id>
    static void findOwn(const std::vector<Entry>& best, Id Entry::*key, Id own, int& rank) {
        for (size_t place = 0; place < best.size(); ++place)
            if (own && best[place].*key == own) rank = static_cast<int>(place) + 1;
    }

    void handleAllianceRank(const std::vector<CrossGuildRankInfo>& guilds) {
        const auto own = l_profile->alliance->getGuildInfo().id;
        findOwn(guilds, &CrossGuildRankInfo::guildId, own, myGuildRankIndex);
        if (curSubPanel != allianceRank) return;
        showTitle();
        asynLoadListView(view->ListView_1, guilds, [own](auto& guild, int index) {
            return create(RankRow{.rank = index + 1,
                                  .name = guild.guildName,
                                  .serverId = guild.serverId,
                                  .values = {{l_lang->getText("RankScore"), guild.value}},
                                  .emblem = guild.guildIcon,
                                  .isOwn = guild.guildId == own});
        });
    }

    void handlePersonalRank(const std::vector<GeneralRankPlayerInfo>& players) {
        findOwn(players, &GeneralRankPlayerInfo::charId, l_profile->role->getRoleUUID(), mySelfRankIndex);
        if (curSubPanel != personalRank) return;
        showTitle();
        asynLoadListView(view->ListView_1, players, [](auto& player, int index) {
            RankRow row = ranked(player, {{l_lang->getText("RankScore"), player.rankValue}});
            row.rank = index + 1;
            return create(row);
        });
    }

    void showRewards() {
        showTitle();
        const auto& bands = allianceCave_GuildCaveRankTemplateVO;
        asynLoadListView(view->ListView_1, bands.keysWith("rankType", isOfGuilds() ? 1 : 2), [own = ownRank()](int64_t band) {
            const int64_t min = bands.getMinRank(band), max = bands.getMaxRank(band);
            return create(RankBand{min, max, bands.getBonuses(band), min <= own && own <= max});
        });
    }
};
LOGIC(AllianceCaveRank)
