#include "AllianceGranaryDaily.ui.h"
#include "AllianceGranaryEnd.ui.h"
#include "AllianceGranaryMain.ui.h"
#include "AllianceGranaryRank.ui.h"
#include "RankNumber.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/allianceGranary/model/GranaryPurchase.h"
#include "brimvale/global/model/ServerLabel.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_GuildGranary.h"

class AllianceGranaryEndLogic : public AllianceGranaryEndBase {
    Profile_GuildGranary& granary = *l_profile->guildGranary;

    void setView() override {
        on(g_signal_SHOW_FOOD_CROSS_RANK, [this] { showPlayers(); });
        on(g_signal_SHOW_FOOD_GUILD_RANK, [this] { showGuilds(); });
        on(GC_FOOD_WAR_ACT_STATUS, [this] { judge(); });
        dot(view->Button_bonus, [this] { return granary.guildFoodQuestWarn(); });
        view->Node_7->update({[this] { judge(); }});
    }
    void requestMsg() override {
        granary.openFoodWarPanel();
        granary.askCrossGroupRankList();
        granary.askFoodWarGuildRankList();
        granary.askFoodWarQuest();  // for the dot
    }
    void updateView() override {
        showPlayers();
        showGuilds();
        after(1, [this] { judge(); });  // the war's screen may have led here before the server has said that it is over
    }
    void judge() {
        const bool isOver =
            granary.getFoodWarStatus() != Profile_GuildGranary::over || granary.getNextStatusTime() <= TimeUtil::getNowTimeStamp();
        if (!isOver) return;
        if (l_command->isOpen({AllianceGranaryDaily::module})) {
            l_command->destoryModule(AllianceGranaryDaily::module);
            alert("AllianceGranaryEndLogic0");
        }
        close();
    }

    // In the server's order
    void showPlayers() {
        const auto& players = granary.getRankPlayerInfo();
        show(view->Node_player, players, [](auto& player) { return GranaryBest{0, player.name, player.rankValue, player.serverId}; });
    }
    void showGuilds() {
        const auto& guilds = granary.getFoodWarGuildRankList();
        show(view->Node_guild, guilds, [](auto& guild) { return GranaryBest{0, guild.guildName, guild.totalFood, guild.serverId}; });
    }
    template <class Places, class Entries, class Row>
    static void show(Places& places, const Entries& entries, Row row) {
        for (int place = 0; place < places.size(); ++place) {
            const bool isTaken = place < std::ssize(entries);
            places[place]->setVisible(isTaken);
            if (!isTaken) continue;
            GranaryBest best = row(entries[place]);
            best.rank = place + 1;
            places[place]->update(best);
        }
    }
    void onButton_rankClick() override { open(AllianceGranaryRank{}); }
    void onButton_bonusClick() override { open(AllianceGranaryDaily{}); }
    void onButton_helpClick() override { GranaryPurchase::showHelp(); }
};
LOGIC(AllianceGranaryEnd)

class GranaryBestLogic : public GranaryBestBase {
    void updateView() override {
        view->Node_rank->update({arg.rank});
        view->Text_name->setString(arg.name);
        showServerName(view->Text_server, arg.serverId);
        view->Text_food->setString(arg.food);
    }
};
LOGIC(GranaryBest)
