#include "AllianceBattleRank.ui.h"
#include "Alliancewar.tables.h"
#include "GlobalTab.ui.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"

class AllianceBattleRankLogic : public AllianceBattleRankBase {
    enum Tab { allianceRank = 1, personalRank, allianceBonus, personalBonus };
    int curSubPanel = allianceRank;
    int myGuildRankIndex = 0, mySelfRankIndex = 0;
    std::vector<GuildWarGuildInfo> guilds;
    std::vector<GuildWarMemberInfo> members;

    void setView() override {
        on(GC_GUILD_WAR_GUILD_RANK, [this](auto& best) {
            guilds = best.guilds;
            for (int place = 0; place < std::ssize(guilds); ++place)
                if (isOwn(guilds[place])) myGuildRankIndex = place + 1;
            updateList();
        });
        on(GC_GUILD_WAR_MEMBER_RANK, [this](auto& best) {
            members = best.members;
            for (int place = 0; place < std::ssize(members); ++place)
                if (members[place].character.charId == l_profile->role->getRoleUUID()) mySelfRankIndex = place + 1;
            updateList();
        });
    }
    void requestMsg() override {
        send(CG_GUILD_WAR_GUILD_RANK{});
        send(CG_GUILD_WAR_MEMBER_RANK{});
    }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("AllianceBattleRankLogic", 5, 8), [this](int tab) { showSubPanel(tab); }, curSubPanel});
        updateList();
    }
    void showSubPanel(int tab) {
        curSubPanel = tab;
        if (tab == allianceRank) send(CG_GUILD_WAR_GUILD_RANK{});
        if (tab == personalRank) send(CG_GUILD_WAR_MEMBER_RANK{});
        view->ListView_1->jumpToTop();
        updateList();
    }
    static bool isOwn(const GuildWarGuildInfo& guild) { return guild.guildId == l_profile->alliance->getGuildInfo().id; }

    void updateList() {
        showTitle();
        if (curSubPanel == allianceRank) return showGuilds();
        if (curSubPanel == personalRank) return showMembers();
        const int type = curSubPanel == allianceBonus ? 1 : 2, rank = type == 1 ? myGuildRankIndex : mySelfRankIndex;
        const auto& rows = alliancewar_GuildWarRankTemplateVO;
        asynLoadListView(view->ListView_1, rows.keysWith("rankType", type), [rank](int64_t row) {
            const int64_t min = alliancewar_GuildWarRankTemplateVO.getMinRank(row),
                          max = alliancewar_GuildWarRankTemplateVO.getMaxRank(row);
            return create(RankBand{min, max, alliancewar_GuildWarRankTemplateVO.getBonuses(row), min <= rank && rank <= max});
        });
    }
    void showGuilds() {
        asynLoadListView(view->ListView_1, guilds, [](auto& guild, int index) {
            return create(RankRow{.rank = index + 1,
                                  .name = guild.guildName,
                                  .note = l_lang->getText("ActGMMainCellLogic1", {guild.guildLevel}),
                                  .serverId = guild.serverId,
                                  .values = {{l_lang->getText("RankScore"), guild.totalScore}},
                                  .emblem = guild.icon,
                                  .isOwn = isOwn(guild)});
        });
    }
    void showMembers() {
        asynLoadListView(view->ListView_1, members, [](auto& member, int index) {
            RankRow row = ranked(member.character, {{l_lang->getText("RankScore"), member.totalScore}});
            row.rank = index + 1;
            row.note = member.guildName;
            row.serverId = member.serverId;
            return create(row);
        });
    }
    void showTitle() {
        const bool isGuild = curSubPanel == allianceRank || curSubPanel == allianceBonus;
        const int rank = isGuild ? myGuildRankIndex : mySelfRankIndex;
        const auto& war = *l_profile->allianceBattle;
        const auto* guild = war.getGuildInfoById();
        l_lang->setString(view->Text_def_Copy, isGuild ? "AllianceBattleRankLogic0" : "AllianceBattleRankLogic3");
        l_lang->setString(view->Text_def_Copy_Copy_0, isGuild ? "AllianceBattleRankLogic1" : "AllianceBattleRankLogic4");
        view->Text_def_Copy_Copy->setString(rank ? std::to_string(rank) : l_lang->getText("AllianceRankLogic1"));
        view->Text_def_Copy_Copy_Copy->setString(!isGuild ? war.guildWarSelfInfo.totalScore : guild ? guild->totalScore : 0);
    }
};
LOGIC(AllianceBattleRank)
