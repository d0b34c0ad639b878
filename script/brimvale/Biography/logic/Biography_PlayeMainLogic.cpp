#include "Biography_PlayeMain.ui.h"
#include "Globalyesorno.ui.h"
#include "Heroes.tables.h"
#include "Item.ui.h"
#include "Npc.tables.h"
#include "base/util/Records.h"
#include "brimvale/Biography/model/BiographyFunc.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "network/battle.h"
#include "profile/Profile_Dovran.h"
#include "profile/Profile_Role.h"

class Biography_PlayeMainLogic : public Biography_PlayeMainBase {
    static constexpr int enough = 4;  // wins
    static constexpr float nextFrame = 1 / 30.f;
    Profile_Dovran& run = *l_profile->dovran;
    int chosen = 1;

    int64_t opponents() const { return BiographyFunc::chosenRow(arg.checkpoint); }
    bool isBeaten(int place) const { return contains(run.getWingList(), place); }

    void updateView() override {
        const auto& checkpoints = heroes_DovrandelCheckpointTemplateVO;
        view->Title->setString(checkpoints.getCheckpointName(arg.checkpoint));
        view->Text_149->setString(checkpoints.getCheckpointDescribe(arg.checkpoint));
        while (isBeaten(chosen)) chosen = chosen % view->Player_.size() + 1;
        choose(chosen);
        handleBattleResult();
    }

    void choose(int place) {
        chosen = place;
        const auto& rows = heroes_DovrandelNpcOrAwardTemplateVO;
        for (int i = 0; i < view->Player_.size(); ++i)
            view->Player_[i]->update({static_cast<int>(rows.getBust(opponents(), i)), rows.getNpcNameCollection(opponents(), i),
                                      isBeaten(i + 1), i + 1 == chosen, [this, i] { choose(i + 1); }});
        showChosen();
    }
    int army() const { return static_cast<int>(heroes_DovrandelNpcOrAwardTemplateVO.getNpcIdCollection(opponents(), chosen - 1)); }

    void showChosen() {
        const auto& rows = heroes_DovrandelNpcOrAwardTemplateVO;
        view->Text_name->setString(rows.getNpcNameCollection(opponents(), chosen - 1));
        view->Text_8->setString(rows.getRecommendAtk(opponents()));
        view->Text_wins->setString(l_lang->getText("Biography_PlayeMainLogic1", {run.getWingList().size(), enough}));
        view->Text_resume->setString(run.getResumeTimes());
        for (int i = 0; i < view->ProjectNode_.size(); ++i) {
            const double enemy = npc_NpcPackageTemplateVO.getNpcs(army(), i);
            view->ProjectNode_[i]->setVisible(enemy != 0);
            view->ProjectNode_[i]->update({.isshowdetail = false,
                                           .icon = static_cast<int>(npc_NpcTemplateVO.getIcon(enemy)),
                                           .quality = static_cast<int>(npc_NpcTemplateVO.getQuality(enemy))});
        }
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
        if (!l_profile->role->chkGolEnough(price)) return;
        run.setResumeTimes();
        run.setBattleEnd();
        send(CG_RESURRECTION{});
        showChosen();
    }

    void onButton_1Click() override {
        if (hasLost()) return offerRevival();
        run.setAtkId(chosen);
        run.setChapterandNpc(arg.checkpoint, army());
        send(CG_FB_BATTLE{arg.checkpoint, army()});
        rest(view->Button_1, GC_BATTLE_VS_INFO);
    }
    void onButton_7Click() override { help(BiographyFunc::help); }
};
LOGIC(Biography_PlayeMain)

class Biography_PlayerLogic : public Biography_PlayerBase {
    void updateView() override {
        view->Image_8->loadTexture(formatText("image/hero/halfbody/%d.png", {arg.bust}));
        view->Image_8->setGray(arg.isBeaten);
        view->Image_9->setVisible(arg.isBeaten);
        view->Text_24->setString(arg.name);
        view->Image_card->setTouchEnabled(!arg.isBeaten);
        GlobalFunc::markRow(view->Image_card, arg.isChosen);
    }
    void onImage_cardClick() override {
        if (arg.choose) std::function(arg.choose)();  // which fills this one anew
    }
};
LOGIC(Biography_Player)
