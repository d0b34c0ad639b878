#include "Encounter.ui.h"
#include "Price.ui.h"
#include "brimvale/battle/model/ARModel.h"
#include "brimvale/global/model/Payment.h"
#include "network/login.h"
#include "network/system.h"

class JSEventFightLogic : public JSEventFightBase {
    static constexpr int fight = 0;
    static Items price() { return {TagEnum::CURRENCY, 4, 10}; }

    bool hasFought = false;  // once is all

    void setView() override {
        on({GC_LOGIC_OPERATE_FAIL, GC_LOGIN_NOTIC_FINISHED}, [this] {  // it didn't come to it, or the answer tells what has
            hasFought = false;
            updateView();
        });
    }
    void updateView() override {
        view->Text_timeNum_Copy->update({price()});
        view->Node_foot->update({arg.event, [this](auto& event) { view->update({event}); }});
        view->Button_fight->setEnabled(arg.event.eventStatus == 0 && !hasFought);
    }

    void onButton_fightClick() override {
        if (!hasAll(price())) {
            canPay(price());  // opens what helps
            return alert("JSEventFightLogic0");
        }
        hasFought = true;
        view->Button_fight->setEnabled(false);
        const ui::Size size = view->getContentSize();
        ARModel::playShamFighting(view, {size.width / 2 - 80, size.height / 2}, [this] { view->Node_foot->logic->operate(fight); });
    }
};
LOGIC(JSEventFight)
