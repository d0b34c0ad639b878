/*
 * Shows a score and, while a new one is waiting, that new score beside it, coloured by comparison
 * and marked with an arrow.
 */
#include "WeaponScores.ui.h"
#include "base/theme/Palette.h"

class WeaponScoresLogic : public WeaponScoresBase {
    void updateView() override {
        const bool isBetter = arg.next > arg.now, isWorse = arg.next < arg.now;
        view->Text_now->setString(arg.now);
        view->Img_next->setVisible(arg.isWaiting);
        view->Text_next->setVisible(arg.isWaiting);
        view->Text_next->setString(arg.next);
        // Equal scores are neither better nor worse, so they stay white and show no arrow.
        view->Text_next->setTextColor(isBetter ? palette::green : isWorse ? palette::red : palette::white);
        view->Img_up->setVisible(arg.isWaiting && isBetter);
        view->Img_down->setVisible(arg.isWaiting && isWorse);
        view->setContentSize(view->Row_scores->getContentSize());
    }
};
LOGIC(WeaponScores)
