#include "Encounter.ui.h"
#include "Price.ui.h"
#include "brimvale/battle/model/ARModel.h"
#include "brimvale/global/model/Payment.h"

class JSEventFightLogic : public JSEventFightBase {
    static constexpr int fight = 0;
    static Items price() { return {TagEnum::CURRENCY, 4, 10}; }

    void updateView() override {
        view->Text_timeNum_Copy->update({price()});
        view->Node_foot->update({arg.event, [this](auto& event) { view->update({event}); }});
        view->Button_fight->setEnabled(arg.event.eventStatus == 0);
    }

    void onButton_fightClick() override {
        if (!hasAll(price())) {
            canPay(price());  // opens what helps
            return alert("JSEventFightLogic0");
        }
        rest(view->Button_fight, GC_RICH_DISCOVER_EVENT_UPDATE);
        const ui::Size size = view->getContentSize();
        ARModel::playShamFighting(view, {size.width / 2 - 80, size.height / 2}, [this] { view->Node_foot->logic->operate(fight); });
    }
};
LOGIC(JSEventFight)
