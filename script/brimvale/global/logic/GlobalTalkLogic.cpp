#include "GlobalTalk.ui.h"

class GlobalTalkLogic : public GlobalTalkBase {
    void updateView() override {
        constexpr float timeToRead = 5;
        view->Txt_talk->setString(arg.text);
        view->stopAllActions();
        view->setScale(0);
        view->run(ui::sequence(ui::scaleTo(0.2f, 1), ui::delay(timeToRead), ui::call([done = arg.animationCallBack] {
                                   if (done) done();
                               })));
    }
};
LOGIC(GlobalTalk)
