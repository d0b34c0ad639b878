#include "HomeMainView.ui.h"
#include "engine/platform/Log.h"

class HomeButtonLogic : public HomeButtonBase {
    void updateView() override {
        view->Btn_house->loadTextures(formatText("image/ui/button/%s.png", {arg.picture}));
        view->Btn_house->setString(arg.name);
    }
};
LOGIC(HomeButton)
