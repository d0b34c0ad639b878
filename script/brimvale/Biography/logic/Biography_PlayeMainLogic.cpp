#include "Biography_PlayeMain.ui.h"
#include "Globalyesorno.ui.h"
#include "Heroes.tables.h"
#include "LineUp.ui.h"
#include "base/util/Records.h"
#include "brimvale/Biography/model/BiographyFunc.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Dovran.h"
#include "profile/Profile_Role.h"

class Biography_PlayeMainLogic : public Biography_PlayeMainBase {
    static constexpr int enough = 4;  // wins
    static constexpr float nextFrame = 1 / 30.f;
    Profile_Dovran& run = *l_profile->dovran;

    void updateView() override {
        view->Title->setString(heroes_DovrandelCheckpointTemplateVO.getCheckpointName(arg.checkpoint));
        showRivals();
        showRun();
        handleBattleResult();
    }
    void showRivals() {
        const auto& rows = heroes_DovrandelNpcOrAwardTemplateVO;
        const int64_t row = BiographyFunc::chosenRow(arg.checkpoint);
        std::vector<Rival> rivals;
        for (int i = 0; i < 6; ++i)
            rivals.push_back({static_cast<int>(rows.getBust(row, i)), rows.getNpcNameCollection(row, i),
                              static_cast<int>(rows.getNpcIdCollection(row, i)), contains(run.getWingList(), i + 1)});
        view->Node_players->update({rivals, rows.getRecommendAtk(row),
                                    heroes_DovrandelCheckpointTemplateVO.getCheckpointDescribe(arg.checkpoint),
                                    [this, rivals](int place) { fight(place, rivals[place - 1].army); }});
    }
    void showRun() {
        view->Text_wins->setString(l_lang->getText("Biography_PlayeMainLogic1", {run.getWingList().size(), enough}));
        view->Text_resume->setString(run.getResumeTimes());
    }
    void fight(int place, int army) {
        if (hasLost()) return offerRevival();
        if (!l_profile->battle->expect()) return;
        run.setAtkId(place);
        run.setChapterandNpc(arg.checkpoint, army);
        send(CG_FB_BATTLE{arg.checkpoint, army});
    }

    // How the last fight ended. A lost one waits until the player has paid for standing up again, or has given up.
    bool hasLost() const { return run.getBattleResult().isPending && !run.getBattleResult().hasWon; }
    void handleBattleResult() {
        if (run.getWingList().size() >= enough) return leave();
        if (!hasLost()) return run.setBattleEnd();
        if (run.getResumeTimes() <= 0) return leave();
        after(nextFrame, [this] { offerRevival(); });
    }
    void leave() {
        run.endRun();
        after(nextFrame, [this] { close(); });
    }
    void offerRevival() {
        const int price = run.getDovranFuhuoByNum(1);
        open(BiographyRecovery{.dis = l_lang->getText("Biography_PlayeMainLogic0", {price}),
                               .callback = [this, price] { standUp(price); },
                               .cancelback = [this] { leave(); }});
    }
    void standUp(int price) {
        payNow(Items::gold(price), [this] {
            run.setResumeTimes();
            run.setBattleEnd();
            send(CG_RESURRECTION{});
            showRun();
        });
    }

    bool mayLeave() override {
        open(Globalyesorno{.dis = l_lang->getText("Biography_PlayeMainLogic2"), .callback = [] { close(Biography_PlayeMain::module); }});
        return false;
    }
    void onButton_7Click() override { help(BiographyFunc::help); }
};
LOGIC(Biography_PlayeMain)
