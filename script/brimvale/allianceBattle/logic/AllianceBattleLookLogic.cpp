/*
 * Looks back on the guild war in three tabs: two show the gates of the enemy guilds, for attack
 * and for defence, and the third lists the members with their scores. The data come in three
 * messages through the war profile, and each one redraws the tab last chosen. For the gates, a
 * guild's cell turns each wall into a short description that a gate's own view draws; for the
 * members, a cell builds a ranking row.
 */
#include <cmath>

#include "AllianceBattleLook.ui.h"
#include "Alliancewar.tables.h"
#include "GlobalTab.ui.h"
#include "brimvale/allianceBattle/model/GuildWar.h"
#include "brimvale/friend/model/Ranked.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"

class AllianceBattleLookLogic : public AllianceBattleLookBase {
    // Counts from 1, and showSubPanel() adds 2 for its text: attack reads
    // AllianceBattleLookLogic3, personal AllianceBattleLookLogic5.
    enum Tab { attack = 1, defense, personal };
    int shown = attack;
    Profile_AllianceBattle& war = *l_profile->allianceBattle;

    void setView() override {
        on({GC_GUILD_WAR_OVERVIEW, GC_GUILD_WAR_MEMBER_RECORD, GC_GUILD_WAR_GUILDS}, [this] { showSubPanel(shown); });
    }
    void requestMsg() override {
        send(CG_GUILD_WAR_OVERVIEW{});
        send(CG_GUILD_WAR_MEMBER_RECORD{});
    }
    void updateView() override {
        // Handing over the tab last chosen keeps the player on it when the view is updated.
        view->Tabs->update({l_lang->getTexts("AllianceBattleLookLogic", 0, 2), [this](int tab) { showSubPanel(tab); }, shown});
        showSubPanel(shown);
    }

    void showSubPanel(int tab) {
        shown = tab;
        view->Panel_1->setVisible(tab != personal);
        view->Node_total->setVisible(tab == personal);
        view->Text_def->setString(l_lang->getText("AllianceBattleLookLogic" + std::to_string(tab + 2)));
        if (tab == personal) return showPersonlPanel();
        // Removes the members' rows that the personal tab may have left; that tab has returned
        // above and fills the list itself.
        view->ListView_1->removeAllItems();
        showGuilds();
        const auto* own = war.getGuildInfoById();
        // Without an own guild in the profile the count is 0. The inner choice takes the day's
        // score for attack or for defence, to fit the tab.
        view->Text_defCount->setString(!own ? 0 : tab == attack ? own->dailyAttackScore : own->dailyDefScore);
    }
    void showGuilds() {
        std::vector<AllianceBattleState::OverviewGuild> enemies;
        // The own guild is passed over before places are given out, so the enemies fill the two
        // cells without a gap.
        for (const auto& guild : war.guildWarOverViewGuilds)
            if (guild.guildId != l_profile->alliance->getGuildInfo().id) enemies.push_back(guild);
        size_t place = 0;
        for (auto* cell : {view->Node_1, view->Node_2}) {
            cell->setVisible(place < enemies.size());
            if (place < enemies.size()) cell->update({enemies[place], shown == defense});
            ++place;
        }
    }
    void showPersonlPanel() {
        view->Text_defCount->setString(war.guildWarSelfInfo.dailyScore);
        view->Text_defCount_Copy_Copy->setString(war.guildWarSelfInfo.totalScore);
        // The index counts from 0 and the rank from 1. The ranks follow the order in which the
        // profile holds the records; nothing is sorted here.
        asynLoadListView(view->ListView_1, war.guildWarMemberRecords, [](auto& member, int index) {
            return create(AllianceBattleLookCell3Inside{member, l_lang->getText("AllianceBattleLookCell3InsideLogic0"), index + 1});
        });
    }
};
LOGIC(AllianceBattleLook)

class AllianceBattleLookCell1InsideLogic : public AllianceBattleLookCell1InsideBase {
    using Wall = GCGuildWarOverviewMessage::Guilds::Walls;

    void updateView() override {
        // Emblem, name and points are looked up by id among the profile's guilds. While the guild
        // isn't there, emblem 1, an empty name and 0 are shown.
        const auto* guild = l_profile->allianceBattle->getGuildInfoById(arg.guild.guildId);
        view->Image_logo->loadTexture(GlobalFunc::getEmblem(guild ? guild->icon : 1));
        view->Text_Aname->setString(guild ? guild->guildName : "");
        view->Text_defTcount->setString(guild ? guild->defPoints : 0);
        // Every gate is reset first, or one without a wall in the new data would keep what an
        // earlier update showed.
        for (auto* gate : view->Node_gate) gate->update({});
        // Other ids are dropped, because showGate() uses the id less 1 as an index: wall 3 goes to
        // Node_gate[2].
        for (const Wall& wall : arg.guild.walls)
            if (wall.id >= Profile_AllianceBattle::kLeft && wall.id <= Profile_AllianceBattle::kInner) showGate(wall);
    }
    void showGate(const Wall& wall) {
        AllianceBattleLookGate gate{l_profile->allianceBattle->getGateInfoByType(wall.id).name,
                                    GuildWar::getGuards(wall.defencerCount, wall.id)};
        const int full = Profile_AllianceBattle::getGuildWallMaxDefValue(wall.id);
        // The defence tab notes how often the wall was defended. On the attack tab a standing gate
        // has its points, such as "300/1200", and is the only one to set defence, by which its
        // view decides about the bar. A broken one loses its guards and tells what it earned.
        if (arg.isDefence) {
            gate.note = l_lang->getText("AllianceBattleLookCell2InsideLogic0", {wall.defTimes});
        } else if (wall.defPoints > 0) {
            gate.note = formatText("%d/%d", {wall.defPoints, full});
            gate.defence = GuildWar::getPercent(wall.defPoints, full);
        } else {
            gate.guards.clear();
            gate.note = l_lang->getText("AllianceBattleLookCell1InsideLogic2", {getExp(wall, full)});
        }
        view->Node_gate[wall.id - 1]->update(gate);
    }
    // What a broken gate earns is shared by those who broke it.
    static int64_t getExp(const Wall& wall, int full) {
        // Adds up the own guild's damage to this wall and takes the same share of the bonus,
        // rounded up: 250 of 1000 points and a bonus of 90 make 22.5, so 23. As a double, the sum
        // keeps damage / full from being cut to 0.
        double damage = 0;
        for (const auto& result : wall.attackResults)
            if (result.guildId == l_profile->alliance->getGuildInfo().id) damage += result.defPoints;
        const auto bonus = static_cast<double>(alliancewar_GuildWarWallTemplateVO.getBrokeBonus(wall.id));
        // A wall without a full value earns 0 instead of being divided by.
        return full > 0 ? static_cast<int64_t>(std::ceil(bonus * (damage / full))) : 0;
    }
};
LOGIC(AllianceBattleLookCell1Inside)

class AllianceBattleLookGateLogic : public AllianceBattleLookGateBase {
    void updateView() override {
        view->Text_gate->setString(arg.name);
        view->Text_enemy->setString(arg.guards);
        view->Text_BarNum->setString(arg.note);
        // Negative means no bar, while 0 shows an empty one.
        view->Node_bar->setVisible(arg.defence >= 0);
        view->LoadingBar_e->setPercent(arg.defence);
    }
};
LOGIC(AllianceBattleLookGate)

class AllianceBattleLookCell3InsideLogic : public AllianceBattleLookCell3InsideBase {
    void updateView() override {
        // The caption of the day's score comes from whoever opens the cell, that of the total is
        // fixed.
        RankRow row = ranked(arg.member.character,
                             {{arg.day, arg.member.dailyScore}, {l_lang->getText("AllianceBattleTodayLogic5"), arg.member.totalScore}});
        row.note = GuildWar::getOffice(arg.member.character.charId);
        row.rank = arg.rank;
        row.width = arg.width;
        // The width is given from outside and goes to both the cell and its row, so that they
        // match; the height stays the cell's own.
        view->setContentSize({arg.width, view->getContentSize().height});
        refill(view, create(row));
    }
};
LOGIC(AllianceBattleLookCell3Inside)
