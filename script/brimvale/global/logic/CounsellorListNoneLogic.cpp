#include "CounsellorListNone.ui.h"

class CounsellorListNoneLogic : public CounsellorListNoneBase {
    void updateView() override { view->Btn_go->setVisible(static_cast<bool>(arg.go)); }
    void onBtn_goClick() override { std::function(arg.go)(); }
};
LOGIC(CounsellorListNone)
