#include "AllianceGranaryRank.ui.h"
#include "GlobalTab.ui.h"
#include "base/util/Records.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_GuildGranary.h"

class AllianceGranaryRankLogic : public AllianceGranaryRankBase {
    enum Page { here = 1, everywhere, guilds };
    Profile_GuildGranary& granary = *l_profile->guildGranary;
    int page = here;

    void setView() override {
        on({g_signal_SHOW_FOOD_RANK, g_signal_SHOW_FOOD_CROSS_RANK, g_signal_SHOW_FOOD_GUILD_RANK}, [this] { setPage(); });
    }
    void requestMsg() override {
        granary.askLocalGeneralRankList();
        granary.askCrossGroupRankList();
        granary.askFoodWarGuildRankList();
    }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("WorldRankViewTab", here, guilds), [this](int tab) { turnTo(tab); }, page});
        setPage();
    }

    void setPage() {
        l_lang->setString(view->Text_def, page == here         ? "AllianceGranaryRankLogic0"
                                          : page == everywhere ? "AllianceGranaryRankLogic1"
                                                               : "AllianceGranaryRankLogic3");
        l_lang->setString(view->Text_alliancerankt, page == guilds ? "AllianceBattleRankLogic0" : "AllianceBattleRankLogic3");
        page == guilds ? showGuilds() : showPlayers(page == here ? granary.getLocalGeneralRankList() : granary.getRankPlayerInfo());
    }
    template <class Entry>
    void showOwn(const Entry* own) {
        view->Text_arank->setString(ASGFunc::getRankText(own ? own->rank : 0));
    }
    void showPlayers(const std::vector<GeneralRankPlayerInfo>& players) {
        showOwn(findBy(players, &GeneralRankPlayerInfo::charId, l_profile->role->getRoleUUID()));
        asynLoadListView(view->ListView_1, players, [page = page](auto& player) {
            const Items rewards = page == here ? Items(Profile_GuildGranary::getRankBonuse(player.rank)) : Items();
            return create(ranked(player, {{l_lang->getText("AllianceGranaryRankLogic4"), player.rankValue}}, rewards));
        });
    }
    void showGuilds() {
        using Guild = GuildGranaryState::GuildRank;
        const int64_t own = l_profile->alliance->getGuildInfo().id;
        showOwn(findBy(granary.getFoodWarGuildRankList(), &Guild::guildId, own));
        asynLoadListView(view->ListView_1, granary.getFoodWarGuildRankList(), [own](auto& guild) {
            RankRow row{.rank = guild.rank, .name = guild.guildName, .serverId = guild.serverId};
            row.values = {{l_lang->getText("AllianceGranaryRankLogic4"), guild.totalFood}};
            row.rewards = Profile_GuildGranary::getGuildRankBonuse(guild.rank);
            row.emblem = std::max(1, guild.guildIcon);
            row.isOwn = guild.guildId == own;
            return create(row);
        });
    }
    void turnTo(int chosen) {
        page = chosen;
        view->ListView_1->jumpToTop();
        setPage();
    }
};
LOGIC(AllianceGranaryRank)
