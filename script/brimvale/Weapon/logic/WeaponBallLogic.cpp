#include "WeaponDarkgoldlianji.ui.h"
#include "base/effect/EffectManager.h"
#include "brimvale/global/model/Locked.h"

class WeaponBallLogic : public WeaponBallBase {
    void updateView() override {
        showLocked(*view->Image_ball, !arg.isOpen);
        view->Panel_ball->setTouchEnabled(arg.isOpen);
        view->Image_line->setVisible(arg.isOpen);
        view->Text_line->setString(arg.line.text);
        view->Text_line->setTextColor(arg.line.color);
        view->Node_mark->removeAllChildren();
        if (arg.isChosen) view->Node_mark->addChild(EffectManager("23").play(1, 8).node.get());
    }
    void onPanel_ballClick() override {
        if (arg.choose) arg.choose();
    }
};
LOGIC(WeaponBall)
