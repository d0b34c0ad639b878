#include "Battlefield.tables.h"
#include "Bf_Atest.ui.h"
#include "GlobalTab.ui.h"
#include "LineUp.ui.h"
#include "Npc.tables.h"
#include "Quest.tables.h"
#include "QuestRow.ui.h"
#include "base/util/BigNumber.h"
#include "base/util/Records.h"
#include "brimvale/battlefield/model/BattleFieldAttack.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/battle.h"
#include "profile/Profile.h"
#include "profile/Profile_BattleField.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_DailyTask.h"

class Bf_AtestLogic : public Bf_AtestBase {
    using Npc = BattleFieldAttack::Npc;
    Profile_BattleField& field = *l_profile->battlefield;
    int kind = Npc::drill;

    void setView() override {
        on(g_signal_shiLian_databack, [this] { showOpponents(); });
        on(g_signal_Daily_Data_Info, [this] { showLeft(); });
    }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("Bf_AtestLogic", 0, 1), [this](int tab) { choose(tab); }, kind});
        choose(kind);
    }
    void choose(int tab) {
        kind = tab;
        field.setNpcType(tab);
        send(CG_GET_NPC_BATTLE_STATE{static_cast<int8_t>(tab)});
        showLeft();
    }
    int left() const {
        const auto& character = *l_profile->character;
        return (kind == Npc::drill ? character.getBattleFieldYanWu() : character.getBattleFieldShiLian()).curCount;
    }
    void showLeft() { view->Text_left->setString(left()); }

    void showOpponents() {
        std::vector<Rival> rivals;
        for (const auto& state : field.getShiLianData())
            rivals.push_back(kind == Npc::drill ? rival(battlefield_BattleFieldExerciseTemplateVO, state)
                                                : rival(battlefield_BattleFieldCampNPCTemplateVO, state));
        view->Node_players->update({rivals, "", l_lang->getText("Bf_AtestLogic2"), [this](int place) { fight(place); }});
    }
    static std::string inWords(const std::string& power) { return power; }
    static std::string inWords(double power) { return GlobalFunc::getBigNumberDec(static_cast<int64_t>(power)); }
    template <class Table>
    static Rival rival(const Table& table, const BattleFieldMap::NpcState& state) {
        const int army = static_cast<int>(table.getNpcId(state.id));
        const double leader = npc_NpcPackageTemplateVO.getShowNpc(army);
        return {static_cast<int>(npc_NpcTemplateVO.getIcon(leader)),
                table.getNpcName(state.id),
                army,
                state.npcState != 0,
                nullptr,
                inWords(table.getFirstAtk(state.id))};
    }

    // More drills can be had for gold.
    void fight(int place) {
        const int id = field.getShiLianData().at(place - 1).id;
        const auto ask = [id, kind = kind](BattleFieldAttack::Cost cost) {
            send(CG_ATTACK_TARGET_POSITION{BattleFieldAttack::npc, static_cast<int8_t>(cost), id, static_cast<int8_t>(kind)});
        };
        if (left() < 1 && (kind == Npc::trial || l_profile->character->getBattleFieldBuyYanWuLing() < 1))
            return alert("PeerlessEliteMainLogic0");
        if (left() < 1) return pay(Items::gold(Profile_BattleField::getBuyQianYiCost(1)), [ask] { ask(BattleFieldAttack::gold); });
        ask(BattleFieldAttack::free);
        rest(view->Node_players->Btn_fight, GC_BATTLE_VS_INFO);
    }
};
LOGIC(Bf_Atest)

class Bf_questsLogic : public Bf_questsBase {
    void setView() override {
        on(g_signal_Daily_Task_Change, [this] { updateView(); });
    }
    void updateView() override {
        constexpr int ofTheBattlefield = 15;
        asynLoadListView(view->List_quests, l_profile->dailyTask->getQuestByType(ofTheBattlefield, true), [](auto& quest) {
            const auto& quests = quest_QuestTemplateVO;
            return create(QuestRow{.text = quests.getTitle(quest.questID),
                                   .have = quest.currentCount,
                                   .need = static_cast<int64_t>(quests.getTargetParams(quest.questID)),
                                   .rewards = quests.getBonuses(quest.questID),
                                   .isTaken = quest.status == Profile_DailyTask::rewarded,
                                   .take = [id = quest.questID] { Profile_DailyTask::sendQuestGetMessage(id); },
                                   .width = 690});
        });
    }
};
LOGIC(Bf_quests)
