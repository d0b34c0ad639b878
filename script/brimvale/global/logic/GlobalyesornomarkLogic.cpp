#include "Globalyesornomark.ui.h"
#include "mvc/instance/Sound/SoundManager.h"

class GlobalyesornomarkLogic : public GlobalyesornomarkBase {
    void updateView() override { view->Text_1->setString(l_lang->getText("GlobalyesornomarkLogic0", {arg.num})); }

    void onButton_yesClick() override {
        if (view->CheckBox_1->isSelected()) l_soundMananegr->setIsShowConstConfirm(false);
        close();  // first: what follows may open the next dialog
        if (arg.okCallback) arg.okCallback();
    }
};
LOGIC(Globalyesornomark)
