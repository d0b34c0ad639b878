#include "GL_StarBox.ui.h"
#include "GL_WorldMap.ui.h"
#include "Item.ui.h"
#include "Stars.ui.h"
#include "brimvale/campaign/model/CampaignStage.h"
#include "brimvale/global/model/Locked.h"
#include "profile/StageProgress.h"

class GL_StageLogic : public GL_StageBase {
    CampaignStage stage() const { return {campaignOf(arg.isElite), arg.chapter, arg.stage}; }

    void updateView() override {
        const RaidState state = stage().state();
        const int boss = stage().boss();
        view->Img_glow->setVisible(state.status == StageProgress::OPEN);
        view->Btn_stage->setVisible(!boss);
        view->Btn_stage->setString(stage().isOpen() ? std::to_string(stage().campaign.getSubChaterIndex(arg.chapter, arg.stage)) : "");
        view->Img_lock->setVisible(!stage().isOpen());
        view->Item_boss->setVisible(boss);
        showLocked(*view->Item_boss->itemimg, !stage().isOpen());
        if (boss) view->Item_boss->update({.callback = [this] { onBtn_stageClick(); }, .icon = boss});
        view->Node_stars->setVisible(state.status == StageProgress::PASSED);
        view->Node_stars->update({static_cast<double>(state.star), 3});
        view->Img_name->setVisible(arg.isElite);
        view->Text_name->setString(stage().name());
        showBox(state);
    }
    void showBox(const RaidState& state) {
        static constexpr const char* pictures[] = {"image/ui/global/box/readybox.png", "image/ui/global/box/box.png",
                                                   "image/ui/global/box/openbox.png"};
        view->Img_box->setVisible(stage().campaign.checkIsBoxChapter(arg.stage));
        view->Img_box->loadTexture(pictures[static_cast<int>(boxState(state)) - 1]);
    }
    static BoxState boxState(const RaidState& state) {
        if (state.status != StageProgress::PASSED) return BoxState::closed;
        return state.bonusStatus ? BoxState::taken : BoxState::ready;
    }

    void onBtn_stageClick() override { openCampaignStage(arg.isElite, arg.chapter, arg.stage); }
    void onImg_boxClick() override {
        const CG_GET_RAID_BONUS ask{stage().campaign.raidType(), arg.stage};
        open(GL_StarBox{stage().box(), boxState(stage().state()), [ask] { send(ask); }});
    }
};
LOGIC(GL_Stage)
