/*
 * Shows the battle at the guild that arg.guildId names: its defence, the own guild's share in the
 * damage, and four gates that can be tapped while they stand. Details arrive by message in the war
 * profile, and updateUI() reads everything back from there, so it must also cope with data that
 * hasn't come yet. A tap leads on to AllianceBattleSet, and closing the screen asks for the
 * general panel again.
 */
#include <cmath>

#include "AllianceBattle.ui.h"
#include "AllianceBattleMain.ui.h"
#include "AllianceBattleRecord.ui.h"
#include "AllianceBattleSet.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/allianceBattle/model/GuildWar.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"

class AllianceBattleMainLogic : public AllianceBattleMainBase {
    using War = Profile_AllianceBattle;
    War& war = *l_profile->allianceBattle;

    void setView() override {
        on({GC_VIEW_GUILD_WAR_DETAIL, GC_GUILD_WAR_GUILDS}, [this] { updateUI(); });
    }
    void requestMsg() override {
        if (arg.guildId) send(CG_VIEW_GUILD_WAR_DETAIL{arg.guildId});  // there when updateView() or a new connection asks
    }
    void destoryModule() override { send(CG_GUILD_WAR_PANEL{}); }  // for the map beneath

    void updateView() override {
        // Asks for the details and at once draws what the profile already knows; the answer then
        // draws again.
        requestMsg();
        updateUI();
        TimeUtil::countdown(view->Text_time, war.guildWarStatusInfo.nextStatusTime);
        everySecond(view->Text_countHelp5, [this] {
            // Worked out anew each second, so a new gain time counts as soon as the profile has
            // it. When the time is past, the maximum holds the display at 0.
            const auto left = war.guildWarStatusInfo.nextGainTime - TimeUtil::getNowTimeStamp();
            view->Text_countHelp5->setString(TimeUtil::formatTimeInterval4(std::max<long long>(0, left)));
        });
    }
    void updateUI() {
        const auto* guild = war.getGuildInfoById(arg.guildId);
        // A guild that isn't known yet has 0 points left and, below, an empty title.
        const int64_t full = GuildWar::getFullDefence(), left = guild ? guild->defPoints : 0;
        view->Title->setString(guild ? guild->guildName : "");
        view->Text_TimeTitle->setString(l_lang->getText("AllianceBattleCityLogic0", {war.guildWarStatusInfo.round}));
        view->Text_defense->setString(formatText("%d/%d", {left, full}));
        view->LoadingBar_defense->setPercent(GuildWar::getPercent(left, full));
        // Rounded to the nearest whole number and not cut: 12.6 is shown as 13%.
        view->Text_playerDayRecord_Copy->setString(formatText("%d%%", {std::lround(GuildWar::getPercent(getOwnDamage(), full))}));
        updateGateInfo();
    }
    int64_t getOwnDamage() const {
        // A gate's results may come from several guilds; only those of the own guild are added.
        int64_t damage = 0;
        for (int gate = War::kLeft; gate <= War::kInner; ++gate)
            for (const auto& result : war.getGateInfoByType(gate, arg.guildId).attackResults)
                if (result.guildId == l_profile->alliance->getGuildInfo().id) damage += result.defPoints;
        return damage;
    }
    void updateGateInfo() {
        int type = 0;
        for (auto* place : {view->Panel_1, view->Panel_2, view->Panel_3, view->Panel_4}) {
            // Types count from 1 in the order of the panels, which has to agree with the gates
            // named in onPanel_1Click() to onPanel_4Click().
            const auto gate = war.getGateInfoByType(++type, arg.guildId);
            const bool stands = gate.id && gate.status == War::kIntact;
            // Defenders who have no defences left don't count as guards.
            const auto able = std::ranges::count_if(gate.defencers, [](const auto& guard) { return guard.defTimes > 0; });
            // A gate without an id isn't known and gets an empty note. A standing one tells its
            // guards, a fallen one has a text of its own, and only the standing one takes touches.
            place->update({gate.name,
                           !gate.id ? ""
                           : stands ? GuildWar::getGuards(able, type)
                                    : l_lang->getText("AllianceBattleMainLogic3"),
                           stands, GuildWar::getPercent(gate.defPoints, gate.maxDefPoints)});
            place->setTouchEnabled(stands);
        }
    }

    bool isInnerOpen() const {
        // One broken outer gate is enough. Without the test of the id, a gate whose data are
        // absent could pass for broken, as its points may be 0 too.
        for (const int gate : {War::kLeft, War::kRight, War::kFore}) {
            const auto outer = war.getGateInfoByType(gate, arg.guildId);
            if (outer.id && outer.defPoints <= 0) return true;
        }
        return false;
    }
    void showSubPanel(int gate) {
        // The inner gate alone has this condition; the three outer ones open their screen
        // directly.
        if (gate == War::kInner && !isInnerOpen()) return alert("AllianceBattleMainLogic2");
        open(AllianceBattleSet{arg.guildId, gate});
    }
    void onPanel_1Click() override { showSubPanel(War::kLeft); }
    void onPanel_2Click() override { showSubPanel(War::kRight); }
    void onPanel_3Click() override { showSubPanel(War::kFore); }
    void onPanel_4Click() override { showSubPanel(War::kInner); }
    void onButton_recordClick() override { open(AllianceBattleRecord{}); }
};
LOGIC(AllianceBattleMain)
