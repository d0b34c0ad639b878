#include "Battlefield.tables.h"
#include "Bf_Atest.ui.h"
#include "GlobalTab.ui.h"
#include "LineUp.ui.h"
#include "Npc.tables.h"
#include "base/util/BigNumber.h"
#include "base/util/Records.h"
#include "brimvale/battlefield/model/BattleFieldAttack.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "network/battle.h"
#include "profile/Profile.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_BattleField.h"
#include "profile/Profile_Character.h"

class Bf_AtestLogic : public Bf_AtestBase {
    using Npc = BattleFieldAttack::Npc;
    Profile_BattleField& field = *l_profile->battlefield;
    int kind = Npc::drill;

    void setView() override {
        on(g_signal_shiLian_databack, [this] { showOpponents(); });
        on({g_signal_Daily_Data_Info, GC_WEEKLY_DATA_INFO}, [this] { showLeft(); });
    }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("Bf_AtestLogic", 0, 2), [this](int tab) { choose(tab); }, kind});
        choose(kind);
    }
    void choose(int tab) {
        kind = tab;
        field.setNpcType(tab);
        showLeft();
        if (kind == Npc::master) return showOpponents();
        send(CG_GET_NPC_BATTLE_STATE{static_cast<int8_t>(tab)});
    }
    int left() const {
        const auto& character = *l_profile->character;
        if (kind == Npc::master) return character.getLMZCBossAtkTimes().curCount;
        return (kind == Npc::drill ? character.getBattleFieldYanWu() : character.getBattleFieldShiLian()).curCount;
    }
    void showLeft() {
        l_lang->setString(view->Txt_left, kind == Npc::master ? "Bf_AtestLogic5" : "Bf_AtestLogic4");
        view->Text_left->setString(left());
    }

    void showOpponents() {
        std::vector<Rival> rivals;
        std::vector<int> ids;
        const auto add = [&](const auto& table, int id, bool isBeaten) {
            rivals.push_back(rival(table, id, isBeaten));
            ids.push_back(id);
        };
        if (kind == Npc::master)
            for (const int64_t id : battlefield_BattleFieldBossTemplateVO.getKeyList())
                add(battlefield_BattleFieldBossTemplateVO, static_cast<int>(id), false);
        else
            for (const auto& state : field.getShiLianData())
                kind == Npc::drill ? add(battlefield_BattleFieldExerciseTemplateVO, state.id, state.npcState != 0)
                                   : add(battlefield_BattleFieldCampNPCTemplateVO, state.id, state.npcState != 0);
        view->Node_players->update({rivals, "", l_lang->getText("Bf_AtestLogic3"), [this, ids](int place) { fight(ids.at(place - 1)); }});
    }
    static std::string inWords(const std::string& power) { return power; }
    static std::string inWords(double power) { return GlobalFunc::getBigNumberDec(static_cast<int64_t>(power)); }
    template <class Table>
    static Rival rival(const Table& table, int id, bool isBeaten) {
        const int army = static_cast<int>(table.getNpcId(id));
        const double leader = npc_NpcPackageTemplateVO.getShowNpc(army);
        return {static_cast<int>(npc_NpcTemplateVO.getIcon(leader)),
                table.getNpcName(id),
                army,
                isBeaten,
                nullptr,
                inWords(table.getFirstAtk(id))};
    }

    // More drills can be had for gold.
    void fight(int id) {
        const auto ask = [id, kind = kind](BattleFieldAttack::Cost cost) {
            if (!l_profile->battle->expect()) return;
            if (kind == Npc::master) return send(CG_ATTACK_BATTLEFIELD_BOSS{id});
            send(CG_ATTACK_TARGET_POSITION{BattleFieldAttack::npc, static_cast<int8_t>(cost), id, static_cast<int8_t>(kind)});
        };
        if (left() > 0) return ask(BattleFieldAttack::free);
        if (kind != Npc::drill || l_profile->character->getBattleFieldBuyYanWuLing() < 1) return alert("Bf_AtestLogic6");
        pay(Items::gold(Profile_BattleField::getBuyQianYiCost(1)), GC_BATTLE_VS_INFO, [ask] { ask(BattleFieldAttack::gold); });
    }
};
LOGIC(Bf_Atest)
