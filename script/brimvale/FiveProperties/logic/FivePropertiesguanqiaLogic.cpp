#include "FivePropertiesguanqia.ui.h"
#include "LineUp.ui.h"
#include "Npc.tables.h"
#include "Property.tables.h"
#include "base/util/Records.h"
#include "engine/platform/Log.h"
#include "profile/Profile_BaguaZhen.h"
#include "profile/Profile_Battle.h"

class FivePropertiesguanqiaLogic : public FivePropertiesguanqiaBase {
    Profile_BaguaZhen& trial = *l_profile->baguazhen;
    const int passedBefore = trial.getPanelInfo().maxCheckPointId;
    bool earns = false;

    void setView() override {
        on(g_signal_five_properties_databack, [this] {
            if (isPassedNow()) leave();
        });
        trial.setBattleEnd();  // the last fight was another one
        on(GC_WXBG_WANT_RECEIVE_AWARD, [this](auto& answer) {
            earns = earns || answer.receiveAward;
            showRivals();
        });
    }
    void updateView() override {
        if (trial.getEnterState()) {
            trial.setEnterState(false);
            send(CG_WXBG_WANT_RECEIVE_AWARD{arg.checkpoint, trial.getBoxState()});
        }
        trial.setCurrentChapter(arg.checkpoint);
        view->Title->setString(l_lang->getText("PeerlessAttributeSceneLogic0", {arg.checkpoint}));
        showRivals();
        handleBattleResult();
    }
    void showRivals() {
        const auto& stages = property_WxbgCheckpointTemplateVO;
        std::vector<Rival> rivals;
        for (int i = 0; i < 5; ++i) {
            const int army = static_cast<int>(stages.getNpcIds(arg.checkpoint, i));
            const double leader = npc_NpcPackageTemplateVO.getShowNpc(army);
            rivals.push_back({static_cast<int>(npc_NpcTemplateVO.getIcon(leader)), npc_NpcTemplateVO.getName(leader), army,
                              contains(trial.getWingList(), i + 1)});
        }
        view->Node_players->update(
            {rivals, stages.getNeedAtkDesc(arg.checkpoint), l_lang->getText(note()), [this](int place) { fight(place); }});
    }
    const char* note() const {
        if (earns) return "FivePropertiesguanqiaLogic1";
        return trial.getPanelInfo().remainderReceiverAwardNum > 0 ? "FivePropertiesguanqiaLogic2" : "FivePropertiesguanqiaLogic0";
    }

    // The last one is beaten: the stage is passed, and the way leads back to the next one. Only the server knows whom the player has
    // beaten before he started the game.
    void handleBattleResult() {
        const auto result = trial.getBattleResult();
        trial.setBattleEnd();
        if (isPassedNow() || (result.isPending && result.hasWon && trial.getWingList().empty())) leave();
    }
    bool isPassedNow() const { return passedBefore < arg.checkpoint && trial.getPanelInfo().maxCheckPointId >= arg.checkpoint; }
    void leave() {
        after(1 / 30.f, [this] { close(); });
    }
    void fight(int place) {
        if (!l_profile->battle->expect()) return;
        trial.setAtkNpcIndex(place);
        trial.setAtkNpcId(formatText("%d,%d", {arg.checkpoint, place}));
        send(CG_WXBG_START_BATTLE{place - 1, arg.checkpoint});
    }
};
LOGIC(FivePropertiesguanqia)
