#include "BiographyMainbattle.ui.h"
#include "Biography_PlayeMain.ui.h"
#include "Biography_hard.ui.h"
#include "GL_StarBox.ui.h"
#include "Heroes.tables.h"
#include "Item.ui.h"
#include "Person.ui.h"
#include "Rewards.ui.h"
#include "base/util/Records.h"
#include "brimvale/Biography/model/BiographyFunc.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Dovran.h"

static constexpr Signal<int> g_signal_checkpoint_chosen{"biography_checkpoint_chosen"};
static constexpr int all = 100;  // percent of a checkpoint

static const BiographyProgress& progressOf(int checkpoint) {
    return valueOf(l_profile->dovran->getDecodeDataById(checkpoint / 100), checkpoint);
}

class BiographyMainbattleLogic : public BiographyMainbattleBase {
    Profile_Dovran& biographies = *l_profile->dovran;
    std::vector<int> checkpoints;
    int current = 0;

    void setView() override {
        on({g_signal_update_dov_bonus, g_signal_dovran_data_back, GC_FB_CHECKPOINT_INFO}, [this] { initPanel(); });
        on(GC_SET_DIFFICULTY_OR_LEVEL, [this](auto& answer) {
            if (!answer.result) alert("BiographyMainbattleLogic9");
            initPanel();
        });
        on(g_signal_dovran_times_refresh, [this] { updateAtkTimes(); });
        on(g_signal_checkpoint_chosen, [this](int chosen) {
            current = chosen;
            initPanel();
        });
    }
    void updateView() override {
        const int chapter = BiographyFunc::chosenChapter();
        view->Title->setString(BiographyFunc::nameOf(chapter));
        checkpoints.clear();
        for (const int64_t checkpoint : heroes_DovrandelCheckpointTemplateVO.getKeyList())
            if (checkpoint / 100 == chapter) checkpoints.push_back(static_cast<int>(checkpoint));
        if (!contains(checkpoints, current)) current = checkpoints.empty() ? 0 : checkpoints.front();
        asynLoadListView(view->ListView_1, checkpoints, [](int checkpoint) { return create(Biography_checkpoint{checkpoint}); },
                         {.onDone = [this] { emit(g_signal_checkpoint_chosen, current); }});
        initPanel();
        updateAtkTimes();
    }

    void initPanel() {
        const auto& rows = heroes_DovrandelCheckpointTemplateVO;
        const BiographyProgress& progress = progressOf(current);
        view->Image_59->update({static_cast<int>(rows.getCheckpointModel(current)), rows.getCheckpointName(current)});
        view->Text_84->setString(rows.getCheckpointDescribe(current));
        view->Text_181->setString(l_lang->getText("BiographyMainbattleLogic1", {progress.reductionDegree}));
        view->Image_209->update({all, progress.isReceiveAward, [this](BoxState state) { openBox(state); }, progress.reductionDegree});
        view->Button_25->setEnabled(canSweep(progress));
        showDifficulty();
    }
    bool canSweep(const BiographyProgress& progress) const {
        return progress.clearance && biographies.getHardIndex() <= progress.maxDifficulty &&
               biographies.getLevelIndex() <= progress.maxLevelId;
    }
    // What it earns is shown as the server has accepted the choice.
    void showDifficulty() {
        const auto& accepted = biographies.getDovranData();
        const int64_t row = BiographyFunc::rowOf(current, std::max<int>(accepted.difficulty, 1), std::max(accepted.levelTemplateId, 1));
        view->Text_183->setString(
            l_lang->getText("BiographyMainbattleLogic0",
                            {biographies.getHardIndex(), heroes_DovrandelLevelTemplateVO.getLevelLowerLimit(biographies.getLevelIndex())}));
        view->Text_imagenum2->setString(heroes_DovrandelNpcOrAwardTemplateVO.getRecommendAtk(row));
        view->ListView_5->update({BiographyFunc::prizesOf(row)});
    }
    void updateAtkTimes() { view->Text_imageopennum->setString(biographies.getRefreshNums()); }

    void openBox(BoxState state) {
        open(GL_StarBox{heroes_DovrandelCheckpointTemplateVO.getPerfectBonus(current), state,
                        [checkpoint = current] { send(CG_RECEIVE_AWARD{checkpoint}); }});
    }

    bool canGoOn() const {
        const bool can = biographies.getRefreshNums() > 0;
        if (!can) alert("PeerlessEliteMainLogic0");
        return can;
    }
    void onButton_24Click() override {
        if (!canGoOn()) return;
        if (!BiographyFunc::isOpen(current)) return alert("BiographyMainbattleLogic2");
        send(CG_ENTRY_FB{current});
        biographies.beginRun(current);
        open(Biography_PlayeMain{current});
    }
    void onButton_25Click() override {
        if (!canGoOn()) return;
        payNow({}, {GC_SWEEP_AWAY_FB, view->Button_25}, [this] { send(CG_SWEEP_AWAY_FB{current}); });
    }
    void onButton_21Click() override { open(Biography_hard{current}); }
    void onButton_26addClick() override { biographies.buyChallenges(); }
    void onButton_23Click() override { help(BiographyFunc::help); }
};
LOGIC(BiographyMainbattle)

class Biography_checkpointLogic : public Biography_checkpointBase {
    void setView() override {
        on(g_signal_checkpoint_chosen, [this](int chosen) { GlobalFunc::markRow(view->Button_1, chosen == arg.checkpoint); });
        on({g_signal_dovran_data_back, GC_FB_CHECKPOINT_INFO}, [this] { showState(); });
        dot(view->Button_1, [this] {
            const BiographyProgress& progress = progressOf(arg.checkpoint);
            return progress.reductionDegree == all && !progress.isReceiveAward;
        });
    }
    void updateView() override {
        const auto& rows = heroes_DovrandelCheckpointTemplateVO;
        view->Image_head->update({.isshowdetail = false, .icon = static_cast<int>(rows.getCheckpointModel(arg.checkpoint))});
        view->Text_83->setString(rows.getCheckpointName(arg.checkpoint));
        showState();
    }
    void showState() {
        const bool isOpen = BiographyFunc::isOpen(arg.checkpoint);
        view->Text_state->setString(isOpen ? l_lang->getText("BiographyMainbattleLogic1", {progressOf(arg.checkpoint).reductionDegree})
                                           : l_lang->getText("BiographyMainbattleLogic2"));
    }
    void onButton_1Click() override { emit(g_signal_checkpoint_chosen, arg.checkpoint); }
};
LOGIC(Biography_checkpoint)
