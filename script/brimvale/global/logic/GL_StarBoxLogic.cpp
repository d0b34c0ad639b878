#include "GL_StarBox.ui.h"
#include "Rewards.ui.h"

class GL_StarBoxLogic : public GL_StarBoxBase {
    void updateView() override {
        const bool canTake = arg.state == BoxState::ready && arg.take;
        view->Row_rewards->update({arg.items});
        view->Button_take->setVisible(canTake);
        view->Text_state->setVisible(!canTake && ownName == GL_StarBox::module);
        view->Text_state->setString(l_lang->getText(arg.state == BoxState::taken ? "GL_StarBoxLogic1" : "GL_StarBoxLogic0"));
    }
    void onButton_takeClick() override {
        const auto take = arg.take;
        close();  // first: it may open the next dialog, and takes only once
        take();
    }
};
LOGIC(GL_StarBox)
