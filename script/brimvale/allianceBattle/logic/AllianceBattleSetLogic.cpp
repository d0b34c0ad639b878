#include <algorithm>
#include <tuple>

#include "AllianceBattleSet.ui.h"
#include "Alliancewar.tables.h"
#include "CounsellorListNone.ui.h"
#include "Person.ui.h"
#include "brimvale/allianceBattle/model/GuildWar.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_AllianceBattle.h"
#include "profile/Profile_Battle.h"

class AllianceBattleSetLogic : public AllianceBattleSetBase {
    void setView() override {
        on(GC_VIEW_GUILD_WAR_DETAIL, [this] { updateList(); });
    }
    void updateView() override {
        const auto& rows = alliancewar_GuildWarWallTemplateVO;
        view->Title->setString(l_profile->allianceBattle->getGateInfoByType(arg.gate, arg.guildId).name);
        view->Text_reward->setString(l_lang->getText("AllianceBattleLookCell1InsideLogic1", {rows.getBrokeBonus(arg.gate)}));
        view->Text_info1->setString(l_lang->getText(
            "AllianceBattleSetLogic0", {rows.getWinCost(arg.gate), rows.getWinContribute(arg.gate), l_lang->getText("CommonUtil23")}));
        updateList();
    }
    void updateList() {
        auto gate = l_profile->allianceBattle->getGateInfoByType(arg.gate, arg.guildId);
        if (gate.id && gate.defPoints <= 0) return close();
        view->Text_def->setString(formatText("%d/%d", {gate.defPoints, gate.maxDefPoints}));
        view->LoadingBar_1->setPercent(GuildWar::getPercent(gate.defPoints, gate.maxDefPoints));
        std::ranges::stable_sort(gate.defencers, std::greater(),
                                 [](const auto& guard) { return std::tuple(guard.defTimes > 0, guard.character.firstAtk); });
        view->Node_none->setVisible(gate.defencers.empty());
        asynLoadListView(view->ListView_1, gate.defencers, [this](auto& guard) {
            return create(AllianceBattleSetCard{arg.guildId, arg.gate, guard.character, guard.defTimes});
        });
    }
};
LOGIC(AllianceBattleSet)

class AllianceBattleSetCardLogic : public AllianceBattleSetCardBase {
    void updateView() override {
        const auto& guard = arg.character;
        const bool isBeaten = arg.defTimes <= 0;
        view->Panel_1->update({guard.icon, guard.quality, guard.name, guard.firstAtk,
                               l_lang->getText("AllianceBattleSetCardLogic0", {std::max(0, arg.defTimes)}), isBeaten});
        view->Panel_1->setTouchEnabled(!isBeaten);
    }
    void onPanel_1Click() override {
        auto& war = *l_profile->allianceBattle;
        if (war.guildWarSelfInfo.attackTimes <= 0) return Profile_AllianceBattle::buyBattleCount(view->Panel_1);
        if (!l_profile->battle->expect(arg.character.name)) return;
        send(CG_GUILD_WAR_ATTACK{arg.guildId, arg.gate, arg.character.charId});
        war.curFightRole = arg.character;
    }
};
LOGIC(AllianceBattleSetCard)
