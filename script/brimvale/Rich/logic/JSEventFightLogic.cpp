#include "Encounter.ui.h"
#include "Price.ui.h"
#include "brimvale/battle/model/ARModel.h"
#include "brimvale/global/model/Payment.h"
#include "network/login.h"
#include "network/system.h"

class JSEventFightLogic : public JSEventFightBase {
    static constexpr int fight = 0;
    static Items price() { return {TagEnum::CURRENCY, 4, 10}; }

    bool isAsked = false;    // and not answered yet
    bool hasFought = false;  // once is all

    void setView() override {
        on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL, GC_LOGIN_NOTIC_FINISHED}, [this] {  // it didn't come to it, or a list tells what has
            isAsked = false;
            updateView();
        });
    }
    void updateView() override {
        view->Text_timeNum_Copy->update({price()});
        view->Node_foot->update({arg.event, [this](auto& event) {
                                     hasFought = std::exchange(isAsked, false) || hasFought;
                                     view->update({event});
                                 }});
        view->Button_fight->setEnabled(arg.event.eventStatus == 0 && !isAsked && !hasFought);
    }

    void onButton_fightClick() override {
        if (!hasAll(price())) {
            canPay(price());  // opens what helps
            return alert("JSEventFightLogic0");
        }
        isAsked = true;
        view->Button_fight->setEnabled(false);
        const ui::Size size = view->getContentSize();
        ARModel::playShamFighting(view, {size.width / 2 - 80, size.height / 2}, [this] { view->Node_foot->logic->operate(fight); });
    }
};
LOGIC(JSEventFight)
