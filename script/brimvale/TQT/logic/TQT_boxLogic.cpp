/*
 * Shows the boxes that a growing build value opens, as small cells and as a page for one box. Both
 * take the state from stateOf, which reads the panel in the profile, so they go by the same rules.
 * The page redraws its state when a new panel or a successful draw arrives.
 */
#include "Rewards.ui.h"
#include "Stage.tables.h"
#include "TQT_main.ui.h"
#include "base/util/Records.h"
#include "brimvale/global/model/BoxState.h"
#include "profile/Profile_TQT.h"

static constexpr const auto& boxes = stage_TongQueBuildBoxTemplateVO;

static BoxState stateOf(int box) {
    const auto& panel = l_profile->TQT->getPanel();
    const bool isBelow = boxes.getPlatformLevel(box) < panel.platformLevel;  // the terrace has grown while it was looked at
    // Tested before the build value, or a box already drawn would look ready again. With the
    // terrace at level 3, a box of level 2 counts as taken even if it is not in the list.
    if (isBelow || contains(panel.curLevelGivenBuildBoxs, box)) return BoxState::taken;
    // Reaching the value is enough: a box that asks for 100 is ready at 100 and closed at 99.
    return panel.buildVal >= boxes.getBuildVal(box) ? BoxState::ready : BoxState::closed;
}

class TQT_LvBoxLogic : public TQT_LvBoxBase {
    void updateView() override {
        const BoxState state = stateOf(arg.id);
        const std::string look = state == BoxState::taken ? "2kong" : state == BoxState::ready ? "2" : "1";
        view->Button_box->loadTexture("image/ui/global/box/" + boxes.getBoxIcon(arg.id) + look + ".png");
        view->Text_1->setString(boxes.getBuildVal(arg.id));
    }
    void onButton_boxClick() override { open(TQT_box{arg.id}); }
};
LOGIC(TQT_LvBox)

class TQT_boxLogic : public TQT_boxBase {
    void setView() override {
        on({GC_TONGQUE_PANEL, GC_TONGQUE_DRAW_BUILDBOX_SUCCEED}, [this] { showState(); });
    }
    void updateView() override {
        view->ListView_2->update({boxes.getBonuses(arg.id)});
        showState();
    }
    // The three states exclude each other, so exactly one of the three parts is visible.
    void showState() {
        const BoxState state = stateOf(arg.id);
        view->Btn_close->setVisible(state == BoxState::ready);
        view->Text_4->setVisible(state == BoxState::closed);
        view->Image_get->setVisible(state == BoxState::taken);
    }
    void onBtn_closeClick() override {
        send(CG_TONGQUE_DRAW_BUILDBOX{arg.id});
        // Asked for after the draw, because stateOf goes by the panel and not by the success
        // message.
        send(CG_OPEN_TONGQUE_PANEL{});
        rest(view->Btn_close, GC_TONGQUE_DRAW_BUILDBOX_SUCCEED);
    }
};
LOGIC(TQT_box)
