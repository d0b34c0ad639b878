#include <algorithm>

#include "AllianceGranaryDaily.ui.h"
#include "AllianceGranaryEnd.ui.h"
#include "AllianceGranaryMain.ui.h"
#include "AllianceGranaryMyGranary.ui.h"
#include "AllianceGranaryPersonal.ui.h"
#include "AllianceGranaryRank.ui.h"
#include "MapPlace.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/allianceGranary/model/GranaryPurchase.h"
#include "brimvale/global/model/GrowMap.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_GuildGranary.h"

class AllianceGranaryMainLogic : public AllianceGranaryMainBase {
    Profile_GuildGranary& granary = *l_profile->guildGranary;
    int64_t flashTime = 0;  // before it the scouts are still on their way

    void setView() override {
        growMap(*view->Node_guilds);
        on(g_signal_SHOW_FOOD_WAR_GUILD, [this] { showGuildList(); });
        on(GC_FOOD_WAR_ACT_STATUS, [this] {
            if (granary.getFoodWarStatus() == Profile_GuildGranary::over) end();
            if (granary.getFoodWarStatus() == Profile_GuildGranary::closed) close();
        });
        dot(view->Button_My, [this] { return granary.getBeAttackWarn(); });
        dot(view->Button_bonus, [this] { return granary.guildFoodQuestWarn(); });
        for (auto* guild : view->Node_guild) guild->setVisible(false);
        view->Node_7->update({[this] { end(); }});
    }
    void requestMsg() override {
        granary.openFoodWarPanel();
        granary.askGuildList();
        granary.askFoodWarQuest();  // for the dot
    }
    void updateView() override {  // it may have ended while the player fought
        const int next = granary.getNextStatusTime();
        const bool isRunning = granary.getFoodWarStatus() == Profile_GuildGranary::running && next > TimeUtil::getNowTimeStamp();
        if (next && !isRunning) after(0, [this] { end(); });
    }
    void end() {
        l_command->destoryModule(AllianceGranaryDaily::module);
        close();
        open(AllianceGranaryEnd{});
    }

    void showGuildList() {
        flashTime = TimeUtil::getNowTimeStamp() + 5;
        auto guilds = granary.getGuildList();
        std::ranges::stable_sort(guilds, std::greater(), &GuildGranaryState::Guild::totalFood);
        const int count = static_cast<int>(guilds.size());
        if (!count) alert("AllianceGranaryMainLogic0");
        for (int place = 0; place < view->Node_guild.size(); ++place) {
            view->Node_guild[place]->setVisible(place < count);
            if (place < count) view->Node_guild[place]->update({guilds[place]});
        }
    }
    void onButton_RefreshClick() override {
        const int64_t wait = flashTime - TimeUtil::getNowTimeStamp();
        if (wait > 0) return alert(l_lang->getText("AllianceGranaryMainLogic1", {wait}));
        granary.askGuildList();
    }
    void onButton_rankClick() override { open(AllianceGranaryRank{}); }
    void onButton_MyClick() override { open(AllianceGranaryMyGranary{}); }
    void onButton_bonusClick() override { open(AllianceGranaryDaily{}); }
    void onButton_helpClick() override { GranaryPurchase::showHelp(); }
};
LOGIC(AllianceGranaryMain)

class AllianceGranaryMainCellLogic : public AllianceGranaryMainCellBase {
    void updateView() override {
        const auto& guild = arg.guild;
        view->Panel_btn->update({.name = guild.guildName,
                                 .sign = "village",
                                 .note = l_lang->getText("AllianceGranaryMainCellLogic0", {guild.guildLevel, guild.totalFood}),
                                 .serverId = guild.serverId});
    }
    void onPanel_btnClick() override { open(AllianceGranaryPersonal{arg.guild.guildId}); }
};
LOGIC(AllianceGranaryMainCell)
