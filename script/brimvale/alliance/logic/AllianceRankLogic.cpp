/*
 * Ranks guilds by level and by raid progress on two tabs. Both rankings are requested on opening
 * and kept as they arrive, in either order, and an answer redraws the list just when its tab is
 * showing. Switching tabs therefore uses what is stored and sends nothing.
 */
#include <optional>

#include "AllianceRank.ui.h"
#include "GlobalTab.ui.h"
#include "Guildraid.tables.h"
#include "RankNumber.ui.h"
#include "base/util/CommonUtil.h"
#include "base/util/StringUtil.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Alliance.h"

class AllianceRankLogic : public AllianceRankBase {
    struct Ranking {
        int ownPlace;
        std::vector<GuildRankRow> guilds;
    };
    // Empty means not yet answered, which differs from an answer with no guilds in it.
    std::optional<Ranking> byLevel, byRaid;  // as soon as the server has sent them
    // Counted from 1, to match the numbers that the tab control takes and hands to choose.
    enum Tab { level = 1, raid };
    int tab = level;

    void setView() override {
        on(GC_RESP_GUILD_LEVEL_RANK, [this](auto& best) {
            byLevel = {best.myRank, best.rankInfo};
            if (tab == level) showChosen();
        });
        on(GC_RESP_GUILD_RAID_RANK, [this](auto& best) {
            byRaid = {best.myRank, best.rankInfo};
            // The furthest raid comes first. The cells number themselves by position, so the sort
            // must precede showChosen. The level ranking keeps the server's order.
            CommonUtil::tableSortDesc(byRaid->guilds, &GuildRankRow::guildRaidId);
            if (tab == raid) showChosen();
        });
    }
    void requestMsg() override {
        send(CG_REQ_GUILD_LEVEL_RANK{});
        send(CG_REQ_GUILD_RAID_RANK{});
    }

    void updateView() override {
        view->Tabs->update({l_lang->getTexts("AllianceRankTab", 1, 2), [this](int chosen) { choose(chosen); }, tab});
        showChosen();
    }
    void choose(int chosen) {
        tab = chosen;
        // Otherwise the new list would start at the place the old one was scrolled to.
        view->ListView_rank->jumpToTop();
        showChosen();
    }
    void showChosen() {
        const auto& ranking = tab == raid ? byRaid : byLevel;
        // Until the answer is there, an empty list clears away the other tab's rows. Positions
        // count from 0, so the first guild gets place 1.
        asynLoadListView(view->ListView_rank, ranking ? ranking->guilds : std::vector<GuildRankRow>(), [](auto& guild, int index) {
            return create(AllianceRankCell{guild, index + 1});
        });
        if (ranking) showOwnPlace(ranking->ownPlace);
    }

    void showOwnPlace(int place) {
        const bool hasGuild = Profile_Alliance::isPalyerJoinAlliance();
        l_lang->setString(view->Text_my, hasGuild ? "AllianceRankLogic0" : "AllianceRankLogic2");
        view->Text_mubiao_juti->setVisible(hasGuild);
        // A place of 0 or less counts as unranked and gets a text instead of a number.
        view->Text_mubiao_juti->setString(place > 0 ? std::to_string(place) : l_lang->getText("AllianceRankLogic1"));
    }
};
LOGIC(AllianceRank)

class AllianceRankCellLogic : public AllianceRankCellBase {
    void updateView() override {
        const GuildRankRow& guild = arg.guild;
        // A raid id of 0 is shown as chapter 1, since the chapter's name is looked up with this
        // number.
        const int chapter = guild.guildRaidId == 0 ? 1 : guild.guildRaidId;
        GlobalFunc::markOwn(view->Image_Bg, guild.id == l_profile->alliance->getGuildInfo().id);
        view->Text_RankNum->update({arg.index});
        view->Panel_1->loadTexture(GlobalFunc::getEmblem(guild.icon));
        view->Text_xm->setString(StringUtil::clearEnterChar(guild.name));
        view->Text_lv_value->setString(guild.level);
        view->Text_value->setString(guild.leaderName);
        view->Text_Num_value->setString(formatText("%d/%d", {guild.memberCount, guild.memberCountMax}));
        view->Text_fuben_value->setString(l_lang->getText("AllianceRankCellLogic1", {chapter}) + " " +
                                          guildraid_GuildRaidChapterTemplateVO.getNameKey(chapter));
    }
};
LOGIC(AllianceRankCell)
