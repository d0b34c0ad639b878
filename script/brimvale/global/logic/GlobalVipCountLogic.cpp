#include "GlobalVipCount.ui.h"

class GlobalVipCountLogic : public GlobalVipCountBase {
    void onButton_yesClick() override {
        close();
        open("VipMainView");
    }
};
LOGIC(GlobalVipCount)
