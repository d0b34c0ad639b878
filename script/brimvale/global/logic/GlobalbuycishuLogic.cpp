#include "GlobalCount.ui.h"
#include "Globalbuycishu.ui.h"
#include "Price.ui.h"

class GlobalbuycishuLogic : public GlobalbuycishuBase {
    int count = 1;

    void updateView() override {
        view->Text_most->setString(l_lang->getText("GlobalbuycishuLogic1", {arg.nMaxNum}));
        view->Node_count->update({[most = arg.nMaxNum] { return most; },
                                  [this](int chosen) {
                                      count = chosen;
                                      view->Node_price->update({Items::gold(arg.getConstNum ? arg.getConstNum(count) : 0)});
                                  },
                                  arg.exceeded});
    }

    void onButton_yesClick() override {
        close();  // first: what follows may open the next dialog
        if (arg.callback) arg.callback(count);
    }
};
LOGIC(Globalbuycishu)
